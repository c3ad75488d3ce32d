import {useApolloClient} from '@apollo/client/react';
import {z} from 'zod';

import {SendRichLessonFeedback_MessageDocument} from '@/api/operations/lessons/LessonScreen.generated';
import {ChatList_EventsDocument} from '@/api/operations/messenger/ChatList.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useConst} from '@/core/react/useConst';
import {useStoredRecord} from '@/core/storage/storedRecord';
import {userRecord} from '@/core/storage/userRecord';
import {getChatMessages, getDefaultChatListQueryVariables} from '@/features/messenger';
import {useMobileTranslation} from '@/i18n';
import {toDraft, useSaveItem} from '@/shared/form';
import {Toast} from '@/ui';

/** What a client is writing about a lesson, by its id. It stays until the coach has it. */
const lessonThoughts = userRecord('LESSON_THOUGHTS', z.string(), '', {expiresAfter: {days: 30}});

/** What the client is writing about a lesson, and the way to the coach: as a message in their chat, there once. */
export function useLessonFeedback(lessonId: string) {
  const {t} = useMobileTranslation({keyPrefix: 'rich_lessons'});
  const client = useApolloClient();
  const {profileId} = useProfile();
  const record = useConst(() => lessonThoughts(lessonId));
  const [text, write] = useStoredRecord(record);
  const draft = toDraft(record);
  const {isSaving, save} = useSaveItem({
    module: 'RichContentLessonScreenFeedbackInput',
    failureTitle: t('feedback_send_error'),
    draft,
    create: (body: string) =>
      client.mutate({
        mutation: SendRichLessonFeedback_MessageDocument,
        variables: {input: {lessonId, profileId, body}},
      }),
    query: ChatList_EventsDocument,
    variables: getDefaultChatListQueryVariables(profileId),
    items: getChatMessages,
    isSame: ({isFromCoach, linkedObject, body}, sent) =>
      !isFromCoach && linkedObject?.__typename === 'ClientLesson' && linkedObject.id === lessonId && body === sent,
    // Who says the same of one lesson again says nothing new: no need to ask for a chat that isn't open.
    isUnique: true,
    onSaved: () => Toast.show({title: t('feedback_sent'), status: 'success'}),
    close: false,
  });

  const send = () => {
    Toast.hideEarlierSuccesses();
    void save(text);
  };
  return {
    text,
    // Otherwise the same text, written again later, would count as sent.
    write: (next: string) => (next ? write(next) : draft.clear()),
    isSending: isSaving,
    send,
  };
}
