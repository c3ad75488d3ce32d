import {act, fireEvent, screen} from '@testing-library/react-native';
import {atom, getDefaultStore} from 'jotai';
import {Dimensions} from 'react-native';

import {renderScreen} from '@testing/renderScreen';

import {getTrainingPerformanceItemId, type PerformanceItem, type PerformanceItemState} from '../model/performanceItems';
import {getTrainingExercisesListFromSets, type TrainingExercise} from '../model/slides';
import {createTestExercise, createTestReps, createTestSet} from '../model/testFixtures';
import {TrainingExerciseProvider} from '../model/TrainingExerciseContext';
import {TrainingSessionProvider} from '../model/TrainingSessionContext';
import {TrainingSetSlideProvider} from '../model/TrainingSetSlideContext';
import {sessionForTests} from '../set-card/renderInPlayer';
import {getTotalExerciseDuration} from './totalDuration';
import {TrainingSessionCircuitScreen} from './TrainingSessionCircuitScreen';
import {TrainingSessionScreenSetCircuit} from './TrainingSessionScreenSetCircuit';

beforeEach(() => jest.useFakeTimers({advanceTimers: true}));
afterEach(() => jest.useRealTimers());

const pass = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));

const work = (id: string, seconds: number, rest: number) =>
  createTestExercise(id, {reps: createTestReps({lower: seconds}, 'second'), restTime: rest * 1000});
const hold = createTestExercise('hold', {reps: createTestReps({lower: 2}, 'minute')});

const slideOf = (...exercises: Parameters<typeof createTestSet>[2][]) =>
  getTrainingExercisesListFromSets([createTestSet('circuit', 2, ...exercises)])[0]!;

it('takes as long as all its work and rests', () => {
  expect(getTotalExerciseDuration(slideOf(work('A', 30, 10), work('B', 30, 10), work('C', 30, 10)))).toBe(240_000);
  expect(getTotalExerciseDuration(slideOf(hold))).toBe(240_000);
});

/** A session whose slots are all open. */
function openSession() {
  const items = new Map<string, PerformanceItem>();
  const session = sessionForTests(ref => {
    const id = getTrainingPerformanceItemId(ref);
    const open: PerformanceItemState = {isCompleted: false, wasChangedManually: false};
    if (!items.has(id)) items.set(id, {atom: atom(open), metadata: {} as PerformanceItem['metadata']});
    return items.get(id);
  });
  const cellOf = (uniqueExerciseId: string, roundIndex: number) =>
    session.getPerformanceItem({uniqueExerciseId, roundIndex})!.atom;
  return {session, cellOf, read: (id: string, round: number) => getDefaultStore().get(cellOf(id, round))};
}

describe('playing it', () => {
  const play = async (set: TrainingExercise) => {
    const goToNextSet = jest.fn();
    const {session, read} = openSession();
    await renderScreen(TrainingSessionCircuitScreen, {params: {set, sessionContext: session, goToNextSet}});
    return {read, goToNextSet};
  };
  /** A phone reports its scrolling, whoever has caused it. */
  const arriveAt = (page: number) => {
    const contentOffset = {x: page * Dimensions.get('window').width, y: 0};
    fireEvent.scroll(screen.getByTestId('CircuitPages'), {nativeEvent: {contentOffset}});
    pass(100);
  };
  const tick = () => fireEvent.press(screen.getByRole('checkbox'));

  it('leads from slot to slot, over the rests, and starts each timer', async () => {
    const {read} = await play(slideOf(work('A', 30, 10), work('B', 40, 0)));
    pass(100);
    expect(screen.getByText('Get ready')).toBeVisible();
    pass(3000);
    pass(12_000);
    tick();
    expect(read('A', 0)).toMatchObject({isCompleted: true, repsDone: 12, weight: 40});
    arriveAt(1);
    expect(screen.getByText('Rest for')).toBeVisible();
    fireEvent.press(screen.getByText('Skip'));
    pass(100);
    expect(screen.getByText('Get ready')).toBeVisible();
  });

  it('waits on a slot that the client has swiped to, also after a rest', async () => {
    await play(slideOf(work('A', 30, 10), work('B', 40, 0)));
    pass(100);
    tick();
    arriveAt(1);
    arriveAt(2);
    fireEvent.press(screen.getByText('Skip'));
    pass(100);
    expect(screen.getByText('Time left')).toBeVisible();
    arriveAt(1);
    expect(screen.getByText('Time left')).toBeVisible();
  });

  it('records minutes with their fraction', async () => {
    const {read} = await play(slideOf(hold));
    pass(100);
    pass(3000);
    pass(90_000);
    tick();
    expect(read('hold', 0)).toMatchObject({isCompleted: true, repsDone: 1.5});
  });
});

it('shows every round once something in it is done, and takes over what a ticked row shows', async () => {
  const {session, cellOf, read} = openSession();
  const set = slideOf(work('A', 30, 10), work('B', 40, 20));
  const Slide = () => (
    <TrainingSessionProvider value={session}>
      <TrainingExerciseProvider trainingExercise={set}>
        <TrainingSetSlideProvider slideIndex={0} goToNextSet={jest.fn()}>
          <TrainingSessionScreenSetCircuit />
        </TrainingSetSlideProvider>
      </TrainingExerciseProvider>
    </TrainingSessionProvider>
  );
  await renderScreen(Slide);
  expect(screen.getByText('Rest between rounds 20 sec')).toBeVisible();
  expect(screen.getByText('Total time 3 min, 20 sec')).toBeVisible();
  expect(screen.queryByText('Round 1 of 2')).toBeNull();
  screen.unmount();

  getDefaultStore().set(cellOf('B', 1), old => ({...old, isCompleted: true}));
  await renderScreen(Slide);
  expect(screen.getAllByRole('checkbox', {checked: true})).toHaveLength(1);
  expect(screen.getByText('Round 2 of 2')).toBeVisible();
  fireEvent.press(screen.getAllByRole('checkbox', {name: 'A'})[0]!);
  expect(read('A', 0)).toMatchObject({isCompleted: true, repsDone: 30, weight: 40});
});
