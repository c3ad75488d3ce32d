/*
 * Runs Today and the health integration screens in one navigator, with the phone's health API
 * mocked and a demo backend behind it. Each test enters through the banner on Today, acts on the
 * integration screen and goes back, because regaining focus is what makes Today sync. Stored keys
 * and mock answers are set anew before each test, so a connection made in one doesn't carry over
 * to the next.
 */
import {act, screen, userEvent} from '@testing-library/react-native';

import {navigationRef} from '@/core/navigation';
import {useHealthIntegrationScreens} from '@/features/activities';
import {health} from '@/platform/health';
import {keyValueStore} from '@/platform/keyValueStore';
import {createDemoBackend} from '@demo/backend';
import {createStack} from '@testing/createStack';
import {renderScreen} from '@testing/renderScreen';

import {TodayScreen} from './TodayScreen';

jest.mock('@/platform/health', () => ({
  health: {
    connect: jest.fn(),
    hasPermission: jest.fn(),
    requestPermission: jest.fn(),
    getActivities: jest.fn(),
    getDailySteps: jest.fn(),
  },
}));
const phone = jest.mocked(health);

const Stack = createStack();

function Client() {
  // The hook returns screen elements, which have to belong to the same stack as the navigator
  // below. The cast only gets them past the type check.
  const healthScreens = useHealthIntegrationScreens({Stack: Stack as never});
  return (
    <Stack.Navigator>
      <Stack.Screen name="TodayScreen" component={TodayScreen} />
      {healthScreens}
    </Stack.Navigator>
  );
}

/** Opens the integration screen from the banner on Today. */
async function openFromBanner() {
  const backend = createDemoBackend();
  for (const {profile} of backend.store().clients) {
    // Replaces the whole tab setup, so the banner is the only widget on Today. It is done for
    // every client, so the signed-in account doesn't matter.
    profile.app = {navigationTabs: [{name: 'today', children: [{name: 'healthIntegrationBanner'}]}]};
  }
  await renderScreen(Client, {backend});
  await userEvent.press(await screen.findByRole('button', {name: /Connect to Health Connect/}));
  // Lazy loading the screen can be slow.
  return screen.findByRole('button', {name: 'Connect'});
}
const goBack = () => act(async () => navigationRef.goBack());

beforeEach(() => {
  keyValueStore.remove(...keyValueStore.keys());
  phone.connect.mockResolvedValue({success: true});
  phone.hasPermission.mockResolvedValue(true);
  phone.requestPermission.mockResolvedValue('granted');
  // The reset also drops recorded calls. The disconnect test expects no call at all, so calls from
  // an earlier test would break it.
  phone.getActivities
    .mockReset()
    .mockResolvedValue([
      {activityName: 'walking', start: new Date('2026-12-30T10:00:00Z'), end: new Date('2026-12-30T11:00:00Z')},
    ]);
  phone.getDailySteps.mockResolvedValue([]);
});

it('connects from the banner, then syncs on returning to Today and shows the number of imported activities', async () => {
  await userEvent.press(await openFromBanner());
  expect(await screen.findByRole('button', {name: 'Sync last 30 days'})).toBeVisible();
  expect(screen.getByRole('button', {name: 'Connect'})).toBeDisabled();
  // Focusing Today starts the sync. The mock returns one walk, hence the count of 1 in the toast.
  await goBack();
  expect(await screen.findByText('1 new activity imported')).toBeVisible();
  expect(screen.queryByText('Connect to Health Connect')).toBeNull();
});

it('doesn’t sync after disconnecting', async () => {
  await userEvent.press(await openFromBanner());
  await userEvent.press(await screen.findByRole('button', {name: 'Disconnect'}));
  expect(screen.getByRole('button', {name: 'Connect'})).toBeEnabled();
  expect(screen.queryByText('Sync last 30 days')).toBeNull();
  await goBack();
  expect(phone.getActivities).not.toHaveBeenCalled();
});
