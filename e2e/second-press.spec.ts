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
 * As a nervous finger does: the second press meets whatever has come into the first one's place. The pause counts from the first
 * press, not from when a busy machine has answered it: the app lets go of the place after half a second.
 */
async function pressTwice(page: Page, target: Locator, pause: number) {
  const place = await centre(target);
  await Promise.all([page.mouse.click(...place), page.waitForTimeout(pause)]);
  await page.mouse.click(...place);
}

test('the second press on "Add" logs nothing, and a press elsewhere counts at once', async ({page, start}) => {
  await start();
  await page.getByRole('button', {name: /calories logged today/}).click();
  const logLunch = page.getByRole('button', {name: 'Log, Lunch'}).and(within(page));
  const back = await centre(page.getByRole('button', {name: 'back', exact: true}).and(within(page)));
  await logLunch.click();
  const quickAdd = page.getByRole('button', {name: 'Quick add'}).and(within(page));
  const log = page.getByRole('button', {name: 'Log', exact: true});
  for (const pause of [0, 250]) {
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

test('the second press on a conversation presses no message in it', async ({page, start}) => {
  await start();
  await page.getByRole('tab', {name: 'Chat'}).click();
  const conversation = page.getByText('Elin Dahl').and(within(page));
  const message = page.getByRole('textbox').and(within(page));
  for (const pause of [0, 250]) {
    await pressTwice(page, conversation, pause);
    await expect(message).toBeVisible();
    await page.waitForTimeout(1000);
    await expect(message).toBeVisible();
    await page.goBack();
    await expect(message).toHaveCount(0);
  }
});
