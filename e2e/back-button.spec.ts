/*
 * Checks that the browser history matches what is open in the app: one step back closes one layer,
 * whether that is a dialog, a sheet or a screen. The tests also reload the page, after which
 * entries of closed layers must not be left behind.
 */
import {expect, test} from './fixtures';

test('a screen that is opened right after a reload stays open, and the back button works', async ({page, start}) => {
  await start();
  const you = page.getByRole('tab', {name: 'You'});
  const settings = page.getByRole('button', {name: 'Settings'});
  await you.click();
  await settings.click();
  await page.getByRole('button', {name: 'Membership'}).click();
  await page.reload();

  // While the app is still removing the history entries of the closed screens.
  await you.click();
  await settings.click();
  // The settings are visible at once, so a check without the pause would pass before a late
  // history change could close them.
  await page.waitForTimeout(1000);
  await expect(page.getByRole('button', {name: 'Membership'})).toBeVisible();

  // The first step back leaves the settings, the second leaves the You tab.
  await page.goBack();
  await expect(settings).toBeVisible();
  await page.goBack();
  await expect(page.getByText('Hey Maja!')).toBeVisible();
});

test('the back button closes overlays before screens', async ({page, start}) => {
  await start();
  await page.getByRole('button', {name: 'Add task'}).click();
  const layers = page.getByRole('dialog');
  await expect(layers).toHaveCount(1);
  await page.goBack();
  await expect(layers).toHaveCount(0);
  // The forward button does nothing.
  await page.goForward();
  await expect(layers).toHaveCount(0);

  await page.getByRole('button', {name: /calories logged today/}).click();
  const pick = page.getByRole('button', {name: '+ Banana', exact: true});
  await page.getByRole('button', {name: 'Log, Dinner'}).last().click();
  await pick.click();
  // With a food picked, going back asks for confirmation instead of closing the log. Going back
  // once more closes only that question, and the log stays open.
  await page.goBack();
  await expect(page.getByRole('dialog', {name: 'Discard log'})).toBeVisible();
  await page.goBack();
  await expect(layers).toHaveCount(0);
  await expect(page.getByRole('button', {name: 'Log', exact: true})).toBeVisible();

  // Brings up the question again, this time to confirm it. The log must then be gone, so that one
  // more step back reaches Today.
  await page.goBack();
  await page.getByRole('button', {name: 'Discard'}).click();
  await expect(pick).toHaveCount(0);
  await page.goBack();
  await expect(page.getByText('Hey Maja!')).toBeVisible();
});

test('a reload closes an open sheet and removes its history entry', async ({page, start}) => {
  await start();
  await page.getByRole('tab', {name: 'You'}).click();
  await page.getByRole('tab', {name: 'Today'}).click();
  await page.getByRole('button', {name: 'Add task'}).click();
  await expect(page.getByRole('dialog')).toBeVisible();
  await page.reload();
  await expect(page.getByText('Hey Maja!')).toBeVisible();
  await page.getByRole('tab', {name: 'You'}).click();
  // An entry left over from the sheet would use up this step, and Today wouldn't appear.
  await page.goBack();
  await expect(page.getByText('Hey Maja!')).toBeVisible();
});
