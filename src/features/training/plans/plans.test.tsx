/*
 * Renders the plan screens against a demo backend and checks what the client sees, where presses
 * lead and what is stored. Each test creates its own backend, changes its data or adds faults as
 * needed, and then renders a screen with `renderScreen`. The first group covers the plan of a
 * single client, including read markers and the PDF; the second covers the shared plans.
 * Navigation is checked through the parameters of the current route. The key-value store outlives
 * a single test, so it is emptied before each one.
 */
import {act, screen, userEvent, waitFor} from '@testing-library/react-native';

import {MajorMuscleGroup, MuscleGroup} from '@/api/schemaTypes.generated';
import {navigationRef} from '@/core/navigation';
import {useStorageContext} from '@/core/storage/StorageContext';
import {i18n} from '@/i18n';
import {browser} from '@/platform/browser';
import {keyValueStore} from '@/platform/keyValueStore';
import {createDemoBackend, type DemoBackend} from '@demo/backend';
import {dropErrors} from '@testing/dropErrors';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import {type PlanSession, useTrainingSessionMetadata} from '../model/useTrainingSessionMetadata';
import {prettyMuscleGroups} from './prettyMuscleGroups';
import {SharedWorkoutPlanSessionsScreen} from './SharedWorkoutPlanSessionsScreen';
import {TrainingScreen} from './TrainingScreen';
import {getVersionKey} from './useMarkPlanVersionSeen';
import {WorkoutSessionListScreen} from './WorkoutSessionListScreen';

/**
 * The non-null assertion means that a misspelled name surfaces as an error at the first property
 * access.
 */
const getPlan = (backend: DemoBackend, name: string) => backend.store().plans.find(plan => plan.name === name)!;

// Otherwise a version marked as read by one test would no longer be new in the next.
beforeEach(() => keyValueStore.remove(...keyValueStore.keys()));

it.each([
  ['en-US', 'Upper body, chest, triceps'],
  ['de-DE', 'Oberkörper, Brust, Trizeps'],
])('lists the muscle groups of a session in %s', async (locale, text) => {
  await i18n.loadLanguages(locale);
  const t = i18n.getFixedT(locale, 'mobile');
  const groups = {
    majorFocusMuscleGroups: [MajorMuscleGroup.UpperBody],
    focusMuscleGroups: [MuscleGroup.Chest, MuscleGroup.Triceps],
  };
  // Major groups come first. In English just the first word is capitalized, while German nouns
  // keep their capitals.
  expect(prettyMuscleGroups({...groups, t, locale})).toBe(text);
  // One list is null and the other is absent; both count as empty.
  expect(prettyMuscleGroups({focusMuscleGroups: null, t, locale})).toBe('');
});

