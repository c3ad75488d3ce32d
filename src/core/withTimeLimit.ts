/** The server took too long. For whoever asks why, this is a request without a network. */
export class OutOfTimeError extends TypeError {
  constructor(options: ErrorOptions) {
    super('The server did not answer in time', options);
  }
}

/**
 * Gives a request up when it takes too long: on bad reception it may never end by itself. Fails then as a request without a
 * network does. A signal that the request already has still ends it too.
 */
export async function withTimeLimit<Answer>(
  limitMs: number,
  request: (signal: AbortSignal) => Promise<Answer>,
  outerSignal?: AbortSignal | null,
) {
  const controller = new AbortController();
  const abort = () => controller.abort();
  let isOutOfTime = false;
  const timer = setTimeout(() => {
    isOutOfTime = true;
    abort();
  }, limitMs);
  outerSignal?.addEventListener('abort', abort);
  try {
    return await request(controller.signal);
  } catch (cause) {
    throw isOutOfTime ? new OutOfTimeError({cause}) : cause;
  } finally {
    clearTimeout(timer);
    outerSignal?.removeEventListener('abort', abort);
  }
}
