/*
 * Covers the membership code from the inside out. The formatting and getMembership are called
 * directly with fixed values, while the two screens run against a demo backend, mainly with the
 * basic account. Tests that need a special situation change the backend's store or add a fault
 * before the press or render that should meet it. Where a screen leads elsewhere, navigationRef
 * shows the route and params it ended up with.
 */
import {act, screen, userEvent} from '@testing-library/react-native';
import {addDays, subDays} from 'date-fns';

import {CoachProductType, InvoiceStatus} from '@/api/schemaTypes.generated';
import {navigationRef} from '@/core/navigation';
import {createDemoBackend} from '@demo/backend';
import {getDemoClient} from '@testing/getDemoClient';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import {CancelSubscriptionScreen} from './CancelSubscriptionScreen';
import {formatCents, getMembership} from './membership';
import {MembershipScreen} from './MembershipScreen';

beforeEach(() => jest.spyOn(console, 'warn').mockImplementation());

// Cents are divided by 100, thousands are grouped and trailing zeros are dropped: 4950 becomes
// 49.5, and 1,234,567 becomes 12,345.67.
it.each([
  [14_900, '149 EUR'],
  [4950, '49.5 EUR'],
  [4999, '49.99 EUR'],
  [1_234_567, '12,345.67 EUR'],
  [0, '0 EUR'],
])('formats %d cents as %s', (cents, text) => {
  expect(formatCents(cents, 'EUR')).toBe(text);
});

describe('getMembership', () => {
  // The due date also serves as the id, so installments in one list need different dates.
  const installment = (dueDate: string, isOneTimePayment: boolean) =>
    ({__typename: 'Installment', id: dueDate, status: InvoiceStatus.Pending, dueDate, isOneTimePayment}) as const;
  // The one-time payment comes first so that the two dates taken from this list differ: the first
  // installment is due on 1 March, the first recurring one on 1 April. Mixing them up would fail
  // the test for Basic.
  const PENDING = [installment('2026-03-01', true), installment('2026-04-01', false)];

  // Only the type and the installments vary. The price, link and duration are present for each
  // type, so a null or 0 in the results comes from the rules in getMembership and not from missing
  // data.
  const read = (type: CoachProductType, installments: typeof PENDING = PENDING) =>
    getMembership({
      __typename: 'Profile',
      id: 'profile',
      subscription: {
        __typename: 'ClientSubscription',
        id: 'subscription',
        updateCreditCardLink: 'https://pay.test',
        monthlyAmount: 5000,
        currency: 'EUR',
        installments,
      },
      clientPeriod: {
        __typename: 'ClientPeriod',
        id: 'period',
        startAt: '2026-01-01',
        endAt: null,
        durationMonths: 3,
        product: {
          __typename: 'CoachProduct',
          id: 'p',
          details: {__typename: 'CoachProductDetails', id: 'd', title: 'Plan', type, features: null},
        },
      },
    });

  const {Basic, Bootcamp, Free, PackageProduct, PersonalCoaching} = CoachProductType;
  // Only the listed values are compared. Basic gives 0 months although the period has 3,
  // PersonalCoaching gives no amount although the price is 5000 cents, and Free gives no link
  // although there is one.
  it.each([
    [Basic, {months: 0, amount: '50 EUR', isPaidOnce: false, minEndAt: '2026-03-01', nextBillingAt: '2026-04-01'}],
    [Bootcamp, {months: 3, amount: '50 EUR', isPaidOnce: true, minEndAt: null}],
    [PackageProduct, {months: 3, amount: '50 EUR', isPaidOnce: true, minEndAt: null}],
    [PersonalCoaching, {months: 3, amount: null, minEndAt: null, updateCardLink: 'https://pay.test'}],
    [Free, {isOngoing: true, updateCardLink: null, minEndAt: null}],
  ])('for a product of type %s', (type, expected) => {
    expect(read(type)).toMatchObject(expected);
  });

  it('doesn’t offer to cancel without pending payments', () => {
    // Undefined and not null, because the type allows cancelling but the list has no first
    // installment. The screen hides the button for both.
    expect(read(Basic, []).minEndAt).toBeUndefined();
  });
});

// With a trial of 14 days, a start 13 days ago puts the end one day ahead, and a start 15 days ago
// puts it one day back. Exactly 14 days would depend on the moments that pass while the test runs.
it.each([
  ['13', true],
  ['15', false],
])(
  'shows the price, and opens the cancellation %s days after the start of a 14-day trial (in trial period: %p)',
  async (days, isInTrialPeriod) => {
    const backend = createDemoBackend();
    // Has to happen before rendering, so that the query already returns the shifted start date.
    getDemoClient(backend, 'basic@demo.test').period.startAt = subDays(new Date(), Number(days)).toISOString();
    await renderScreen(MembershipScreen, {backend, account: 'basic@demo.test', leadsTo: ['CancelSubscriptionScreen']});
    expect(await screen.findByText('149 EUR')).toBeVisible();
    await press('Cancel membership');
    const params = (navigationRef.getCurrentRoute() as {params: object}).params;
    // The date comes from the demo data, so only the beginning of its year is checked.
    expect(params).toEqual({minEndAt: expect.stringMatching(/^20/) as string, isInTrialPeriod});
  },
);

