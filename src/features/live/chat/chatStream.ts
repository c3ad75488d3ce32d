import {createParser} from 'eventsource-parser';

import {getDefaultAuthenticationHeaders} from '@/core/graphql/headers';
import {getBaseUrlForRegion} from '@/core/region';
import {onRetryTriggered} from '@/core/retryTrigger';
import {streamingFetch} from '@/platform/streamingFetch';

const FIRST_DELAY_MS = 1000;
const MAX_DELAY_MS = 30_000;

interface Follower {
  /** The stream stands: asks for what was written before. If that fails, the connection counts as failed. */
  onReady: () => Promise<void>;
  /** What the server has sent of a new message. */
  onMessage: (data: unknown) => void;
}

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/** Follows a live session's chat, and connects anew, after ever longer pauses, when the connection is lost. */
export function subscribeToChat(liveSessionId: string, {onReady, onMessage}: Follower) {
  const url = `${getBaseUrlForRegion()}/api/events/liveSessionChat/${encodeURIComponent(liveSessionId)}`;
  let connection = new AbortController();
  let timer: ReturnType<typeof setTimeout> | undefined;
  let delay = FIRST_DELAY_MS;

  const read = async (signal: AbortSignal, fail: () => void) => {
    const headers = {...(await getDefaultAuthenticationHeaders()), Accept: 'text/event-stream'};
    const response = await streamingFetch(url, {headers, signal});
    const reader = response.ok ? response.body?.getReader() : undefined;
    if (!reader) throw new Error(`The chat's stream answered ${response.status}`);
    const getReady = async () => {
      await onReady();
      delay = FIRST_DELAY_MS;
    };
    const parser = createParser({
      onEvent: ({event, data}) => {
        if (signal.aborted) return;
        if (event === 'streamReady') getReady().catch(fail);
        if (event === 'newLiveSessionMessage') onMessage(parseJson(data));
      },
    });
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
    const own = new AbortController();
    connection = own;
    const tryLater = () => {
      if (own.signal.aborted) return;
      own.abort();
      timer = setTimeout(connect, delay);
      delay = Math.min(delay * 2, MAX_DELAY_MS);
    };
    read(own.signal, tryLater).then(tryLater, tryLater);
  };

  connect();
  // A phone that was asleep may hold a connection that is long dead.
  const stopListening = onRetryTriggered(connect);
  return {
    /** The network works: there is no need to wait any longer. */
    wake: () => {
      if (timer) connect();
    },
    stop: () => {
      stopListening();
      clearTimeout(timer);
      connection.abort();
    },
  };
}
