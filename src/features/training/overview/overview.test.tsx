/*
 * Tests the set card, the session overview and the tracker settings by rendering them on a demo
 * backend and acting as a user would. Each test gets a new backend, whose store or faults are set
 * up first, and then checks the screen, the store or the key-value storage. Routes that a tested
 * screen may open are named in `leadsTo`, so a navigation shows up as text that begins with the
 * route's name. Progress is kept in device storage that the tests share, so it is removed after
 * each of them.
 */
import {act, renderHook, screen, userEvent, waitFor, within} from '@testing-library/react-native';

import {
  ActivityType,
  DefaultDropsetBehaviour,
  MeasurementSystem,
  RepType,
  TrackingActivityType,
} from '@/api/schemaTypes.generated';
import {setRecordOwner} from '@/core/storage/userRecord';
import {keyValueStore} from '@/platform/keyValueStore';
import {
  getActiveWorkoutId,
  getWorkoutWithProgress,
  setActiveWorkout,
  setActivityCompletionState,
} from '@/shared/workouts';
import {Checkbox} from '@/ui/controls/Checkbox';
import {overlayStack} from '@/ui/overlays/overlayStack';
import {createDemoBackend, type DemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {createTestExercise, createTestReps, createTestSet, createTestWeight} from '../model/testFixtures';
import {useTrainingSessionMetadata} from '../model/useTrainingSessionMetadata';
import type {Completion, PlannedSet} from '../set-card/setProgress';
import {TrainingSetCard} from '../set-card/TrainingSetCard';
import {TrainingSessionOverviewScreen} from './TrainingSessionOverviewScreen';
import {TrainingTrackerSettingsScreen} from './TrainingTrackerSettingsScreen';

const {Straight, Dropset, Superset, Circuit, Video} = ActivityType;
/**
 * Looks for the element at once, so it must already be on screen. While a screen or dialog may
 * still be loading, the tests await `findByRole` instead. `getByRole` also throws if several
 * elements match.
 */
const press = (role: 'button' | 'radio' | 'switch', name: string | RegExp) =>
  userEvent.press(screen.getByRole(role, {name}));

/**
 * Goes from the email to the account and from its id to the client. Tests write to the result to
 * set up a case, so they count on the store handing out its own objects.
 */
const getClient = (backend: DemoBackend, email = 'client@demo.test') => {
  const {accounts, clients} = backend.store();
  return clients.find(({accountId}) => accountId === accounts.find(account => account.email === email)?.id)!;
};
/**
 * Reads the store afresh on each call, so inside `waitFor` it sees what a mutation has saved in
 * the meantime. The account must have tracker settings, as `!` checks nothing at run time.
 */
const getTrackerSettings = (backend: DemoBackend, email?: string) =>
  getClient(backend, email).profile.settings!.trainingTrackerSettings!;

describe('TrainingSetCard', () => {
  // One entry per ticked box, so an id is repeated for each completed set: `done('A', 'A', 'B')`
  // means two sets of A and one of B.
  const done = (...ids: string[]): Completion => ids.map(uniqueExerciseId => ({uniqueExerciseId}));
  // The behaviour of drop sets is read from the coach and the units from the client, so both are
  // written to the store before the card is rendered.
  const showCard = (
    set: PlannedSet,
    completion?: Completion,
    {dropsets, system}: {dropsets?: DefaultDropsetBehaviour; system?: MeasurementSystem} = {},
  ) => {
    const backend = createDemoBackend();
    const client = getClient(backend);
    const coach = backend.store().coaches.find(({id}) => id === client.profile.coachId)!;
    if (dropsets) coach.settings!.defaultDropsetBehaviour = dropsets;
    if (system) client.profile.settings!.measurementSystem = system;
    const Card = () => (
      <TrainingSetCard set={set} activityType={TrackingActivityType.FitnessWorkout} completion={completion} />
    );
    return renderScreen(Card, {backend, leadsTo: ['ExerciseInfoScreen']});
  };

  // Each case ends with the texts expected from the rows, in order. Three rounds with drops after
  // the last one give 3 × A + B + C = 5 boxes, all counted in the single row of the drop set. The
  // superset has a row per exercise with 2 rounds each, so A is finished at 2/2 while B is at 1/2.
  it.each([
    ['straight', createTestSet(Straight, 3, 'A'), done('A', 'A'), ['2/3']],
    ['straight, done', createTestSet(Straight, 3, 'A'), done('A', 'A', 'A'), ['3/3 done']],
    ['drops after the last set', createTestSet(Dropset, 3, 'A', 'B', 'C'), done('A', 'A', 'A', 'B', 'C'), ['5/5 done']],
    ['superset', createTestSet(Superset, 2, 'A', 'B'), done('A', 'A', 'B'), ['2/2 done', '1/2']],
    // A video has one checkbox, however many rounds are planned.
    ['video', createTestSet(Video, 3, 'A'), done('A'), ['1/1 done']],
    ['without exercises', createTestSet(Circuit, 3), done(), []],
  ])('counts completed sets: %s', async (_kind, set, completion, expected) => {
    await showCard(set, completion, {dropsets: DefaultDropsetBehaviour.DropsetAfterLastSet});
    // `queryAllByRole` gives an empty list if there are no rows, which the case without exercises
    // needs; `getAllByRole` would throw.
    const rows = screen.queryAllByRole('button').map(row => {
      // The checkbox is expected only in rows whose count is complete. With it, "3/3 sets
      // completed" becomes `3/3 done`; without it, "2/3 sets completed" becomes `2/3`.
      const isDone = within(row).UNSAFE_queryByType(Checkbox);
      const text = within(row).getByText(/sets completed/).props.children as string;
      return text.replace(' sets completed', isDone ? ' done' : '');
    });
    expect(rows).toEqual(expected);
  });

  it('counts drops after every set', async () => {
    // The ids A, B and C for each of three rounds make nine entries, and all nine count towards
    // the one row of the drop set.
    const slots = Array.from({length: 3}, () => ['A', 'B', 'C']).flat();
    await showCard(createTestSet(Dropset, 3, 'A', 'B', 'C'), done(...slots), {
      dropsets: DefaultDropsetBehaviour.DropsetAfterEachSet,
    });
    expect(screen.getByText('9/9 sets completed')).toBeVisible();
  });

  it('shows planned values in the client’s units', async () => {
    // 100 m are 328.08 ft, shown as 328. The weights 20 and 30 kg are 44.09 and 66.14 lb, shown as
    // 44 and 66.25, the nearest quarter pounds. A rest of 90,000 ms is 1 min 30 sec.
    const exercise = createTestExercise('Carry', {
      restTime: 90_000,
      reps: createTestReps({lower: 100}, RepType.Meter),
      weight: createTestWeight({lower: 20, upper: 30}),
    });
    await showCard(createTestSet(Straight, 3, exercise), undefined, {system: MeasurementSystem.Imperial});
    expect(screen.getByText('3 sets · 328 ft · 44-66.25 lb · 1 min 30 sec rest')).toBeVisible();
  });

  it('opens an exercise with its own note', async () => {
    // Both the set and the exercise have a note. The route must receive the one of the exercise,
    // so the check looks for `Slowly` in its params.
    const set = {...createTestSet(Superset, 2, createTestExercise('A', {note: 'Slowly'}), 'B'), note: 'No rest'};
    await showCard(set);
    await press('button', /^A/);
    expect(await screen.findByText(/ExerciseInfoScreen.*"note":"Slowly"/)).toBeVisible();
  });
});

const PLAYER = 'TrainingSessionScreen';
const TOUR = 'TrainingSessionGuidedTourScreen';

/** Opens the overview of the first session. By default, the client isn't asked for the player's mode. */
async function openOverview({
  account = 'client@demo.test',
  isRemembered = true,
  hasNewPlayer = true,
  prepare,
}: {
  account?: string;
  isRemembered?: boolean;
  hasNewPlayer?: boolean;
  /**
   * Runs once the settings and the record owner are in place, but before the screen is rendered.
   * It is awaited, so it may be asynchronous.
   */
  prepare?: (options: {backend: DemoBackend; sessionId: string}) => unknown;
} = {}) {
  const backend = createDemoBackend();
  const {coaches, plans} = backend.store();
  const client = getClient(backend, account);
  getTrackerSettings(backend, account).rememberTrackerMode = isRemembered;
  const coach = coaches.find(({id}) => id === client.profile.coachId)!;
  // Copies the map and replaces a single flag, so the coach's other features stay as they are.
  coach.featureFlagMap = {...coach.featureFlagMap, newTrainingTracker: hasNewPlayer};
  const session = plans[0]!.latestPublishedVersion!.sessions![0]!;
  // Set before `prepare`, so that progress stored there and the screen rendered afterwards have
  // the same owner.
  setRecordOwner({accountId: client.accountId!, profileId: client.profile.id});
  await prepare?.({backend, sessionId: session.id!});
  // The version is the plain string `version`, which the tests of the classic player look for in
  // the params of the route it opens.
  await renderScreen(TrainingSessionOverviewScreen, {
    backend,
    account,
    params: {sessionId: session.id, workoutPlanVersionId: 'version'},
    leadsTo: [PLAYER, TOUR, 'WorkoutActivity'],
  });
  return {backend, sessionId: session.id!};
}

/** Creates a paused session with one completed set. */
const pause = ({sessionId}: {sessionId: string}) => {
  // The storage key is taken from the rendered hook, so the entries end up where the overview
  // looks for them. The metadata makes one entry and the set another, hence the two keys that
  // later tests expect.
  const {result} = renderHook(() => useTrainingSessionMetadata({id: sessionId}));
  result.current.updateSessionMetadata({startAt: '2026-03-04T17:00:00.000Z'});
  keyValueStore.set(`${result.current.trainingSessionStorageKey}squat-0-0`, '{}');
};
/**
 * Matches a part of the key, so it finds the metadata as well as the sets, whichever session they
 * belong to.
 */
const getProgressKeys = () => keyValueStore.keys().filter(key => key.includes('TRAINING_SESSION'));

// Empties the whole store, because a leftover start time or set would make the next test open a
// paused session.
afterEach(() => keyValueStore.remove(...keyValueStore.keys()));

describe('the overview', () => {
  // The first case fails the request as a whole, the second only one field of the response. Both
  // must lead to the retry button.
  it.each([{message: 'Down'}, {field: 'workoutPlanSession.workoutSessionSets'}])(
    'shows the session’s equipment and exercises after a retry: %j',
    async failure => {
      await openOverview({
        // The fault is used up by the first request, so the retry gets the data.
        prepare: ({backend}) =>
          backend.faults.add({match: 'TrainingSessionOverviewScreen_WorkoutPlanSession', ...failure, times: 1}),
      });
      await userEvent.press(await screen.findByRole('button', {name: 'Try again'}));
      expect(await screen.findByText('Lower body')).toBeVisible();
      // Listed once, although two exercises need it.
      expect(screen.getAllByText('Barbell')).toHaveLength(1);
      expect(screen.getByText('6 exercises')).toBeVisible();
      expect(screen.queryByText(/paused/)).toBeNull();
    },
  );

  it('asks for the player’s mode and saves it without changing other settings', async () => {
    const {backend} = await openOverview({isRemembered: false});
    await userEvent.press(await screen.findByRole('button', {name: 'Start session'}));
    await press('radio', 'List');
    expect(screen.getByRole('radio', {name: 'List'})).toBeChecked();
    // The radio button changes at once but the store only after the mutation, hence `waitFor`.
    // `restTimerEndSound` was already true and isn't touched here, so it shows that the mutation
    // leaves the neighbouring settings alone.
    await waitFor(() =>
      expect(getTrackerSettings(backend)).toMatchObject({defaultTrackerMode: 'list', restTimerEndSound: true}),
    );
  });

  it('resumes a paused session with its progress', async () => {
    await openOverview({prepare: pause});
    // The order of day and month depends on the locale. The session starts at 17:00 UTC, which is
    // still 4 March in all time zones behind UTC+7.
    expect(await screen.findByText(/^Session paused on (Mar 4|4 Mar)/)).toBeVisible();
    await press('button', 'Resume session');
    expect(await screen.findByText(new RegExp(`^${PLAYER}`))).toBeVisible();
    // The metadata and the set are both still there: resuming deletes nothing.
    expect(getProgressKeys()).toHaveLength(2);
  });

  // Both cases add an entry to a session that is already saved. Only a completed set counts as new
  // progress; after a mere change of weight the session still counts as saved, and the overview
  // offers a fresh start.
  it.each([
    ['another set was completed', true, 'Resume session'],
    ['only the weight of an open set was changed', false, 'Start session'],
  ])('offers to resume a saved session only if it has changed: %s', async (_, isCompleted, button) => {
    await openOverview({
      prepare: ({sessionId}) => {
        pause({sessionId});
        const {trainingSessionStorageKey, markSessionAsSaved} = renderHook(() =>
          useTrainingSessionMetadata({id: sessionId}),
        ).result.current;
        // Has to come before the next write, since only what is stored after the save can count as
        // a change.
        markSessionAsSaved();
        keyValueStore.set(`${trainingSessionStorageKey}squat-1-0`, JSON.stringify({isCompleted, weight: 40}));
      },
    });
    expect(await screen.findByRole('button', {name: button})).toBeVisible();
  });

  it('deletes the progress on a restart, but only after a confirmation', async () => {
    await openOverview({prepare: pause});
    await userEvent.press(await screen.findByRole('button', {name: 'Start new session'}));
    await press('button', 'Cancel');
    // Opening and cancelling the dialog must leave both entries in place.
    expect(getProgressKeys()).toHaveLength(2);
    await press('button', 'Start new session');
    // A string has to match the whole name, so this finds the dialog's button and not `Start new
    // session`.
    await press('button', 'Start');
    expect(await screen.findByText(new RegExp(`^${PLAYER}`))).toBeVisible();
    // The progress is cleared before the navigation, so nothing may be left once the player is
    // visible.
    expect(getProgressKeys()).toEqual([]);
  });

  it('offers the tour until it is skipped', async () => {
    // This account still has `promptForGuidedTour` set and uses the detailed mode, the two
    // conditions for offering the tour.
    const account = 'basic@demo.test';
    const {backend} = await openOverview({account});
    await userEvent.press(await screen.findByRole('button', {name: 'Start session'}));
    await press('button', 'Skip tour');
    expect(await screen.findByText(new RegExp(`^${PLAYER}`))).toBeVisible();
    // The player opens without waiting for the setting to be saved, so the store may change after
    // the player is visible.
    await waitFor(() => expect(getTrackerSettings(backend, account).promptForGuidedTour).toBe(false));
  });

  it('doesn’t offer the tour if the client has chosen list mode', async () => {
    await openOverview({account: 'basic@demo.test', isRemembered: false});
    await userEvent.press(await screen.findByRole('button', {name: 'Start session'}));
    await press('radio', 'List');
    // The choice of the mode has a `Start session` button of its own, while the one of the
    // overview is still in the tree. The last match is the button of the choice.
    await userEvent.press(screen.getAllByRole('button', {name: 'Start session'}).at(-1)!);
    expect(await screen.findByText(new RegExp(`^${PLAYER}`))).toBeVisible();
  });

  it('starts the classic player if the coach doesn’t have the new one', async () => {
    await openOverview({hasNewPlayer: false});
    await userEvent.press(await screen.findByRole('button', {name: 'Start session'}));
    expect(await screen.findByText(/^WorkoutActivity/)).toBeVisible();
  });

  it.each([
    ['Resume', true],
    ['Discard', false],
  ])('asks about an unfinished classic workout of the same session: %s', async (answer, isKept) => {
    // Stores the active workout without any completed set. That is enough here, as the question on
    // opening depends only on the id. It is asked although the coach has the new player.
    const {sessionId} = await openOverview({prepare: ({sessionId}) => setActiveWorkout(sessionId, 'version')});
    await userEvent.press(await screen.findByRole('button', {name: answer}));
    // `Resume` keeps the stored workout and opens the classic player. `Discard` clears it and
    // stays on the overview.
    expect(getActiveWorkoutId()).toBe(isKept ? sessionId : null);
    expect(Boolean(screen.queryByText(/^WorkoutActivity/))).toBe(isKept);
  });

  // The finished exercise gives the workout progress, so that the classic player also asks about
  // it before a start. The workout is awaited first, as the exercise is recorded for it.
  const begin = async (sessionId: string, version: string) => {
    await setActiveWorkout(sessionId, version);
    setActivityCompletionState(sessionId, 0, [{setIndex: 0, exerciseIndex: 0, finished: true}]);
  };

  it('keeps an unfinished classic workout if the dialog is dismissed, and asks again before a start', async () => {
    const {sessionId} = await openOverview({
      hasNewPlayer: false,
      prepare: ({sessionId}) => begin(sessionId, 'version'),
    });
    await screen.findByText('Unfinished workout');
    // Closes the dialog without pressing either button. `void` keeps `act` synchronous, whatever
    // `dismissAll` returns.
    act(() => void overlayStack.dismissAll());
    await waitFor(() => expect(screen.queryByText('Unfinished workout')).toBeNull());
    expect(getActiveWorkoutId()).toBe(sessionId);
    await userEvent.press(await screen.findByRole('button', {name: 'Start session'}));
    await press('button', 'Resume');
    expect(await screen.findByText(/^WorkoutActivity/)).toBeVisible();
    // Resuming must leave the stored progress for the player to pick up.
    expect(getWorkoutWithProgress()).not.toBeNull();
  });

  // The params show which workout was opened: `Resume` takes the session and version stored with
  // the other workout, `Discard` those of this overview. The first pattern needs both ids side by
  // side and in this order.
  it.each([
    ['Resume', '"workoutSessionId":"another","workoutPlanVersionId":"other version"'],
    ['Discard', '"workoutPlanVersionId":"version"'],
  ])('asks before a start discards the classic workout of another session: %s', async (answer, params) => {
    await openOverview({
      hasNewPlayer: false,
      prepare: () => begin('another', 'other version'),
    });
    await userEvent.press(await screen.findByRole('button', {name: 'Start session'}));
    // Pressing the button must not discard anything yet. The other workout goes only once the
    // dialog is answered.
    expect(getActiveWorkoutId()).toBe('another');
    await press('button', answer);
    expect(await screen.findByText(new RegExp(`^WorkoutActivity.*${params}`))).toBeVisible();
  });
});

it('doesn’t show 0 for a count that failed to load', async () => {
  const backend = createDemoBackend();
  const {id: sessionId} = backend.store().plans[0]!.latestPublishedVersion!.sessions![0]!;
  // Fails just the number of sets, while the rest of the session loads.
  backend.faults.add({
    match: 'TrainingSessionOverviewScreen_WorkoutPlanSession',
    field: 'workoutPlanSession.totalSets',
  });
  await renderScreen(TrainingSessionOverviewScreen, {backend, params: {sessionId}});
  // The other count proves that the session has loaded. Without waiting for it, the missing 0
  // would prove nothing.
  expect(await screen.findByText(/^\d exercises$/)).toBeVisible();
  expect(screen.queryByText(/^0/)).toBeNull();
});

it('saves each setting separately, and restores the saved value after an error', async () => {
  const backend = createDemoBackend();
  await renderScreen(TrainingTrackerSettingsScreen, {backend});
  // A function, so that each check queries the current tree instead of keeping an element from an
  // earlier render.
  const restSound = () => screen.getByRole('switch', {name: 'End of rest timer'});
  expect(restSound()).toBeChecked();
  await userEvent.press(restSound());
  // Pressed without waiting for the first switch to be saved. Both changes must reach the store,
  // and `setTimerEndSound` must stay as it was.
  await press('switch', 'Remember my choice');
  await waitFor(() =>
    expect(getTrackerSettings(backend)).toMatchObject({
      restTimerEndSound: false,
      rememberTrackerMode: true,
      setTimerEndSound: true,
    }),
  );

  // The first response arrives while the second request is pending.
  backend.faults.add({match: 'TrainingSettings_ProfileUpdateSettings', delay: 200, times: 2});
  // The saved value is off, so these presses ask for on and then off. The switch shows the latest
  // choice at once and must not jump back to on when the store reaches true in between.
  await userEvent.press(restSound());
  await userEvent.press(restSound());
  expect(restSound()).not.toBeChecked();
  await waitFor(() => expect(getTrackerSettings(backend).restTimerEndSound).toBe(true));
  expect(restSound()).not.toBeChecked();
  await waitFor(() => expect(getTrackerSettings(backend).restTimerEndSound).toBe(false));

  // The delay leaves time to see the switch turned on before the error arrives and it returns to
  // the saved value, off.
  backend.faults.add({match: 'TrainingSettings_ProfileUpdateSettings', message: 'Down', delay: 50});
  await userEvent.press(restSound());
  expect(restSound()).toBeChecked();
  await waitFor(() => expect(restSound()).not.toBeChecked());
});
