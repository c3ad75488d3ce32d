/*
 * Checks what a coach can do in the info of one client: keep reminders and write a note. Each test
 * changes the client in the backend before signing in, works through the screens, and then reads
 * the same client again to see what was stored. Going back through the browser is part of both
 * tests, because leaving a screen must neither lose input nor skip a screen.
 */
import type {Page} from '@playwright/test';

import type {DemoBackend} from '../demo/backend';
import {expect, test} from './fixtures';

const NAME = 'Bruno Keller';

const getClient = (backend: DemoBackend) => backend.store().clients.find(({profile}) => profile.fullName === NAME)!;

/** Opens the client's info from their conversation. */
async function openClient(page: Page) {
  await page.getByTestId('clientListItem').filter({hasText: NAME}).click();
  await page.getByRole('button', {name: NAME}).last().click();
}

test('a reminder can be created and completed, and one tap leads back to the conversation', async ({
  page,
  backend,
  start,
}) => {
  const client = getClient(backend);
  client.reminders = [];
  await start('coach@demo.test');
  await openClient(page);
  await page.getByRole('tab', {name: 'Reminders'}).click();
  await expect(page.getByText('No pending reminders')).toBeInViewport();

  await page.getByRole('button', {name: 'Create reminder'}).click();
  await page.getByLabel('Note for reminder').fill('Send the new plan');
  await page.getByRole('button', {name: 'Pick a date'}).click();
  // The Swedish format is year-month-day, which a date input requires. It uses the local day,
  // whereas toISOString would give the day in UTC: at 00:30 in UTC+2 that is still yesterday.
  const today = new Date().toLocaleDateString('sv-SE');
  await page.locator('input[type=date]').fill(today);
  await page.getByRole('button', {name: 'Confirm'}).click();
  await page.getByRole('button', {name: 'Save new reminder'}).click();
  await expect(page.getByText('Send the new plan')).toBeInViewport();
  expect(client.reminders.map(({text, isDone}) => ({text, isDone}))).toEqual([
    {text: 'Send the new plan', isDone: false},
  ]);

  // The browser's back button only closes the editor.
  await page.getByRole('button', {name: 'Edit reminder'}).click();
  await page.goBack();
  await page.getByRole('button', {name: 'Mark as completed'}).click();
  await expect(page.getByText('No pending reminders')).toBeInViewport();
  // The list may change before the backend has stored the completion, so this waits for it.
  await expect.poll(() => client.reminders[0]?.isDone).toBe(true);

  // One step back for the info and one for the conversation. Neither the tab nor the closed editor
  // may have left an entry in between.
  await page.goBack();
  await expect(page.getByTestId('ChatTextInput')).toBeInViewport();
  await page.goBack();
  await expect(page.getByTestId('clientListItem').first()).toBeInViewport();
});

test('a note is saved if the coach leaves right after typing', async ({page, backend, start}) => {
  const client = getClient(backend);
  // Set before the app starts. Each coach gets a new map, so a map shared with others isn't
  // modified.
  for (const coach of backend.store().coaches)
    coach.featureFlagMap = {...coach.featureFlagMap, teamCollaboration: false};
  await start('coach@demo.test');
  await openClient(page);
  await page.getByRole('tab', {name: 'Info'}).click();
  await page.getByLabel('Note', {exact: true}).fill('Left knee: no jumps');
  // Leaves straight after typing, without any button to save. The note may reach the backend only
  // after the screen has closed, hence the polling below.
  await page.goBack();
  await expect(page.getByTestId('ChatTextInput')).toBeInViewport();
  await expect.poll(() => client.note).toBe('Left knee: no jumps');

  await page.getByRole('button', {name: NAME}).last().click();
  await page.getByRole('tab', {name: 'Info'}).click();
  // Opening the info again must show the new note, not the text from before the edit.
  await expect(page.getByLabel('Note', {exact: true})).toHaveValue('Left knee: no jumps');
});
