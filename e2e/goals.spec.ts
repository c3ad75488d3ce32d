/*
 * Checks goals on Today and Activities, both in the page and in the demo store. The tabs are
 * reduced to the calendar strip and the goals before a test calls `start`. The first test takes
 * the text of the steps goal as a reference and compares it after each change of week. The second
 * edits a client's activity in the store, creates a goal for it through the form, and then looks
 * at the same client object again.
 */
import {expect, showTabs, test} from './fixtures';

test.beforeEach(({backend}) => {
  showTabs(backend, {today: ['calendarStrip', 'goals'], activities: ['goals'], you: []});
});

test('Today shows the steps of the selected day, even after looking at another week of the goal', async ({
  page,
  start,
}) => {
  await start();
  const steps = page.getByRole('button', {name: /^Steps/});
  await expect(steps).toBeVisible();
  // The reference for the rest of the test: this text must still be there after a look at another
  // week of the goal, differ on another day of the strip, and return with the first day.
  const today = await steps.innerText();

  await steps.click();
  await page.getByRole('button', {name: 'Previous'}).first().click();
  await expect(page.getByRole('slider', {name: 'Steps'}).first()).toBeVisible();
  await page.getByRole('button', {name: 'back'}).click();
  await expect(steps).toHaveText(today, {useInnerText: true});

  const selectedDay = page.locator('[aria-current=true]').last();
  const thisDay = (await selectedDay.getByRole('img').getAttribute('aria-label')) ?? '';
  await selectedDay.hover();
  // The two scrolls, by -390 and later by 390, cancel out, so the same day has to be selected
  // again at the end. The changed name is awaited before the steps are compared, since until then
  // the old text would be right.
  await page.mouse.wheel(-390, 0);
  await expect(selectedDay).not.toHaveAccessibleName(thisDay);
  await expect(steps).not.toHaveText(today, {useInnerText: true});
  await page.mouse.wheel(390, 0);
  await expect(selectedDay).toHaveAccessibleName(thisDay);
  await expect(steps).toHaveText(today, {useInnerText: true});
});

test('a double tap creates a goal only once; it counts today’s activities and can be deleted', async ({
  page,
  backend,
  start,
}) => {
  const client = backend.store().clients.find(({goals}) => goals.length > 0)!;
  const [activity] = client.activities;
  // 1200 seconds are 20 minutes, tracked now, so a daily goal of 10 minutes of cycling is
  // completed as soon as it exists.
  Object.assign(activity!, {type: 'cycling', trackedAt: new Date().toISOString(), durationInSeconds: 1200});
  await start();
  await page.getByRole('tab', {name: 'Activities'}).click();
  await page.getByRole('button', {name: 'Add new'}).click();

  await page.getByRole('radio', {name: 'Daily walking'}).click();
  // The second tap on "Next" hits "Create", which must ignore it.
  await page.getByRole('button', {name: 'Next'}).dblclick();
  await expect(page.getByRole('button', {name: 'Create'})).toBeVisible();
  await page.getByRole('button', {name: 'back'}).first().click();
  await expect(page.getByRole('button', {name: 'Next'})).toBeDisabled();

  await page.getByRole('radio', {name: 'Custom'}).click();
  await page.getByRole('button', {name: 'Next'}).click();
  await page.getByRole('button', {name: /^Type/}).click();
  await page.getByRole('radio', {name: 'Cycling'}).click();
  await page.getByRole('textbox', {name: 'Target'}).fill('10');
  await page.getByRole('button', {name: /^Unit/}).click();
  await page.getByRole('radio', {name: 'min'}).click();
  await page.getByRole('button', {name: /^Time frame/}).click();
  await page.getByRole('radio', {name: 'Daily'}).click();
  await page.getByRole('button', {name: 'Create'}).dblclick();

  const goal = page.getByRole('button', {name: /^Cycling/});
  await expect(goal).toContainText('20 min');
  await expect(goal).toContainText('Completed');
  // Relies on the backend changing the client object that was taken from the store before the
  // start.
  expect(client.goals.filter(({type}) => type === 'cycling')).toHaveLength(1);

  // Close the celebration of the completed goal.
  await page.getByRole('button', {name: /^(Keep|You're)/}).click();
  await page.getByRole('button', {name: /^Active time/}).click();
  await page.getByRole('button', {name: 'Delete goal'}).click();
  await page.getByRole('button', {name: 'Delete', exact: true}).click();
  await expect(page.getByRole('button', {name: /^Active time/})).toBeHidden();
  // The reload shows that the deletion was saved. The cycling goal is awaited first, because
  // "Active time" is also absent from a page that is still loading.
  await page.reload();
  await expect(goal).toBeVisible();
  await expect(page.getByRole('button', {name: /^Active time/})).toBeHidden();
});
