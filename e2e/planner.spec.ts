/*
 * Exercises the tasks of the planner through the page: completing them directly, from a menu, by
 * logging an activity or by saving a workout, and creating and deleting a recurring one. Where the
 * screen alone can't prove the result, the tests also read the client's stored tasks and
 * activities from the demo backend. Tabs are configured before each test, but each test calls
 * `start` itself, so that it can first take counts or add a fault.
 */
import type {Page} from '@playwright/test';

import type {DemoBackend} from '../demo/backend';
import {expect, showTabs, test} from './fixtures';

// The browser logs the failed request.
test.use({expectedErrors: [/ERR_INTERNET_DISCONNECTED|useSetTaskCompletion|LogActivityScreen\.onSave/]});

test.beforeEach(({backend}) => {
  showTabs(backend, {today: ['calendarStrip', 'todo'], you: []});
});

/**
 * Finds the client by a task title, so the demo data must contain "Easy run". The tests keep the
 * returned object and read it again later, relying on the backend to change it in place.
 */
const getClient = (backend: DemoBackend) =>
  backend.store().clients.find(({tasks}) => tasks.some(({title}) => title === 'Easy run'))!;
const box = (page: Page, name: string) => page.getByRole('checkbox', {name});

test('a completed task stays completed after a reload, and can’t be changed offline', async ({
  page,
  context,
  start,
}) => {
  await start();
  await box(page, 'Phone away').click();
  await expect(box(page, 'Phone away')).toBeChecked();
  await page.reload();
  await expect(box(page, 'Phone away')).toBeChecked();

  await context.setOffline(true);
  // Pressing a checked box would clear it. Offline that can't be saved, so the error has to appear
  // and the check mark has to remain.
  await box(page, 'Phone away').click();
  await expect(page.getByText('Unable to update task status')).toBeVisible();
  await expect(box(page, 'Phone away')).toBeChecked();
});

test('a long press on a task opens only its menu', async ({page, start}) => {
  await start();
  await page.getByText('Phone away').hover();
  await page.mouse.down();
  const complete = page.getByRole('button', {name: 'Mark as completed'});
  // The mouse button is still down here: the menu must open from holding alone and fit the screen
  // completely. The release that follows must neither choose an entry nor close the menu.
  await expect(complete).toBeInViewport({ratio: 1});
  await page.mouse.up();
  await complete.click();
  await expect(page.getByTestId('hold-menu-backdrop')).toBeHidden();
  await expect(box(page, 'Phone away')).toBeChecked();
});

test('an activity is logged once, even if completing its task fails at first', async ({page, backend, start}) => {
  const client = getClient(backend);
  const logged = client.activities.length;
  // Fails the first completion only. The activity is saved by then, so the retry from "Mark as
  // completed" has to finish the task without logging again: with 4 activities before, there must
  // be 5 after, not 6.
  backend.faults.add({match: 'UseSetTaskCompletion_SetCompletion', message: 'broken', times: 1});
  await start();
  await box(page, 'Easy run').click();
  await page.getByRole('textbox', {name: 'Duration'}).fill('30');
  await page.getByRole('textbox', {name: 'Distance'}).fill('5');
  // Names match as substrings by default, so without `exact` this could also find "Add task".
  await page.getByRole('button', {name: 'Add', exact: true}).click();
  await expect(page.getByText('Unable to update task status')).toBeVisible();
  await page.getByRole('button', {name: 'Mark as completed'}).click();
  await expect(page.getByText('Great job!')).toBeVisible();
  await expect(box(page, 'Easy run')).toBeChecked();
  expect(client.activities).toHaveLength(logged + 1);
});

test('a recurring task with a reminder can be created for a selected day, and deleted with all repeats', async ({
  page,
  backend,
  start,
}) => {
  const client = getClient(backend);
  // Filters anew at each call, so the same helper sees the repeats after creation and their
  // absence after deletion.
  const getNaps = () => client.tasks.filter(({title}) => title === 'Nap');
  await start();
  const pickedDay = page.locator('[aria-current=true]');
  await pickedDay.hover();
  await page.mouse.wheel(390, 0);
  await expect(page.getByText('Easy run')).toBeHidden();

  await page.getByRole('button', {name: 'Add task'}).click();
  await page.getByRole('button', {name: 'Sleep'}).dblclick();
  await page.getByPlaceholder('Title').fill('Nap');
  await page.getByRole('button', {name: /^Repeat/}).click();
  await page.getByRole('radio', {name: 'Daily'}).click();
  // The second click of the double click must not create another series; the single "Nap" on the
  // selected day checks this.
  await page.getByRole('button', {name: 'Create', exact: true}).dblclick();
  await expect(page.getByText('Sleep task scheduled')).toBeVisible();
  await expect(box(page, 'Nap')).toHaveCount(1);

  const [nap] = getNaps();
  const time = new Date(nap!.time);
  await expect(pickedDay).toContainText(String(time.getDate()));
  // The reminder comes five minutes before the task, 5 × 60,000 = 300,000 ms.
  expect(time.getTime() - new Date(nap!.remindAt!).getTime()).toBe(5 * 60_000);
  expect(getNaps().length).toBeGreaterThan(7);

  await page.getByText('Nap').click();
  await page.getByRole('button', {name: 'more menu'}).click();
  await page.getByRole('button', {name: 'Delete this and all future tasks'}).click();
  await page.getByRole('button', {name: 'Delete', exact: true}).click();
  // Waits for the task list to be back first. Until then "Nap" could be hidden simply because
  // another screen is showing.
  await expect(box(page, 'Phone away')).toBeVisible();
  await expect(box(page, 'Nap')).toBeHidden();
  expect(getNaps()).toEqual([]);
});

test('saving a workout completes its task', async ({page, start}) => {
  await start();
  await page.getByText('Lower body').click();
  const startSession = page.getByRole('button', {name: 'Start session'});
  await startSession.click();
  await page.getByText('Equipment').waitFor();
  await startSession.last().click();
  await page.getByRole('dialog').getByRole('button', {name: 'Start session'}).click();
  await page.getByRole('checkbox', {name: 'Done'}).click();
  await page.getByRole('button', {name: 'Session', exact: true}).press('Enter');
  await page.getByRole('button', {name: 'Complete', exact: true}).click();
  // `nth` counts from zero, so these are the third and the ninth radio button on the screen.
  await page.getByRole('radio').nth(2).click();
  await page.getByRole('radio').nth(8).click();
  await page.getByRole('button', {name: 'Done', exact: true}).click();
  await expect(page.getByText('Great job!')).toBeVisible();
  await page.getByRole('button', {name: 'Dismiss'}).click();
  await page.getByRole('button', {name: 'back'}).click();
  await expect(box(page, 'Lower body')).toBeChecked();
});