describe('a client’s plan', () => {
  /** Also reads which versions the classic player will tell the client about. */
  const ScreenWithNotices = () => (
    <>
      <WorkoutSessionListScreen />
      <Notices />
    </>
  );
  // Reassigned whenever `Notices` renders, so the tests see the latest value from the storage
  // context.
  let resetKeys: string[];
  const Notices = () => {
    resetKeys = useStorageContext().resetWorkoutTrackingKeys;
    return null;
  };
  // The default backend is created anew for each call. The returned version belongs to that
  // backend, so its ids match those on the screen.
  const openPlan = async (name: string, params: object = {}, backend = createDemoBackend()) => {
    const plan = getPlan(backend, name);
    await renderScreen(ScreenWithNotices, {
      backend,
      params: {workoutPlanId: plan.id, ...params},
      leadsTo: ['TrainingSessionOverviewScreen'],
    });
    return plan.latestPublishedVersion!;
  };

  it('has no sessions if the server responds with null', async () => {
    // With the errors dropped, the screen sees just a null list and treats it as empty, not as a
    // failure.
    const backend = dropErrors(createDemoBackend());
    backend.faults.add({match: 'WorkoutSessionListScreen_Sessions', field: 'workoutPlanSessions'});
    await openPlan('Mobility', {}, backend);
    expect(await screen.findByText('No sessions yet')).toBeVisible();
  });

  it('opens its sessions', async () => {
    const version = await openPlan('Strong in 12 weeks');
    expect(await screen.findByText('6 exercises • Legs, lower body, quads, glutes, hamstrings')).toBeVisible();
    await press(/Lower body/);
    // The row passes on the session's id together with its plan version, and the overview needs
    // both.
    expect(navigationRef.getCurrentRoute()?.params).toEqual({
      sessionId: version.sessions![0]!.id,
      workoutPlanVersionId: version.id,
    });
  });

  it.each([
    ['told', 'if they have trained with the plan', 'Strong in 12 weeks', {}, true],
    ['not told', 'if they haven’t', 'Mobility', {}, false],
  ])('is marked as read, and the client is %s about new values %s', async (_told, _when, name, params, isNotified) => {
    const version = await openPlan(name, params);
    // The marker is written by an effect that runs after both queries have settled, hence the
    // wait.
    await waitFor(() => expect(keyValueStore.get(getVersionKey(version as never))).toBe('READ'));
    // Comparing the mapped array checks the number of keys as well: `[true]` requires exactly one
    // key, which contains this version's id, and `[]` requires none.
    expect(resetKeys.map(key => key.includes(version.id!))).toEqual(isNotified ? [true] : []);
  });

  it('shows that it has no sessions yet', async () => {
    await openPlan('Race week');
    expect(await screen.findByText('No sessions yet')).toBeVisible();
    expect(screen.getByRole('button', {name: 'back'})).toBeVisible();
  });

  it.each([
    ['null', dropErrors],
    ['an error', (backend: DemoBackend) => backend],
  ])('is no longer available if the coach has deleted it (the server returns %s)', async (_response, respond) => {
    const backend = respond(createDemoBackend());
    // No plan has this id. The screen must reach the same result from a null plan without an error
    // and from a not-found error.
    await renderScreen(WorkoutSessionListScreen, {backend, params: {workoutPlanId: 'deleted'}});
    expect(await screen.findByText('No longer available')).toBeVisible();
  });

  it('can be reloaded after an error', async () => {
    const backend = createDemoBackend();
    // `times: 1` limits the fault to the first request, so pressing "Try again" succeeds.
    backend.faults.add({match: 'WorkoutSessionListScreen_Sessions', message: 'broken', times: 1});
    await openPlan('Mobility', {}, backend);
    await press('Try again');
    expect(await screen.findByText('Morning core')).toBeVisible();
  });

  describe('as a PDF', () => {
    const open = jest.spyOn(browser, 'open').mockResolvedValue();
    // Clears the recorded calls but keeps the mocked result, so the counts below start at zero and
    // no real browser opens.
    beforeEach(() => open.mockClear());

    /** Requests the plan's PDF, which the server creates immediately. */
    const requestPdf = async (name: string, params?: object) => {
      const backend = createDemoBackend();
      const {workoutPlanPdfs} = backend.store();
      const {id} = getPlan(backend, name);
      await openPlan(name, params, backend);
      await press('PDF');
      // The entry appears once the mutation has reached the backend. Overwriting it earlier would
      // have no request to act on.
      await waitFor(() => expect(workoutPlanPdfs[id]).toBeDefined());
      // A time in the past lets the PDF count as finished without a real wait.
      workoutPlanPdfs[id] = '2020-01-01T12:00:00Z';
      // The button is still loading here, which also keeps it from being pressed twice.
      expect(screen.getByRole('button', {name: 'PDF'})).toBeDisabled();
    };

    it('is created once and opened', async () => {
      await requestPdf('Mobility', {uri: ''});
      await waitFor(() => expect(open).toHaveBeenCalledWith(expect.stringContaining('Mobility')));
      await press('PDF');
      // One call for each press: the PDF that was created first is opened again.
      expect(open).toHaveBeenCalledTimes(2);
    });

    it('can be requested again after an error', async () => {
      await requestPdf('Race week');
      // Creating this plan's PDF fails in the demo backend. The error must end the loading state
      // and must not open anything.
      expect(await screen.findByText('Something went wrong')).toBeVisible();
      expect(screen.getByRole('button', {name: 'PDF'})).toBeEnabled();
      expect(open).not.toHaveBeenCalled();
    });
  });
});

