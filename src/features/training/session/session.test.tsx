/*
 * Tests the session player from start to save, with a demo backend and a fake clock: resuming,
 * timing, saving over a slow network, discarding, offline starts and corrections. `open` renders
 * the player or another screen with the route parameters of one fixed session, and small helpers
 * complete sets, swipe and press buttons. Two kinds of time are kept apart: `advanceTime` runs
 * timers, while `train` just moves the system clock. Progress lives in the key-value store, so
 * unmounting and opening again stands for a restart of the app.
 */
import {StackActions} from '@react-navigation/native';
import {act, fireEvent, renderHook, screen} from '@testing-library/react-native';
import {minutesToMilliseconds} from 'date-fns';
import {type ComponentType, useState} from 'react';
import {Dimensions} from 'react-native';

import {navigationRef} from '@/core/navigation';
import {keyValueStore} from '@/platform/keyValueStore';
import {Text} from '@/ui';
import {createDemoBackend, type DemoBackend} from '@demo/backend';
import {createStack, getOpenRoutes, openRoute} from '@testing/createStack';
import {dropErrors} from '@testing/dropErrors';
import {getDemoClient} from '@testing/getDemoClient';
import {killApp} from '@testing/killApp';
import {renderScreen} from '@testing/renderScreen';

import {TrainingSessionFeedbackScreen} from '../log/TrainingSessionFeedbackScreen';
import type {SessionMetadata} from '../model/useTrainingSessionMetadata';
import {TrainingSessionOverviewScreen} from '../overview/TrainingSessionOverviewScreen';
import {TrainingSessionScreen} from './TrainingSessionScreen';
import {useSessionTime} from './useSessionTime';

// The native video view can't run in Jest, so it renders nothing here.
jest.mock('@/platform/videoView', () => ({VideoView: () => null}));

const SESSION = 'Lower body';

interface PlayerOptions {
  backend?: DemoBackend;
  /** The logged workout to correct. */
  clientWorkoutId?: string;
  /**
   * Rendered in place of the player, with the same route parameters.
   */
  Screen?: ComponentType;
}

/**
 * Passes the session's id under two names, `sessionId` for the overview and `workoutSessionId` for
 * the player, so one set of parameters serves both screens. Each call creates its own backend
 * unless one is given, so whatever carries over between two calls comes from the device's storage.
 */
async function open({
  backend = createDemoBackend(),
  clientWorkoutId,
  Screen = TrainingSessionScreen,
}: PlayerOptions = {}) {
  const version = backend.store().clients[0]!.plans[0]!.latestPublishedVersion!;
  const workoutSessionId = version.sessions!.find(session => session?.name === SESSION)!.id;
  await renderScreen(Screen, {
    backend,
    params: {
      index: 0,
      sessionId: workoutSessionId,
      workoutSessionId,
      workoutPlanVersionId: version.id,
      clientWorkoutId,
    },
    leadsTo: ['TrainingSessionFeedbackScreen'],
  });
}

/**
 * Limited to session progress and video positions, because the app stores other keys too.
 */
const storedKeys = () => keyValueStore.keys().filter(key => /TRAINING_SESSION|videoProgressMap/.test(key));

/**
 * The asynchronous variant lets promises settle between timers, and `act` applies the resulting
 * state updates.
 */
const advanceTime = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));
/** Only changes the system time, because running all timers would take almost as long. */
const train = (minutes: number) => jest.setSystemTime(Date.now() + minutesToMilliseconds(minutes));
/**
 * The 2 seconds let the player move on to the next set. Pressing again at once could hit the same
 * checkbox and undo the set.
 */
const completeSet = async () => {
  fireEvent.press(screen.getByRole('checkbox', {name: 'Done'}));
  await advanceTime(2000);
};
/** The index of the end slide. */
const END = 10;
/**
 * Fires the scroll event that a swipe would cause, since Jest has no layout. Pages are as wide as
 * the window: at a width of 750, slide 2 is at offset 1500.
 */
