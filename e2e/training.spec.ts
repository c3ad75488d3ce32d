import type {Page} from '@playwright/test';

import type {DemoBackend} from '../demo/backend';
import {expect, test} from './fixtures';

const SESSION = 'Lower body';

const clientOf = (backend: DemoBackend) => backend.store().clients[0]!;

/** Comes to the session by the notification that its plan was updated. */
async function openSession(page: Page, backend: DemoBackend) {
  const planId = clientOf(backend).plans[0]!.id;
  await page.goto(`/?notification=${encodeURIComponent(JSON.stringify({type: 'updatedWorkoutPlan', planId}))}`);
  await page.getByRole('button', {name: new RegExp(SESSION)}).click();
}

/** Ticks the set that shows, as soon as it has come to rest. */
async function tick(page: Page) {
  const box = page.getByRole('checkbox', {name: 'Done'});
  await expect(box).toBeInViewport({ratio: 1});
  await box.click();
}

test('a client trains, leaves in the middle, and goes on where they were', async ({page, backend, signIn}) => {
  await page.goto('/');
  await signIn();
  await expect(page.getByRole('tab', {name: 'Today', selected: true})).toBeVisible();
  await openSession(page, backend);
  await page.getByRole('button', {name: 'Start session'}).click();
  await page.getByRole('dialog').getByRole('button', {name: 'Start session'}).click();

  await expect(page.getByText('Set 1 of 4')).toBeInViewport();
  await tick(page);
  await expect(page.getByText('Set 2 of 4')).toBeInViewport();
  await page.getByRole('button', {name: 'Skip'}).click();
  await expect(page.getByText('Rest for')).toBeHidden();
  await page.getByRole('textbox', {name: 'kg'}).fill('61,25');
  await tick(page);
  await expect(page.getByText('Set 3 of 4')).toBeInViewport();
  // With the arrow keys to the last set, and on to the next exercise
  await page.keyboard.press('ArrowRight');
  await expect(page.getByText('Set 4 of 4')).toBeInViewport();
  await page.keyboard.press('ArrowRight');
  await expect(page.getByText('Set 1 of 3')).toBeInViewport();
  await tick(page);
  await expect(page.getByText('Set 2 of 3')).toBeInViewport();

  await page.reload();
  await expect(page.getByRole('tab', {name: 'Today', selected: true})).toBeVisible();
  await openSession(page, backend);
  await page.getByRole('button', {name: 'Resume session'}).click();
  await expect(page.getByText('Set 2 of 3')).toBeInViewport();
  await page.getByRole('button', {name: 'Session overview'}).click();
  await expect(page.getByRole('dialog').getByRole('button', {name: /Back squat/})).toContainText('2/4 sets completed');
  await page.keyboard.press('Escape');

  const logged = clientOf(backend).workouts.length;
  await page.getByRole('button', {name: 'Session', exact: true}).click();
  await page.getByRole('button', {name: 'Complete'}).click();
  await page.getByRole('radio').nth(2).click();
  await page.getByRole('radio').nth(8).click();
  await page.getByRole('button', {name: 'Done'}).click();
  await expect(page.getByRole('button', {name: 'Done'})).toBeHidden();
  const {workouts} = clientOf(backend);
  expect(workouts).toHaveLength(logged + 1);
  expect(workouts[0]!.rows.map(({weight}) => weight)).toEqual([57.5, 61.25, 50]);

  await page.reload();
  await openSession(page, backend);
  await expect(page.getByRole('button', {name: 'Start session'})).toBeVisible();
});
