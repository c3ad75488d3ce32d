import {casting} from './casting';

it('shows the controls although the phone gives no promise', async () => {
  await expect(casting.showControls()).resolves.toBeUndefined();
});