const swipeTo = async (slide: number) => {
  const contentOffset = {x: slide * Dimensions.get('window').width, y: 0};
  fireEvent.scroll(screen.getByTestId('SessionSlides'), {nativeEvent: {contentOffset}});
  await advanceTime(500);
};
/**
 * Presses the buttons one after another. The pause gives menus and dialogs time to open, so that
 * the next name can be found.
 */
const press = async (...names: string[]) => {
  for (const name of names) {
    fireEvent.press(screen.getByRole('button', {name}));
    await advanceTime(500);
  }
};

beforeEach(() => {
  // With `advanceTimers`, the fake clock also moves along with real time. Otherwise the `findBy`
  // queries would wait on a clock that stands still.
  jest.useFakeTimers({advanceTimers: true});
  keyValueStore.remove(...keyValueStore.keys());
});
afterEach(() => jest.useRealTimers());

it.each([
  ['closing the app', 'Romanian deadlift', () => swipeTo(1)],
  // The session resumes at the last exercise, not on the end slide.
  [
    'choosing "Continue later" on the end slide',
    'Leg press',
    async () => {
      // The end slide is stored as slide 10. On return it is limited to 9, the last exercise.
      await swipeTo(END);
      await press('Session', 'Continue later');
    },
  ],
])('resumes the session after %s', async (_how, exercise, leave) => {
  await open();
  await screen.findByText('Set 1 of 4');
  // Four sets finish the first exercise and the fifth belongs to the second one, hence the weights
  // 57.5 four times and 50 once below.
  for (let set = 0; set < 5; set++) await completeSet();
  train(5);
  await leave();
  screen.unmount();
  // The hour away from the session must not count towards its duration.
  train(60);

  await open();
  expect(await screen.findByText(exercise)).toBeOnTheScreen();
  train(3);
  await swipeTo(END);
  expect(screen.getByText('You have completed\n5 out of 20 sets')).toBeOnTheScreen();
  await press('Complete');
  const {children} = screen.getByText(/^TrainingSessionFeedbackScreen/).props as {children: string};
  const result = JSON.parse(children.slice(children.indexOf('{'))) as {sessionDurationMs: number};
  expect(result).toMatchObject({
    completionPercentage: 25,
    completionData: [{weight: 57.5}, {weight: 57.5}, {weight: 57.5}, {weight: 57.5}, {weight: 50}],
  });
  // 5 minutes before the break plus 3 after it. Rounding down drops the seconds that the helpers
  // let pass.
  expect(Math.floor(result.sessionDurationMs / 60_000)).toBe(8);
});

it('ends the workout at the last completed set after a long pause', async () => {
  // Reads the duration and end time that the player hands to the feedback form, then goes back so
  // that the session can continue.
  const readEnd = async () => {
    await press('Complete');
    const {params} = navigationRef.getCurrentRoute()! as unknown as {
      params: {sessionDurationMs: number; endedAt?: string};
    };
    act(() => navigationRef.goBack());
    return {minutes: Math.floor(params.sessionDurationMs / 60_000), endedAt: params.endedAt};
  };
  await open();
  await screen.findByText('Set 1 of 4');
  train(20);
  await completeSet();
  const completedAt = Date.now();
  // Nine hours without a completed set. The workout then ends at the last set, after 20 minutes,
  // and `endedAt` reports that moment.
  train(9 * 60);
  await swipeTo(END);
  const {minutes, endedAt} = await readEnd();
  expect(minutes).toBe(20);
  expect(Math.abs(new Date(endedAt!).getTime() - completedAt)).toBeLessThan(60_000);

  // After another set, the workout ends now. The pause isn't counted.
  await swipeTo(0);
  await completeSet();
  train(10);
  await swipeTo(END);
  // 20 minutes before the pause plus 10 after it. `endedAt` is absent because the client has
  // stopped just now.
  expect(await readEnd()).toEqual({minutes: 30, endedAt: undefined});
});

