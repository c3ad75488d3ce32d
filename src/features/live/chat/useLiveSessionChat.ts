import {useApolloClient} from '@apollo/client/react';
import {addDays} from 'date-fns';
import {startTransition, useEffect, useRef, useState} from 'react';

import {LiveSessionChatHistoryQueryDocument} from '@/api/operations/live/LiveSessionChat.generated';

import {type LiveSessionChatMessage, mergeMessages, readMessage} from './chatMessages';
import {subscribeToChat} from './chatStream';

/** What is written in the same moment is drawn at once. */
const MOMENT_MS = 200;

const NONE: readonly LiveSessionChatMessage[] = [];

/** Up to a time that has come on no clock: on a slow phone the latest messages lie ahead. */
export const untilLater = () => addDays(new Date(), 1).toISOString();

interface ChatOptions {
  liveSessionId: string;
  /** The user reads further up: what shows stands still. */
  viewPaused: boolean;
}

/** The latest messages of a live session, as they are written. */
export function useLiveSessionChat({liveSessionId, viewPaused}: ChatOptions) {
  const client = useApolloClient();
  const [latest, setLatest] = useState(NONE);
  const [frozen, setFrozen] = useState<typeof latest>();
  if (viewPaused !== Boolean(frozen)) setFrozen(viewPaused ? latest : undefined);

  const stream = useRef<ReturnType<typeof subscribeToChat>>(undefined);
  useEffect(() => {
    // Who types goes first, however much is written at once.
    const add = (incoming: readonly LiveSessionChatMessage[]) =>
      startTransition(() => setLatest(known => mergeMessages(known, incoming)));
    const loadHistory = async () => {
      const {data} = await client.query({
        query: LiveSessionChatHistoryQueryDocument,
        variables: {liveSessionId, until: untilLater()},
        fetchPolicy: 'no-cache',
      });
      const history = data?.liveSession?.messages;
      if (!history) throw new Error('The chat has no history');
      add(history.flatMap(message => readMessage(message) ?? []));
    };
    let fresh: LiveSessionChatMessage[] = [];
    let timer: ReturnType<typeof setTimeout> | undefined;
    const onMessage = (data: unknown) => {
      const message = readMessage(data);
      if (!message) return;
      fresh.push({...message, receivedAt: Date.now()});
      timer ??= setTimeout(() => {
        timer = undefined;
        add(fresh);
        fresh = [];
      }, MOMENT_MS);
    };
    const opened = subscribeToChat(liveSessionId, {onReady: loadHistory, onMessage});
    stream.current = opened;
    return () => {
      clearTimeout(timer);
      opened.stop();
    };
  }, [client, liveSessionId]);

  return {
    messages: frozen ?? latest,
    /** All that have come, shown or not. */
    latest,
    wake: () => stream.current?.wake(),
  };
}
