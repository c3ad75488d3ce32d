import {fireEvent, screen, waitFor} from '@testing-library/react-native';

import {navigationRef} from '@/core/navigation';
import {AnimatedBackdrop} from '@/ui/overlays/AnimatedBackdrop';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {unfinishedActivity} from '../unfinishedActivity';
import {GPSCreateActivityTrackerScreen} from './GPSCreateActivityTrackerScreen';

jest.mock('@/platform/locationMap', () => ({LocationMap: () => null}));

const endedAt = new Date('2026-05-04T23:50:00Z').getTime();
const result = {avgPace: 3, distanceInMeters: 5400, durationInSeconds: 1800, energyInCalories: 430, endedAt};
const routeCoordinates = [[{latitude: 60, longitude: 25, speed: null, timestamp: endedAt - 1000}], []];

const save = () => fireEvent.press(screen.getByText('Save'));

async function finishRun(onSave?: () => Promise<void>) {
  const backend = createDemoBackend();
  const runs = () => backend.store().clients.flatMap(({activities}) => activities.filter(run => run.source === 'gps'));
  const before = runs().length;
  await renderScreen(GPSCreateActivityTrackerScreen, {
    params: {...result, type: 'running', routeCoordinates, onSave},
    backend,
    leadsTo: ['ActivityOverviewActivityScreen'],
  });
  return {backend, countNewRuns: () => runs().length - before, runs};
}

afterEach(unfinishedActivity.clear);

it('saves the run for the day on which it ended, and shows the overview in place of the recording', async () => {
  const celebrate = jest.spyOn(AnimatedBackdrop, 'show').mockReturnValue(undefined);
  const {runs} = await finishRun();
  fireEvent.press(screen.getByRole('radio', {name: 'Good'}));
  fireEvent.press(screen.getByRole('radio', {name: 'Good'}));
  fireEvent.changeText(screen.getByPlaceholderText('Type your comment here...'), ' ');
  save();
  expect(await screen.findByText('Activity saved')).toBeTruthy();
  expect(celebrate).toHaveBeenCalledTimes(1);
  const run = runs().find(({trackedAt}) => trackedAt === new Date(endedAt).toISOString());
  expect(run).toMatchObject({type: 'running', comment: ' ', distanceInMeters: 5400, coordinates: routeCoordinates});
  expect(run).not.toHaveProperty('rating');
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('ActivityOverviewActivityScreen'));
});

it('repeats only what comes after the save, where that fails', async () => {
  const onSave = jest.fn(async () => undefined).mockRejectedValueOnce(new Error('The task is not completed'));
  const {countNewRuns} = await finishRun(onSave);
  save();
  expect(await screen.findByText('An error occurred')).toBeTruthy();
  save();
  await waitFor(() => expect(onSave).toHaveBeenCalledTimes(2));
  expect(countNewRuns()).toBe(1);
});

it('saves nothing twice when the app ended before the answer came', async () => {
  const {backend, countNewRuns} = await finishRun();
  const {accounts, clients} = backend.store();
  const account = accounts.find(({email}) => email === 'client@demo.test');
  const {activities, profile} = clients.find(({accountId}) => accountId === account?.id)!;
  activities.push({...activities[0]!, id: 'arrived', source: 'gps', trackedAt: new Date(endedAt).toISOString()});
  unfinishedActivity.goOnOrBegin({type: 'running', profileId: profile.id});
  unfinishedActivity.finish(result);
  unfinishedActivity.ofResult(endedAt).change({isSent: true});

  save();
  expect(await screen.findByText('Activity saved')).toBeTruthy();
  expect(countNewRuns()).toBe(1);
  expect(unfinishedActivity.read()).toBeNull();
});