describe('with the feedback form', () => {
  // These tests need a real stack with the real feedback form, because they check which routes are
  // left after a save.
  const Stack = createStack();
  const Other = ({route: {name}}: {route: {name: string}}) => <Text>{name}</Text>;
  const Screens = () => (
    <Stack.Navigator screenOptions={{headerShown: false}}>
      <Stack.Screen name="Start" component={Other} />
      <Stack.Screen name="TrainingSessionOverviewScreen" component={TrainingSessionOverviewScreen} />
      <Stack.Screen name="TrainingSessionScreen" component={TrainingSessionScreen} />
      <Stack.Screen name="TrainingSessionFeedbackScreen" component={TrainingSessionFeedbackScreen} />
      <Stack.Screen name="ActivityOverviewActivityScreen" component={Other} />
    </Stack.Navigator>
  );
  // `open` gives the parameters to the root route. They are read back from there and passed to the
  // screen that is opened on top of it.
  const openPlayer = async (backend = createDemoBackend(), route = 'TrainingSessionScreen') => {
    await open({backend, Screen: Screens});
    await screen.findByText('Start');
    const {params} = navigationRef.getRootState()!.routes.at(-1)!;
    openRoute(route, params);
    return backend;
  };
  const openFeedback = async () => {
    await swipeTo(END);
    await press('Complete');
  };
  // The form asks two questions whose radio buttons have the same labels, so the index picks the
  // question.
  const rate = async (score = 4) => {
    for (const question of [0, 1]) {
      fireEvent.press(screen.getAllByRole('radio', {name: String(score)})[question]!);
      await advanceTime(500);
    }
  };

  it('restores the ratings after a restart', async () => {
    await openPlayer();
    await screen.findByText('Set 1 of 4');
    await openFeedback();
    await rate();
    // Unmounting discards the state in memory, so the ratings found afterwards must come from
    // storage.
    screen.unmount();
    await openPlayer();
    await screen.findByText('Leg press');
    await openFeedback();
    expect(screen.getAllByRole('radio', {name: '4', checked: true})).toHaveLength(2);
  });

  // The columns are the number of sets completed after the first "Done", and whether the client is
  // back in the player when the response arrives. If not, it arrives while the form is open again.
  it.each([
    ['closes the reopened form and clears the progress when a slow save succeeds', 0, false],
    ['adds a set that is completed during a slow save to the same workout', 1, false],
    ['adds a set that is completed after a slow save to the same workout', 1, true],
  ])('%s', async (_, newSets, staysInPlayer) => {
    const backend = await openPlayer();
    const {workouts} = getDemoClient(backend);
    // Remembers the workouts that the demo data already holds, so the new ones can be told apart
    // by identity.
    const existing = new Set(workouts);
    await screen.findByText('Set 1 of 4');
    await completeSet();
    await openFeedback();
    await rate();
    // Holds back the response to the first save for 20 seconds. A second save is answered at the
    // normal speed.
    backend.faults.add({match: 'createClientTrainingSession', delay: 20_000, times: 1});
    await press('Done');
    act(() => navigationRef.goBack());
    if (staysInPlayer) await advanceTime(20_000);
    await swipeTo(newSets);
    for (let set = 0; set < newSets; set++) await completeSet();
    await openFeedback();
    // While the first save is running, the reopened form must not send another one.
    if (!staysInPlayer) {
      expect(screen.getByRole('button', {name: 'Done'})).toBeDisabled();
      await advanceTime(20_000);
    }
    // With an extra set the form stays open, because that set still has to be saved by a second
    // "Done". Without one it closes by itself when the first save succeeds.
    if (newSets > 0) {
      expect(getOpenRoutes()).toEqual(['Start', 'TrainingSessionScreen', 'TrainingSessionFeedbackScreen']);
      await press('Done');
      await advanceTime(1000);
    }
    expect(getOpenRoutes()).toEqual(['Start', 'ActivityOverviewActivityScreen']);
    // Expects a single new workout, with 2 rows if a set was added. A second workout would mean
    // that the later save had created a duplicate.
    expect(workouts.filter(workout => !existing.has(workout))).toMatchObject([{rows: {length: 1 + newSets}}]);
    expect(storedKeys()).toEqual([]);
  });

  describe('during or after a slow save', () => {
    /** Completes one set, rates the workout with 4 and saves it. The response takes 20 seconds. */
    const saveSlowly = async () => {
      const backend = createDemoBackend();
      const {workouts, profile} = getDemoClient(backend);
      profile.settings!.trainingTrackerSettings!.rememberTrackerMode = true;
      const existing = new Set(workouts);
      await openPlayer(backend);
      await screen.findByText('Set 1 of 4');
      await completeSet();
      await openFeedback();
      await rate();
      backend.faults.add({match: 'createClientTrainingSession', delay: 20_000, times: 1});
      await press('Done');
      // A function, so that each call reads the ratings that the backend holds at that moment.
      const getNewRatings = () =>
        workouts.filter(workout => !existing.has(workout)).map(({exhaustionScore}) => exhaustionScore);
      return {backend, getNewRatings};
    };
    // Closes the player and the form without ending the app, so state in memory survives, unlike
    // after `killApp`.
    const leave = () => act(() => navigationRef.dispatch(StackActions.popToTop()));
    const openOverview = async () => {
      const {params} = navigationRef.getRootState()!.routes.at(-1)!;
      openRoute('TrainingSessionOverviewScreen', params);
      await advanceTime(1000);
    };
    const saveWithRating = async (score: number) => {
      await rate(score);
      await press('Done');
      await advanceTime(1000);
    };

    it('starts another workout if Android has ended the app', async () => {
      const {backend, getNewRatings} = await saveSlowly();
      act(() => navigationRef.goBack());
      // Lets the save finish while the player is still open, so the app ends after the workout has
      // been stored.
      await advanceTime(20_000);
      killApp();
      train(7 * 24 * 60);
      await openPlayer(backend, 'TrainingSessionOverviewScreen');
      await advanceTime(1000);
      await press('Start session');
      await advanceTime(1000);
      await openFeedback();
      await saveWithRating(3);
      // Two workouts, the newer one first: the 3 belongs to a workout of its own and doesn't
      // overwrite the 4 from the week before.
      expect(getNewRatings()).toEqual([3, 4]);
    });

    it('keeps a new rating until it is saved', async () => {
      const {getNewRatings} = await saveSlowly();
      act(() => navigationRef.goBack());
      await advanceTime(20_000);
      await openFeedback();
      // Changes the rating after the save has finished, then leaves without pressing "Done". The 5
      // has to survive until the session is resumed.
      await rate(5);
      leave();
      await openOverview();
      await press('Resume session');
      await advanceTime(1000);
      await openFeedback();
      await press('Done');
      await advanceTime(1000);
      // The 5 has replaced the 4 in the same workout, so there is one entry and not two.
      expect(getNewRatings()).toEqual([5]);
    });

    it('keeps a new session, even if it has the same sets', async () => {
      const {getNewRatings} = await saveSlowly();
      // Leaves while the first save is still running, unlike the test above.
      leave();
      train(1);
      await openOverview();
      await press('Start new session', 'Start');
      await advanceTime(1000);
      await completeSet();
      await openFeedback();
      // The first save's response arrives now, while the new session's form is open. It must
      // neither close that form nor clear the new progress, although both sessions have one
      // completed set.
      await advanceTime(20_000);
      await saveWithRating(3);
      expect(getNewRatings()).toEqual([3, 4]);
    });
  });
});

