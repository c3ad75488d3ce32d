/*
 * Tests the support screens with the web page replaced by a mock that records its props. The tests
 * play the page's part by calling `onMessage`, or run its HTML script and boot script in a
 * separate context to see which messenger calls they queue. The user data for each brand is
 * checked directly, without rendering.
 */
import {runInNewContext} from 'node:vm';

import {act, screen, userEvent, waitFor} from '@testing-library/react-native';

import type {SupportWebView_UserInfoQuery} from '@/api/operations/account/Support.generated';
import {setRegion} from '@/core/region';
import {InlinePage} from '@/platform/inlinePage';
import type {InlinePageProps} from '@/platform/inlinePage.types';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {createBootOptions} from './bootScript';
import {SupportScreen} from './SupportScreen';
import {SupportWebView} from './SupportWebView';

jest.mock('@/platform/inlinePage', () => ({InlinePage: jest.fn(() => null)}));

/**
 * The props of the latest render, so the handler belongs to the current state.
 */
const page = () => jest.mocked(InlinePage).mock.lastCall![0] as InlinePageProps;
const onExit = jest.fn();
const Messenger = () => <SupportWebView onExit={onExit} />;

// Clears the recorded calls but keeps the implementations, so the mocked page still renders
// nothing.
beforeEach(() => jest.clearAllMocks());

it('shows the support email address in a build without a messenger', async () => {
  await renderScreen(SupportScreen);
  expect(await screen.findByText('support@vexia.test')).toBeVisible();
  expect(screen.getByRole('button', {name: 'Contact Support'})).toBeEnabled();
  expect(InlinePage).not.toHaveBeenCalled();
});

/** Runs the page and its script like a browser, before the messenger's own script has loaded. */
function load({html, script, onMessage}: InlinePageProps) {
  // With `Intercom` undefined, the page sets up its queue. `addEventListener` is a mock that never
  // fires, so the widget isn't requested and no `document` is needed.
  const window = {
    location: {href: ''},
    addEventListener: jest.fn(),
    ReactNativeWebView: {postMessage: onMessage},
    Intercom: undefined as unknown as {q: ArrayLike<unknown>[]},
  };
  const pageScript = /<script>(.*)<\/script>/s.exec(html)![1]!;
  // Page first, then boot script: the latter does nothing unless `window.Intercom` exists.
  for (const code of [pageScript, script]) runInNewContext(code, {window});
  // The queue holds `arguments` objects, which are copied into arrays of name and parameters.
  return {window, calls: Array.from(window.Intercom.q, call => Array.from(call))};
}

it('logs the user in to the messenger, shows the conversations, and closes when the messenger does', async () => {
  await renderScreen(Messenger);
  await waitFor(() => expect(InlinePage).toHaveBeenCalled());
  const {window, calls} = load(page());
  // The first hide handler comes from the page, the second from the boot script.
  expect(calls.map(([name]) => name)).toEqual(['onHide', 'onHide', 'boot', 'showMessages']);
  expect(calls[2]![1]).toMatchObject({name: 'Maja', email: 'client@demo.test', hide_default_launcher: true});

  page().onMessage('something else');
  expect(onExit).not.toHaveBeenCalled();
  // Hiding runs both handlers: one posts "exit", which closes the screen once, the other moves to
  // the blank page.
  for (const [name, handler] of calls) if (name === 'onHide') (handler as () => void)();
  expect(onExit).toHaveBeenCalledTimes(1);
  expect(window.location.href).toBe('about:blank');
});

it('shows the support email address if the messenger can’t be reached', async () => {
  await renderScreen(Messenger);
  await waitFor(() => expect(InlinePage).toHaveBeenCalled());
  // Wrapped in `act` because the message sets state from outside React.
  act(() => page().onMessage('unreachable'));
  expect(screen.getByRole('button', {name: 'Contact Support'})).toBeVisible();
});

it('shows a retry button if the user data fails to load', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  const backend = createDemoBackend();
  // Fails once, so the retry gets the data and reaches the page.
  backend.faults.add({match: 'SupportWebView_UserInfo', message: 'No', times: 1});
  await renderScreen(Messenger, {backend});
  await userEvent.press(await screen.findByRole('button', {name: 'Try again'}));
  await waitFor(() => expect(InlinePage).toHaveBeenCalled());
});

describe('user data for support', () => {
  // Has no subscription and a null payment wall flag, so the defaults apply: "No subscription" and
  // false.
  const me: NonNullable<SupportWebView_UserInfoQuery['me']> = {
    __typename: 'AccountProfile',
    id: 'account',
    intercomUserHash: 'hash',
    role: 'coach',
    profile: {
      __typename: 'Profile',
      id: 'profile',
      email: 'maja@a.example',
      firstName: 'Maja',
      lastName: 'Holm',
      locale: 'da-DK',
    },
    coach: {__typename: 'Coach', id: 'coach', name: 'Elin', paymentWallEnabled: null},
  };

  it('contains only the first name for the main brand', () => {
    const record = createBootOptions(me, false);
    expect(record).toMatchObject({user_id: 'profile', name: 'Maja', user_hash: 'hash'});
    expect(record).not.toHaveProperty('company');
  });

  it('also contains the coach for the other brand, with or without a subscription', () => {
    setRegion('US');
    expect(createBootOptions(me, true)).toMatchObject({
      name: 'Maja Holm',
      systemRole: 'coach',
      company: {
        subscriptionPlanName: 'No subscription',
        subscriptionPlanId: 'No subscription',
        paymentWallEnabled: false,
        region: 'us',
      },
    });
    const coachSubscriptionPlan = {__typename: 'CoachSubscriptionPlan', id: 'gold', name: 'Gold'} as const;
    const coachSubscription = {__typename: 'CoachSubscription', id: 'subscription', coachSubscriptionPlan} as const;
    expect(createBootOptions({...me, coach: {...me.coach!, coachSubscription}}, true)).toMatchObject({
      company: {subscriptionPlanName: 'Gold', subscriptionPlanId: 'gold'},
    });
    // Puts the region back for later tests.
    setRegion('EU');
  });
});
