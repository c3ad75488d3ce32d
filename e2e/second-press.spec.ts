import type {Locator, Page} from '@playwright/test';

import {expect, test} from './fixtures';

/** Screens under an open one can't be reached. */
const within = (page: Page) => page.locator(':not([inert] *)');

async function centre(target: Locator) {
  await target.click({trial: true});
  const {x, y, width, height} = (await target.boundingBox())!;
  return [x + width / 2, y + height / 2] as const;
}

/**
 * As a nervous finger does: the second press meets whatever has come into the first one's place. The browser gets both at once,
 * each with the time at which it was made: so the pause is the same on a busy machine.
 */
async function pressTwice(page: Page, target: Locator, pause: number) {
  const [x, y] = await centre(target);
  const devTools = await page.context().newCDPSession(page);
  const now = Date.now();
  const press = (clickCount: number, madeAt: number) =>
    (['mousePressed', 'mouseReleased'] as const).map(type =>
      devTools.send('Input.dispatchMouseEvent', {type, x, y, button: 'left', clickCount, timestamp: madeAt / 1000}),
    );
  await Promise.all([...press(1, now - pause), ...press(2, now)]);
  await devTools.detach();
}

/** As on an old phone, or one with much to do. */
async function slowDown(page: Page, rate: number) {
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Emulation.setCPUThrottlingRate', {rate});
}

test('the second press on "Add" logs nothing, and a press elsewhere counts at once', async ({page, start}) => {
  await start();
  await page.getByRole('button', {name: /calories logged today/}).click();
  const logLunch = page.getByRole('button', {name: 'Log, Lunch'}).and(within(page));
  const back = await centre(page.getByRole('button', {name: 'back', exact: true}).and(within(page)));
  await logLunch.click();
  const quickAdd = page.getByRole('button', {name: 'Quick add'}).and(within(page));
  const log = page.getByRole('button', {name: 'Log', exact: true});
  for (const pause of [100, 350]) {
    await page.getByPlaceholder('Search food or recipe').click();
    await page.keyboard.type('grandma’s secret');
    // The button is drawn anew with the answer.
    await expect(page.getByText('Item not found').first()).toBeVisible();
    await quickAdd.click();
    await page.getByRole('textbox', {name: 'Name'}).fill(`Soup ${pause}`);
    await page.getByRole('textbox', {name: 'Calories'}).fill('312');
    await pressTwice(page, page.getByRole('button', {name: 'Add', exact: true}), pause);
    await page.waitForTimeout(500);
    await expect(log).toBeVisible();
  }
  // Though "Log" has closed a screen in this very moment.
  await page.mouse.click(...(await centre(log)));
  await expect(logLunch).toBeVisible();
  await page.mouse.click(...back);
  await expect(logLunch).toHaveCount(0);
});

for (const slowness of [1, 10, 20]) {
  test(`the second press on a conversation presses no message in it, ${slowness} times as slow`, async ({
    page,
    start,
  }) => {
    test.slow(slowness > 1);
    await start();
    await page.getByRole('tab', {name: 'Chat'}).click();
    const conversation = page.getByText('Elin Dahl').and(within(page));
    await expect(conversation).toBeVisible();
    await slowDown(page, slowness);
    const message = page.getByRole('textbox').and(within(page));
    for (const pause of [100, 350]) {
      await pressTwice(page, conversation, pause);
      await expect(message).toBeVisible();
      await page.waitForTimeout(1000);
      await expect(message).toBeVisible();
      await page.goBack();
      await expect(message).toHaveCount(0);
    }
  });
}

test('an impatient press on a busy phone sends no offer that nobody has seen', async ({page, backend, start}) => {
  await start('coach@demo.test');
  await page.getByRole('tab', {name: 'Leads'}).click();
  await page.getByTestId('LeadList').getByRole('button', {name: 'Noah Berg'}).click();
  await page.getByRole('button', {name: 'Create offer'}).and(within(page)).click();
  const next = page.getByRole('button', {name: 'Next', exact: true});
  for (const title of ['Lead information', 'Product details']) {
    await expect(page.getByText(title)).toBeVisible();
    await page.waitForTimeout(600);
    await next.click();
  }
  await page.getByLabel('Monthly price').fill('149');
  await page.waitForTimeout(600);
  // Both arrive at once: the last step can't have been drawn between them.
  await pressTwice(page, next, 700);
  await expect(page.getByText('Payment overview')).toBeVisible();
  await page.waitForTimeout(1000);
  expect(backend.store().mails).toHaveLength(0);
  await page.getByRole('button', {name: 'Send offer by email'}).click();
  await expect.poll(() => backend.store().mails.length).toBe(1);
});

test('Enter that is held down presses once', async ({page, start}) => {
  await start();
  const addTask = page.getByRole('button', {name: 'Add task'});
  await addTask.focus();
  await page.keyboard.down('Enter');
  const menu = page.getByRole('dialog');
  await expect(menu).toBeVisible();
  for (let repeat = 0; repeat < 5; repeat++) await page.keyboard.down('Enter');
  await expect(menu).toBeVisible();
  await page.keyboard.up('Enter');
  await page.keyboard.press('Escape');
  await expect(menu).toHaveCount(0);
  await expect(addTask).toBeFocused();
});
