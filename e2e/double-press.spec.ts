/*
 * Tests that a double tap doesn't press something on the screen that has just opened under the
 * finger, while taps at other positions still work. `centre` measures a position once, and
 * `pressTwice` taps those coordinates rather than an element, since the element may be gone by the
 * second tap.
 */
import type {Locator, Page} from '@playwright/test';

import {expect, test} from './fixtures';

/** Excludes covered screens. */
const within = (page: Page) => page.locator(':not([inert] *)');

async function centre(target: Locator) {
  // A trial click waits until the target is visible, stable and not covered, without pressing it,
  // so the box is measured at its final place.
  await target.click({trial: true});
  const {x, y, width, height} = (await target.boundingBox())!;
  return [x + width / 2, y + height / 2] as const;
}

/**
 * Taps the same position twice, so that the second tap hits whatever is there by then. `pause` starts with the first tap, like the half
 * second during which the app ignores taps there.
 */
async function pressTwice(page: Page, target: Locator, pause: number) {
  const position = await centre(target);
  // The wait runs alongside the first tap instead of after it: if the tap takes 40 ms, a pause of
  // 250 leaves 210. A pause of 0 taps again as soon as the first tap is done.
  await Promise.all([page.mouse.click(...position), page.waitForTimeout(pause)]);
  await page.mouse.click(...position);
}

test('the second tap on “Add” doesn’t log the food, but a tap elsewhere works immediately', async ({page, start}) => {
  await start();
  await page.getByRole('button', {name: /calories logged today/}).click();
  const logLunch = page.getByRole('button', {name: 'Log, Lunch'}).and(within(page));
  // Measured in advance, so that the tap at the end needs no time to look for the button.
  const back = await centre(page.getByRole('button', {name: 'back', exact: true}).and(within(page)));
  await logLunch.click();
  const quickAdd = page.getByRole('button', {name: 'Quick add'}).and(within(page));
  const log = page.getByRole('button', {name: 'Log', exact: true});
  for (const pause of [0, 250]) {
    await page.getByPlaceholder('Search food or recipe').click();
    await page.keyboard.type('grandma’s secret');
    // The button re-renders when the response arrives.
    await expect(page.getByText('Item not found').first()).toBeVisible();
    await quickAdd.click();
    await page.getByRole('textbox', {name: 'Name'}).fill(`Soup ${pause}`);
    await page.getByRole('textbox', {name: 'Calories'}).fill('312');
    await pressTwice(page, page.getByRole('button', {name: 'Add', exact: true}), pause);
    // Gives a second tap that got through the time to close the screen, before “Log” is checked.
    await page.waitForTimeout(500);
    await expect(log).toBeVisible();
  }
  // Immediately after "Log" has closed a screen.
  await page.mouse.click(...(await centre(log)));
  await expect(logLunch).toBeVisible();
  // This tap follows directly after the one on “Log” but at another position, so it must not be
  // ignored.
  await page.mouse.click(...back);
  await expect(logLunch).toHaveCount(0);
});

test('the second tap on a conversation doesn’t hit a message in it', async ({page, start}) => {
  await start();
  await page.getByRole('tab', {name: 'Chat'}).click();
  const conversation = page.getByText('Elin Dahl').and(within(page));
  const message = page.getByRole('textbox').and(within(page));
  for (const pause of [0, 250]) {
    await pressTwice(page, conversation, pause);
    await expect(message).toBeVisible();
    // A message that was hit would have opened something over the text field by now.
    await page.waitForTimeout(1000);
    await expect(message).toBeVisible();
    await page.goBack();
    await expect(message).toHaveCount(0);
  }
});