it('counts a visit up to its last full minute if the app was killed', () => {
  // One record serves both visits, in place of the stored metadata. Updates are merged into it, so
  // fields that a patch leaves out keep their values.
  const record: SessionMetadata = {};
  const update = (patch: SessionMetadata) => void Object.assign(record, patch);
  const metadata = {getSessionMetaData: () => record, updateSessionMetadata: update, closeSessionMetadata: update};
  const visit = () => renderHook(() => useSessionTime({metadata, isEditing: false})).result.current;
  visit();
  jest.advanceTimersByTime(minutesToMilliseconds(9.5));
  // A killed app gets no chance to clean up. Removing the timers without unmounting the hook
  // leaves the record as the last timer wrote it.
  jest.clearAllTimers();
  train(60);
  const {getSessionDurationMs} = visit();
  train(3);
  // Of the first 9.5 minutes, 9 are counted. The hour in between is not, and the second visit adds
  // 3, which makes 12. The tolerance is 0.05 minutes.
  expect(getSessionDurationMs() / minutesToMilliseconds(1)).toBeCloseTo(12, 1);
});

it('offers to complete the session right after the last set, without another rest', async () => {
  const backend = createDemoBackend();
  getDemoClient(backend).profile.settings!.trainingTrackerSettings!.defaultTrackerMode = 'list';
  const {sessions} = backend.store().clients[0]!.plans[0]!.latestPublishedVersion!;
  const session = sessions!.find(({name}) => name === SESSION)!;
  // Cuts the session down to one exercise with two rounds and a rest, so the second checkbox is
  // the last set of the whole session.
  session.workoutSessionSets = [{...session.workoutSessionSets![0]!, rounds: 2, restTime: 90_000}];
  await open({backend});
  const [first, last] = await screen.findAllByRole('checkbox');
  for (const [box, hasRest] of [
    [first, true],
    [last, false],
  ] as const) {
    fireEvent.press(box!);
    await advanceTime(600);
    // `Number` turns the flag into the expected count: one timer after the first set, none after
    // the last.
    expect(screen.queryAllByRole('timer')).toHaveLength(Number(hasRest));
  }
  expect(screen.getByRole('button', {name: 'Complete'})).toBeOnTheScreen();
});

