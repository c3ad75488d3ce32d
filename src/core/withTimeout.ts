/** A `TypeError` like `fetch`'s own network errors, so that callers handle both the same way. */
export class TimeoutError extends TypeError {
  constructor(options: ErrorOptions) {
    super('The server did not respond in time', options);
  }
}

/**
 * Android pauses timers in the background. When the app returns, overdue timers fire before a response that has arrived in the
 * meantime is delivered, so the request gets some extra time.
 */
const OVERDUE_MS = 1000;
const EXTRA_MS = 2000;

/** Aborts the request after `limitMs`, or when `outerSignal` aborts. With bad reception, a request may never end otherwise. */
export async function withTimeout<Result>(
  limitMs: number,
  request: (signal: AbortSignal) => Promise<Result>,
  outerSignal?: AbortSignal | null,
) {
  const controller = new AbortController();
  const abort = () => controller.abort();
  let isTimedOut = false;
  const abortOnTimeout = () => {
    isTimedOut = true;
    abort();
  };
  const dueAt = performance.now() + limitMs;
  let timer = setTimeout(() => {
    if (performance.now() < dueAt + OVERDUE_MS) abortOnTimeout();
    else timer = setTimeout(abortOnTimeout, EXTRA_MS);
  }, limitMs);
  outerSignal?.addEventListener('abort', abort);
  try {
    return await request(controller.signal);
  } catch (cause) {
    throw isTimedOut ? new TimeoutError({cause}) : cause;
  } finally {
    clearTimeout(timer);
    outerSignal?.removeEventListener('abort', abort);
  }
}
