/** The server took too long. For whoever asks why, this is a request without a network. */
export class TimeoutError extends TypeError {
  constructor(options: ErrorOptions) {
    super('The server did not answer in time', options);
  }
}

/** Android runs no timer in the background, and the answer that came meanwhile is delivered after those that are overdue. */
const OVERDUE_MS = 1000;
const DELIVERY_MS = 2000;

/**
 * Gives a request up when it takes too long: on bad reception it may never end by itself. Fails then as a request without a
 * network does. A signal that the request already has still ends it too.
 */
export async function withTimeout<Answer>(
  limitMs: number,
  request: (signal: AbortSignal) => Promise<Answer>,
  outerSignal?: AbortSignal | null,
) {
  const controller = new AbortController();
  const abort = () => controller.abort();
  let isOutOfTime = false;
  const discard = () => {
    isOutOfTime = true;
    abort();
  };
  const dueAt = performance.now() + limitMs;
  let timer = setTimeout(() => {
    if (performance.now() < dueAt + OVERDUE_MS) discard();
    else timer = setTimeout(discard, DELIVERY_MS);
  }, limitMs);
  outerSignal?.addEventListener('abort', abort);
  try {
    return await request(controller.signal);
  } catch (cause) {
    throw isOutOfTime ? new TimeoutError({cause}) : cause;
  } finally {
    clearTimeout(timer);
    outerSignal?.removeEventListener('abort', abort);
  }
}
