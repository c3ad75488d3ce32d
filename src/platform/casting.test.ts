/*
 * Checks that callers can await `showControls` whatever the native call returns.
 */
import {casting} from './casting';

it('showControls resolves although the native call returns no promise', async () => {
  await expect(casting.showControls()).resolves.toBeUndefined();
});
