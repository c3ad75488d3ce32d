import {useApolloClient} from '@apollo/client/react';
import {memo} from 'react';

import {ChatConversationMobileDocument} from '@/api/operations/messenger/Conversation.generated';
import {
  ChatListPendingLessonAlertsCancelDocument,
  ChatListPendingLessonAlertsSendDocument,
} from '@/api/operations/messenger/PendingLessons.generated';
import {LessonSendState} from '@/api/schemaTypes.generated';
import {askServer} from '@/core/graphql/askServer';
import {toGlobalId} from '@/core/graphql/toGlobalId';
import {useMessengerTranslation} from '@/i18n';
import {useSaveEach} from '@/shared/form';
import {Alert, Button, Dialog, Icon, ignoreSecondPress, Text, XStack, YStack} from '@/ui';
import {getSpokenName} from '@/ui/getAccessibilityProps';
import {getLines} from '@/ui/text/enlarged';

import {type ClientProfile, useConversation} from '../model/ConversationContext';

interface PendingLessonAlertsProps {
  /** The conversation's client. */
  profile: ClientProfile;
}

type LessonLog = NonNullable<ClientProfile['lessonLogs']>[number];

/** For a coach: the lessons that the server holds back while the client has something to read. */
export const ChatListPendingLessonAlerts = memo(function ChatListPendingLessonAlerts({
  profile: {id: profileId, lessonLogs},
}: PendingLessonAlertsProps) {
  const {sendNow, dontSend, busy} = usePendingLessons(profileId);
  return lessonLogs
    ?.filter(({state}) => state === LessonSendState.Pending)
    .map(lessonLog => (
      <PendingLessonAlert
        key={lessonLog.id}
        title={lessonLog.lesson?.name ?? ''}
        isBusy={busy.includes(lessonLog.id)}
        onSend={() => sendNow(lessonLog)}
        onCancel={() => dontSend(lessonLog)}
      />
    ));
});

/** Sends or drops lessons, each once, also when an answer is lost. */
function usePendingLessons(profileId: string) {
  const client = useApolloClient();
  const {refetch} = useConversation();
  const {saving, save} = useSaveEach({module: 'ChatListPendingLessonAlerts'});

  const isNow = async ({id}: LessonLog, state: LessonSendState) => {
    const variables = {globalClientId: toGlobalId('Client', profileId), isClient: false};
    const {node} = (await askServer(client, ChatConversationMobileDocument, variables)) ?? {};
    const logs = node?.__typename === 'Client' ? node.profile?.lessonLogs : undefined;
    return logs?.some(log => log.id === id && log.state === state) ?? false;
  };

  const sendNow = (lessonLog: LessonLog) => {
    const lessonId = lessonLog.lesson?.id;
    if (!lessonId) return;
    void save(
      lessonLog.id,
      () =>
        client.mutate({mutation: ChatListPendingLessonAlertsSendDocument, variables: {input: {lessonId, profileId}}}),
      {
        hasArrived: () => isNow(lessonLog, LessonSendState.Received),
        onSaved: () => {
          ignoreSecondPress(); // the next lesson's buttons may have moved there
          client.cache.modify({
            id: client.cache.identify({...lessonLog}),
            fields: {state: () => LessonSendState.Received},
          });
          void refetch();
        },
      },
    );
  };
  const dontSend = (lessonLog: LessonLog) => {
    ignoreSecondPress();
    void save(
      lessonLog.id,
      () =>
        client.mutate({
          mutation: ChatListPendingLessonAlertsCancelDocument,
          variables: {lessonLogId: lessonLog.id},
          optimisticResponse: {
            lessonCancel: {
              __typename: 'LessonCancelPayload',
              lessonLog: {...lessonLog, state: LessonSendState.Cancelled},
            },
          },
          context: {isRepeatable: true},
        }),
      {hasArrived: () => isNow(lessonLog, LessonSendState.Cancelled)},
    );
  };
  return {sendNow, dontSend, busy: saving};
}

interface PendingLessonAlertProps {
  title: string;
  isBusy: boolean;
  onSend: () => void;
  onCancel: () => void;
}

function PendingLessonAlert({title, isBusy, onSend, onCancel}: PendingLessonAlertProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'conversation.delayed_lesson_alert'});
  const message = t('pending_planned_message', {title});
  const explain = () =>
    Dialog.show({
      title: message,
      description: t('pending_planned_message_description'),
      submitLabel: 'OK',
      onSubmit: () => undefined,
    });
  return (
    <Alert
      variant="warning"
      role="alert"
      mx="$12"
      my="$4"
      text={
        <YStack f={1} gap="$4">
          <XStack ai="center" gap="$8">
            <Text f={1} numberOfLines={getLines(2)}>
              {message}
            </Text>
            <XStack accessibilityRole="button" aria-label={getSpokenName('information')} hitSlop={12} onPress={explain}>
              <Icon name="InfoIcon" size="$20" />
            </XStack>
          </XStack>
          {/* Their words end where the text does. */}
          <XStack jc="flex-end" flexWrap="wrap" mr={-12}>
            <Button size="sm" colorVariant="ghost" text={t('dont_send')} disabled={isBusy} onPress={onCancel} />
            <Button size="sm" colorVariant="ghost" text={t('send_now')} disabled={isBusy} onPress={onSend} />
          </XStack>
        </YStack>
      }
    />
  );
}