// Each of these fields is needed for the price or the cancel button, so losing one is enough for
// an error instead of an incomplete screen.
it.each(['subscription', 'installments', 'clientPeriod'])(
  'shows a retry button if %s is missing from the response',
  async field => {
    const backend = createDemoBackend();
    // The fault applies once, so the retry gets the whole response.
    backend.faults.add({match: 'MembershipScreen_ClientPeriodProduct', field, times: 1});
    await renderScreen(MembershipScreen, {backend, account: 'basic@demo.test'});
    await press('Try again');
    expect(await screen.findByText('149 EUR')).toBeVisible();
    expect(screen.getByRole('button', {name: 'Cancel membership'})).toBeVisible();
  },
);

it('offers personal coaching to clients with a basic membership, and confirms the request', async () => {
  await renderScreen(MembershipScreen, {account: 'basic@demo.test', leadsTo: ['UpsellingScreen']});
  expect(await screen.findByText('Ready for a coach of your own?')).toBeVisible();
  await press('Learn more');
  const route = navigationRef.getCurrentRoute() as {params: {onUpgradeRequested: () => void}} | undefined;
  // Plays the part of the upselling screen: it calls the callback from the route params and then
  // goes back. Both update React state from outside a component, so they are wrapped in act.
  act(() => {
    route?.params.onUpgradeRequested();
    navigationRef.goBack();
  });
  expect(await screen.findByText("You'll be contacted as soon as possible")).toBeOnTheScreen();
});

describe('cancelling a membership', () => {
  async function open(minEndAt: Date, {isInTrialPeriod = false} = {}) {
    const backend = createDemoBackend();
    // Looks the client up on each call, so an assertion made after a request sees the state at
    // that moment.
    const subscription = () =>
      backend.store('EU').clients.find(({profile}) => profile.email === 'basic@demo.test')?.subscription;
    await renderScreen(CancelSubscriptionScreen, {
      backend,
      account: 'basic@demo.test',
      params: {minEndAt: minEndAt.toISOString(), isInTrialPeriod},
    });
    // Waits for the end date, so the tests don't act before the screen has rendered.
    await screen.findByText(/Your subscription will expire on .*20\d\d/);
    return {backend, subscription};
  }

  it('shows an error and keeps the reason if it fails, and can be retried', async () => {
    const {backend, subscription} = await open(addDays(new Date(), 5));
    // No reason has been selected yet.
    expect(screen.getByRole('button', {name: 'Cancel membership'})).toBeDisabled();
    await userEvent.press(screen.getByRole('radio', {name: 'Other'}));
    // Finds the free text field by its empty value, which works only as long as no other field on
    // the screen is empty.
    await userEvent.type(screen.getByDisplayValue(''), 'Moving');
    // Matches the cancellation alone and only once, so the second press below goes through with
    // the text that was kept.
    backend.faults.add({match: 'CancelSubscriptionScreen_Cancel', message: 'No', times: 1});

    await press('Cancel membership');
    expect(await screen.findByText('An error occurred. Please try again.')).toBeVisible();
    expect(screen.queryByText('Subscription canceled')).toBeNull();
    expect(subscription()?.status).toBe('active');
    expect(screen.getByDisplayValue('Moving')).toBeVisible();

    await press('Cancel membership');
    expect(await screen.findByText('Subscription canceled')).toBeOnTheScreen();
    expect(subscription()?.status).toBe('canceled');
    await press('Ok');
    // The membership ends in five days, so the button only closes the dialog. A membership ending
    // today would log out instead.
    expect(navigationRef.getCurrentRoute()?.name).toBe('ScreenBelow');
  });

  it('shows an error if the server returns "success: false"', async () => {
    const {subscription} = await open(new Date());
    // Changes the status alone. The installments stay as they are, and isApplied goes by those, so
    // the answer without success is shown as an error.
    subscription()!.status = 'canceled';
    await userEvent.press(screen.getByRole('radio', {name: /too expensive/}));
    await press('Cancel membership');
    expect(await screen.findByText('An error occurred. Please try again.')).toBeVisible();
    expect(screen.queryByText('Subscription canceled')).toBeNull();
  });

  it('counts as cancelled if only the response was lost', async () => {
    const {backend, subscription} = await open(addDays(new Date(), 5), {isInTrialPeriod: true});
    await userEvent.press(screen.getByRole('radio', {name: /too expensive/}));
    // Status 0 stands for a response that never arrives. The backend still carries out the
    // cancellation, as the status at the end shows, so the screen has to find out by asking again.
    backend.faults.add({match: 'CancelSubscriptionScreen_Cancel', status: 0, times: 1});
    await press('Cancel membership');
    expect(await screen.findByText('Subscription canceled')).toBeOnTheScreen();
    // This text depends on the trial flag from the params, not on the account's data.
    expect(screen.getByText(/until the end of the current trial period/)).toBeOnTheScreen();
    expect(subscription()?.status).toBe('canceled');
  });

  it('logs out if the membership ends today', async () => {
    // An end date of today changes the dialog's button from "Ok" to "Log out".
    await open(new Date());
    await userEvent.press(screen.getByRole('radio', {name: /too expensive/}));
    await press('Cancel membership');
    await screen.findByText('Subscription canceled');
    await press('Log out');
    expect(await screen.findByText('Signed out')).toBeVisible();
  });
});
