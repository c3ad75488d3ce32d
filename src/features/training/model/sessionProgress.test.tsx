/*
 * Checks how the progress of a training session is stored, restored, converted between units and
 * prepared for the server. Most tests run the player's two hooks together and open a session again
 * by rendering them again, so that the progress has to come from the key-value store. Sets are
 * completed by writing to their atoms, either directly or through checkboxes.
 */
import {act, renderHook, screen, userEvent} from '@testing-library/react-native';
import {getDefaultStore, useAtom} from 'jotai';
import {type ReactNode, useState} from 'react';

import type {MeasurementSystem, RepType} from '@/api/schemaTypes.generated';
import {ProfileContext} from '@/core/profile/ProfileProvider';
import {DEFAULT_PROFILE} from '@/core/profile/profileRecord';
import {removeRecordsOnLogout, setRecordOwner} from '@/core/storage/userRecord';
import {keyValueStore} from '@/platform/keyValueStore';
import {MeasurementSystemContext} from '@/shared/measurement';
import {Checkbox, Text} from '@/ui';
import {renderScreen} from '@testing/renderScreen';

import {useCalculateTotalSets, useTotalCompletedSets} from './counters';
import type {PerformanceItem, PerformanceItemState, SavedPerformance} from './performanceItems';
import {getTrainingExercisesListFromSets} from './slides';
import {createTestExercise, createTestReps, createTestSet, createTestWeight} from './testFixtures';
import {useTrainingPerformanceItems} from './useTrainingPerformanceItems';
import {useSessionPausedAt, useTrainingSessionMetadata} from './useTrainingSessionMetadata';

/**
 * Without a Jotai provider, hooks use the default store, so the tests can read and write the same
 * atoms from outside.
 */
const {get, set} = getDefaultStore();
const workoutSessionId = 'leg-day';
/**
 * The two ids differ in purpose: a new version of the plan gets another `id` but keeps
 * `uniqueSessionId`.
 */
const session = {id: workoutSessionId, uniqueSessionId: 'every leg-day'};
const sessionSlides = getTrainingExercisesListFromSets([
  createTestSet('straight', 3, 'squat'),
  createTestSet('superset', 2, 'A', 'B'),
]);

/**
 * Switches the owner of the stored records. The profile from `withProfile` remains Ann's, whoever
 * signs in.
 */
const signIn = (name: string) => setRecordOwner({accountId: name, profileId: name});

// The tests share one key-value store, so progress left by one would be restored in the next.
beforeEach(() => {
  keyValueStore.remove(...keyValueStore.keys());
  signIn('Ann');
});

/**
 * Returns a component, because `renderHook` expects one as its wrapper.
 */
const withProfile = ({measurementSystem = 'metric'}: {measurementSystem?: MeasurementSystem} = {}) =>
  function Profile({children}: {children: ReactNode}) {
    // State keeps the same object between renders, so the context doesn't change each time the
    // wrapper renders.
    const [profile] = useState({...DEFAULT_PROFILE, profileId: 'Ann', loaded: true, refetch: () => Promise.resolve()});
    const [system] = useState({measurementSystem});
    return (
      <ProfileContext value={profile}>
        <MeasurementSystemContext value={system}>{children}</MeasurementSystemContext>
      </ProfileContext>
    );
  };

/** Stores progress like the player. */
function usePlayer(planSession = session, slides = sessionSlides) {
  // This hook has to come first: the items are stored under the key that it returns.
  const metadata = useTrainingSessionMetadata(planSession);
  const items = useTrainingPerformanceItems({slides, sessionStorageKey: metadata.trainingSessionStorageKey});
  return {...metadata, ...items};
}

/**
 * Both ids of the session contain "leg-day", so keys built from either one are found.
 */
