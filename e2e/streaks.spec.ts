/*
 * Covers the dialog that congratulates a client on reaching the step goal: when it may appear, and
 * that it doesn't come back once closed. Steps are logged through the page in one test and written
 * straight to the store in the other. Both then compare the dialog with the celebrated flag of the
 * stored streak, which tells whether the server knows about it.
 */
import type {DemoBackend} from '../demo/backend';
import {expect, test} from './fixtures';

/**
 * Looks the streak up again on every call, which polling needs in order to notice a change. It
 * belongs to the first client with goals, and the lookup throws if that client has no steps goal.
 */
const streakOf = (backend: DemoBackend) =>
  backend
    .store()
    .clients.find(({goals}) => goals.length > 0)!
    .goals.find(({type}) => type === 'steps')!.streak!;

test.beforeEach(({backend}) => {
  // Without this, activity in the demo data could count towards the goal before a test has logged
  // anything.
  for (const client of backend.store().clients) {
    client.steps = [];
    client.activities = [];
  }
});

test('a completed goal is celebrated once, when the client is idle', async ({page, backend, start}) => {
  await start();
  await page.getByRole('button', {name: /^[\d,]+ Steps today/}).click();
  await page.getByRole('button', {name: 'Steps actions'}).click();
  await page.getByRole('button', {name: 'Log steps'}).click();
  await page.getByRole('textbox', {name: 'Steps'}).fill('9000');
  await page.getByRole('button', {name: 'Add', exact: true}).click();
  await expect(page.getByRole('textbox', {name: 'Steps'})).toBeHidden();

  // No celebration while the overview is open.
  const sheet = page.getByRole('dialog');
  await expect.poll(() => streakOf(backend).length).toBe(7);
  // A hidden check passes at once if the dialog is merely late, so give it time to appear first.
  await page.waitForTimeout(1000);
  await expect(sheet).toBeHidden();
  await page.getByRole('button', {name: 'back'}).click();
  await expect(sheet.getByText('Congrats, Maja!')).toBeVisible();

  const download = page.waitForEvent('download');
  await sheet.getByRole('button', {name: 'Share'}).click();
  expect((await download).suggestedFilename()).toBe('celebration.png');

  // The second tap of a double tap must not skip the streak.
  const continueButton = sheet.getByRole('button', {name: /^(Keep|You're)/});
  await continueButton.dblclick();
  await expect(sheet.getByText('7 Day Streak!')).toBeVisible();
  // Leave the double tap's time window, so that the next click counts as a separate tap.
  await page.waitForTimeout(600);
  await continueButton.click();
  await expect(sheet).toBeHidden();
  await expect.poll(() => streakOf(backend).celebrated).toBe(true);

  await page.reload();
  await expect(page.getByRole('button', {name: /^[\d,]+ Steps today/})).toContainText('9,000');
  await page.waitForTimeout(1500);
  await expect(sheet).toBeHidden();
});

test.describe('offline', () => {
  test.use({expectedErrors: [/Failed to load resource/]});

  test('a closed celebration stays closed, and the server is updated later', async ({
    page,
    context,
    backend,
    start,
  }) => {
    // The arrays in the store are filled before the app starts, so the goal is already reached on
    // the first load.
    for (const {steps} of backend.store().clients)
      steps.push({id: 'walk', trackedAt: new Date().toISOString(), count: 9000, source: 'manual'});
    await start();
    const sheet = page.getByRole('dialog');
    await expect(sheet.getByText('Congrats, Maja!')).toBeVisible();
    // Go offline before closing, so that the flag can't reach the server yet.
    await context.setOffline(true);
    await page.keyboard.press('Escape');
    await expect(sheet).toBeHidden();
    await page.waitForTimeout(1500);
    await expect(sheet).toBeHidden();
    // The server still has the old value, so it was the page itself that kept the dialog closed.
    expect(streakOf(backend).celebrated).toBe(false);

    await context.setOffline(false);
    await page.reload();
    // The closing done offline has to arrive after reconnecting, without the dialog being shown
    // again.
    await expect.poll(() => streakOf(backend).celebrated).toBe(true);
    await page.waitForTimeout(1000);
    await expect(sheet).toBeHidden();
  });
});
