import {act, fireEvent, render, renderHook, screen} from '@testing-library/react-native';
import {getDefaultStore} from 'jotai';
import type {ReactNode} from 'react';
import {makeMutable} from 'react-native-reanimated';
import {initialWindowMetrics, SafeAreaProvider} from 'react-native-safe-area-context';

import {ProfileContext} from '@/core/profile/ProfileProvider';
import {DEFAULT_PROFILE} from '@/core/profile/profileRecord';
import {preparedSounds} from '@/shared/playback';
import {Text} from '@/ui';

import {PersistentObject} from '../model/PersistentObject';
import {planSet} from '../model/planForTests';
import {getTrainingExercisesListFromSets} from '../model/slides';
import {TrainingExerciseProvider} from '../model/TrainingExerciseContext';
import {TrainingSessionProvider} from '../model/TrainingSessionContext';
import {TimerAtom} from './timerAtom';
import {TrainingSessionScreenRestTimer} from './TrainingSessionScreenRestTimer';
import {TrainingSessionScreenTimer} from './TrainingSessionScreenTimer';
import {useRestTimer} from './useRestTimer';
import {useTimer} from './useTimer';

const bell = jest.spyOn(preparedSounds.bellDing, 'play').mockReturnValue();
const countdownSound = jest.spyOn(preparedSounds.countTo3, 'play').mockReturnValue();
const stopSound = jest.spyOn(preparedSounds.countTo3, 'stop').mockReturnValue();

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
});
afterEach(() => jest.useRealTimers());

const pass = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));

const {trainingTrackerSettings} = DEFAULT_PROFILE.settings;
const withSounds = {
  ...DEFAULT_PROFILE,
  settings: {
    ...DEFAULT_PROFILE.settings,
    trainingTrackerSettings: {
      ...trainingTrackerSettings!,
      setTimerCountdownSound: true,
      setTimerEndSound: true,
      restTimerEndSound: true,
    },
  },
  loaded: true,
  refetch: () => Promise.resolve(),
};

const Wrapper = ({children}: {children: ReactNode}) => (
  <SafeAreaProvider initialMetrics={initialWindowMetrics}>
    <ProfileContext value={withSounds}>{children}</ProfileContext>
  </SafeAreaProvider>
);

describe('a timer', () => {
  const open = (options: Partial<Parameters<typeof useTimer>[0]>) => {
    const onComplete = jest.fn();
    const {result} = renderHook(() => useTimer({durationInSeconds: 30, onComplete, ...options}));
    return {result, onComplete};
  };

  it('counts whole seconds of playing, also over a pause', () => {
    const {result} = open({});
    expect(result.current.getElapsedTimeMs()).toBe(0);
    act(result.current.start);
    pass(12_400);
    expect(result.current.remainingTimeSeconds).toBe(18);
    act(result.current.pause);
    pass(60_000);
    expect(result.current).toMatchObject({isPaused: true, remainingTimeSeconds: 18});
    expect(result.current.getElapsedTimeMs()).toBe(12_400);
    act(result.current.start);
    pass(600);
    expect(result.current.remainingTimeSeconds).toBe(17);
  });

  it('ends when it wakes up, if its time has passed while the phone slept', () => {
    const {result, onComplete} = open({});
    act(result.current.start);
    jest.setSystemTime(Date.now() + 45_000);
    pass(1000);
    expect(onComplete).toHaveBeenCalledWith(46_000);
    expect(result.current).toMatchObject({hasEnded: true, isPlaying: false, remainingTimeSeconds: 0});
  });

  it('goes on from an earlier one, until it is reset', () => {
    const {result} = open({initialElapsedTimeMs: 20_000});
    expect(result.current.remainingTimeSeconds).toBe(10);
    act(result.current.start);
    pass(1000);
    expect(result.current.remainingTimeSeconds).toBe(9);
    act(result.current.reset);
    act(result.current.start);
    pass(1000);
    expect(result.current.remainingTimeSeconds).toBe(29);
  });
});