const getSessionKeys = () => keyValueStore.keys().filter(key => key.includes(workoutSessionId));
const squat = (roundIndex: number) => ({uniqueExerciseId: 'squat', roundIndex});
/**
 * Merges into the old state, so values that a test doesn't name, such as a planned weight, are
 * kept.
 */
const completeSet = (item: PerformanceItem | undefined, values: Partial<PerformanceItemState> = {}) =>
  act(() => set(item!.atom, old => ({...old, isCompleted: true, ...values})));

const Row = ({label, item}: {label: string; item: PerformanceItem}) => {
  const [{isCompleted}, setState] = useAtom(item.atom);
  const flip = () => setState(old => ({...old, isCompleted: !old.isCompleted}));
  return <Checkbox accessibilityLabel={label} checkState={isCompleted} onChange={flip} />;
};

function Player() {
  const {performanceItemsMap, updateSessionMetadata} = usePlayer();
  // React calls the outer function as the initializer and keeps the inner one, which holds on to
  // the updater from the first render.
  const [start] = useState(() => () => updateSessionMetadata({startAt: '2026-05-04T10:00:00.000Z'}));
  return (
    <>
      <Text onPress={start}>Start</Text>
      <Text>{`${useTotalCompletedSets(performanceItemsMap)} done`}</Text>
      {[...performanceItemsMap].map(([id, item]) => (
        <Row key={id} label={id} item={item} />
      ))}
    </>
  );
}

it('restores completed sets when the session is opened again, but not for another client', async () => {
  await renderScreen(Player);
  await userEvent.press(screen.getByText('Start'));
  await userEvent.press(screen.getByRole('checkbox', {name: 'squat-1-0'}));
  await userEvent.press(screen.getByRole('checkbox', {name: 'B-1-0'}));
  expect(screen.getByText('2 done')).toBeVisible();
  // Unmounting discards the component's state before the session is opened again.
  screen.unmount();

  await renderScreen(Player);
  expect(screen.getByText('2 done')).toBeVisible();
  expect(screen.getByRole('checkbox', {name: 'squat-1-0'})).toBeChecked();
  expect(screen.getByRole('checkbox', {name: 'squat-0-0'})).not.toBeChecked();
  screen.unmount();

  // The other client completes a set as well. Ann's count must still be 2 afterwards, not 3.
  await renderScreen(Player, {account: 'basic@demo.test'});
  expect(screen.getByText('0 done')).toBeVisible();
  await userEvent.press(screen.getByText('Start'));
  await userEvent.press(screen.getByRole('checkbox', {name: 'squat-0-0'}));
  screen.unmount();

  await renderScreen(Player);
  expect(screen.getByText('2 done')).toBeVisible();
});

it('migrates progress from an older app version, but only for the client who made it', () => {
  const legacyKey = 'trainingSessionCompletionAtom-';
  const done = {isCompleted: true, weight: 132, wasChangedManually: true};
  const metadata = {startAt: '2026-05-04T10:00:00.000Z', profileId: 'Eve', measurementSystem: 'imperial'};
  keyValueStore.set(`${legacyKey}metadata-${workoutSessionId}`, JSON.stringify(metadata));
  keyValueStore.set(`${legacyKey}${workoutSessionId}squat-1-0`, JSON.stringify(done));
  const open = () => renderHook(usePlayer, {wrapper: withProfile()}).result.current;
  // The old metadata names Eve, so Dan gets nothing and her keys have to stay where they are.
  signIn('Dan');
  expect(open().getPerformanceData()).toEqual([]);
  signIn('Eve');
  // The old metadata says that the weight is in pounds: 132 lb are 59.87 kg.
  expect(open().getPerformanceData()).toMatchObject([{roundIndex: 1, weight: 59.87}]);
  // The owner and the units served the migration and aren't part of the session's metadata.
  expect(open().getSessionMetaData()).toEqual({startAt: metadata.startAt});
  expect(keyValueStore.keys().filter(key => key.startsWith(legacyKey))).toEqual([]);
  // The server doesn't have the progress yet, so it must survive a logout.
  removeRecordsOnLogout();
  signIn('Dan');
  expect(open().getPerformanceData()).toEqual([]);
  signIn('Eve');
  expect(open().getPerformanceData()).toMatchObject([{roundIndex: 1, weight: 59.87}]);
});

