/*
 * Collects the messages of a live session from its event stream and its history into one merged
 * list. The history is loaded each time the stream reports ready, which fills gaps after a
 * reconnect. Both sources go through the same parser and merge, so their overlap causes no
 * duplicates.
 */
import {useApolloClient} from '@apollo/client/react';
import {addDays} from 'date-fns';
import {startTransition, useEffect, useRef, useState} from 'react';

import {LiveSessionChatHistoryQueryDocument} from '@/api/operations/live/LiveSessionChat.generated';

import {type LiveSessionChatMessage, mergeMessages, parseMessage} from './chatMessages';
import {subscribeToChat} from './chatStream';

/** Batch incoming messages to limit re-renders. */
const BATCH_MS = 200;

const NO_MESSAGES: readonly LiveSessionChatMessage[] = [];

/** Tomorrow, in case the device clock is behind. */
export const getTomorrow = () => addDays(new Date(), 1).toISOString();

interface ChatOptions {
  liveSessionId: string;
  /** The user has scrolled up, so the visible messages must not change. */
  viewPaused: boolean;
}

export function useLiveSessionChat({liveSessionId, viewPaused}: ChatOptions) {
  const client = useApolloClient();
  const [latest, setLatest] = useState(NO_MESSAGES);
  const [frozen, setFrozen] = useState<typeof latest>();
  // Setting state during render applies the pause before anything is shown. An empty array is
  // truthy, so pausing an empty chat also counts as frozen and doesn't loop.
  if (viewPaused !== Boolean(frozen)) setFrozen(viewPaused ? latest : undefined);

  const stream = useRef<ReturnType<typeof subscribeToChat>>(undefined);
  useEffect(() => {
    // Low priority, so typing stays responsive.
    const add = (incoming: readonly LiveSessionChatMessage[]) =>
      startTransition(() => setLatest(known => mergeMessages(known, incoming)));
    const loadHistory = async () => {
      const {data} = await client.query({
        query: LiveSessionChatHistoryQueryDocument,
        variables: {liveSessionId, until: getTomorrow()},
        fetchPolicy: 'no-cache',
      });
      const history = data?.liveSession?.messages;
      // The rejection reaches `onReady`, which makes the stream reconnect and load the history
      // again.
      if (!history) throw new Error('The response has no chat history');
      add(history.flatMap(message => parseMessage(message) ?? []));
    };
    let batch: LiveSessionChatMessage[] = [];
    let timer: ReturnType<typeof setTimeout> | undefined;
    const onMessage = (data: unknown) => {
      const message = parseMessage(data);
      if (!message) return;
      batch.push({...message, receivedAt: Date.now()});
      // The first message starts the timer and later ones don't extend it: messages at 0, 50 and
      // 190 ms are added together at about 200 ms.
      timer ??= setTimeout(() => {
        timer = undefined;
        add(batch);
        batch = [];
      }, BATCH_MS);
    };
    const opened = subscribeToChat(liveSessionId, {onReady: loadHistory, onMessage});
    stream.current = opened;
    return () => {
      // Without this, a pending batch would still be added after the session has changed.
      clearTimeout(timer);
      opened.stop();
    };
  }, [client, liveSessionId]);

  return {
    messages: frozen ?? latest,
    /** Includes messages that arrived while the view is paused. */
    latest,
    reconnectNow: () => stream.current?.reconnectNow(),
  };
}
