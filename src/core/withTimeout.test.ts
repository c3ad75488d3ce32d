/*
 * Covers the three ways a request can end under `withTimeout`: aborted at the limit, settled in
 * time, or answered after the timers were held up.
 */
import {withTimeout} from './withTimeout';

/**
 * Settles only when its signal aborts, so a rejection proves that the time limit reached the
 * request.
 */
const endless = (signal: AbortSignal) =>
  new Promise<never>((_, reject) => signal.addEventListener('abort', () => reject(new Error('Aborted'))));

it('rejects with a TypeError, like a network error, if the request takes too long', async () => {
  await expect(withTimeout(10, endless)).rejects.toBeInstanceOf(TypeError);
});

it('returns the result or the error of a request that finishes in time', async () => {
  await expect(withTimeout(1000, async () => 'response')).resolves.toBe('response');
  const failure = new Error('Refused');
  await expect(withTimeout(1000, () => Promise.reject(failure))).rejects.toBe(failure);
});

it('accepts a response that arrived while timers were paused in the background', async () => {
  // The first reading, 0, makes the request due at 10. The timer then reads 60,000, far beyond 10
  // + 1000, so it grants 2000 ms more instead of aborting, and the response after 50 ms wins.
  const now = jest.spyOn(performance, 'now').mockReturnValueOnce(0).mockReturnValue(60_000);
  const late = (signal: AbortSignal) =>
    Promise.race([endless(signal), new Promise(resolve => setTimeout(resolve, 50, 'response'))]);
  await expect(withTimeout(10, late)).resolves.toBe('response');
  now.mockRestore();
});
