import {useApolloClient} from '@apollo/client/react';
import {useEffect, useRef} from 'react';
import {z} from 'zod';

import {
  LiveSession_SendMessageDocument,
  LiveSessionChatHistoryQueryDocument,
  type LiveSessionChatHistoryQueryQuery,
  type LiveSessionChatHistoryQueryQueryVariables,
} from '@/api/operations/live/LiveSessionChat.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useConst} from '@/core/react/useConst';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {ownRecord} from '@/core/storage/ownRecord';
import {useStoredRecord} from '@/core/storage/storedRecord';
import {type Creation, findInterrupted, sendingOf, useSave} from '@/shared/form';

import {type LiveSessionChatMessage, newestFirst} from './chatMessages';
import {untilLater} from './useLiveSessionChat';

type History = LiveSessionChatHistoryQueryQuery;
type StoredMessage = NonNullable<NonNullable<History['liveSession']>['messages']>[number];

// The field goes when the phone loses the video channel. What was written in it stays, and what was just being sent.
const keptFor = {hours: 3};
const draftOf = ownRecord('LIVE_MESSAGE', z.string(), '', {keptFor});
const sendingOfSession = ownRecord('SENT_LIVE_MESSAGE', sendingOf(z.string()), null, {keptFor});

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
  const draft = useConst(() => draftOf(liveSessionId));
  const memory = useConst(() => sendingOfSession(liveSessionId));
  const [text, setText] = useStoredRecord(draft);
  const variables = useConst(() => ({liveSessionId, until: untilLater()}));
  const query = LiveSessionChatHistoryQueryDocument;

  const getCreation = (
    sent: string,
  ): Creation<History, LiveSessionChatHistoryQueryQueryVariables, StoredMessage, string> => ({
    query,
    variables,
    items: ({liveSession}) => liveSession?.messages && newestFirst(liveSession.messages),
    next: () => null, // it comes whole
    sent,
    isSame: message => message.text === sent && Boolean(message.profile?.name?.startsWith(firstName ?? '')),
    memory,
  });
  const giveBack = (lost: string) =>
    draft.change(written => (written === lost ? written : [lost, written].filter(Boolean).join(' ')));

  const lookForInterrupted = useLatestCallback(() => {
    const interrupted = memory.read()?.sent.at(-1);
    if (!interrupted) return;
    const settle = (hasArrived: boolean) => {
      if (!hasArrived) giveBack(interrupted);
      else if (draft.read() === interrupted) draft.remove();
    };
    findInterrupted(client, getCreation(interrupted)).then(
      found => settle(found !== undefined),
      () => settle(false),
    );
  });
  useEffect(() => lookForInterrupted(), [lookForInterrupted]);

  const latestKnown = useRef(known);
  useEffect(() => {
    latestKnown.current = known;
  }, [known]);
  const deliver = async (sent: string) => {
    // What shows needn't be asked for before: only what comes after it can be this message.
    const messages = [...latestKnown.current];
    const liveSession = {__typename: 'LiveSession', id: liveSessionId, messages} as const;
    if (messages.length > 0) client.writeQuery({query, variables, data: {liveSession}});
    const send = () =>
      client.mutate({mutation: LiveSession_SendMessageDocument, variables: {liveSessionId, text: sent}});
    const isSent = await save(send, {creates: getCreation(sent), onSaved: onSent, offersLater: false});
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
      draft.remove();
      lastSent.current = lastSent.current.then(() => deliver(text));
    },
  };
}
