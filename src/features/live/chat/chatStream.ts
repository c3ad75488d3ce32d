/*
 * Keeps one server-sent event stream open for a chat and passes its events to the subscriber. Each
 * connection has its own abort controller, which also marks it as finished: once aborted, it
 * delivers no more events and schedules no reconnect. Failed and ended streams both lead to a
 * delayed `connect`, until `stop` is called.
 */
import {createParser} from 'eventsource-parser';

import {getDefaultAuthenticationHeaders} from '@/core/graphql/headers';
import {getBaseUrlForRegion} from '@/core/region';
import {onRetryTriggered} from '@/core/retryTrigger';
import {streamingFetch} from '@/platform/streamingFetch';

/**
 * Repeated failures wait 1, 2, 4, 8, 16 and then 30 seconds.
 */
const FIRST_DELAY_MS = 1000;
const MAX_DELAY_MS = 30_000;

interface ChatSubscriber {
  /** The stream is connected: load the history. If this rejects, the connection is retried. */
  onReady: () => Promise<void>;
  /** Receives the raw data of a new message. */
  onMessage: (data: unknown) => void;
}

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    // Malformed data becomes undefined instead of throwing inside the parser callback, which would
    // end the stream.
    return undefined;
  }
}

/** Streams the chat of a live session. Reconnects with exponential backoff. */
export function subscribeToChat(liveSessionId: string, {onReady, onMessage}: ChatSubscriber) {
  const url = `${getBaseUrlForRegion()}/api/events/liveSessionChat/${encodeURIComponent(liveSessionId)}`;
  let connection = new AbortController();
  let timer: ReturnType<typeof setTimeout> | undefined;
  let delay = FIRST_DELAY_MS;

  const read = async (signal: AbortSignal, fail: () => void) => {
    const headers = {...(await getDefaultAuthenticationHeaders()), Accept: 'text/event-stream'};
    const response = await streamingFetch(url, {headers, signal});
    const reader = response.ok ? response.body?.getReader() : undefined;
    if (!reader) throw new Error(`Chat stream failed with status ${response.status}`);
    const handleReady = async () => {
      await onReady();
      // Reset only after the history has loaded. Otherwise a server that accepts streams but fails
      // on the history would be asked every second.
      delay = FIRST_DELAY_MS;
    };
    const parser = createParser({
      onEvent: ({event, data}) => {
        // One chunk can hold several events, so the connection may be aborted between two of them.
        if (signal.aborted) return;
        // Not awaited, so new messages are still read while the history loads.
        if (event === 'streamReady') handleReady().catch(fail);
        if (event === 'newLiveSessionMessage') onMessage(parseJson(data));
      },
    });
    // One decoder for the whole stream, as a character of several bytes can be split between
    // chunks.
    const decoder = new TextDecoder();
    for (;;) {
      const {done, value} = await reader.read();
      if (done) return;
      parser.feed(decoder.decode(value, {stream: true}));
    }
  };

  const connect = () => {
    clearTimeout(timer);
    timer = undefined;
    connection.abort();
    const controller = new AbortController();
    connection = controller;
    const reconnectLater = () => {
      // A failed history and the end of the read can both call this. Only the first call counts,
      // so the delay doubles once per connection.
      if (controller.signal.aborted) return;
      controller.abort();
      timer = setTimeout(connect, delay);
      delay = Math.min(delay * 2, MAX_DELAY_MS);
    };
    read(controller.signal, reconnectLater).then(reconnectLater, reconnectLater);
  };

  connect();
  // After sleep, the phone may hold a dead connection.
  const stopListening = onRetryTriggered(connect);
  return {
    /** Skips the backoff, as the network works again. */
    reconnectNow: () => {
      // The timer is set only while waiting to reconnect, so a running connection isn't
      // interrupted.
      if (timer) connect();
    },
    stop: () => {
      stopListening();
      clearTimeout(timer);
      connection.abort();
    },
  };
}
