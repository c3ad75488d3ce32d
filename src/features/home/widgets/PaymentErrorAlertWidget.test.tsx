/*
 * Opens Today with an overdue or a paid account and checks whether the payment notice appears.
 * Closing it is remembered in the key-value store, so the tests unmount and open Today again to
 * see what outlasts the component. The store is emptied before each test, but not between the
 * visits within one.
 */
import {screen, userEvent} from '@testing-library/react-native';
import {addHours} from 'date-fns';

import {keyValueStore} from '@/platform/keyValueStore';
import {createDemoBackend} from '@demo/backend';
import {getDemoClient} from '@testing/getDemoClient';
import {renderScreen} from '@testing/renderScreen';
import {setClock} from '@testing/setClock';
import {waitMs} from '@testing/waitMs';

import {TodayScreen} from '../today/TodayScreen';

const notice = () => screen.queryByText(/There is an issue with your account/);

/** Opens Today and waits for its queries. */
async function openToday(account: string, {mustPay = false} = {}) {
  const backend = createDemoBackend();
  const client = getDemoClient(backend, account);
  // The to-do widget is there to be waited for: its title shows that Today has rendered, even
  // where no notice is expected.
  client.profile.app = {navigationTabs: [{name: 'today', children: [{name: 'paymentError'}, {name: 'todo'}]}]};
  if (mustPay) client.subscription!.installments![0]!.status = 'past_due';
  await renderScreen(TodayScreen, {account, backend});
  await screen.findByText('Things to do');
  // A missing notice says nothing until the queries have had time to finish.
  await waitMs(300);
}

/**
 * Counts from the current mocked time, so several waits add up.
 */
const waitHours = (hours: number) => setClock(addHours(new Date(), hours));

beforeEach(() => keyValueStore.remove(...keyValueStore.keys()));
afterEach(() => jest.useRealTimers());

it('warns about an overdue payment; closing it hides it for a day, and only for this user', async () => {
  await openToday('payment@demo.test');
  expect(notice()).toBeVisible();
  await userEvent.press(screen.getByRole('button', {name: 'Close'}));
  expect(notice()).toBeNull();

  screen.unmount();
  // A second user with an overdue payment on the same phone, whose storage still has the first
  // user's dismissal.
  await openToday('client@demo.test', {mustPay: true});
  expect(notice()).toBeVisible();

  // The notice is still hidden 22 hours after closing. Three more make 25, which is past the day,
  // so it returns.
  for (const [hours, isShown] of [
    [22, false],
    [3, true],
  ] as const) {
    screen.unmount();
    waitHours(hours);
    await openToday('payment@demo.test');
    expect(notice() !== null).toBe(isShown);
  }
});

it('isn’t shown if everything is paid', async () => {
  await openToday('client@demo.test');
  expect(notice()).toBeNull();
});
