/*
 * Shows one lesson as a scrolling page, opened with either a whole lesson or only its id in the
 * route parameters. A passed lesson is visible at once, and the queried copy replaces it when it
 * arrives. With only an id, the query wrapper covers loading, failure and a lesson that doesn't
 * exist. For clients, the queried copy also decides whether the lesson gets marked as viewed.
 */
import {useQuery} from '@apollo/client/react';
import {type ReactNode, useEffect, useRef} from 'react';
import {StyleSheet} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {RichContentLessonScreen_LessonsQueryByIdDocument} from '@/api/operations/lessons/LessonScreen.generated';
import {FileKind} from '@/api/schemaTypes.generated';
import {useUser} from '@/core/login/UserContext';
import {useProfile} from '@/core/profile/useProfile';
import {IS_ANDROID, IS_IOS} from '@/platform/target';
import {NotFoundScreen} from '@/shared/errors';
import {FileChip} from '@/shared/media';
import {useParams} from '@/shared/navigation';
import {KeyboardAvoidingScrollView, QueryContent, StatusBar} from '@/shared/screen';
import {Stack, Text, useTheme, YStack} from '@/ui';

import {lessonImageSize} from '../lessonImageSize';
import type {LessonPreview} from '../screens';
import {LessonBody} from './LessonBody';
import {PAGE_MARGIN} from './pageSize';
import {RichContentLessonScreenFeedbackInput} from './RichContentLessonScreenFeedbackInput';
import {RichContentLessonScreenMedia} from './RichContentLessonScreenMedia';
import {useMarkLessonAsViewed} from './useMarkLessonAsViewed';

export function RichContentLessonScreen() {
  // At least one of the two has to be passed: without lessonId, the id is read from the lesson
  // itself.
  const {lesson: lessonParam, lessonId} = useParams('RichContentLessonScreen');
  const {isClient} = useUser();
  const query = useQuery(RichContentLessonScreen_LessonsQueryByIdDocument, {
    variables: {id: lessonId ?? lessonParam.id, ...lessonImageSize},
    // Refetch even if the lesson is cached, because file URLs expire.
    fetchPolicy: 'cache-and-network',
    // Only clients may query lessons. Coaches open them from the chat, which passes the full lesson.
    skip: !isClient && lessonParam !== undefined,
  });
  // Stays empty until the cache or the network has answered, and for a coach who was passed the
  // lesson, because the query is skipped then.
  const loadedLesson = query.data?.clientLesson;
  // Waits for the queried copy, because a lesson passed from the chat may lack viewedAt and would
  // look new even if it was opened long ago.
  useMarkedAsViewed(isClient ? loadedLesson : undefined);

  const lesson = loadedLesson ?? lessonParam;
  return (
    <YStack f={1} backgroundColor="$surfacePrimary">
      {IS_ANDROID && <StatusBar style="dark" />}
      {lesson ? (
        <LessonPage lesson={lesson} />
      ) : (
        <QueryContent
          query={query}
          select={({clientLesson}) => clientLesson}
          whenMissing={<NotFoundScreen />}
          module="RichContentLessonScreen"
        >
          {loaded => <LessonPage lesson={loaded} />}
        </QueryContent>
      )}
    </YStack>
  );
}

/** Only marks unviewed lessons: marking an old one again would list it as new for another day. */
function useMarkedAsViewed(lesson: {id: string; viewedAt: string | null} | null | undefined) {
  const {markLessonAsViewed} = useMarkLessonAsViewed();
  // The query can deliver the lesson more than once, first from the cache and then from the
  // network, and each new object runs the effect again. The ref lets only the first one through,
  // without causing a render.
  const isHandled = useRef(false);
  useEffect(() => {
    if (!lesson || isHandled.current) return;
    // Set for viewed lessons too, so a later copy can't trigger the request either.
    isHandled.current = true;
    if (!lesson.viewedAt) markLessonAsViewed({lessonId: lesson.id});
  }, [lesson, markLessonAsViewed]);
}

function LessonPage({lesson}: {lesson: LessonPreview}) {
  const {isClient} = useUser();
  const {settings} = useProfile();
  const {category, name, message, attachments} = lesson;
  return (
    <Page>
      <YStack gap="$4">
        {/* Leaves space for the close button. */}
        <Stack mih={CLOSE_BUTTON} px={CLOSE_BUTTON} jc="center">
          <Text textAlign="center">{category}</Text>
        </Stack>
        <Text variant="title1" fontWeight="$semiBold" textAlign="center" accessibilityRole="header">
          {name}
        </Text>
      </YStack>
      <RichContentLessonScreenMedia lesson={lesson} />
      {Boolean(message) && <LessonBody message={message!} />}
      <Documents attachments={attachments} />
      {isClient && settings.chatEnabled && (
        <Stack f={1} jc="flex-end">
          <RichContentLessonScreenFeedbackInput lessonId={lesson.id} />
        </Stack>
      )}
    </Page>
  );
}

/**
 * Serves as both the height and the side padding of the category line, so a long category wraps
 * instead of running under the button.
 */
const CLOSE_BUTTON = 40;

function Page({children}: {children: ReactNode}) {
  // With insets of 47 at the top and 34 at the bottom, the padding is 69 and 50 on Android, but 22
  // and 50 on iOS.
  const {top, bottom} = useSafeAreaInsets();
  // On iOS, modals start below the status bar.
  const insets = {paddingTop: 22 + (IS_IOS ? 0 : top), paddingBottom: 16 + bottom};
  return (
    <KeyboardAvoidingScrollView
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={[styles.page, insets]}
    >
      {children}
    </KeyboardAvoidingScrollView>
  );
}

function Documents({attachments}: Pick<LessonPreview, 'attachments'>) {
  const {textPrimary} = useTheme().color;
  const documents = attachments?.filter(({kind}) => kind === FileKind.Application) ?? [];
  // An empty stack would still be a child of the page and add another gap of 24.
  if (documents.length === 0) return null;
  return (
    <YStack gap="$8">
      {documents.map(({id, name, publicPath}) => (
        <FileChip key={id} title={name} uri={publicPath ?? ''} borderColor={textPrimary.val} showAfterIcon={false} />
      ))}
    </YStack>
  );
}

/**
 * flexGrow stretches the content of a short lesson to the full screen, which gives the feedback
 * field room to sit at the bottom.
 */
const styles = StyleSheet.create({page: {flexGrow: 1, gap: 24, paddingHorizontal: PAGE_MARGIN}});