describe('the exercise timer', () => {
  const press = (name: string) => fireEvent.press(screen.getByRole('button', {name}));
  const openTimer = (onCompletionChanged = jest.fn()) => {
    const view = render(<TrainingSessionScreenTimer />, {wrapper: Wrapper});
    act(() => getDefaultStore().set(TimerAtom, {durationInSeconds: 30, completed: false, onCompletionChanged}));
    return {onCompletionChanged, ...view};
  };

  it('gives three seconds to get ready, and tells when the time is over', () => {
    const {onCompletionChanged} = openTimer();
    press('Start');
    press('Start');
    expect(screen.getByText('Get ready')).toBeVisible();
    expect(countdownSound).toHaveBeenCalledTimes(1);
    pass(3000);
    expect(screen.getByText('00:30')).toBeVisible();
    pass(25_000);
    press('+10s');
    expect(screen.getByText('Out of 00:40')).toBeVisible();
    pass(14_000);
    expect(screen.getByText('00:01')).toBeVisible();
    pass(1000);
    expect(onCompletionChanged).toHaveBeenCalledWith(true, 40_000);
    expect(bell).toHaveBeenCalledTimes(1);

    // The bell rings on.
    press('Close');
    expect(screen.queryByTestId('TrainingTimer')).toBeNull();
    expect(stopSound).not.toHaveBeenCalled();
  });

  it('counts in full when it is played again after more time was added to its end', () => {
    openTimer();
    press('Start');
    pass(33_000);
    press('+10s');
    expect(screen.getByText('00:10')).toBeVisible();
    press('Start');
    pass(3000);
    expect(screen.getByText('00:40')).toBeVisible();
  });

  it('goes with its screen, and takes the countdown along', () => {
    const {onCompletionChanged, unmount} = openTimer();
    press('Start');
    unmount();
    expect(stopSound).toHaveBeenCalledTimes(1);
    expect(getDefaultStore().get(TimerAtom)).toBeNull();
    pass(60_000);
    expect(onCompletionChanged).not.toHaveBeenCalled();
  });
});

describe('a rest', () => {
  const [slide] = getTrainingExercisesListFromSets([planSet('straight', 3, 'squat')]);
  const nothing = () => undefined;
  const session = {
    videoProgressPersister: new PersistentObject<{setId: string; videoUri: string}, number>({key: 'videos'}),
    startTime: new Date(),
    isEditing: false,
    discardSessionData: nothing,
    endSession: nothing,
    currentSlideSharedValue: makeMutable(0),
    trackingActivityType: null,
    getPerformanceItem: nothing,
    provideFeedback: nothing,
    savePausedSessionDuration: nothing,
  };

  const SetCard = ({rest}: {rest: number}) => {
    const setRest = useRestTimer();
    return <Text onPress={() => setRest({durationInSeconds: rest})}>{`Tick a set with ${rest} s`}</Text>;
  };
  const tickSet = (rest: number) => {
    fireEvent.press(screen.getByText(`Tick a set with ${rest} s`));
    // The tick itself shows first.
    pass(50);
  };
  const Slides = ({count}: {count: number}) => (
    <TrainingSessionProvider value={session}>
      <SetCard rest={60} />
      <SetCard rest={45} />
      <TrainingExerciseProvider trainingExercise={slide!}>
        {Array.from({length: count}, (_, index) => (
          <TrainingSessionScreenRestTimer key={index} />
        ))}
      </TrainingExerciseProvider>
    </TrainingSessionProvider>
  );

  it('is the same on every slide, also on one that comes into view later, and rings once', () => {
    render(<Slides count={2} />, {wrapper: Wrapper});
    tickSet(60);
    expect(screen.getAllByText('01:00')).toHaveLength(2);
    pass(20_400);
    screen.rerender(<Slides count={3} />);
    pass(600);
    expect(screen.getAllByText('00:39')).toHaveLength(3);
    pass(39_000);
    expect(screen.queryByText('Rest for')).toBeNull();
    expect(bell).toHaveBeenCalledTimes(1);
  });

  it('starts anew with the next set, and ends in silence when it is skipped', () => {
    render(<Slides count={1} />, {wrapper: Wrapper});
    tickSet(60);
    pass(30_000);
    tickSet(45);
    expect(screen.getByText('00:45')).toBeVisible();
    fireEvent.press(screen.getByText('Skip'));
    expect(screen.queryByText('Rest for')).toBeNull();
    pass(60_000);
    expect(bell).not.toHaveBeenCalled();
  });

  it('is none where no session is under way', () => {
    render(<SetCard rest={60} />);
    tickSet(60);
    render(<Slides count={1} />, {wrapper: Wrapper});
    expect(screen.queryByText('Rest for')).toBeNull();
  });
});
