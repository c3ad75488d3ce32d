import {withTimeout} from './withTimeout';

const endless = (signal: AbortSignal) =>
  new Promise<never>((_, reject) => signal.addEventListener('abort', () => reject(new Error('Aborted'))));

it('fails as without a network when the answer takes too long', async () => {
  await expect(withTimeout(10, endless)).rejects.toBeInstanceOf(TypeError);
});

it('passes on the answer, or the failure, of a request that ends in time', async () => {
  await expect(withTimeout(1000, async () => 'answer')).resolves.toBe('answer');
  const failure = new Error('Refused');
  await expect(withTimeout(1000, () => Promise.reject(failure))).rejects.toBe(failure);
});

it('lets an answer arrive that came while the app was away, where timers stand still', async () => {
  const now = jest.spyOn(performance, 'now').mockReturnValueOnce(0).mockReturnValue(60_000);
  const late = (signal: AbortSignal) =>
    Promise.race([endless(signal), new Promise(resolve => setTimeout(resolve, 50, 'answer'))]);
  await expect(withTimeout(10, late)).resolves.toBe('answer');
  now.mockRestore();
});
