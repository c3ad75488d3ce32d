/*
 * Plays a workout in the browser, abandons it halfway, resumes it after a reload and saves it once
 * the connection is back. The helpers open the session from a notification and tap a position
 * twice, as an impatient user would. The steps build on each other: the sets ticked before the
 * reload are the ones that the resumed session, the completion figure and the saved rows are
 * checked against.
 */
import type {Page} from '@playwright/test';

import type {DemoBackend} from '../demo/backend';
import {classicClient, openAsClassicClient} from './classicClient';
import {expect, test} from './fixtures';

const planOf = (backend: DemoBackend) => classicClient(backend).plans[0]!;

/** Opens a session from the notification that its plan was updated. */
async function openSession(page: Page, backend: DemoBackend) {
  const notification = {type: 'updatedWorkoutPlan', planId: planOf(backend).id};
  await page.goto(`/?notification=${encodeURIComponent(JSON.stringify(notification))}`);
  await page.getByRole('button', {name: /^Lower body/}).click();
  await expect(page.getByRole('button', {name: 'Start session'})).toBeVisible();
}

/** For clicks in the player: Playwright otherwise scrolls if the target is covered, which would switch the page. */
const withoutScrolling = {scroll: 'none'} as const;

/** Taps the same position twice, so that the second tap hits whatever is there by then. */
async function pressTwice(page: Page, name: string) {
  const button = page.getByRole('button', {name}).first();
  // A trial click waits until the button can be clicked without pressing it, so the position is
  // measured only once the button has settled.
  await button.click({...withoutScrolling, trial: true});
  const {x, y, width, height} = (await button.boundingBox())!;
  await page.mouse.dblclick(x + width / 2, y + height / 2);
}

// The test goes offline on purpose, so failed requests may be logged.
test.use({expectedErrors: [/ERR_INTERNET_DISCONNECTED|Failed to fetch/]});

test('a workout in the classic player can be resumed after a restart, and saved when the client is online again', async ({
  page,
  backend,
  start,
}) => {
  await openAsClassicClient(page, start);

  await openSession(page, backend);
  await page.getByRole('button', {name: 'Start session'}).click();
  await expect(page.getByText('Exercise 1/8')).toBeVisible();
  await page.getByRole('button', {name: 'Ok', exact: true}).click();
  await page.getByRole('checkbox', {name: 'Back squat'}).first().click(withoutScrolling);
  await expect(page.getByText('Rest for')).toBeVisible();
  // The next set appears when the rest timer closes.
  await page
    .getByRole('checkbox', {name: 'Back squat'})
    .nth(1)
    .click({...withoutScrolling, trial: true});
  // If the second tap hit a button of the sheet that the first one opens, "Next exercise" would be
  // gone.
  await pressTwice(page, 'Next');
  await expect(page.getByText('Next exercise')).toBeVisible();
  // The second tap lands on the next exercise's page. It must neither skip that exercise nor focus
  // its note, hence the three checks below.
  await pressTwice(page, 'Skip');
  await expect(page.getByText('Exercise 2/8')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page.getByRole('textbox', {name: 'Your note'})).not.toBeFocused();
  await page.getByRole('checkbox', {name: 'Romanian deadlift'}).first().click(withoutScrolling);
  await expect(page.getByRole('checkbox', {name: 'Romanian deadlift', checked: true})).toHaveCount(1);
  await pressTwice(page, 'Next');
  await expect(page.getByText('Next exercise')).toBeVisible();
  // Going back with the sheet open closes the sheet and shows the next exercises, rather than
  // leaving the player.
  await page.goBack();
  await expect(page.getByText('Exercise 3-4/8')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);

  // `page.goto` loads the app anew, so the ticked sets can only come back from stored progress.
  await openSession(page, backend);
  await page.getByRole('button', {name: 'Resume'}).click();
  await expect(page.getByRole('checkbox', {name: 'Back squat', checked: true})).toHaveCount(1);
  const overview = page.getByRole('button', {name: 'Show exercises in sessions overview sheet from bottom'});
  await overview.click();
  await page
    .getByRole('dialog')
    .getByRole('button', {name: /Leg press/})
    .click();
  await expect(page.getByText('Exercise 6-8/8')).toBeVisible();
  await page.getByRole('button', {name: 'Save and finish'}).click(withoutScrolling);
  await expect(page.getByText('9% sets completed')).toBeVisible();
  await page.getByRole('radio', {name: 'Hard'}).click();
  await page.getByRole('radio', {name: 'Amazing'}).click();

  const known = classicClient(backend).workouts.length;
  const done = page.getByRole('button', {name: 'Done', exact: true});
  // The first save has to fail and keep both ratings. The double click once online may then add
  // only one workout.
  await page.context().setOffline(true);
  await done.click();
  await expect(page.getByText('An error occurred')).toBeVisible();
  await expect(page.getByRole('radio', {checked: true})).toHaveCount(2);
  await page.context().setOffline(false);
  await done.dblclick();
  await expect(page.getByText('Workout history')).toBeVisible();
  expect(classicClient(backend).workouts).toHaveLength(known + 1);
  // One row per ticked set: a back squat and a Romanian deadlift.
  expect(classicClient(backend).workouts[0]?.rows).toHaveLength(2);

  await openSession(page, backend);
  await expect(page.getByText('Unfinished workout')).toHaveCount(0);
});