it('keeps the progress when the plan has a new version', () => {
  const {result: player} = renderHook(usePlayer, {wrapper: withProfile()});
  completeSet(player.current.getPerformanceItem(squat(1)), {weight: 60});
  const startAt = '2026-05-04T10:00:00.000Z';
  act(() => player.current.updateSessionMetadata({startAt}));

  // Stands for a new version of the plan: another `id` with the same `uniqueSessionId`, under
  // which the progress must be found.
  const next = {...session, id: 'new leg-day'};
  const {result} = renderHook(() => ({...usePlayer(next), pausedAt: useSessionPausedAt(next)}), {
    wrapper: withProfile(),
  });
  expect(result.current.pausedAt).toBe(startAt);
  expect(result.current.getPerformanceData()).toMatchObject([{roundIndex: 1, weight: 60}]);
});

it.each<[RepType, number]>([
  ['minute', 0.75],
  ['second', 45],
  // Seconds can't be converted to repetitions.
  ['repetition', 0],
])('converts 45 seconds if the new version of the plan is in %ss', (repType, repsDone) => {
  const planIn = (type: RepType) =>
    getTrainingExercisesListFromSets([
      createTestSet('straight', 1, createTestExercise('plank', {reps: createTestReps(null, type)})),
    ]);
  const open = (type: RepType) =>
    renderHook(() => usePlayer(session, planIn(type)), {wrapper: withProfile()}).result.current;
  completeSet(open('second').getPerformanceItem({uniqueExerciseId: 'plank'}), {repsDone: 45});
  // Opens the session twice, because a converted value must not be converted again: 0.75 minutes
  // taken for seconds would become 0.0125.
  for (let time = 0; time < 2; time++) expect(open(repType).getPerformanceData()).toMatchObject([{repType, repsDone}]);
});

// 1 of 3 is 33.3 and rounds to 33, while 1 of 8 is 12.5 and rounds up to 13. No sets give 0
// instead of a division by zero, and 3 of 1 would be 300 without the limit.
it.each([
  [3, 1, 33],
  [8, 1, 13],
  [0, 0, 0],
  // The classic player logs a video once per round.
  [1, 3, 100],
])('if there are %d sets, %d completed ones are %d percent', (rounds, done, percentage) => {
  const sets = [createTestSet('straight', rounds, 'squat')];
  const {result} = renderHook(() => useCalculateTotalSets(sets), {wrapper: withProfile()});
  expect(result.current.getCompletionPercentage(done)).toBe(percentage);
});

