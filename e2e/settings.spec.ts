/*
 * Checks two things a client can set for themselves, notifications and the profile photo. The
 * notification test signs in by hand from an unanswered permission and confirms that a switch
 * survives a reload; the photo test compares the stored avatar before and after an upload.
 */
import type {Page} from '@playwright/test';

import {expect, test} from './fixtures';

async function openSettings(page: Page, row: string) {
  await page.getByRole('tab', {name: 'You'}).click();
  await page.getByRole('button', {name: 'Settings'}).click();
  await page.getByRole('button', {name: row}).click();
}

test('a client can allow notifications after signing in, and turn off one type', async ({page, signIn}) => {
  // The phone hasn't asked for permission yet.
  await page.addInitScript(() => {
    // This script runs again on each page load. The mark in `sessionStorage` survives the reload
    // below, so the permission granted meanwhile isn't reset to "not asked".
    if (sessionStorage.getItem('isAsked')) return;
    sessionStorage.setItem('isAsked', 'yes');
    localStorage.setItem('browser.notificationPermission', 'not asked');
  });
  // Without a listener, Playwright dismisses dialogs by itself, which would turn down the request.
  page.on('dialog', dialog => void dialog.accept());
  await page.goto('/');
  await signIn();
  await page.getByRole('button', {name: 'Enable notifications'}).click();
  await expect(page.getByTestId('PushPermissionsScreen')).toBeHidden();
  await expect(page.getByText('Hey Maja!')).toBeVisible();

  await openSettings(page, 'Push notifications');
  await page.getByRole('button', {name: 'Groups'}).click();
  const invitations = page.getByRole('switch', {name: 'Group invitations'});
  await expect(invitations).toBeChecked();
  await invitations.press('Space');
  await expect(invitations).not.toBeChecked();

  await page.reload();
  await expect(page.getByText('Hey Maja!')).toBeVisible();
  await openSettings(page, 'Push notifications');
  await page.getByRole('button', {name: 'Groups'}).click();
  // Another switch that is still on shows that turning off one type left its neighbour alone.
  await expect(page.getByRole('switch', {name: 'Comments'})).toBeChecked();
  await expect(invitations).not.toBeChecked();
});

test('a client can change their profile photo', async ({page, start, backend}) => {
  const avatar = () => backend.store().clients[0]!.profile.avatar?.id;
  await start();
  await page.getByRole('tab', {name: 'You'}).click();
  const before = avatar();
  await page.getByRole('button', {name: 'Pick a photo'}).click();
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', {name: 'Open gallery'}).click();
  await (await chooser).setFiles('assets/icon.png');
  // Reading the avatar before this message could still give the old one.
  await expect(page.getByText('Saved')).toBeVisible();
  expect(avatar()).not.toBe(before);
});
