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

const planOf = (backend: DemoBackend, name: string) => backend.store().plans.find(plan => plan.name === name)!;

beforeEach(() => keyValueStore.remove(...keyValueStore.keys()));

it.each([
  ['en-US', 'Upper body, chest, triceps'],
  ['de-DE', 'Oberkörper, Brust, Trizeps'],
])('names what a session trains in %s', async (locale, text) => {
  await i18n.loadLanguages(locale);
  const t = i18n.getFixedT(locale, 'mobile');
  const groups = {
    majorFocusMuscleGroups: [MajorMuscleGroup.UpperBody],
    focusMuscleGroups: [MuscleGroup.Chest, MuscleGroup.Triceps],
  };
  expect(prettyMuscleGroups({...groups, t, locale})).toBe(text);
  expect(prettyMuscleGroups({focusMuscleGroups: null, t, locale})).toBe('');
});

describe('a plan of the client', () => {
  /** Also says which versions the older player will tell the client about. */
  const ScreenWithNotices = () => (
    <>
      <WorkoutSessionListScreen />
      <Notices />
    </>
  );
  let resetKeys: string[];
  const Notices = () => {
    resetKeys = useStorageContext().resetWorkoutTrackingKeys;
    return null;
  };
  const openPlan = async (name: string, params: object = {}, backend = createDemoBackend()) => {
    const plan = planOf(backend, name);
    await renderScreen(ScreenWithNotices, {
      backend,
      params: {workoutPlanId: plan.id, ...params},
      leadsTo: ['TrainingSessionOverviewScreen'],
    });
    return plan.latestPublishedVersion!;
  };

  it('has no sessions if the server responds with null', async () => {
    const backend = dropErrors(createDemoBackend());
    backend.faults.add({match: 'WorkoutSessionListScreen_Sessions', field: 'workoutPlanSessions'});
    await openPlan('Mobility', {}, backend);
    expect(await screen.findByText('No sessions yet')).toBeVisible();
  });

  it('leads to its sessions', async () => {
    const version = await openPlan('Strong in 12 weeks');
    expect(await screen.findByText('6 exercises • Legs, lower body, quads, glutes, hamstrings')).toBeVisible();
    await press(/Lower body/);
    expect(navigationRef.getCurrentRoute()?.params).toEqual({
      sessionId: version.sessions![0]!.id,
      workoutPlanVersionId: version.id,
    });
  });

  it.each([
    ['told', 'when a link has led there and they have trained by it', 'Strong in 12 weeks', {}, true],
    ['not told', 'when they never have', 'Mobility', {}, false],
  ])('counts as read, and the client is %s of new values %s', async (_told, _when, name, params, isTold) => {
    const version = await openPlan(name, params);
    await waitFor(() => expect(keyValueStore.get(getVersionKey(version as never))).toBe('READ'));
    expect(resetKeys.map(key => key.includes(version.id!))).toEqual(isTold ? [true] : []);
  });

  it('says that it has no sessions yet', async () => {
    await openPlan('Race week');
    expect(await screen.findByText('No sessions yet')).toBeVisible();
    expect(screen.getByRole('button', {name: 'back'})).toBeVisible();
  });

  it('can be loaded again', async () => {
    const backend = createDemoBackend();
    backend.faults.add({match: 'WorkoutSessionListScreen_Sessions', message: 'broken', times: 1});
    await openPlan('Mobility', {}, backend);
    await press('Try again');
    expect(await screen.findByText('Morning core')).toBeVisible();
  });

  describe('as a PDF', () => {
    const open = jest.spyOn(browser, 'open').mockResolvedValue();
    beforeEach(() => open.mockClear());

    /** Asks for the plan's PDF, with which the server is done at once. */
    const ask = async (name: string, params?: object) => {
      const backend = createDemoBackend();
      const {workoutPlanPdfs} = backend.store();
      const {id} = planOf(backend, name);
      await openPlan(name, params, backend);
      await press('PDF');
      await waitFor(() => expect(workoutPlanPdfs[id]).toBeDefined());
      workoutPlanPdfs[id] = '2020-01-01T12:00:00Z';
      expect(screen.getByRole('button', {name: 'PDF'})).toBeDisabled();
    };

    it('is made once, and opened', async () => {
      await ask('Mobility', {uri: ''});
      await waitFor(() => expect(open).toHaveBeenCalledWith(expect.stringContaining('Mobility')));
      await press('PDF');
      expect(open).toHaveBeenCalledTimes(2);
    });

    it('can fail, and be asked for again', async () => {
      await ask('Race week');
      expect(await screen.findByText('Something went wrong')).toBeVisible();
      expect(screen.getByRole('button', {name: 'PDF'})).toBeEnabled();
      expect(open).not.toHaveBeenCalled();
    });
  });
});

