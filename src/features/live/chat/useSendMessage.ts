import {useApolloClient} from '@apollo/client/react';
import {useEffect, useRef} from 'react';
import {z} from 'zod';

import {
  type LiveSessionChatHistoryQueryQuery as History,
  type LiveSessionChatHistoryQueryQueryVariables as HistoryVariables,
  LiveSession_SendMessageDocument,
  LiveSessionChatHistoryQueryDocument,
} from '@/api/operations/live/LiveSessionChat.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useConst} from '@/core/react/useConst';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useStoredRecord} from '@/core/storage/storedRecord';
import {userRecord} from '@/core/storage/userRecord';
import {createOnce, findCreated, type ItemCreation, type PendingCreate, toDraft, useSave} from '@/shared/form';

import {type LiveSessionChatMessage, newestFirst} from './chatMessages';
import {getTomorrow} from './useLiveSessionChat';

type StoredMessage = NonNullable<NonNullable<History['liveSession']>['messages']>[number];

/**
 * The current input, followed by failed messages. Each is restored once the input is empty. Persisted, as the input
 * unmounts with the video channel.
 */
const unsentMessages = userRecord('LIVE_MESSAGES', z.array(z.string()), [], {expiresAfter: {hours: 3}});

/** In module scope, as a request can outlive the input. */
const pendingMessages = new Set<string>();
/** Ids of sent messages, so that the retry of an equal message isn't mistaken for one of them. */
const confirmedIds = new Set<string>();

export interface SendOptions {
  liveSessionId: string;
  /** Messages received so far. */
  receivedMessages: readonly LiveSessionChatMessage[];
  onSent: () => void;
}

/** Sends chat messages one at a time. Failed messages are restored to the input. */
export function useSendMessage({liveSessionId, receivedMessages, onSent}: SendOptions) {
  const client = useApolloClient();
  const {firstName} = useProfile();
  const {save} = useSave({module: 'LiveSessionScreenLiveChat'});
  const record = useConst(() => unsentMessages(liveSessionId));
  const {pendingCreate} = useConst(() => toDraft(record));
  const [[text = '']] = useStoredRecord(record);
  const write = (typed: string) => record.change(([, ...failed]) => (typed ? [typed, ...failed] : failed));
  const variables = useConst(() => ({liveSessionId, until: getTomorrow()}));
  const query = LiveSessionChatHistoryQueryDocument;
  const newMessage: ItemCreation<string, History, HistoryVariables, StoredMessage> = {
    create: async text => {
      const {data} = await client.mutate({mutation: LiveSession_SendMessageDocument, variables: {liveSessionId, text}});
      if (data?.sendLiveSessionMessage) confirmedIds.add(data.sendLiveSessionMessage.id);
    },
    query,
    variables,
    items: ({liveSession}) => liveSession?.messages && newestFirst(liveSession.messages),
    isSame: ({id, text, profile}, sent) =>
      text === sent && !confirmedIds.has(id) && Boolean(profile?.name?.startsWith(firstName ?? '')),
  };
  const restoreToInput = (failedMessage: string) => record.change(unsent => [...unsent, failedMessage]);
  /** Forgets sent messages, except those that are pending or back in the input. */
  const clearSettled = (settled?: string) => {
    const sending: PendingCreate<string> | null = pendingCreate.read();
    const isUnsettled = (one: string) => one !== settled && (pendingMessages.has(one) || record.read().includes(one));
    const sent = sending?.sent.filter(isUnsettled);
    if (sending && sent?.length) pendingCreate.write({...sending, sent});
    else pendingCreate.remove();
  };

  const restoreInterrupted = useLatestCallback(async () => {
    const sending: PendingCreate<string> | null = pendingCreate.read();
    if (!sending) return;
    for (const interrupted of sending.sent.filter(one => !pendingMessages.has(one))) {
      const found = await findCreated(client, {...sending, sent: [interrupted]}, newMessage).catch(() => undefined);
      if (found) {
        record.change(unsent => unsent.filter((_, index) => index !== unsent.lastIndexOf(interrupted)));
        clearSettled(interrupted);
      } else if (!record.read().includes(interrupted)) restoreToInput(interrupted);
    }
    clearSettled();
  });
  useEffect(() => {
    restoreInterrupted();
  }, [restoreInterrupted]);

  /** Caches the received messages, so that `createOnce` only searches later ones for the new message. */
  const cacheReceived = useLatestCallback(() => {
    const liveSession = {__typename: 'LiveSession' as const, id: liveSessionId, messages: [...receivedMessages]};
    if (receivedMessages.length > 0) client.writeQuery({query, variables, data: {liveSession}});
  });
  const sendNow = async (sent: string) => {
    cacheReceived();
    pendingMessages.add(sent);
    const send = () => createOnce(client, {...pendingCreate, remove: () => clearSettled(sent)}, newMessage, sent);
    const isSent = await save(send, {onSaved: onSent, retryAfterLeave: false});
    if (!isSent) restoreToInput(sent);
    pendingMessages.delete(sent);
  };

  const lastSent = useRef(Promise.resolve());
  return {
    text,
    setText: (typed: string) => {
      write(typed);
      // Don't restore a message that the user has deleted or replaced.
      clearSettled();
    },
    send: () => {
      write('');
      lastSent.current = lastSent.current.then(() => sendNow(text));
    },
  };
}
