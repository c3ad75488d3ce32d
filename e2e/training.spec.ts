/*
 * Plays workouts in the detailed player and checks the display together with the rows that end up
 * in the backend's store. A hook opens the app before each test, and sessions are then reached
 * through a notification in the address, which loads the page again. That second load is what lets
 * a test change the store first and still see the change. The helpers follow the order of a
 * workout: open the session, start it, complete sets, then complete and rate it.
 */
import type {Page} from '@playwright/test';

import type {DemoBackend} from '../demo/backend';
import {expect, replaceText, test} from './fixtures';

const clientOf = (backend: DemoBackend) => backend.store().clients[0]!;
const planOf = (backend: DemoBackend) => clientOf(backend).plans[0]!;

/** Opens a session from the notification that its plan was updated. */
async function openSession(page: Page, backend: DemoBackend, name = 'Lower body') {
  // The app reads the notification from the address as JSON, so it has to be encoded to survive as
  // one parameter.
  const notification = {type: 'updatedWorkoutPlan', planId: planOf(backend).id};
  await page.goto(`/?notification=${encodeURIComponent(JSON.stringify(notification))}`);
  await page.getByRole('button', {name: new RegExp(name)}).click();
}

/**
 * The name is that of the button on the session, which can also be Resume session. The button in
 * the dialog has the same name either way.
 */
async function start(page: Page, name = 'Start session') {
  await page.getByRole('button', {name}).click();
  await page.getByRole('dialog').getByRole('button', {name: 'Start session'}).click();
  // The sheet keeps the keyboard focus until it has closed.
  await expect(page.getByRole('dialog')).toHaveCount(0);
}

/** Completes the current set, once its animation has ended. */
async function completeSet(page: Page) {
  const box = page.getByRole('checkbox', {name: 'Done'});
  await expect(box).toBeInViewport({ratio: 1});
  await box.click();
}

/** Uses the keyboard, because a tap would only show the controls while the video is playing. */
const pressControl = (page: Page, name: string) => page.getByRole('button', {name, exact: true}).press('Enter');

/**
 * Stops before pressing Done, so that a caller can first change the connection or read the store.
 */
async function completeAndRate(page: Page) {
  await pressControl(page, 'Session');
  await page.getByRole('button', {name: 'Complete', exact: true}).click();
  await page.getByRole('radio').nth(2).click();
  await page.getByRole('radio').nth(8).click();
}

test.beforeEach(async ({page, start}) => {
  // This is the fixture, which hides the function of the same name within the hook. It opens the
  // app and doesn't begin a workout.
  await start();
  await expect(page.getByRole('tab', {name: 'Today', selected: true})).toBeVisible();
});

test.describe(() => {
  test.use({expectedErrors: [/ERR_INTERNET_DISCONNECTED|Failed to fetch/]});

  test('a workout can be resumed after a restart, and saved when the client is online again', async ({
    page,
    backend,
  }) => {
    await openSession(page, backend);
    await start(page);
    await expect(page.getByText('Set 1 of 4')).toBeInViewport();
    await completeSet(page);
    await expect(page.getByText('Set 2 of 4')).toBeInViewport();
    await page.getByRole('button', {name: 'Skip'}).click();
    // The rest has to be gone before typing, because the field belongs to the set that follows it.
    await expect(page.getByText('Rest for')).toHaveCount(0);
    // Typed with a decimal comma, and expected in the store as the number 61.25.
    await replaceText(page.getByRole('textbox', {name: 'kg'}), '61,25');
    await completeSet(page);
    await expect(page.getByText('Set 3 of 4')).toBeInViewport();
    // Use the arrow keys to go to the last set and to the next exercise.
    await page.keyboard.press('ArrowRight');
    await expect(page.getByText('Set 4 of 4')).toBeInViewport();
    await page.keyboard.press('ArrowRight');
    await expect(page.getByText('Set 1 of 3')).toBeInViewport();
    // The last two sets of the squat are skipped, so the overview has to show 2 of 4 while the
    // next exercise has one completed set.
    await completeSet(page);
    await expect(page.getByText('Set 2 of 3')).toBeInViewport();

    await page.reload();
    await expect(page.getByRole('tab', {name: 'Today', selected: true})).toBeVisible();
    await openSession(page, backend);
    await start(page, 'Resume session');
    await expect(page.getByText('Set 2 of 3')).toBeInViewport();
    await pressControl(page, 'Session overview');
    await expect(page.getByRole('dialog').getByRole('button', {name: /Back squat/})).toContainText(
      '2/4 sets completed',
    );
    await page.keyboard.press('Escape');
    await expect(page.getByRole('dialog')).toBeHidden();

    const logged = clientOf(backend).workouts.length;
    await completeAndRate(page);
    await page.context().setOffline(true);
    await page.getByRole('button', {name: 'Done'}).click();
    await expect(page.getByText('An error occurred')).toBeVisible();
    // Both ratings must still be selected after the failure, so that the client can simply try
    // again.
    await expect(page.getByRole('radio', {checked: true})).toHaveCount(2);
    expect(clientOf(backend).workouts).toHaveLength(logged);

    await page.context().setOffline(false);
    // The double click must not store the workout twice.
    await page.getByRole('button', {name: 'Done'}).dblclick();
    await expect(page.getByRole('button', {name: 'Done'})).toBeHidden();
    const {workouts} = clientOf(backend);
    expect(workouts).toHaveLength(logged + 1);
    // Skipped sets leave no rows: two sets of the squat and one of the next exercise make three.
    expect(workouts[0]!.rows.map(({weight}) => weight)).toEqual([57.5, 61.25, 50]);

    await page.reload();
    await openSession(page, backend);
    // Start instead of Resume shows that the saved progress was cleared.
    await expect(page.getByRole('button', {name: 'Start session'})).toBeVisible();
  });
});

