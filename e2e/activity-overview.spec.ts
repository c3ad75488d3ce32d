/*
 * Checks the overview of an activity type and its goals against a client with exactly two runs,
 * one from today and one from last month. The setup changes the backend's data before the app
 * starts, so that the app loads the prepared state. One test then moves through the months online
 * and offline, and the other deletes a goal and checks both the screens and the backend.
 */
import {startOfMonth, subDays} from 'date-fns';

import type {DemoBackend} from '../demo/backend';
import {expect, showTabs, test} from './fixtures';

const clientOf = (backend: DemoBackend) => backend.store().clients[0]!;

test.beforeEach(async ({page, backend, start}) => {
  const client = clientOf(backend);
  showTabs(backend, {today: [], activities: ['goals', 'activityList'], you: []});
  // Picked before the list is replaced below, because it serves as the template for both runs.
  const run = client.activities.find(({type}) => type === 'running')!;
  // Remove the goal: its celebration would cover the screen.
  client.goals = client.goals.filter(({type}) => type !== 'activeTime');
  // Twelve days before the first of this month is always in the previous month, whatever its
  // length: 1 March leads to 17 or 18 February, 1 January to 20 December.
  const lastMonth = subDays(startOfMonth(new Date()), 12);
  client.activities = [
    {...run, id: 'today', trackedAt: new Date().toISOString(), durationInSeconds: 3300, distanceInMeters: 10_000},
    {...run, id: 'earlier', trackedAt: lastMonth.toISOString(), durationInSeconds: 1800, distanceInMeters: 5000},
  ];
  await start();
  await page.getByRole('tab', {name: 'Activities'}).click();
});

test.describe(() => {
  test.use({expectedErrors: [/ERR_INTERNET_DISCONNECTED|Failed to fetch/]});

  test('the history of runs loads, and stays available offline', async ({page, context}) => {
    await page.getByRole('button', {name: /^Running/}).dblclick();
    // Today's run takes 3300 s for 10 km, which is 330 s or 05:30 per km. The earlier one takes
    // 1800 s for 5 km, which is 360 s or 06:00.
    await expect(page.getByText('05:30 min/km')).toBeVisible();
    await page.getByRole('tab', {name: 'Month'}).click();
    const chart = page.getByRole('slider', {name: 'Distance'});
    await expect(chart).toHaveAttribute('aria-valuetext', 'Today: 10.0 km');

    // The hidden page for the week contains the same elements.
    const previous = page.getByRole('button', {name: 'Previous'}).last();
    const next = page.getByRole('button', {name: 'Next'}).last();
    await previous.click();
    await expect(page.getByText('06:00 min/km')).toBeVisible();
    await expect(page.getByRole('button', {name: /^Running.*5 km/})).toBeInViewport();

    await context.setOffline(true);
    // Returns to the current month, which was loaded before the connection went down and so can
    // still be shown.
    await next.click();
    await expect(page.getByText('05:30 min/km')).toBeVisible();
    // Two steps back from the current month pass the loaded one and reach a month that has never
    // been requested, so it can't be shown offline.
    await previous.dblclick();
    await expect(page.getByRole('button', {name: 'Try again'})).toBeVisible();
    // Retries automatically.
    await context.setOffline(false);
    // There are no runs in that month, so a pace of zero means that it has loaded.
    await expect(page.getByText('00:00 min/km')).toBeVisible();

    // A double tap opens only one screen.
    await page.getByRole('button', {name: 'back'}).click();
    await expect(page.getByText('Statistics')).toBeInViewport();
  });
});

test('a deleted goal disappears from all screens, and the menu offers to create a new one', async ({page, backend}) => {
  const goal = page.getByRole('button', {name: /^Run .*Weekly goal/});
  await goal.click();
  await page.getByRole('button', {name: 'Goal actions'}).click();
  await page.getByRole('button', {name: 'Delete goal'}).click();
  await page.getByRole('button', {name: 'Delete', exact: true}).click();
  await expect(page.getByText('Statistics')).toBeInViewport();
  await expect(goal).toBeHidden();
  // A goal with an end counts as deleted here, so the backend may either remove it or end it.
  expect(clientOf(backend).goals.filter(({type, end}) => type === 'running' && !end)).toEqual([]);

  await page.getByRole('button', {name: /^Running/}).click();
  await page.getByRole('button', {name: 'Goal actions'}).click();
  await page.getByRole('button', {name: 'Create a goal'}).click();
  await expect(page.getByRole('radio', {name: 'Weekly running'})).toBeVisible();
});
