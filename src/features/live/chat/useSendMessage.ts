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
import {createOnce, findCreated, type ItemCreation, type Sending, toDraft, useSave} from '@/shared/form';

import {type LiveSessionChatMessage, newestFirst} from './chatMessages';
import {untilLater} from './useLiveSessionChat';

type StoredMessage = NonNullable<NonNullable<History['liveSession']>['messages']>[number];

/**
 * What is written in the field, and behind it what has failed: each comes back once the field is free. It stays when the field goes
 * with the video channel.
 */
const unsentMessages = userRecord('LIVE_MESSAGES', z.array(z.string()), [], {expiresAfter: {hours: 3}});

/** Being sent at this moment, also when the field has gone since. */
const onTheirWay = new Set<string>();

export interface SendOptions {
  liveSessionId: string;
  /** The messages that have come so far. */
  known: readonly LiveSessionChatMessage[];
  onSent: () => void;
}

/** What is being written in a live chat, and how it is sent: once, one after the other. What has failed comes back. */
export function useSendMessage({liveSessionId, known, onSent}: SendOptions) {
  const client = useApolloClient();
  const {firstName} = useProfile();
  const {save} = useSave({module: 'LiveSessionScreenLiveChat'});
  const record = useConst(() => unsentMessages(liveSessionId));
  const {memory} = useConst(() => toDraft(record));
  const [[text = '']] = useStoredRecord(record);
  const write = (typed: string) => record.change(([, ...failed]) => (typed ? [typed, ...failed] : failed));
  const variables = useConst(() => ({liveSessionId, until: untilLater()}));
  const query = LiveSessionChatHistoryQueryDocument;
  const newMessage: ItemCreation<string, History, HistoryVariables, StoredMessage> = {
    create: text => client.mutate({mutation: LiveSession_SendMessageDocument, variables: {liveSessionId, text}}),
    query,
    variables,
    items: ({liveSession}) => liveSession?.messages && newestFirst(liveSession.messages),
    isSame: (message, sent) => message.text === sent && Boolean(message.profile?.name?.startsWith(firstName ?? '')),
  };
  const restoreToDraft = (lost: string) =>
    record.change(unsent => (unsent.includes(lost) ? unsent : [...unsent, lost]));
  /** What has come back, or is on its way, is still known to have been sent. */
  const discardRest = (settled?: string) => {
    const sending: Sending<string> | null = memory.read();
    const isUnsettled = (one: string) => one !== settled && (onTheirWay.has(one) || record.read().includes(one));
    const sent = sending?.sent.filter(isUnsettled);
    if (sending && sent?.length) memory.write({...sending, sent});
    else memory.remove();
  };

  const restoreInterrupted = useLatestCallback(async () => {
    const sending: Sending<string> | null = memory.read();
    if (!sending) return;
    for (const interrupted of sending.sent.filter(one => !onTheirWay.has(one))) {
      const found = await findCreated(client, {...sending, sent: [interrupted]}, newMessage).catch(() => undefined);
      if (found) record.change(unsent => unsent.filter(one => one !== interrupted));
      else restoreToDraft(interrupted);
    }
    discardRest();
  });
  useEffect(() => {
    restoreInterrupted();
  }, [restoreInterrupted]);

  /** What shows needn't be asked for before: only what comes after it can be the next message. */
  const noteKnown = useLatestCallback(() => {
    const liveSession = {__typename: 'LiveSession' as const, id: liveSessionId, messages: [...known]};
    if (known.length > 0) client.writeQuery({query, variables, data: {liveSession}});
  });
  const deliver = async (sent: string) => {
    noteKnown();
    onTheirWay.add(sent);
    const send = () => createOnce(client, {...memory, remove: () => discardRest(sent)}, newMessage, sent);
    const isSent = await save(send, {onSaved: onSent, retryAfterLeave: false});
    if (!isSent) restoreToDraft(sent);
    onTheirWay.delete(sent);
  };

  const lastSent = useRef(Promise.resolve());
  return {
    text,
    setText: (typed: string) => {
      write(typed);
      // What was deleted isn't wanted back.
      if (!typed) discardRest();
    },
    send: () => {
      write('');
      lastSent.current = lastSent.current.then(() => deliver(text));
    },
  };
}
