import {useApolloClient} from '@apollo/client/react';
import {useEffect, useRef} from 'react';
import {z} from 'zod';

import {
  LiveSession_SendMessageDocument,
  LiveSessionChatHistoryQueryDocument,
  type LiveSessionChatHistoryQueryQuery as History,
  type LiveSessionChatHistoryQueryQueryVariables as HistoryVariables,
} from '@/api/operations/live/LiveSessionChat.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useConst} from '@/core/react/useConst';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {ownRecord} from '@/core/storage/ownRecord';
import {useStoredRecord} from '@/core/storage/storedRecord';
import {createOnce, draftOf, findSent, type ItemCreation, type Sending, useSave} from '@/shared/form';

import {type LiveSessionChatMessage, newestFirst} from './chatMessages';
import {untilLater} from './useLiveSessionChat';

type StoredMessage = NonNullable<NonNullable<History['liveSession']>['messages']>[number];

// The field goes when the phone loses the video channel. What was written in it stays, and what was just being sent.
const unsentMessage = ownRecord('LIVE_MESSAGE', z.string(), '', {keptFor: {hours: 3}});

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
  const record = useConst(() => unsentMessage(liveSessionId));
  const {memory} = useConst(() => draftOf(record));
  const [text, setText] = useStoredRecord(record);
  const variables = useConst(() => ({liveSessionId, until: untilLater()}));
  const query = LiveSessionChatHistoryQueryDocument;
  const newMessage: ItemCreation<string, History, HistoryVariables, StoredMessage> = {
    create: text => client.mutate({mutation: LiveSession_SendMessageDocument, variables: {liveSessionId, text}}),
    query,
    variables,
    items: ({liveSession}) => liveSession?.messages && newestFirst(liveSession.messages),
    isSame: (message, sent) => message.text === sent && Boolean(message.profile?.name?.startsWith(firstName ?? '')),
  };
  const giveBack = (lost: string) =>
    record.change(written => (written === lost ? written : [lost, written].filter(Boolean).join(' ')));
  /** What has come back into the field is still known to have been sent. */
  const forget = (arrived: string) => {
    const sending: Sending<string> | null = memory.read();
    const sent = sending?.sent.filter(one => one !== arrived && one === record.read());
    if (sending && sent?.length) memory.write({...sending, sent});
    else memory.remove();
  };

  const lookForInterrupted = useLatestCallback(async () => {
    const sending: Sending<string> | null = memory.read();
    const interrupted = sending?.sent.at(-1);
    if (!sending || !interrupted) return;
    const found = await findSent(client, {...sending, sent: [interrupted]}, newMessage).catch(() => undefined);
    if (!found) return void giveBack(interrupted);
    forget(interrupted);
    if (record.read() === interrupted) setText('');
  });
  useEffect(() => {
    lookForInterrupted();
  }, [lookForInterrupted]);

  const latestKnown = useRef(known);
  useEffect(() => {
    latestKnown.current = known;
  }, [known]);
  const deliver = async (sent: string) => {
    // What shows needn't be asked for before: only what comes after it can be this message.
    const messages = [...latestKnown.current];
    const liveSession = {__typename: 'LiveSession', id: liveSessionId, messages} as const;
    if (messages.length > 0) client.writeQuery({query, variables, data: {liveSession}});
    const send = () => createOnce(client, {...memory, remove: () => forget(sent)}, newMessage, sent);
    const isSent = await save(send, {onSaved: onSent, offersLater: false});
    if (!isSent) giveBack(sent);
  };

  const lastSent = useRef(Promise.resolve());
  return {
    text,
    setText: (typed: string) => {
      setText(typed);
      // What was deleted isn't wanted back.
      if (!typed) memory.remove();
    },
    send: () => {
      setText('');
      lastSent.current = lastSent.current.then(() => deliver(text));
    },
  };
}
