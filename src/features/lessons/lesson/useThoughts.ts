import {useApolloClient} from '@apollo/client/react';
import {z} from 'zod';

import {SendRichLessonFeedback_MessageDocument} from '@/api/operations/lessons/LessonScreen.generated';
import {ChatList_EventsDocument} from '@/api/operations/messenger/ChatList.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useConst} from '@/core/react/useConst';
import {ownRecord} from '@/core/storage/ownRecord';
import {useStoredRecord} from '@/core/storage/storedRecord';
import {getChatMessages, getDefaultChatListQueryVariables, getNextPage} from '@/features/messenger';
import {useMobileTranslation} from '@/i18n';
import {sendingOf, useInterrupted, useSave} from '@/shared/form';
import {Toast} from '@/ui';

/** What a client is writing about a lesson, by its id. It stays until the coach has it. */
const lessonThoughts = ownRecord('LESSON_THOUGHTS', z.string(), '', {keptFor: {days: 30}});
const sentThoughts = ownRecord('SENT_THOUGHTS', sendingOf(z.string()), null, {keptFor: {days: 30}});

type Message = ReturnType<typeof getChatMessages>[number];

/** What the client is writing about a lesson, and the way to the coach: as a message in their chat, there once. */
export function useThoughts(lessonId: string) {
  const {t} = useMobileTranslation({keyPrefix: 'rich_lessons'});
  const client = useApolloClient();
  const {profileId} = useProfile();
  const draft = useConst(() => lessonThoughts(lessonId));
  const memory = useConst(() => sentThoughts(lessonId));
  const [text, write] = useStoredRecord(draft);
  const {isSaving, save} = useSave({
    module: 'RichContentLessonScreenFeedbackInput',
    failureTitle: t('feedback_send_error'),
    sharedAs: draft.key,
  });

  const chat = {query: ChatList_EventsDocument, variables: getDefaultChatListQueryVariables(profileId)};
  const newMessage = {
    ...chat,
    items: getChatMessages,
    next: (_: readonly Message[], data: Parameters<typeof getNextPage>[0]) => getNextPage(data),
    sent: text,
    isSame: ({isFromCoach, linkedObject, body}: Message, sent: string) =>
      !isFromCoach && linkedObject?.__typename === 'ClientLesson' && linkedObject.id === lessonId && body === sent,
    memory,
  };
  const fields = {read: draft.read, clear: draft.remove};
  useInterrupted(newMessage, {draft: fields, isSaving});

  const send = () => {
    Toast.hideEarlierSuccesses();
    const input = {lessonId, profileId, body: text};
    void save(() => client.mutate({mutation: SendRichLessonFeedback_MessageDocument, variables: {input}}), {
      creates: newMessage,
      draft: fields,
      onSaved: () => {
        Toast.show({title: t('feedback_sent'), status: 'success'});
        // Also for a chat that isn't open: the same words once more are told from these by what the phone knows of it.
        client
          .query({...chat, fetchPolicy: 'network-only', context: {queryDeduplication: false}})
          .catch((error: unknown) => console.warn(error));
      },
    });
  };
  return {text, write, isSending: isSaving, send};
}
