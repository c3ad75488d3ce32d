/**
 * Gives a request up when it takes too long: on bad reception it may never end by itself. Fails then as a request without a
 * network does.
 */
export async function withTimeLimit<Answer>(limitMs: number, request: (signal: AbortSignal) => Promise<Answer>) {
  const controller = new AbortController();
  const timer = setTimeout(() => controller.abort(), limitMs);
  try {
    return await request(controller.signal);
  } catch (cause) {
    throw controller.signal.aborted ? new TypeError('The server did not answer in time', {cause}) : cause;
  } finally {
    clearTimeout(timer);
  }
}