describe('shared plans', () => {
  it('are listed if they have sessions, and can be opened', async () => {
    const backend = createDemoBackend();
    const {id, latestVersion} = getPlan(backend, 'Mobility');
    await renderScreen(TrainingScreen, {
      backend,
      leadsTo: ['TrainingSessionOverviewScreen', 'SharedWorkoutPlanSessionsScreen'],
    });
    expect(await screen.findByText('Mobility')).toBeVisible();
    // This plan has no sessions, so it gets no carousel.
    expect(screen.queryByText('Race week')).toBeNull();

    await press(/Morning core/);
    // "Morning core" is the plan's second session, hence index 1.
    expect(navigationRef.getCurrentRoute()?.params).toEqual({
      sessionId: latestVersion!.sessions![1]!.id,
      workoutPlanVersionId: latestVersion!.id,
    });
    // Returns to the list for the second half of the test. Going back updates React state, so it
    // is wrapped in `act`.
    act(() => navigationRef.goBack());
    // Each carousel has a button with this name, and the second one belongs to "Mobility".
    await userEvent.press(screen.getAllByRole('button', {name: 'View all'})[1]!);
    expect(navigationRef.getCurrentRoute()?.params).toEqual({
      sharedWorkoutPlanId: id,
      sharedWorkoutPlanTitle: 'Mobility',
    });
  });

  it('show their introduction even if they have no sessions', async () => {
    const backend = createDemoBackend();
    const {id, latestVersion} = getPlan(backend, 'Mobility');
    // Changes the backend's own object before rendering, so the query returns the new values.
    Object.assign(latestVersion!, {sessions: [], introContent: 'Soon more'});
    await renderScreen(SharedWorkoutPlanSessionsScreen, {backend, params: {sharedWorkoutPlanId: id}});
    // The introduction may be rendered more than once, so the first match is enough.
    expect((await screen.findAllByText('Soon more'))[0]).toBeVisible();
    expect(screen.getByText('No sessions yet')).toBeVisible();
  });

  it('are no longer available if the coach has deleted them', async () => {
    await renderScreen(SharedWorkoutPlanSessionsScreen, {params: {sharedWorkoutPlanId: 'deleted'}});
    expect(await screen.findByText('No longer available')).toBeVisible();
  });

  it.each([
    ['all plans', TrainingScreen, 'sharedWorkoutPlanDetails.workoutPlans'],
    ['the sessions of all plans', TrainingScreen, 'latestVersion.sessions'],
    ['a single plan', SharedWorkoutPlanSessionsScreen, 'sharedWorkoutPlanDetails.workoutPlans'],
    ['the sessions of a single plan', SharedWorkoutPlanSessionsScreen, 'latestVersion.sessions'],
  ])('offer to try again if %s failed to load, instead of an empty state', async (_, Screen, field) => {
    const backend = createDemoBackend();
    // Fails the field in every operation until the faults are cleared.
    backend.faults.add({match: '*', field});
    // `TrainingScreen` doesn't read the parameter; passing it anyway lets one test body serve both
    // screens.
    await renderScreen(Screen, {backend, params: {sharedWorkoutPlanId: getPlan(backend, 'Mobility').id}});
    const retry = await screen.findByText('Try again');
    expect(screen.queryByText('No sessions yet')).toBeNull();
    // Has to happen before the press, or the retry would fail as well.
    backend.faults.clear();
    await userEvent.press(retry);
    expect(await screen.findByText('Morning core')).toBeVisible();
  });

  it('show an unfinished session as paused', async () => {
    const backend = createDemoBackend();
    const {id, latestVersion} = getPlan(backend, 'Mobility');
    // Assigned while `Screen` renders, so the test can update the session's metadata from outside,
    // as the player would.
    let metadata: ReturnType<typeof useTrainingSessionMetadata>;
    const Screen = () => {
      metadata = useTrainingSessionMetadata(latestVersion!.sessions![1] as PlanSession);
      return <SharedWorkoutPlanSessionsScreen />;
    };
    await renderScreen(Screen, {backend, params: {sharedWorkoutPlanId: id}});
    expect(await screen.findByText('6 sets')).toBeVisible();

    // A session with a start time counts as unfinished. The badge takes the place of the number of
    // sets, and clearing the metadata brings the number back.
    act(() => metadata.updateSessionMetadata({startAt: new Date().toISOString()}));
    expect(screen.getByText('Paused')).toBeVisible();
    expect(screen.queryByText('6 sets')).toBeNull();
    act(() => metadata.clearSessionMetadata());
    expect(screen.getByText('6 sets')).toBeVisible();
  });
});
