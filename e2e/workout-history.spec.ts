/*
 * Records a workout in the browser, edits it from the history, deletes an older one and leaves the
 * history with one step back. `train` goes from a plan notification to the saved workout, and
 * `finish`, which ends a session early, also serves the later edit. Results are checked on the
 * screen and, for the edit, in the backend's own data.
 */
import type {Page} from '@playwright/test';

import type {DemoBackend} from '../demo/backend';
import {classicClient, openAsClassicClient} from './classicClient';
import {expect, test} from './fixtures';

async function train(page: Page, backend: DemoBackend) {
  const notification = {type: 'updatedWorkoutPlan', planId: classicClient(backend).plans[0]!.id};
  await page.goto(`/?notification=${encodeURIComponent(JSON.stringify(notification))}`);
  await page.getByRole('button', {name: /^Lower body.* sets$/}).click();
  await page.getByRole('button', {name: 'Start session'}).click();
  await page.getByRole('button', {name: 'Ok', exact: true}).click();
  await page.getByRole('checkbox', {name: 'Back squat'}).first().click();
  await finish(page);
  await page.getByRole('radio', {name: 'Hard'}).click();
  await page.getByRole('radio', {name: 'Amazing'}).click();
  await page.getByRole('button', {name: 'Done', exact: true}).click();
}

/**
 * Jumps ahead to the leg press and saves from there, so that most sets stay open.
 */
async function finish(page: Page) {
  await page.getByRole('button', {name: 'Show exercises in sessions overview sheet from bottom'}).click();
  await page
    .getByRole('dialog')
    .getByRole('button', {name: /Leg press/})
    .click();
  await page.getByRole('button', {name: 'Save and finish'}).click();
}

test('workouts can be edited and deleted in the history, and the back button then leaves it', async ({
  page,
  backend,
  start,
}) => {
  const client = classicClient(backend);
  const [known] = client.workouts;
  // More than one page.
  const old = Array.from({length: 25}, (_, index) => ({
    ...known!,
    id: `old ${index}`,
    sessionName: `Old ${index}`,
    startAt: new Date(2020, 0, 31 - index).toISOString(),
  }));
  // The dates run backwards from 31 January, so "Old 24", on 7 January, is the oldest.
  client.workouts.push(...old);
  await openAsClassicClient(page, start);
  await train(page, backend);

  const latest = page.getByRole('button', {name: /Lower body.*5%/}).filter({visible: true});
  await expect(latest).toHaveCount(1);
  await latest.dblclick();
  await expect(page.getByText('5% sets completed')).toBeVisible();
  const getTop = async (rating: string) => (await page.getByText(rating, {exact: true}).last().boundingBox())!.y;
  expect(await getTop('Exertion')).toBe(await getTop('Enjoyment'));
  // Read before the edit, so that `startAt` can find the same workout again afterwards.
  const {startAt, rows} = client.workouts[0]!;

  const menu = page.getByRole('button', {name: 'more menu'}).filter({visible: true});
  await menu.click();
  await page.getByRole('button', {name: 'Edit'}).click();
  await expect(page.getByRole('checkbox', {name: 'Back squat', checked: true})).toHaveCount(1);
  await page.getByRole('checkbox', {name: 'Back squat'}).nth(1).click();
  await finish(page);
  await page.getByRole('button', {name: 'Save', exact: true}).click();
  await page
    .getByRole('button', {name: /Lower body.*9%/})
    .filter({visible: true})
    .click();
  await expect(page.getByText('9% sets completed')).toBeVisible();
  // The expected list has one workout with two rows, and `toMatchObject` compares array lengths,
  // so an edit that added a second workout or lost a row would fail. The scores 4 and 5 stem from
  // "Hard" and "Amazing" in `train`.
  expect(client.workouts.filter(workout => workout.startAt === startAt)).toMatchObject([
    {exhaustionScore: 4, enjoymentScore: 5, rows: [{weight: rows[0]!.weight}, {roundIndex: 1}]},
  ]);

  await page.getByRole('button', {name: 'back'}).filter({visible: true}).click();
  const last = page.getByText('Old 24');
  // Scrolls again until the oldest workout is in view. The mouse has to be over the list first,
  // because the wheel acts on what is under it.
  await expect(async () => {
    await page.mouse.move(195, 500);
    await page.mouse.wheel(0, 3000);
    await expect(last).toBeInViewport({timeout: 500});
  }).toPass();
  await last.click();
  await menu.click();
  await page.getByRole('button', {name: 'Delete'}).click();
  // Confirms the deletion. The second click of the pair must not delete a neighbour, so "Old 23"
  // has to remain.
  await page.getByRole('button', {name: 'Delete'}).dblclick();
  await expect(page.getByText('Activity deleted.')).toBeVisible();
  await expect(last).toHaveCount(0);
  await expect(page.getByText('Old 23')).toBeInViewport();

  await page.goBack();
  await expect(page.getByRole('tab', {name: 'Today'})).toBeVisible();
  await expect(page.getByText('Workout history')).toHaveCount(0);
});
