/*
 * Follows a client from the login screen through a reload to logging out, and checks logins that a
 * region rejects. These tests use `signIn` instead of `start`, because `start` stores a login and
 * skips the screen being tested.
 */
import {expect, test} from './fixtures';

test('a client signs in, stays signed in after a reload, and logs out', async ({page, backend, signIn}) => {
  await page.goto('/');
  await signIn();

  await expect(page.getByText('Hey Maja!')).toBeVisible();
  await expect(page.getByText('You’re in week 5 out of 12')).toBeVisible();
  // The tabs from the server, starting with Today.
  const {navigationTabs} = backend.store().clients[0]!.profile.app!;
  await expect(page.getByRole('tab')).toHaveCount(navigationTabs!.length);
  await expect(page.getByRole('tab').first()).toHaveText(/Today/);

  await page.reload();
  await expect(page.getByText('Hey Maja!')).toBeVisible();

  await page.getByRole('tab', {name: 'You'}).click();
  await page.getByRole('button', {name: 'Settings'}).click();
  await page.getByText('Log out').click();
  await expect(page.getByTestId('EmailInput')).toBeVisible();

  // A login that was only hidden, but still stored, would come back here.
  await page.reload();
  await expect(page.getByTestId('EmailInput')).toBeVisible();
});

test.describe('when a region rejects the login', () => {
  // The browser logs an error for each rejected login, and unexpected console errors fail a test
  // at its end.
  test.use({expectedErrors: [/status of 401/]});

  test('the app signs in at the other region', async ({page, signIn}) => {
    await page.goto('/');
    await signIn('us@demo.test');
    await expect(page.getByText('Hey Jordan!')).toBeVisible();
  });

  test('a wrong password shows an error, and the client can try again', async ({page, signIn}) => {
    await page.goto('/');
    await signIn('client@demo.test', 'not-my-password');
    await expect(page.getByText(/Your email and password do not match/)).toBeVisible();
    await signIn();
    await expect(page.getByText('Hey Maja!')).toBeVisible();
  });
});
