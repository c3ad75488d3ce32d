/*
 * Logs a workout in two different views and edits one that was logged earlier, comparing the rows
 * in the backend's store with what was entered. The first test reloads between the views, so
 * progress has to come from storage and not from the page. The second opens the history screen
 * through the app's own navigation object, then checks that one set changed and the rest stayed as
 * they were.
 */
import type {Page} from '@playwright/test';

import type {DemoBackend} from '../demo/backend';
import {expect, replaceText, test} from './fixtures';

const SESSION = 'Lower body';

const clientOf = (backend: DemoBackend) => backend.store().clients[0]!;

async function openSession(page: Page) {
  await page.getByRole('tab', {name: 'Activities'}).click();
  await page.getByText('Strong in 12 weeks').first().click();
  await page.getByRole('button', {name: new RegExp(SESSION)}).click();
}

/**
 * Starting and resuming lead to the same dialog, whose button is called Start session in both
 * cases.
 */
async function play(page: Page, action: 'Start session' | 'Resume session', view: 'Detailed' | 'List') {
  await page.getByRole('button', {name: action}).click();
  await page.getByRole('dialog').getByRole('radio', {name: view}).click();
  await page.getByRole('dialog').getByRole('button', {name: 'Start session'}).click();
}

test('switching from the detailed view to the list keeps the progress of a workout', async ({page, backend, start}) => {
  await start();
  await openSession(page);
  await play(page, 'Start session', 'Detailed');
  const tick = page.getByRole('checkbox', {name: 'Done'});
  await expect(tick).toBeInViewport({ratio: 1});
  await replaceText(page.getByRole('textbox', {name: 'kg'}), '61.25');
  await tick.click();
  // The rest after this set is one minute. The pattern accepts 01:00 down to 00:50, so a slow
  // computer has about ten seconds to get here.
  await expect(page.getByRole('timer').first()).toHaveText(/^(01:00|00:5\d)$/);

  await page.reload();
  await openSession(page);
  await play(page, 'Resume session', 'List');
  const rows = page.getByRole('checkbox', {name: /^Back squat/});
  await expect(rows.first()).toBeChecked();
  await expect(page.getByText('61.25 kg')).toBeVisible();
  await rows.nth(1).click();
  await expect(page.getByRole('timer')).toHaveText(/^(01:00|00:5\d)$/);
  await rows.nth(2).click();
  await rows.nth(3).click();
  // The last set is followed by a longer rest: anything from 01:20 to 01:39 is accepted, and the
  // minute of the earlier sets isn't.
  await expect(page.getByRole('timer')).toHaveText(/^01:[23]\d$/);

  await page.reload();
  await openSession(page);
  await play(page, 'Resume session', 'List');
  await expect(page.getByText('4 / 4')).toBeVisible();
  await page.getByRole('button', {name: 'Complete'}).click();
  // The index counts from zero across all radio buttons on the page, so these are the third and
  // the ninth, one for each rating.
  await page.getByRole('radio').nth(2).click();
  await page.getByRole('radio').nth(8).click();
  await page.getByRole('button', {name: 'Done'}).click();
  await expect(page.getByRole('button', {name: 'Done'})).toBeHidden();
  // The newest workout comes first. The weight typed for the first set must not spread to the
  // others, which keep 57.5.
  expect(clientOf(backend).workouts[0]!.rows.map(({repsDone, weight}) => [repsDone, weight])).toEqual([
    [8, 61.25],
    [8, 57.5],
    [8, 57.5],
    [7, 57.5],
  ]);
});

/** Navigates by script, because no list opens this screen. */
async function openLoggedWorkout(page: Page, clientWorkoutId: string) {
  // The callback runs inside the page and can't see variables of the test, so the id is passed as
  // an argument.
  await page.getByRole('tab', {name: 'Today'}).evaluate((tab, id) => {
    interface Fiber {
      return: Fiber | null;
      memoizedProps: {navigation?: {navigate?: (name: string, params: object) => void}} | null;
    }
    // React attaches its internal node to the element under a key with a random ending, so the key
    // is found by its beginning.
    const key = Object.keys(tab).find(name => name.startsWith('__reactFiber$'))!;
    let fiber: Fiber | null = (tab as unknown as Record<string, Fiber>)[key]!;
    // Climbs from the tab through its parents to the nearest component that was given a navigation
    // object. If there is none, the next line throws.
    while (fiber && !fiber.memoizedProps?.navigation?.navigate) fiber = fiber.return;
    fiber!.memoizedProps!.navigation!.navigate!('TrainingSessionHistoryScreen', {clientWorkoutId: id});
  }, clientWorkoutId);
}

test('editing one set of a logged workout doesn’t change the others', async ({page, backend, start}) => {
  await start();
  await expect(page.getByRole('tab', {name: 'Today', selected: true})).toBeVisible();
  // Kept for comparison after saving. This relies on the backend storing the edited workout as a
  // new object, because otherwise no difference would be found below.
  const before = clientOf(backend).workouts.find(({sessionName}) => sessionName === SESSION)!;
  await openLoggedWorkout(page, before.id);
  // The name begins with the number of the set, followed by 8 reps, so this is the second set.
  await page
    .getByRole('button', {name: /^2\s*8\s*reps/})
    .first()
    .click();
  await replaceText(page.getByRole('textbox', {name: 'kg'}), '62.5');
  // Closing the card keeps the text that is being entered.
  await page.mouse.click(195, 40);
  await expect(page.getByText('62.5 kg', {exact: true})).toBeVisible();
  await page.getByRole('button', {name: 'Save'}).dblclick();
  await expect(page.getByRole('button', {name: 'Save'})).toBeHidden();

  // The start time identifies the workout. Finding exactly one shows that the edit replaced it
  // instead of adding a copy.
  const after = clientOf(backend).workouts.filter(({startAt}) => startAt === before.startAt);
  expect(after).toHaveLength(1);
  // The id is left out because it may differ after saving, and the rows are compared separately.
  const {id: _id, rows, ...rest} = before;
  expect(after[0]).toMatchObject(rest);
  // Turns each row into text such as squat,1,8,62.5, so rows can be compared by value. A missing
  // weight counts as 0.
  const valuesOf = (workout: typeof before) =>
    workout.rows.map(({uniqueExerciseId, roundIndex, repsDone, weight}) =>
      [uniqueExerciseId, roundIndex, repsDone, weight ?? 0].join(),
    );
  const changed = valuesOf(after[0]!).filter(row => !valuesOf(before).includes(row));
  // Rounds count from zero, so round 1 is the second set. It must be the single difference, with
  // its repetitions unchanged.
  expect(changed).toEqual([[rows[1]!.uniqueExerciseId, 1, rows[1]!.repsDone, 62.5].join()]);
  expect(after[0]!.rows).toHaveLength(rows.length);
});
