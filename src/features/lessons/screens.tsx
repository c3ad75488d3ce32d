import type {RichContentLessonScreen_LessonFragment} from '@/api/operations/lessons/LessonScreen.generated';
import {useUser} from '@/core/login/UserContext';
import {useMobileTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';

/** A lesson from a card or chat message. Only the server knows whether it was viewed. */
export type LessonPreview = Omit<RichContentLessonScreen_LessonFragment, 'viewedAt'>;

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      LessonsScreen: undefined;
      /** With `lesson`, the screen has content immediately. */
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
        // A notification opens its lesson on top of the current one.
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
