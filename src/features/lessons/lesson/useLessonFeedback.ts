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

/** Drafts by lesson id. Deleted once sent. */
const feedbackDraft = userRecord('LESSON_THOUGHTS', z.string(), '', {expiresAfter: {days: 30}});

/** Sends feedback on a lesson as a message in the chat with the coach. */
export function useLessonFeedback(lessonId: string) {
  const {t} = useMobileTranslation({keyPrefix: 'rich_lessons'});
  const client = useApolloClient();
  const {profileId} = useProfile();
  const record = useConst(() => feedbackDraft(lessonId));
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
    // The same text about the same lesson counts as a duplicate, so there is no need to query the chat before sending.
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
    // Delete the whole draft when the text is cleared, or the same text would later count as sent.
    write: (next: string) => (next ? write(next) : draft.clear()),
    isSending: isSaving,
    send,
  };
}