it.each([
  ['overview', TrainingSessionOverviewScreen],
  ['player', TrainingSessionScreen],
])('shows in the %s that the session was deleted', async (_, Screen) => {
  // No session in the demo data has this id, and both screens find the id they need among the
  // parameters.
  const params = {index: 0, sessionId: 'gone', workoutSessionId: 'gone', workoutPlanVersionId: 'gone'};
  await renderScreen(Screen, {backend: dropErrors(createDemoBackend()), params});
  expect(await screen.findByText('No longer available')).toBeVisible();
});

it('deletes all progress when the session is discarded', async () => {
  await open();
  await screen.findByText('Set 1 of 4');
  await completeSet();
  expect(storedKeys()).not.toEqual([]);
  await swipeTo(END);
  // The first "Discard" is the menu's entry, the second confirms it.
  await press('Session', 'Discard', 'Discard');
  expect(screen.queryByTestId('SessionSlides')).toBeNull();
  // Waits for more than a minute before and then unmounts, so that a periodic or delayed write
  // that outlived the discard would show up in the store.
  await advanceTime(61_000);
  screen.unmount();
  expect(storedKeys()).toEqual([]);
});

// Either the whole request fails, or just the field with the sets. The second case must not pass
// for a session without sets.
it.each([{message: 'Down'}, {field: 'workoutPlanSession.workoutSessionSets'}])(
  'offers to try again or go back if the session fails to load: %j',
  async failure => {
    const backend = createDemoBackend();
    backend.faults.add({match: 'TrainingSessionScreen_Session', ...failure, times: 1});
    await open({backend});
    expect(await screen.findByRole('button', {name: 'Go back'})).toBeVisible();
    fireEvent.press(screen.getByRole('button', {name: 'Try again'}));
    expect(await screen.findByText('Set 1 of 4')).toBeVisible();
  },
);