describe('the plans that clients share', () => {
  it('show those with sessions, and lead on', async () => {
    const backend = createDemoBackend();
    const {id, latestVersion} = planOf(backend, 'Mobility');
    await renderScreen(TrainingScreen, {
      backend,
      leadsTo: ['TrainingSessionOverviewScreen', 'SharedWorkoutPlanSessionsScreen'],
    });
    expect(await screen.findByText('Mobility')).toBeVisible();
    expect(screen.queryByText('Race week')).toBeNull();

    await press(/Morning core/);
    expect(navigationRef.getCurrentRoute()?.params).toEqual({
      sessionId: latestVersion!.sessions![1]!.id,
      workoutPlanVersionId: latestVersion!.id,
    });
    act(() => navigationRef.goBack());
    await userEvent.press(screen.getAllByRole('button', {name: 'View all'})[1]!);
    expect(navigationRef.getCurrentRoute()?.params).toEqual({
      sharedWorkoutPlanId: id,
      sharedWorkoutPlanTitle: 'Mobility',
    });
  });

  it('show what a plan is about also before it has sessions', async () => {
    const backend = createDemoBackend();
    const {id, latestVersion} = planOf(backend, 'Mobility');
    Object.assign(latestVersion!, {sessions: [], introContent: 'Soon more'});
    await renderScreen(SharedWorkoutPlanSessionsScreen, {backend, params: {sharedWorkoutPlanId: id}});
    expect((await screen.findAllByText('Soon more'))[0]).toBeVisible();
    expect(screen.getByText('No sessions yet')).toBeVisible();
  });

  it.each([
    ['all of them', TrainingScreen, 'sharedWorkoutPlanDetails.workoutPlans'],
    ['their sessions', TrainingScreen, 'latestVersion.sessions'],
    ['one of them', SharedWorkoutPlanSessionsScreen, 'sharedWorkoutPlanDetails.workoutPlans'],
    ['its sessions', SharedWorkoutPlanSessionsScreen, 'latestVersion.sessions'],
  ])('offer to try again when %s failed, and are not called empty', async (_, Screen, field) => {
    const backend = createDemoBackend();
    backend.faults.add({match: '*', field});
    await renderScreen(Screen, {backend, params: {sharedWorkoutPlanId: planOf(backend, 'Mobility').id}});
    const retry = await screen.findByText('Try again');
    expect(screen.queryByText('No sessions yet')).toBeNull();
    backend.faults.clear();
    await userEvent.press(retry);
    expect(await screen.findByText('Morning core')).toBeVisible();
  });

  it('tell of a session that was begun, until it is done', async () => {
    const backend = createDemoBackend();
    const {id, latestVersion} = planOf(backend, 'Mobility');
    let metadata: ReturnType<typeof useTrainingSessionMetadata>;
    const Screen = () => {
      metadata = useTrainingSessionMetadata(latestVersion!.sessions![1] as PlanSession);
      return <SharedWorkoutPlanSessionsScreen />;
    };
    await renderScreen(Screen, {backend, params: {sharedWorkoutPlanId: id}});
    expect(await screen.findByText('6 sets')).toBeVisible();

    act(() => metadata.updateSessionMetadata({startAt: new Date().toISOString()}));
    expect(screen.getByText('Paused')).toBeVisible();
    expect(screen.queryByText('6 sets')).toBeNull();
    act(() => metadata.clearSessionMetadata());
    expect(screen.getByText('6 sets')).toBeVisible();
  });
});