it('returns completed sets in metric units', () => {
  const run = createTestExercise('run', {
    reps: createTestReps({lower: 2}, 'kilometer'),
    weight: createTestWeight({lower: 57.5}),
  });
  // The dropset is the first set and the superset the second, hence the `exerciseIndex` of 0 and 1
  // below.
  const sets = [createTestSet('dropset', 1, 'press', 'drop'), createTestSet('superset', 2, 'A', run)];
  const slides = getTrainingExercisesListFromSets(sets);
  const {result} = renderHook(() => useTrainingPerformanceItems({slides}), {
    wrapper: withProfile({measurementSystem: 'imperial'}),
  });
  const {getPerformanceItem, getPerformanceData} = result.current;
  // 3 miles are 4.83 km. The missing weight is sent as 0.
  completeSet(getPerformanceItem({uniqueExerciseId: 'run'}), {repsDone: 3});
  // These are the planned values as displayed, so the exact planned values are saved.
  completeSet(getPerformanceItem({uniqueExerciseId: 'run', roundIndex: 1}), {repsDone: 1.24, weight: 126.75});
  // A drop is reported with the `exerciseId` of its main exercise but its own `uniqueExerciseId`.
  // 100 lb are 45.36 kg.
  completeSet(getPerformanceItem({uniqueExerciseId: 'drop', dropIndex: 1}), {weight: 100});
  // Has a weight but isn't completed, so it must be missing from the result.
  completeSet(getPerformanceItem({uniqueExerciseId: 'A'}), {isCompleted: false, weight: 5});
  // The order is that of the slides: the drop comes first although it was completed last.
  // `toEqual` ignores undefined fields, so the indexes that don't apply are left out here.
  expect(getPerformanceData()).toEqual([
    {
      exerciseId: 'press exercise',
      uniqueExerciseId: 'drop',
      exerciseIndex: 0,
      roundIndex: 0,
      dropIndex: 1,
      repType: 'repetition',
      repsDone: 0,
      weight: 45.36,
    },
    {
      exerciseId: 'run exercise',
      uniqueExerciseId: 'run',
      exerciseIndex: 1,
      roundIndex: 0,
      supersetChildIndex: 1,
      repType: 'kilometer',
      repsDone: 4.83,
      weight: 0,
    },
    expect.objectContaining({roundIndex: 1, repsDone: 2, weight: 57.5}),
  ]);
});

describe('a logged workout', () => {
  const saved = (fields: Partial<SavedPerformance>): SavedPerformance => ({
    exerciseId: 'squat exercise',
    uniqueExerciseId: 'squat',
    exerciseIndex: 0,
    roundIndex: 0,
    dropIndex: null,
    supersetChildIndex: null,
    repType: 'repetition',
    repsDone: 8,
    weight: 60,
    ...fields,
  });

  it('is sent back as it was saved, except for changed values', () => {
    // No slide has this exercise, so no item can hold its values.
    const removedSet = saved({uniqueExerciseId: 'no longer planned', weight: 33.3});
    const savedPerformance = [saved({}), saved({roundIndex: 1}), removedSet];
    const {result} = renderHook(() => useTrainingPerformanceItems({slides: sessionSlides, savedPerformance}), {
      wrapper: withProfile({measurementSystem: 'imperial'}),
    });
    const second = result.current.getPerformanceItem(squat(1));
    // 60 kg are 132.28 lb, shown as 132.25.
    expect(get(second!.atom)).toMatchObject({weight: 132.25, repsDone: 8, isCompleted: true});
    completeSet(second, {weight: 135});
    // The first set is untouched and stays exactly 60. Converting the displayed 132.25 lb back
    // would give 59.99. The second is the entered 135 lb.
    expect(result.current.getPerformanceData().map(({weight}) => weight)).toEqual([60, 61.23]);
    // Handed back separately, so the caller can still keep the row.
    expect(result.current.unmatchedPerformance).toEqual([removedSet]);
  });

  it('keeps corrections after a refetch, unless it has changed on the server', () => {
    const rows = [saved({})];
    const {result, rerender} = renderHook(
      ({savedPerformance}: {savedPerformance: SavedPerformance[]}) =>
        useTrainingPerformanceItems({slides: sessionSlides, savedPerformance}),
      {wrapper: withProfile(), initialProps: {savedPerformance: rows}},
    );
    completeSet(result.current.getPerformanceItem(squat(2)));
    // A new array with equal content, as after a refetch: the saved set and the correction both
    // remain, which makes 2.
    rerender({savedPerformance: [saved({})]});
    expect(result.current.getPerformanceData()).toHaveLength(2);
    // Here the content differs, so the correction is dropped and the server's row is what is left.
    rerender({savedPerformance: [saved({weight: 70})]});
    expect(result.current.getPerformanceData().map(({weight}) => weight)).toEqual([70]);
    expect(getSessionKeys()).toEqual([]);
  });
});

