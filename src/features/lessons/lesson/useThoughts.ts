import {useApolloClient} from '@apollo/client/react';
import {useEffect} from 'react';

import {SendRichLessonFeedback_MessageDocument} from '@/api/operations/lessons/LessonScreen.generated';
import {ChatList_EventsDocument} from '@/api/operations/messenger/ChatList.generated';
import {askServer} from '@/core/graphql/askServer';
import {useProfile} from '@/core/profile/useProfile';
import {useConst} from '@/core/react/useConst';
import {useStoredRecord} from '@/core/storage/storedRecord';
import {getDefaultChatListQueryVariables} from '@/features/messenger';
import {useMobileTranslation} from '@/i18n';
import {useSave} from '@/shared/form';
import {Toast} from '@/ui';

import {getSentThoughts, isArrived, lessonThoughts} from './thoughts';

/** What the client is writing about a lesson, and the way to the coach: as a message in their chat, there once. */
export function useThoughts(lessonId: string) {
  const {t} = useMobileTranslation({keyPrefix: 'rich_lessons'});
  const client = useApolloClient();
  const {profileId} = useProfile();
  const record = useConst(() => lessonThoughts(lessonId));
  const [{text}] = useStoredRecord(record);
  const {isSaving, save} = useSave({
    module: 'RichContentLessonScreenFeedbackInput',
    failureTitle: t('feedback_send_error'),
    changes: [ChatList_EventsDocument],
    sharedAs: record.key,
  });
  const chat = {query: ChatList_EventsDocument, variables: getDefaultChatListQueryVariables(profileId)};

  const loadChat = () => askServer(client, chat.query, chat.variables);

  // What has arrived after all, though its answer was lost, must not stand there as not sent.
  useEffect(() => {
    const before = record.read();
    const {unsure} = before;
    if (!unsure || unsure.text !== before.text) return;
    void loadChat().then(
      data => {
        const hasArrived = data && getSentThoughts(data).some(message => isArrived(lessonId, message, unsure));
        if (hasArrived && record.read() === before) record.remove();
      },
      () => undefined, // the next press looks again
    );
    // oxlint-disable-next-line react/exhaustive-deps -- as the lesson opens
  }, []);

  const send = () => {
    Toast.hideEarlierSuccesses();
    const {unsure} = record.read();
    let sent = unsure?.text === text ? unsure : null;
    const transmit = async () => {
      // From the server: what the phone knows of a chat that isn't open may be old.
      const data = sent ? undefined : await loadChat();
      sent ??= {text, known: data ? getSentThoughts(data).map(({id}) => id) : []};
      // Written down before: the app may end while it is on its way.
      record.change(thoughts => ({...thoughts, unsure: sent}));
      return client.mutate({
        mutation: SendRichLessonFeedback_MessageDocument,
        variables: {input: {lessonId, profileId, body: text}},
      });
    };
    void save(transmit, {
      creates: {
        ...chat,
        items: getSentThoughts,
        sent: text,
        isSame: message => sent !== null && isArrived(lessonId, message, sent),
        isUnique: true, // by what was known before
        wasSent: sent !== null,
      },
      onSaved: () => {
        if (record.read().text === text) record.remove();
        else record.change(thoughts => ({...thoughts, unsure: null}));
        Toast.show({title: t('feedback_sent'), status: 'success'});
      },
    });
  };

  return {
    text,
    write: (next: string) => void record.change(thoughts => ({...thoughts, text: next})),
    isSending: isSaving,
    send,
  };
}
