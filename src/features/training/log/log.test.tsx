/*
 * Tests the feedback form of a finished workout and the screen of a logged one against a demo
 * backend. A test opens a route with parameters taken from that backend, acts like a user, and
 * then checks both the screen and the workouts that the backend holds. Faults added to the backend
 * delay requests, make them fail or lose their responses. Drafts live in the key-value store,
 * which is emptied before each test but not when a screen is unmounted, so unmounting and opening
 * again acts as a restart of the app.
 */
import {act, fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';
import {subDays} from 'date-fns';

import {navigationRef} from '@/core/navigation';
import {triggerRetry} from '@/core/retryTrigger';
import {openDateTimeDialog} from '@/platform/dateTimePicker';
import {keyValueStore} from '@/platform/keyValueStore';
import {Text} from '@/ui';
import {AnimatedBackdrop} from '@/ui/overlays/AnimatedBackdrop';
import {createDemoBackend, type DemoBackend} from '@demo/backend';
import {wait} from '@demo/faults';
import {createStack, openRoute} from '@testing/createStack';
import {dropErrors} from '@testing/dropErrors';
import {getDemoClient} from '@testing/getDemoClient';
import {holdResponse} from '@testing/holdResponse';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import {TrainingSessionFeedbackScreen} from './TrainingSessionFeedbackScreen';
import {TrainingSessionHistoryScreen} from './TrainingSessionHistoryScreen';

// No picker opens in the tests. The mock records its arguments, so that a test can call
// `onConfirm` itself.
jest.mock('@/platform/dateTimePicker', () => ({openDateTimeDialog: jest.fn(), DateTimeWheel: () => null}));

const Stack = createStack();

const Start = () => <Text>Start</Text>;
/**
 * Finding this text tells a test that the history screen has closed after a save.
 */
const Overview = () => <Text>Overview</Text>;
/**
 * `Start` comes first, so that the tested screens are opened on top of it and can be left with
 * `goBack`.
 */
const Screens = () => (
  <Stack.Navigator>
    <Stack.Screen name="Start" component={Start} />
    <Stack.Screen name="ActivityOverviewActivityScreen" component={Overview} />
    <Stack.Screen name="TrainingSessionFeedbackScreen" component={TrainingSessionFeedbackScreen} />
    <Stack.Screen name="TrainingSessionHistoryScreen" component={TrainingSessionHistoryScreen} />
  </Stack.Navigator>
);

/**
 * Creates a new backend on each call, so whatever an earlier call saved on its server is gone,
 * while the key-value store keeps its content. To reopen a screen with the same server data, use
 * the returned `go` instead. The parameters are computed from the backend because they need its
 * ids.
 */
async function open(route: string, createParams: (backend: DemoBackend) => object) {
  const backend = createDemoBackend();
  await renderScreen(Screens, {backend});
  await screen.findByText('Start');
  const go = (params: object) => openRoute(route, params);
  go(createParams(backend));
  return {backend, client: getDemoClient(backend), go};
}
/** The save succeeds, but its response is lost, and the next query fails. */
function loseResponse({faults}: DemoBackend, match: string) {
  faults.add({match, status: 500, times: 1});
  // Without this fault, the app could find the workout in the history and treat it as saved. Both
  // faults apply once, so a second attempt gets through.
  faults.add({match: 'ClientWorkoutHistory', message: 'Overloaded', times: 1});
}
/**
 * Both questions offer the same scores, so the index picks the question: 0 is exhaustion and 1 is
 * enjoyment. `rate(1, 5)` presses the second radio button named "5".
 */
const rate = (question: number, score: number) =>
  userEvent.press(screen.getAllByRole('radio', {name: String(score)})[question]!);

beforeEach(() => {
  // Several tests leave drafts behind, and the next test would restore them.
  keyValueStore.remove(...keyValueStore.keys());
  // Failed requests cause warnings, and so do callbacks in route parameters.
  jest.spyOn(console, 'warn').mockImplementation();
});

describe('a new workout', () => {
  const onSubmitted = jest.fn();
  const minutes = (count: number) => count * 60_000;
  // Opens the form for a session of four minutes with 40% of its sets completed. The given
  // parameters are spread last and so override these defaults. A function receives the demo client
  // before the form opens, for values that depend on its data.
  const endSession = async (params: object | ((client: ReturnType<typeof getDemoClient>) => object) = {}) => {
    const end = await open('TrainingSessionFeedbackScreen', backend => {
      const session = backend.store().plans[0]!.latestPublishedVersion!.sessions![0]!;
      return {
        workoutSessionId: session.id,
        workoutPlanVersionId: session.workoutPlanVersionId,
        completionData: [],
        completionPercentage: 40,
        sessionDurationMs: minutes(4),
        onSubmitted,
        ...(typeof params === 'function' ? (params as CallableFunction)(getDemoClient(backend)) : params),
      };
    });
    // Workouts are sorted by time, so the new one isn't always the first.
    const existingIds = new Set(end.client.workouts.map(({id}) => id));
    // Read from the route, so that they include the overrides. Passing them to `go` opens the same
    // form again.
    const {params: first} = navigationRef.getCurrentRoute()!;
    return {
      ...end,
      params: first as object,
      // Filters the current workouts on each call, so it can be polled with `waitFor`.
      getNew: () => end.client.workouts.filter(({id}) => !existingIds.has(id)),
    };
  };
  const rateBoth = async () => {
    await rate(0, 4);
    await rate(1, 5);
  };
  /** The server saves the workout, but the app only sees an error. */
  const saveWithLostResponse = async () => {
    const end = await endSession();
    await rateBoth();
    // Added after the form has loaded, so that its opening queries can't use up the faults.
    loseResponse(end.backend, 'createClientTrainingSession');
    await press('Done');
    expect(await screen.findByText('An error occurred')).toBeVisible();
    return end;
  };

  // The mock is shared by all tests of this block, and its calls would add up.
  beforeEach(() => onSubmitted.mockClear());

  it('is rated step by step and saved once', async () => {
    const onSave = jest.fn();
    const {getNew} = await endSession({onSave});
    expect(screen.getByText('40% sets completed')).toBeVisible();
    expect(screen.getByRole('button', {name: 'Done'})).toBeDisabled();
    await rateBoth();
    expect(screen.getByText('Hard')).toBeVisible();
    const done = screen.getByRole('button', {name: 'Done'});
    // The outer `act` delays rendering until both presses are done. The second one therefore
    // reaches a button that hasn't been disabled by a render yet, as in a fast double tap.
    await act(async () => {
      fireEvent.press(done);
      fireEvent.press(done);
    });
    await waitFor(() => expect(onSubmitted).toHaveBeenCalledWith());
    // A press after the submission must not save the workout again either.
    fireEvent.press(done);
    // Matching an array also compares its length, so this fails if the workout was saved twice. A
    // comment that was left empty is stored as null.
    expect(getNew()).toMatchObject([{exhaustionScore: 4, enjoymentScore: 5, comment: null, completionPct: 40}]);
    const {startAt, endAt} = getNew()[0]!;
    expect(new Date(endAt!).getTime() - new Date(startAt).getTime()).toBe(minutes(4));
    expect(onSave).toHaveBeenCalledTimes(1);
  });

  it('that ended hours ago is saved with that time, and completes its planner task', async () => {
    const endedAt = new Date(Date.now() - minutes(9 * 60)).toISOString();
    let taskId = '';
    // The id is picked inside the callback because the backend with the tasks doesn't exist before
    // `open` creates it.
    const {getNew, client} = await endSession(({tasks}) => {
      taskId = tasks.find(({completedAt}) => !completedAt)!.id;
      return {endedAt, taskId};
    });
    await rateBoth();
    await press('Done');
    await waitFor(() => expect(getNew()).toMatchObject([{endAt: endedAt}]));
    // Polled separately, since the task may be completed later than the workout is saved.
    await waitFor(() => expect(client.tasks.find(({id}) => id === taskId)!.completedAt).toBeTruthy());
  });

  // The limit of five minutes is inclusive: 299,999 ms isn't celebrated, 300,000 ms is.
  it.each([
    [minutes(5) - 1, 0],
    [minutes(5), 1],
  ])('of %d ms is celebrated %d times', async (sessionDurationMs, times) => {
    // Spying on a method again can return the same spy, so the calls of the previous row have to
    // be cleared.
    const celebrate = jest.spyOn(AnimatedBackdrop, 'show').mockClear();
    await endSession({sessionDurationMs});
    await rateBoth();
    await press('Done');
    await waitFor(() => expect(onSubmitted).toHaveBeenCalled());
    expect(celebrate).toHaveBeenCalledTimes(times);
  });

  it('shows an error while offline, keeps the ratings after going back, and can be saved later', async () => {
    let draft = {};
    // Keeps the entered ratings outside the form, so they outlive it when the user goes back.
    const ratings = {read: () => draft, write: (entered: object) => void (draft = entered)};
    const {backend, getNew, go, params} = await endSession({ratings});
    await rateBoth();
    fireEvent.changeText(screen.getByLabelText('Comment'), 'Strong');
    backend.faults.add({match: '/graphql', status: 0, times: 1});
    await press('Done');
    expect(await screen.findByText('An error occurred')).toBeVisible();
    expect(onSubmitted).not.toHaveBeenCalled();
    act(() => navigationRef.goBack());
    go(params);
    // Nothing is rated again here. Saving works only because the form has read the ratings from
    // the draft.
    await press('Done');
    await waitFor(() => expect(onSubmitted).toHaveBeenCalled());
    expect(getNew()).toMatchObject([{exhaustionScore: 4, comment: 'Strong'}]);
  });

  it.each([
    ['closes the form and clears the progress after a slow save', false, 1],
    ['clears the progress after a slow save, but doesn’t navigate if the user has left the form', true, 0],
  ])('%s', async (_, goesBack, navigations) => {
    const progress = {read: () => 'three sets', clear: jest.fn()};
    const {backend, getNew} = await endSession({progress});
    await rateBoth();
    backend.faults.add({match: 'createClientTrainingSession', delay: 300, times: 1});
    await press('Done');
    // The save is still running at this point, as its response takes 300 ms.
    if (goesBack) act(() => navigationRef.goBack());
    await act(() => wait(500));
    expect(getNew()).toHaveLength(1);
    // The progress has to be cleared in both cases, because the workout was saved. Only the
    // navigation depends on whether the form is still open.
    expect(onSubmitted).toHaveBeenCalledTimes(navigations);
    expect(progress.clear).toHaveBeenCalled();
  });

  it('is saved once after a lost response, even if the client trains more before they retry', async () => {
    const {getNew, go, params} = await saveWithLostResponse();
    expect(getNew()).toHaveLength(1);

    act(() => navigationRef.goBack());
    // A duration of six minutes puts the start before the end of the first attempt, so both count
    // as the same workout. The single result with 60% shows that the first one was replaced and
    // not kept beside it.
    go({...params, completionPercentage: 60, sessionDurationMs: minutes(6)});
    await rateBoth();
    await press('Done');
    await waitFor(() => expect(onSubmitted).toHaveBeenCalled());
    expect(getNew()).toMatchObject([{completionPct: 60}]);
  });

  it('is saved once after a lost response, even if the client continues it on another day', async () => {
    const {getNew, go, params} = await saveWithLostResponse();

    act(() => navigationRef.goBack());
    // Four minutes ago is about when the first attempt started, which ties the two together
    // although this session lasted just 1 ms.
    const beganAt = new Date(Date.now() - minutes(4)).toISOString();
    // Without `beganAt`, this would look like a workout that started later.
    go({...params, sessionDurationMs: 1, beganAt});
    await rateBoth();
    await press('Done');
    await waitFor(() => expect(onSubmitted).toHaveBeenCalled());
    expect(getNew()).toHaveLength(1);
  });

  it('is saved separately if the response to the previous workout was lost', async () => {
    const {getNew, go, params} = await saveWithLostResponse();

    act(() => navigationRef.goBack());
    // This one started after the first one had ended.
    go({...params, sessionDurationMs: 1});
    await rateBoth();
    await press('Done');
    await waitFor(() => expect(onSubmitted).toHaveBeenCalled());
    expect(getNew()).toHaveLength(2);
  });
});

describe('a logged workout', () => {
  // Opens the log of the "Lower body" workout. `prepare` changes the server data before the screen
  // loads it, and before the workout is looked up.
  const openLog = async (prepare?: (client: ReturnType<typeof getDemoClient>, backend: DemoBackend) => void) => {
    let id = '';
    const log = await open('TrainingSessionHistoryScreen', backend => {
      const client = getDemoClient(backend);
      prepare?.(client, backend);
      const workout = client.workouts.find(({sessionName}) => sessionName === 'Lower body')!;
      id = workout.id;
      return {clientWorkoutId: id};
    });
    const {startAt} = log.client.workouts.find(workout => workout.id === id)!;
    // Searches by start time because saving corrections gives the workout a new id. After a
    // deletion it returns undefined, despite the type.
    return {...log, getWorkout: () => log.client.workouts.find(workout => workout.startAt === startAt)!};
  };
  // Waits for the sets to load. A checked box is a completed set, so pressing it removes the set
  // from the workout on the next save.
  const boxes = () => screen.findAllByRole('checkbox');
  // Leaves the menu entry pressed and nothing more: "Delete" still needs its confirmation.
  const choose = async (name: string) => {
    await press('more menu');
    await press(name);
  };

  it('is saved with a corrected set and otherwise unchanged', async () => {
    const {getWorkout} = await openLog(({workouts}) => {
      const workout = workouts.find(({sessionName}) => sessionName === 'Lower body')!;
      // The coach has since removed an exercise from the plan.
      workout.rows.push({...workout.rows[0]!, uniqueExerciseId: 'gone', weight: 33});
      workout.comment = 'Heavy';
    });
    const before = getWorkout();
    await userEvent.press((await boxes())[1]!);
    await press('Save');
    expect(await screen.findByText('Overview')).toBeVisible();
    const after = getWorkout();
    // Turns each set into a string for comparison. A missing drop index or weight becomes 0, so
    // null and 0 count as equal.
    const summarize = ({rows}: typeof before) =>
      rows.map(({uniqueExerciseId, roundIndex, dropIndex, repsDone, weight}) =>
        [uniqueExerciseId, roundIndex, dropIndex ?? 0, repsDone, weight ?? 0].join(),
      );
    // Only the second set, whose box was pressed, may be missing. The set of the removed exercise
    // has to survive, although the plan no longer contains it.
    expect(summarize(after)).toEqual(summarize(before).filter((_, index) => index !== 1));
    const {startAt, endAt, comment, exhaustionScore} = before;
    expect(after).toMatchObject({startAt, endAt, comment, exhaustionScore});
  });

  it('shows no planned weight for a set that was done without one', async () => {
    await openLog(({workouts}) => {
      workouts.find(({sessionName}) => sessionName === 'Lower body')!.rows[0]!.weight = 0;
    });
    // Before the sets have loaded, the planned weight would be missing anyway and the next check
    // would prove nothing.
    await boxes();
    expect(screen.queryByText('57.5 - 62.5 kg')).toBeNull();
  });

  it.each([
    ['restores its corrections after a restart', false],
    ['discards its corrections after a restart if it was corrected on another device', true],
  ])('%s', async (_, isCorrectedElsewhere) => {
    await openLog();
    await userEvent.press((await boxes())[0]!);
    // Acts as a restart. The next `openLog` gets a new backend without the correction, so an
    // unchecked box can come only from the store.
    screen.unmount();
    await openLog(({workouts}) => {
      const {rows} = workouts.find(({sessionName}) => sessionName === 'Lower body')!;
      // Changes another set than the corrected one. A difference anywhere in the saved sets is
      // enough to drop the stored corrections.
      if (isCorrectedElsewhere) rows[1]!.weight = 33;
    });
    const [box] = await boxes();
    if (isCorrectedElsewhere) expect(box).toBeChecked();
    else expect(box).not.toBeChecked();
    act(() => navigationRef.goBack());
    // Without restored corrections there is nothing to confirm, so the screen closes at once.
    if (isCorrectedElsewhere) return expect(screen.queryByText('Unsaved changes')).toBeNull();
    await press('Discard');
    // Opened a third time to prove that discarding also removed the corrections from the store.
    await openLog();
    expect((await boxes())[0]).toBeChecked();
  });

  it('restores its new ratings after a restart, until they are saved', async () => {
    const edit = async () => {
      await boxes();
      await choose('Edit session feedback');
      await screen.findByText('Completed on');
    };
    await openLog();
    await edit();
    await rate(0, 1);
    fireEvent.changeText(screen.getByLabelText('Comment'), 'Slept badly');
    screen.unmount();
    // This backend never received the comment, so the form can only have it from the stored draft.
    const {getWorkout} = await openLog();
    await edit();
    expect(screen.getByDisplayValue('Slept badly')).toBeVisible();
    await press('Save');
    await waitFor(() => expect(getWorkout()).toMatchObject({exhaustionScore: 1, comment: 'Slept badly'}));
    screen.unmount();
    // Again a new backend, whose workout lacks the saved comment. If the text appeared now, the
    // draft would have outlived the save.
    await openLog();
    await edit();
    expect(screen.queryByDisplayValue('Slept badly')).toBeNull();
  });

  it('asks before discarding corrections, unless they are saved', async () => {
    const {go} = await openLog();
    await boxes();
    const {params} = navigationRef.getCurrentRoute()!;
    const leave = () => act(() => navigationRef.goBack());
    const isOpen = () => navigationRef.getCurrentRoute()?.name === 'TrainingSessionHistoryScreen';
    // Without corrections, leaving doesn't ask.
    leave();
    expect(isOpen()).toBe(false);

    go(params!);
    await userEvent.press((await boxes())[0]!);
    leave();
    await press('Cancel');
    expect(isOpen()).toBe(true);
    // Saving the feedback form also saves the corrected set, so leaving the log afterwards must
    // not ask either.
    await choose('Edit session feedback');
    await screen.findByText('Completed on');
    await press('Save');
    await waitFor(() => expect(screen.queryByText('Completed on')).toBeNull());
    await boxes();
    leave();
    expect(isOpen()).toBe(false);
    expect(screen.queryByText('Unsaved changes')).toBeNull();
  });

  // Each row breaks a different part of the query, from the whole response to the weight of the
  // second set. With `dropErrors` the list arrives as null without an error, so the screen has to
  // notice the gap itself.
  it.each([
    ['it', {message: 'broken'}],
    ['its comment', {field: 'clientWorkoutHistoryItem.comment'}],
    ['the weight of a set', {field: 'clientExerciseSetPerformance.1.weight'}],
    ['its list of sets', {field: 'clientExerciseSetPerformance'}, dropErrors],
  ])('can’t be saved if %s failed to load', async (_part, fault, respond = (backend: DemoBackend) => backend) => {
    const {backend} = await openLog((_, demo) =>
      respond(demo).faults.add({match: 'TrainingSessionHistoryScreen_ClientWorkoutHistoryAndSession', ...fault}),
    );
    const retry = await screen.findByRole('button', {name: 'Try again'});
    expect(screen.queryByRole('button', {name: 'Save'})).toBeNull();
    backend.faults.clear();
    await userEvent.press(retry);
    expect(await screen.findByRole('button', {name: 'Save'})).toBeVisible();
  });

  it('keeps its corrections while a display-only field is refetched', async () => {
    const match = 'TrainingSessionHistoryScreen_ClientWorkoutHistoryAndSession';
    // The missing field doesn't keep the sets from being shown, but it gives the retry below
    // something to fetch.
    const {backend} = await openLog((_, {faults}) => faults.add({match, field: 'totalExercises', times: 1}));
    await userEvent.press((await boxes())[0]!);
    backend.faults.add({match, delay: 100, times: 1});
    act(triggerRetry);
    // Checks after about 60, 120 and 180 ms. The first check falls into the refetch, which takes
    // 100 ms, and the others come after it, so the correction must survive both the loading and
    // the new data.
    for (let step = 0; step < 3; step++) {
      await act(() => wait(60));
      expect(screen.queryAllByRole('checkbox')[0]).not.toBeChecked();
    }
  });

  it('shows an error and keeps the correction if the save fails', async () => {
    const {backend} = await openLog();
    await userEvent.press((await boxes())[0]!);
    // Fails on every attempt, so a silent retry can't hide the error.
    backend.faults.add({match: 'updateClientTrainingSession', message: 'broken'});
    await press('Save');
    expect(await screen.findByText('An error occurred')).toBeVisible();
    expect((await boxes())[0]).not.toBeChecked();
  });

  it('isn’t duplicated if the user saves again after a lost response', async () => {
    const {backend, client, getWorkout} = await openLog();
    // A correction replaces the workout under a new id, so a duplicate shows up only in the number
    // of workouts.
    const workoutCount = client.workouts.length;
    const {rows} = getWorkout();
    await userEvent.press((await boxes())[0]!);
    loseResponse(backend, 'updateClientTrainingSession');
    await press('Save');
    expect(await screen.findByText('An error occurred')).toBeVisible();
    await userEvent.press((await boxes())[1]!);
    await press('Save');
    expect(await screen.findByText('Overview')).toBeVisible();
    expect(client.workouts).toHaveLength(workoutCount);
    // The first save reached the server without the first set, and the second one removes another:
    // two fewer than at the start.
    expect(getWorkout().rows).toHaveLength(rows.length - 2);
  });

  it('counts as saved after a lost response, even if there are many newer workouts', async () => {
    const {backend, getWorkout} = await openLog(({workouts}) => {
      // Sixty workouts from 1 March 2100, as day 60 of January rolls over, back to 1 January. They
      // are newest first and all newer than the edited one, which ends up far down the history.
      const later = Array.from({length: 60}, (_, index) => ({
        ...workouts[0]!,
        id: `later ${index}`,
        sessionName: 'Later',
        startAt: new Date(2100, 0, 60 - index).toISOString(),
      }));
      workouts.unshift(...later);
    });
    const {rows} = getWorkout();
    await userEvent.press((await boxes())[0]!);
    // Unlike `loseResponse`, this leaves the history query working, so the app can find the saved
    // workout and close without an error.
    backend.faults.add({match: 'updateClientTrainingSession', status: 0, times: 1});
    await press('Save');
    expect(await screen.findByText('Overview')).toBeVisible();
    expect(getWorkout().rows).toHaveLength(rows.length - 1);
  });

  it('saves new ratings together with corrected sets, and continues with its new id', async () => {
    const {getWorkout} = await openLog();
    const {id, rows} = getWorkout();
    await userEvent.press((await boxes())[0]!);
    await choose('Edit session feedback');
    await screen.findByText('Completed on');
    await rate(0, 1);
    await press('Save');
    await waitFor(() => expect(screen.queryByText('Completed on')).toBeNull());
    expect(await screen.findByText('Effortless')).toBeVisible();
    // The server has replaced the workout. The screen stays open and has to use the new id for the
    // next save.
    expect(getWorkout().id).not.toBe(id);
    expect(getWorkout().rows).toHaveLength(rows.length - 1);

    // Completes the set again. With n sets at the start, the first save leaves n - 1 and this one
    // brings back n, while the new rating is kept.
    await userEvent.press((await boxes())[0]!);
    await press('Save');
    expect(await screen.findByText('Overview')).toBeVisible();
    expect(getWorkout()).toMatchObject({exhaustionScore: 1, rows: {length: rows.length}});
  });

  it('saves new ratings after a lost response, even if the user has left the form in between', async () => {
    const {backend, client, getWorkout} = await openLog();
    const workoutCount = client.workouts.length;
    // Starts from the log each time and waits for its sets, because the menu entry is used right
    // after that.
    const rateAgain = async (score: number) => {
      await boxes();
      await choose('Edit session feedback');
      await screen.findByText('Completed on');
      await rate(0, score);
      await press('Save');
    };
    loseResponse(backend, 'updateClientTrainingSession');
    await rateAgain(1);
    expect(await screen.findByText('An error occurred')).toBeVisible();
    // Leaves the form after the error, so the second attempt begins in a new form that has to cope
    // with the workout already replaced on the server.
    act(() => navigationRef.goBack());
    await rateAgain(2);
    await waitFor(() => expect(screen.queryByText('Completed on')).toBeNull());
    expect(getWorkout()).toMatchObject({exhaustionScore: 2});
    expect(client.workouts).toHaveLength(workoutCount);
  });

  describe('during a slow save', () => {
    // Applies once, so a second save in the same test is answered without the delay.
    const slowSave = {match: 'updateClientTrainingSession', delay: 20_000, times: 1};
    const waitForResponse = () => act(() => jest.advanceTimersByTimeAsync(slowSave.delay));
    // `advanceTimers` lets the fake clock follow real time, so that polling and user events don't
    // hang. The 20 seconds are skipped with `waitForResponse`.
    beforeEach(() => jest.useFakeTimers({advanceTimers: true}));
    afterEach(() => jest.useRealTimers());

    it('can’t be corrected again until its new ratings are saved', async () => {
      const {backend, client, getWorkout} = await openLog();
      const workoutCount = client.workouts.length;
      const {rows} = getWorkout();
      await userEvent.press((await boxes())[0]!);
      await choose('Edit session feedback');
      await screen.findByText('Completed on');
      await rate(0, 1);
      backend.faults.add(slowSave);
      await press('Save');
      act(() => navigationRef.goBack());
      // The ratings are still being saved together with the corrected set. A second save now would
      // start from a workout that is about to be replaced.
      expect(screen.getByRole('button', {name: 'Save'})).toBeDisabled();

      await waitForResponse();
      expect(await screen.findByText('Effortless')).toBeVisible();
      await userEvent.press((await boxes())[1]!);
      await press('Save');
      expect(await screen.findByText('Overview')).toBeVisible();
      // One set was removed with the ratings and one afterwards, and the later save must not undo
      // the rating.
      expect(getWorkout()).toMatchObject({exhaustionScore: 1, rows: {length: rows.length - 2}});
      expect(client.workouts).toHaveLength(workoutCount);
    });

    it('closes after the save if it was reopened', async () => {
      const {backend, client, getWorkout, go} = await openLog();
      const workoutCount = client.workouts.length;
      const {rows} = getWorkout();
      await userEvent.press((await boxes())[0]!);
      const {params} = navigationRef.getCurrentRoute()!;
      backend.faults.add(slowSave);
      await press('Save');
      act(() => navigationRef.goBack());
      go(params!);
      // The reopened screen still shows the correction, although the server hasn't answered yet.
      expect((await boxes())[0]).not.toBeChecked();
      expect(screen.getByRole('button', {name: 'Save'})).toBeDisabled();
      await waitForResponse();
      // The reopened screen wasn't the one that started the save, but it closes all the same.
      expect(await screen.findByText('Overview')).toBeVisible();
      expect(getWorkout()).toMatchObject({rows: {length: rows.length - 1}});
      expect(client.workouts).toHaveLength(workoutCount);
    });

    it('shows a spinner, then the corrected sets, if it is reopened after the server has replaced it', async () => {
      const {go} = await openLog();
      await userEvent.press((await boxes())[0]!);
      const {params} = navigationRef.getCurrentRoute()!;
      const respond = holdResponse('updateClientTrainingSession');
      await press('Save');
      act(() => navigationRef.goBack());
      // These parameters contain the old id, which the server no longer knows. Until the response
      // brings the new one, the screen must show a spinner and not claim that the workout is gone.
      go(params!);
      await act(() => jest.advanceTimersByTimeAsync(1000));
      expect(screen.getByLabelText('progress')).toBeVisible();
      expect(screen.queryByText('No longer available')).toBeNull();
      respond();
      const [first, second] = await boxes();
      expect(first).not.toBeChecked();
      expect(second).toBeChecked();
      expect(screen.getByRole('button', {name: 'Save'})).toBeEnabled();
    });

    it('accepts new ratings and another date once its corrected sets are saved', async () => {
      const {backend, client, getWorkout} = await openLog();
      const {id, rows} = getWorkout();
      // Compared by identity later. `getWorkout` can't be relied on here, since it searches by
      // start time and the test moves the date.
      const others = client.workouts.filter(workout => workout.id !== id);
      await userEvent.press((await boxes())[0]!);
      backend.faults.add(slowSave);
      await press('Save');
      await choose('Edit session feedback');
      await screen.findByText('Completed on');
      expect(screen.getByRole('button', {name: 'Save'})).toBeDisabled();
      await waitForResponse();
      // The date button is found by the four-digit year in its name.
      await userEvent.press(screen.getByRole('button', {name: /\d{4}/}));
      const {value, onConfirm} = jest.mocked(openDateTimeDialog!).mock.lastCall![0];
      act(() => onConfirm(subDays(value, 2)));
      await rate(0, 1);
      await press('Save');
      expect(await screen.findByText('Overview')).toBeVisible();
      // Exactly one workout may differ from the others. It has the rating, the earlier date and
      // the corrected sets, so neither save has undone the other.
      expect(client.workouts.filter(workout => !others.includes(workout))).toMatchObject([
        {exhaustionScore: 1, endAt: subDays(value, 2).toISOString(), rows: {length: rows.length - 1}},
      ]);
    });
  });

  // A missing session can arrive as an error or as plain null, and the screen has to treat both
  // alike.
  describe.each([
    ['null', dropErrors],
    ['an error', (backend: DemoBackend) => backend],
  ])('whose planned session was deleted (the server returns %s)', (_response, respond) => {
    const field = 'workoutSessionByClientWorkout';
    const openWithoutSession = () =>
      openLog((_client, backend) =>
        respond(backend).faults.add({match: '*', field, message: 'No such session', code: 'NOT_FOUND'}),
      );

    it('can be deleted', async () => {
      const {getWorkout} = await openWithoutSession();
      expect(await screen.findByText('85%')).toBeVisible();
      // Without the planned session the sets can't be corrected, but the summary and the menu
      // still work.
      expect(screen.queryByRole('button', {name: 'Save'})).toBeNull();
      await choose('Delete');
      // The first "Delete" is the menu entry, this one confirms it.
      await press('Delete');
      await waitFor(() => expect(getWorkout()).toBeUndefined());
    });

    it('keeps its sets when its ratings are corrected', async () => {
      const {getWorkout} = await openWithoutSession();
      const {rows, completionPct} = getWorkout();
      await screen.findByText('85%');
      await choose('Edit session feedback');
      await screen.findByText('Completed on');
      await rate(0, 1);
      await press('Save');
      // The percentage has to stay as it was, as the screen can't show the sets in this state.
      await waitFor(() => expect(getWorkout()).toMatchObject({exhaustionScore: 1, completionPct}));
      expect(getWorkout().rows).toHaveLength(rows.length);
    });
  });

  it('can be deleted but not rated again if neither its planned session nor its sets exist', async () => {
    const {getWorkout} = await openLog(({workouts}, backend) => {
      workouts.find(({sessionName}) => sessionName === 'Lower body')!.workoutSessionId = 'deleted';
      // With the list of sets missing as well, saving new ratings has no sets to keep, so the menu
      // offers only the deletion.
      dropErrors(backend).faults.add({match: '*', field: 'clientExerciseSetPerformance'});
    });
    expect(await screen.findByText('85%')).toBeVisible();
    // Opened without `choose`, because the test looks at the entries before it presses one.
    await press('more menu');
    expect(await screen.findByText('Delete')).toBeVisible();
    expect(screen.queryByText('Edit session feedback')).toBeNull();
    await press('Delete');
    await press('Delete');
    await waitFor(() => expect(getWorkout()).toBeUndefined());
  });

  it('is deleted after a confirmation', async () => {
    const {getWorkout} = await openLog();
    await boxes();
    await choose('Delete');
    await press('Cancel');
    // Cancelling must leave the workout on the server.
    expect(getWorkout()).toBeDefined();
    await choose('Delete');
    await press('Delete');
    await waitFor(() => expect(screen.getByText('Activity deleted.')).toBeVisible());
    expect(getWorkout()).toBeUndefined();
  });
});