it('starts with the cached session if the network is slow', async () => {
  const backend = createDemoBackend();
  await open({backend});
  await screen.findByText('Set 1 of 4');
  // The first visit has filled the cache. From here on, session requests take a minute, far longer
  // than the player waits before it turns to the cache.
  backend.faults.add({match: 'TrainingSessionScreen_Session', delay: 60_000});
  // Replacing the route mounts a new player within the same app, so the cache is kept while the
  // screen's own state starts afresh.
  act(() => navigationRef.dispatch(StackActions.replace('TestedScreen', navigationRef.getCurrentRoute()?.params)));
  await advanceTime(500);
  expect(screen.queryByText('Set 1 of 4')).toBeNull();
  // 1.5 seconds have passed in total, which is beyond the limit of 1 second. After the first 500
  // ms the player was still waiting for the network.
  await advanceTime(1000);
  expect(screen.getByText('Set 1 of 4')).toBeVisible();
});

it('starts offline if the overview has been opened before', async () => {
  const backend = createDemoBackend();
  let press = () => {};
  // Switches from the overview to the player inside one rendered app. Opening the player with
  // `open` instead would start without the data that the overview has fetched.
  function OverviewAndPlayer() {
    const [isStarted, setIsStarted] = useState(false);
    press = () => setIsStarted(true);
    return isStarted ? <TrainingSessionScreen /> : <TrainingSessionOverviewScreen />;
  }
  await open({backend, Screen: OverviewAndPlayer});
  await screen.findByRole('button', {name: 'Start session'});
  await advanceTime(500);
  // Makes all requests fail from now on, so what the player shows can't come from the network.
  backend.faults.add({match: '*', status: 0});
  act(press);
  await advanceTime(1500);
  expect(screen.getByText('Set 1 of 4')).toBeVisible();
});

it('restores corrections to a logged workout after a restart, until they are discarded', async () => {
  // Creates a new backend each time, so an unchecked set can only come from the draft on the
  // device. The workout is found by its session's name.
  const openLogged = async () => {
    screen.unmount();
    const backend = createDemoBackend();
    const workout = backend.store().clients[0]!.workouts.find(({sessionName}) => sessionName === SESSION)!;
    await open({backend, clientWorkoutId: workout.id});
    return screen.findByRole('checkbox', {name: 'Done'});
  };
  // `openLogged` starts by unmounting, so something has to be rendered first.
  await open();
  expect(await openLogged()).toBeChecked();
  // The set is already checked in the logged workout, so this press unchecks it.
  await completeSet();
  expect(await openLogged()).not.toBeChecked();
  await swipeTo(END);
  await press('Session', 'Discard', 'Discard');
  expect(await openLogged()).toBeChecked();
});

it('corrects a logged workout only after its sets have loaded, and stores no session progress', async () => {
  const backend = createDemoBackend();
  const workout = backend.store().clients[0]!.workouts.find(({sessionName}) => sessionName === SESSION)!;
  // Fails the request for the logged sets, not the one for the session. The player must wait for
  // the retry, as it would otherwise start with empty sets.
  backend.faults.add({match: 'TrainingSessionScreen_SavedProgress', message: 'Down', times: 1});
  await open({backend, clientWorkoutId: workout.id});
  fireEvent.press(await screen.findByRole('button', {name: 'Try again'}));
  expect(await screen.findByText('Set 1 of 4')).toBeVisible();
  expect(screen.getByRole('checkbox', {name: 'Done', checked: true})).toBeVisible();
  // Gives periodic writes more than a minute to happen. Video positions may be stored during a
  // correction, so their key is left out of the check.
  await advanceTime(61_000);
  screen.unmount();
  expect(storedKeys().filter(key => key !== 'videoProgressMap')).toEqual([]);
});
