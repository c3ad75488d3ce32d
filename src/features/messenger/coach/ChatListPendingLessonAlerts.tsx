/*
 * Shows the coach an alert for each pending lesson, with buttons to send it now or not at all. A
 * decision first reads the lesson's current state from the server, sends the mutation only if it
 * is still pending, and then writes the outcome to the Apollo cache. That write removes the alert,
 * since only pending logs are displayed. If someone else decided differently, the coach sees an
 * error toast.
 */
import {useApolloClient} from '@apollo/client/react';

import {ChatConversationMobileDocument} from '@/api/operations/messenger/Conversation.generated';
import {
  ChatListPendingLessonAlertsCancelDocument,
  ChatListPendingLessonAlertsSendDocument,
} from '@/api/operations/messenger/PendingLessons.generated';
import {LessonSendState} from '@/api/schemaTypes.generated';
import {queryUncached} from '@/core/graphql/queryUncached';
import {toGlobalId} from '@/core/graphql/toGlobalId';
import {useMessengerTranslation, useMobileTranslation} from '@/i18n';
import {useSaveEach} from '@/shared/form';
import {Alert, Button, Dialog, Icon, ignoreDoublePress, Text, Toast, XStack, YStack} from '@/ui';
import {getAccessibleName} from '@/ui/getAccessibilityProps';
import {getScaledLineCount} from '@/ui/text/textScale';

import {type ClientProfile, useConversation} from '../model/ConversationContext';

interface PendingLessonAlertsProps {
  profile: ClientProfile;
}

type LessonLog = NonNullable<ClientProfile['lessonLogs']>[number];

/** For coaches: lessons held back until the client has read earlier messages. */
export function ChatListPendingLessonAlerts({profile: {id: profileId, lessonLogs}}: PendingLessonAlertsProps) {
  const {sendNow, cancelLesson, sending, cancelling} = usePendingLessons(profileId);
  // A lesson being cancelled disappears at once and comes back if it is still pending when the
  // save ends. One being sent stays visible with disabled buttons.
  return lessonLogs
    ?.filter(({id, state}) => state === LessonSendState.Pending && !cancelling.includes(id))
    .map(lessonLog => (
      <PendingLessonAlert
        key={lessonLog.id}
        title={lessonLog.lesson?.name ?? ''}
        isBusy={sending.includes(lessonLog.id)}
        onSend={() => sendNow(lessonLog)}
        onCancel={() => cancelLesson(lessonLog)}
      />
    ));
}

/** Sends or cancels each lesson once, even if a response is lost or another coach was faster. */
function usePendingLessons(profileId: string) {
  const {t} = useMobileTranslation();
  const client = useApolloClient();
  const {refetch} = useConversation();
  // Separate trackers, because the two lists of running ids affect the alerts differently.
  const sending = useSaveEach({module: 'ChatListPendingLessonAlerts'});
  const cancelling = useSaveEach({module: 'ChatListPendingLessonAlerts'});

  const fetchState = async ({id}: LessonLog) => {
    const variables = {globalClientId: toGlobalId('Client', profileId), isClient: false};
    const {node} = (await queryUncached(client, ChatConversationMobileDocument, variables)) ?? {};
    const logs = node?.__typename === 'Client' ? node.profile?.lessonLogs : undefined;
    // A log that the response no longer contains counts as deleted, so it is treated as decided
    // and nothing is sent for it.
    return logs?.find(log => log.id === id)?.state ?? LessonSendState.Deleted;
  };

  const updateLesson = (
    {save}: typeof sending,
    lessonLog: LessonLog,
    decision: LessonSendState,
    send: () => Promise<unknown>,
  ) => {
    // Shared by the closures below: the check stores what the server reported, and `onSaved` reads
    // it to learn who decided.
    let state: LessonSendState = LessonSendState.Pending;
    /** Check first: the chat may have been open for hours. */
    const isDecided = async () => {
      state = await fetchState(lessonLog);
      return state !== LessonSendState.Pending;
    };
    // The mutation is skipped if the lesson is already decided. The same check serves as
    // `isApplied`, so the state on the server, not the response, tells whether a decision took
    // effect.
    void save(lessonLog.id, async () => (await isDecided()) || send(), {
      isApplied: isDecided,
      onSaved: () => {
        ignoreDoublePress(); // the next lesson's buttons may have moved here
        // Still pending here means that the last check found it undecided and our mutation went
        // through. Otherwise the server's state is kept: if this coach sends but another has
        // cancelled, it is Cancelled, which differs from the decision and shows the toast. If both
        // sent it, the states match and there is no toast.
        if (state === LessonSendState.Pending) state = decision;
        client.cache.modify({id: client.cache.identify({...lessonLog}), fields: {state: () => state}});
        if (state !== decision) Toast.show({status: 'error', title: t('error.gone')});
        if (state === LessonSendState.Received) void refetch();
      },
    });
  };
  const sendNow = (lessonLog: LessonLog) => {
    const lessonId = lessonLog.lesson?.id;
    // The mutation needs the lesson's id, not the log's, so a log without a lesson cannot be sent.
    // It can still be cancelled.
    if (!lessonId) return;
    updateLesson(sending, lessonLog, LessonSendState.Received, () =>
      client.mutate({mutation: ChatListPendingLessonAlertsSendDocument, variables: {input: {lessonId, profileId}}}),
    );
  };
  const cancelLesson = (lessonLog: LessonLog) => {
    // Needed right away, unlike when sending, because the alert vanishes on the press and the next
    // one may move under the finger.
    ignoreDoublePress();
    // Cancelling names one log by its id and is marked as repeatable. Sending names just the
    // lesson and the profile, and is not.
    updateLesson(cancelling, lessonLog, LessonSendState.Cancelled, () =>
      client.mutate({
        mutation: ChatListPendingLessonAlertsCancelDocument,
        variables: {lessonLogId: lessonLog.id},
        context: {canRetry: true},
      }),
    );
  };
  return {sendNow, cancelLesson, sending: sending.saving, cancelling: cancelling.saving};
}

interface PendingLessonAlertProps {
  title: string;
  /**
   * True only while sending, as an alert being cancelled is not rendered.
   */
  isBusy: boolean;
  onSend: () => void;
  onCancel: () => void;
}

function PendingLessonAlert({title, isBusy, onSend, onCancel}: PendingLessonAlertProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'conversation.delayed_lesson_alert'});
  const message = t('pending_planned_message', {title});
  // Repeats the message as the title, because the alert may cut it off after a few lines.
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
      alignItems="flex-start"
      mx="$12"
      my="$4"
      px="$12"
      gap="$8"
      text={
        <YStack f={1} gap="$4">
          <XStack ai="center" gap="$8">
            <Text f={1} variant="body2" numberOfLines={getScaledLineCount(2)}>
              {message}
            </Text>
            <XStack
              accessibilityRole="button"
              aria-label={getAccessibleName('information')}
              hitSlop={12}
              onPress={explain}
            >
              <Icon name="InfoIcon" size="$20" />
            </XStack>
          </XStack>
          {/* Align the button labels with the text. */}
          <XStack jc="flex-end" flexWrap="wrap" mr={-12}>
            <Button size="sm" colorVariant="ghost" text={t('dont_send')} disabled={isBusy} onPress={onCancel} />
            <Button size="sm" colorVariant="ghost" text={t('send_now')} disabled={isBusy} onPress={onSend} />
          </XStack>
        </YStack>
      }
    />
  );
}
