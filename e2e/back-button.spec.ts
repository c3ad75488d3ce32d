import {expect, test} from './fixtures';

test('a screen that is opened right after a reload stays, and the way back leads through the app', async ({
  page,
  signIn,
}) => {
  await page.goto('/');
  await signIn();
  const you = page.getByRole('tab', {name: 'You'});
  const settings = page.getByRole('button', {name: 'Settings'});
  await you.click();
  await settings.click();
  await page.getByRole('button', {name: 'Membership'}).click();
  await page.reload();

  // In the very moment in which the app leaves the entries of the closed screens behind.
  await you.click();
  await settings.click();
  await page.waitForTimeout(1000);
  await expect(page.getByRole('button', {name: 'Membership'})).toBeVisible();

  await page.goBack();
  await expect(settings).toBeVisible();
  await page.goBack();
  await expect(page.getByText('Hey Maja!')).toBeVisible();
});