for (const {system, unit, weight} of [
  {system: 'metric', unit: 'kg', weight: '61.25'},
  {system: 'imperial', unit: 'lb', weight: '132.25'},
] as const) {
  test(`the next workout suggests the client’s last weight in ${unit}`, async ({page, backend}) => {
    // The app is already open at this point, but opening the session loads the page again and
    // picks up the new setting.
    clientOf(backend).profile.settings!.measurementSystem = system;
    const train = async () => {
      await openSession(page, backend);
      await start(page);
      await expect(page.getByText('Set 1 of 4')).toBeInViewport();
    };
    // Completes a single set, so the result is one suggested or typed weight that is easy to
    // compare.
    const save = async () => {
      await completeSet(page);
      await expect(page.getByText('Set 2 of 4')).toBeInViewport();
      await completeAndRate(page);
      await page.getByRole('button', {name: 'Done'}).click();
      await expect(page.getByRole('button', {name: 'Done'})).toBeHidden();
      return clientOf(backend).workouts[0]!.rows.map(({repsDone, weight: mass}) => ({repsDone, mass}));
    };
    await train();
    await replaceText(page.getByRole('textbox', {name: unit}), weight);
    const saved = await save();
    await train();
    // The suggestion is a placeholder and not a value, so the field is still empty when the second
    // workout is saved.
    await expect(page.getByRole('textbox', {name: unit})).toHaveAttribute('placeholder', weight);
    // Nothing was typed this time. Equal rows mean that the suggestion stands for exactly the
    // stored weight, with no drift from converting pounds.
    expect(await save()).toEqual(saved);
  });
}

test('a circuit continues automatically with the next exercise', async ({page, backend}) => {
  const session = planOf(backend).latestPublishedVersion!.sessions!.find(one => one?.name === 'Full body circuit')!;
  const [circuit] = session.workoutSessionSets!;
  // One round of two exercises gives the 2 sets that the last line expects. The plan is changed in
  // the store before the session is opened.
  circuit!.rounds = 1;
  circuit!.exercises = circuit!.exercises.slice(0, 2);
  for (const exercise of circuit!.exercises) {
    exercise.restTime = 1000;
    exercise.reps.range = {lower: 1};
  }
  await openSession(page, backend, session.name!);
  await start(page);
  await page.getByRole('button', {name: 'Start circuit'}).click();
  await expect(page.getByText('Get ready')).toBeVisible();
  await expect(page.getByRole('heading', {name: 'Burpee'})).toBeInViewport();
  // This is the only set confirmed by hand. The circuit has to reach the second one without
  // another tap.
  await page.getByRole('button', {name: 'Complete', exact: true}).click();
  await expect(page.getByText('2 out of 2 sets')).toBeInViewport();
});