it('keeps completed sets when other parts of the plan change', () => {
  const {result, rerender} = renderHook(
    ({slides}: {slides: typeof sessionSlides}) => useTrainingPerformanceItems({slides, sessionStorageKey: 'key'}),
    {wrapper: withProfile(), initialProps: {slides: sessionSlides}},
  );
  completeSet(result.current.getPerformanceItem(squat(0)));
  // The squat loses two rounds and the superset is gone, but the completed first round keeps its
  // id.
  rerender({
    slides: getTrainingExercisesListFromSets([
      createTestSet('straight', 1, 'squat'),
      createTestSet('straight', 1, 'new'),
    ]),
  });
  expect(result.current.getPerformanceData()).toHaveLength(1);
  expect(result.current.getPerformanceItem({uniqueExerciseId: 'new'})).toBeDefined();
});

it('converts entered values when the client switches units', () => {
  const open = (measurementSystem: MeasurementSystem) =>
    renderHook(usePlayer, {wrapper: withProfile({measurementSystem})}).result.current;
  const metric = open('metric');
  act(() => metric.updateSessionMetadata({lastSlideIndex: 1}));
  completeSet(metric.getPerformanceItem(squat(0)), {weight: 60});
  // The second pass shows that the new units were noted with the values: 132.28 taken for
  // kilograms would become about 291.63.
  for (let time = 0; time < 2; time++) {
    const imperial = open('imperial').getPerformanceItem(squat(0));
    expect(get(imperial!.atom)).toMatchObject({isCompleted: true, weight: 132.28});
  }
  // 132.28 lb are 60.001 kg, so the way back ends at 60 again.
  expect(open('metric').getPerformanceData()).toMatchObject([{weight: 60}]);
});

it('ignores writes after the session has been cleared', () => {
  const {result} = renderHook(usePlayer, {wrapper: withProfile()});
  const player = result.current;
  completeSet(player.getPerformanceItem(squat(0)));
  act(() => player.updateSessionMetadata({lastSlideIndex: 1}));
  // Proves that something was stored. Otherwise the last expectation would hold even if clearing
  // did nothing.
  expect(getSessionKeys()).not.toEqual([]);

  // The metadata and the values of the sets are stored separately, so each has its own cleanup.
  act(player.clearSessionMetadata);
  player.cleanPerformanceItemsStorage();
  // Such as from a field that loses focus, or from the session's timer.
  completeSet(player.getPerformanceItem(squat(0)), {weight: 50});
  act(() => player.updateSessionMetadata({currentSessionDurationMs: 60_000}));
  expect(getSessionKeys()).toEqual([]);
});

it('reports when a session is paused, and ignores later updates of its duration', () => {
  // A second hook, apart from the player, as on another screen. It must notice the player's writes
  // without being rendered again by the test.
  const {result: paused} = renderHook(() => useSessionPausedAt(session), {wrapper: withProfile()});
  const {result} = renderHook(usePlayer, {wrapper: withProfile()});
  const startAt = '2026-05-04T10:00:00.000Z';
  act(() => result.current.updateSessionMetadata({startAt}));
  expect(paused.current).toBe(startAt);

  // Closing moves the 5 minutes of this visit to the paused duration and resets the current one.
  const lastPatch = {pausedSessionDurationMs: 300_000, currentSessionDurationMs: 0};
  act(() => result.current.closeSessionMetadata(lastPatch));
  // A late update from the timer. If it were stored, the same 5 minutes would count twice.
  act(() => result.current.updateSessionMetadata({currentSessionDurationMs: 300_000}));
  expect(result.current.getSessionMetaData()).toEqual({startAt, ...lastPatch});

  completeSet(result.current.getPerformanceItem(squat(0)));
  // Removes the metadata and the completed set together, and the other hook no longer reports a
  // pause.
  act(result.current.clearSessionProgress);
  expect([paused.current, getSessionKeys()]).toEqual([undefined, []]);
});
