/*
 * Creates and completes habits with hasty taps and without a connection, and checks that nothing
 * is saved twice or lost. Habits are put on Today and Activities before the app starts. Reloads
 * separate what was saved from what the page merely shows, and the first test also compares the
 * client's habits in the store.
 */
import {expect, showTabs, test} from './fixtures';

test.beforeEach(({backend}) => {
  showTabs(backend, {today: ['calendarStrip', 'habits'], activities: ['habits'], you: []});
});

test('double taps create a habit only once and complete it only once', async ({page, backend, start}) => {
  const client = backend.store().clients.find(({habits}) => habits.length > 0)!;
  const find = () => client.habits.filter(({behaviour}) => behaviour === 'Nap');
  await start();
  await page.getByRole('tab', {name: 'Activities'}).click();
  await page.getByRole('button', {name: 'Add new'}).click();

  const next = page.getByRole('button', {name: 'Continue'});
  // The second tap hits the next step, where nothing is selected yet.
  await next.dblclick();
  await expect(next).toBeDisabled();
  await page.getByRole('radio', {name: 'Sleep'}).click();
  await next.click();
  await page.getByRole('radio', {name: 'Open the window,'}).click();
  await next.click();
  // One step further with a suggested habit and back again: the custom habit chosen next must
  // replace the suggestion.
  await page.getByRole('button', {name: 'back'}).first().click();
  await page.getByRole('radio', {name: 'Custom'}).click();
  await page.getByRole('textbox', {name: 'Custom'}).fill('Nap');
  await next.click();
  await page.getByRole('textbox', {name: 'Trigger'}).fill('After lunch');
  await page.getByRole('button', {name: 'Create'}).dblclick();

  await expect(page.getByRole('checkbox', {name: 'Nap'})).toBeVisible();
  await page.getByRole('tab', {name: 'Today'}).click();
  const nap = page.getByRole('checkbox', {name: 'Nap'});
  // The second tap must neither undo the first nor add another completion.
  await nap.dblclick();
  await expect(nap).toBeChecked();
  await page.reload();
  await expect(nap).toBeChecked();
  // Both lists must match in length: one habit named "Nap", with exactly one entry in `done`.
  expect(find()).toMatchObject([{trigger: 'After lunch', done: [{}]}]);
});

test.describe('offline', () => {
  // Set for this group alone, so these errors still count as unexpected in the test above.
  test.use({expectedErrors: [/ERR_INTERNET_DISCONNECTED|Failed to fetch/]});

  test('a completed habit is reset; after a retry online, the streak is celebrated once', async ({
    page,
    context,
    start,
  }) => {
    await start();
    const water = page.getByRole('checkbox', {name: 'Drink a glass of water'});
    await expect(water).toBeVisible();
    // Comes after the habit is visible, because the app itself needs the connection to load.
    await context.setOffline(true);
    await water.click();
    await expect(page.getByText('An error occurred')).toBeVisible();
    await expect(water).not.toBeChecked();

    await context.setOffline(false);
    await water.click();
    const streak = page.getByText('7-day streak');
    await expect(streak).toBeVisible();
    await page.getByRole('button', {name: /^(Keep|You're)/}).click();
    await expect(streak).toBeHidden();
    await page.reload();
    await expect(water).toBeChecked();
    // Celebrations open when the user is idle.
    await page.waitForTimeout(2000);
    // This passes at once while nothing is shown, so without the pause it would miss a celebration
    // that opens late.
    await expect(streak).toBeHidden();
  });
});
