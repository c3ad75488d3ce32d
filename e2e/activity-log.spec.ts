/*
 * Follows one activity through its life in the app: picked from a list, saved, edited and deleted,
 * and in a second test created while the connection is down. Both tests reach the picker the same
 * way and then check what the screens show. The offline test also counts the activities in the
 * backend, since a duplicate there might not be noticed on the screen.
 */
import type {Page} from '@playwright/test';

import {expect, test} from './fixtures';

// Previous screens stay in the page.
const button = (page: Page, name: string | RegExp) => page.getByRole('button', {name}).locator('visible=true').first();

async function openPicker(page: Page) {
  await page.getByRole('tab', {name: 'Activities'}).click();
  await button(page, /^Active time/).click();
  await button(page, 'Log past activity').click();
}

test('logging, editing and deleting an activity updates all lists', async ({page, start}) => {
  await start();
  await openPicker(page);
  // The field must keep the focus while the list below changes.
  await page.getByPlaceholder('Search by name').pressSequentially('runing', {delay: 50});
  // The misspelt search “runing” still has to find Running.
  await button(page, /^Running/).click();
  // Wait until the form has focused its first field, or it would take the focus from the next one.
  await expect(page.getByLabel('Duration')).toBeFocused();
  await page.getByLabel('Duration').fill('30');
  // Typed with a decimal comma. It has to be understood as 5.5, which the check for “5.5 km” after
  // the edit confirms.
  await page.getByLabel('Distance').fill('5,5');
  await page.getByLabel('Comment').fill('Along the river');
  // The second click of an impatient user must not save the activity twice.
  await button(page, 'Add').dblclick();
  await expect(page.getByText('Activity saved')).toBeVisible();
  const log = button(page, /^Running.*Along the river/);
  // Doesn't use the button helper, whose first() would reduce two entries to one and hide a
  // duplicate.
  await expect(page.getByRole('button', {name: /^Running.*Along the river/})).toHaveCount(1);

  await log.click();
  await expect(page.getByText('30:00')).toBeVisible();
  await button(page, 'more menu').click();
  await button(page, 'Edit').click();
  // Only the comment changes. The distance is checked afterwards to show that the edit kept the
  // other values.
  await page.getByLabel('Comment').locator('visible=true').fill('Against the wind');
  await button(page, 'Save').click();
  await expect(page.getByText('Against the wind').locator('visible=true')).toBeVisible();
  await expect(page.getByText('5.5 km', {exact: true}).locator('visible=true')).toBeVisible();

  await button(page, 'more menu').click();
  await button(page, 'Delete').click();
  await page.getByRole('dialog', {name: 'Delete activity'}).getByRole('button', {name: 'Delete'}).click();
  await expect(page.getByText('Activity deleted.')).toBeVisible();
  await expect(page.getByRole('button', {name: /^Running.*Against the wind/})).toHaveCount(0);
});

test.describe('offline', () => {
  test.use({expectedErrors: [/ERR_INTERNET_DISCONNECTED|Failed to fetch/]});
  test('an activity log keeps its input, and is saved once after a retry', async ({page, context, backend, start}) => {
    // Counts the activities of all clients at the time of the call, so it can be compared before
    // and after.
    const count = () => backend.store().clients.flatMap(({activities}) => activities).length;
    await start();
    await openPicker(page);
    await button(page, 'Create custom activity').click();
    await expect(page.getByLabel('Activity name')).toBeFocused();
    await page.getByLabel('Activity name').fill('Stacking wood');
    await page.getByLabel('Duration').fill('45');
    // Taken before the first attempt, so that an activity stored by either attempt shows up in the
    // difference.
    const before = count();
    await context.setOffline(true);
    await button(page, 'Add').click();
    await expect(page.getByText('An error occurred')).toBeVisible();
    await expect(page.getByLabel('Activity name')).toHaveValue('Stacking wood');
    await context.setOffline(false);
    // Submits the same form again without filling it in, which works only if the failed attempt
    // left the input alone.
    await button(page, 'Add').click();
    await expect(page.getByText('Activity saved')).toBeVisible();
    await expect(button(page, /^Stacking wood/)).toBeVisible();
    expect(count()).toBe(before + 1);
  });
});
