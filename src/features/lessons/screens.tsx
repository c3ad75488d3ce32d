import type {RichContentLessonScreen_LessonFragment} from '@/api/operations/lessons/LessonScreen.generated';
import {useUser} from '@/core/login/UserContext';
import {useMobileTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';

/** As a card or a message in the chat has it. Only the server knows whether it was opened before. */
export type LessonPreview = Omit<RichContentLessonScreen_LessonFragment, 'viewedAt'>;

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      LessonsScreen: undefined;
      /** A lesson that is given shows at once. */
      RichContentLessonScreen: {lesson: LessonPreview; lessonId?: undefined} | {lessonId: string; lesson?: undefined};
    }
  }
}

const getLessonsScreen = lazyScreen(async () => (await import('./LessonsScreen')).LessonsScreen);
const getRichContentLessonScreen = lazyScreen(
  async () => (await import('./lesson/RichContentLessonScreen')).RichContentLessonScreen,
);

export function useLessonScreens({Stack}: {Stack: AppStack}) {
  const {isClient} = useUser();
  const {t} = useMobileTranslation({keyPrefix: 'you'});
  return (
    <>
      <Stack.Screen
        name="RichContentLessonScreen"
        getComponent={getRichContentLessonScreen}
        // A tapped notification opens its lesson above the one that is being read.
        getId={({params}) => params.lessonId ?? params.lesson.id}
        options={{presentation: 'modal', headerVariant: 'transparent-close'}}
      />
      {isClient && (
        <Stack.Screen
          name="LessonsScreen"
          getComponent={getLessonsScreen}
          options={{title: t('lessons'), presentation: 'card', headerVariant: 'primary'}}
        />
      )}
    </>
  );
}
