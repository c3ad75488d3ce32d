import {act, screen, userEvent} from '@testing-library/react-native';
import {subHours} from 'date-fns';

import {keyValueStore} from '@/platform/keyValueStore';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {TodayScreen} from '../today/TodayScreen';

const KEY = 'payment-error-widget-dismissed-at';
const notice = /There is an issue with your account/;
const closeAt = (date: Date) => keyValueStore.set(KEY, String(date.getTime()));

beforeEach(() => keyValueStore.remove(KEY));

/** Today, once the answers to its questions are there. */
async function openToday(account: string) {
  const backend = createDemoBackend();
  for (const {profile} of backend.store().clients) {
    profile.app = {navigationTabs: [{name: 'today', children: [{name: 'paymentError'}, {name: 'todo'}]}]};
  }
  await renderScreen(TodayScreen, {account, backend});
  await screen.findByText('Things to do');
  await act(() => new Promise(resolve => setTimeout(resolve, 300)));
}

it('tells a client whose payment is overdue, until the notice is closed', async () => {
  await openToday('payment@demo.test');
  expect(await screen.findByText(notice)).toBeVisible();
  await userEvent.press(screen.getByRole('button', {name: 'Close'}));
  expect(screen.queryByText(notice)).toBeNull();
  expect(Number(keyValueStore.get(KEY))).toBeGreaterThan(Date.now() - 5000);
});

it.each([
  ['comes back after a day', 'payment@demo.test', 25, true],
  ['stays away for a day', 'payment@demo.test', 22, false],
  ['is not for those who have paid', 'client@demo.test', 25, false],
])('%s', async (_, account, hoursAgo, isShown) => {
  closeAt(subHours(new Date(), hoursAgo));
  await openToday(account);
  expect(screen.queryByText(notice) !== null).toBe(isShown);
});
