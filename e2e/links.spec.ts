/*
 * Checks where notifications, links and magic links lead, and that each takes effect once. For a
 * closed app they are part of the URL that starts it; for an open app they are sent from the demo
 * backend's page in a second page of the same browser context. The selected tab or the greeting
 * tells which screen or account is shown, and a reload afterwards shows whether the same link is
 * handled again.
 */
import type {Page} from '@playwright/test';

import type {DemoBackend} from '../demo/backend';
import {expect, test} from './fixtures';

/** The last one is in the tab bar. Pages within a tab also have the role "tab". */
const selectedTab = (page: Page) => page.getByRole('tab', {selected: true}).last();

/** Opens a link from the demo backend's page, as if on the phone. */
async function openLink(phone: Page, link: string) {
  await phone.goto('/demo');
  await phone.getByLabel('Link', {exact: true}).fill(link);
  await phone.getByRole('button', {name: 'Open link'}).click();
}

function magicLink(backend: DemoBackend, email: string) {
  const store = backend.store();
  // The address has to belong to one of the demo accounts, otherwise the next line fails.
  const account = store.accounts.find(one => one.email === email)!;
  // The store issues the token itself, and every call creates a link of its own.
  return `vexia://auth?region=EU&access_token=${store.createAccessToken(account)}`;
}

test('a notification opens its screen once, whether the app is closed or open', async ({page, context, start}) => {
  await start();
  await expect(selectedTab(page)).toHaveText(/Today/);

  // The JSON contains quotes and braces, which have to be encoded to survive as a query parameter.
  await page.goto(`/?notification=${encodeURIComponent('{"type":"benefits"}')}`);
  await expect(selectedTab(page)).toHaveText(/You/);
  // If the notification were handled again, the You tab would be selected instead of Today.
  await page.reload();
  await expect(selectedTab(page)).toHaveText(/Today/);

  await page.getByRole('tab', {name: 'You'}).click();
  // Leaves a screen open within the You tab, so that the notification has to switch the tab and
  // also get rid of that screen.
  await page.getByRole('button', {name: 'Settings'}).click();
  await expect(page.getByText('Log out')).toBeVisible();
  const phone = await context.newPage();
  await phone.goto('/demo');
  await phone.getByLabel('Notification').selectOption('Your workout plans were updated');
  await phone.getByRole('button', {name: 'Tap it'}).click();
  await expect(selectedTab(page)).toHaveText(/Activities/);
  await expect(page.getByText('Log out')).toBeHidden();
});

test('a link opens its screen once, whether the app is closed or open', async ({page, context, start}) => {
  await start();
  await expect(selectedTab(page)).toHaveText(/Today/);

  await page.goto(`/?link=${encodeURIComponent('vexia://?type=updatedWorkoutPlans')}`);
  await expect(selectedTab(page)).toHaveText(/Activities/);

  await page.reload();
  await expect(selectedTab(page)).toHaveText(/Today/);

  await openLink(await context.newPage(), 'vexia://?type=benefits');
  await expect(selectedTab(page)).toHaveText(/You/);
});

test('a notification for a signed-out user is ignored, even after the next login', async ({page, signIn}) => {
  await page.goto(`/?notification=${encodeURIComponent('{"type":"benefits"}')}`);
  await signIn();
  await expect(page.getByText('Hey Maja!')).toBeVisible();
  // A notification kept until after the login would have opened the You tab.
  await expect(selectedTab(page)).toHaveText(/Today/);
});

test('a magic link that starts the app signs in once', async ({page, backend}) => {
  // Turns the link into a path on the web server, `/auth?region=EU&…`, so that the page starts
  // with it.
  await page.goto(magicLink(backend, 'payment@demo.test').replace('vexia://', '/'));
  await expect(page.getByText('Hey Felix!')).toBeVisible();
  await page.reload();
  await expect(page.getByText('Hey Felix!')).toBeVisible();
  // The message would appear if the reload tried to use the link a second time.
  await expect(page.getByText(/no longer works/)).toBeHidden();
});

test('a magic link asks before it replaces the current login', async ({page, context, backend, start}) => {
  await start();
  await page.getByRole('tab', {name: 'You'}).click();
  await page.getByRole('button', {name: 'Settings'}).click();
  await expect(page.getByText('Log out')).toBeVisible();

  const phone = await context.newPage();
  await openLink(phone, magicLink(backend, 'payment@demo.test'));
  await page.getByRole('button', {name: 'Cancel'}).click();
  // Settings are still open, so cancelling kept both the login and the screen.
  await expect(page.getByText('Log out')).toBeVisible();

  await openLink(phone, magicLink(backend, 'payment@demo.test'));
  await page.getByRole('button', {name: 'Log in'}).click();
  // On the first screen, not on the previous client's.
  await expect(page.getByText('Hey Felix!')).toBeVisible();
  await expect(page.getByText('Log out')).toBeHidden();
  // The new login has to be stored, and not just replace the old one until the next start.
  await page.reload();
  await expect(page.getByText('Hey Felix!')).toBeVisible();

  // This account has to select a coach first.
  await openLink(phone, magicLink(backend, 'two-coaches@demo.test'));
  await page.getByRole('button', {name: 'Log in'}).click();
  await page.getByRole('button', {name: 'North Peak Coaching'}).click();
  await expect(page.getByText('Hey Ida!')).toBeVisible();
});

test('a malformed URL opens the app', async ({page, baseURL}) => {
  for (const path of ['//', '/%zz']) {
    // The address is joined by hand because goto would resolve "//" as the start of a host name.
    // "%zz" isn't valid percent-encoding, so decoding it throws an error.
    await page.goto(baseURL + path);
    await expect(page.getByTestId('loginButton')).toBeVisible();
  }
});
