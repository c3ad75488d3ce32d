import type {Locator} from '@playwright/test';

import {expect, showTabs, test} from './fixtures';

const edges = async (element: Locator) => {
  const {y, height} = (await element.boundingBox())!;
  return {top: y, bottom: y + height};
};

test('nobody types behind the button: the focused field stands above it, also when the keyboard takes half of a small phone', async ({
  page,
  backend,
  start,
}) => {
  showTabs(backend, {today: ['calendarStrip', 'todo']});
  await page.setViewportSize({width: 320, height: 568});
  await start();
  await page.getByRole('checkbox', {name: 'Easy run'}).click();
  const comment = page.getByRole('textbox', {name: 'Comment'});
  const button = page.getByRole('button', {name: 'Add', exact: true});
  const expectClear = () =>
    expect(async () => expect((await edges(comment)).bottom).toBeLessThan((await edges(button)).top)).toPass();

  // The form puts the cursor there when it has opened: how long it was planned for says not how long it took.
  await expect(page.getByRole('textbox', {name: 'Duration'})).toBeFocused();
  await comment.focus();
  await expectClear();
  await page.setViewportSize({width: 320, height: 308});
  await expect.poll(async () => (await edges(button)).bottom).toBe(308);
  await expectClear();
});
