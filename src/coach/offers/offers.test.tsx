/*
 * Runs the whole wizard against a demo backend, from the lead's screen to the email. The tests act
 * as the coach through labels and buttons, and as a colleague or a failing server by changing the
 * backend's data or adding faults. Most of them guard one rule: a lead gets a single email per
 * offer, despite double taps, lost responses, restarts and reopened wizards. Drafts persist in the
 * key-value store, which is why it is emptied before each test.
 */
import {act, fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';
import {addDays, startOfToday} from 'date-fns';

import {useLeadScreens} from '@/coach/leads';
import {navigationRef} from '@/core/navigation';
import {triggerRetry} from '@/core/retryTrigger';
import {keyValueStore} from '@/platform/keyValueStore';
import {StackNavigator} from '@/shared/navigation';
import {Text} from '@/ui';
import {createDemoBackend, type DemoBackend} from '@demo/backend';
import {chooseDate} from '@testing/chooseDate';
import {holdRequest} from '@testing/holdRequest';
import {findButton, press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';
import {setAppState} from '@testing/setAppState';
import {setClock} from '@testing/setClock';
import {waitMs} from '@testing/waitMs';

import {useLeadOfferScreens} from '.';

const Stack = StackNavigator();

function Coach() {
  const leadScreens = useLeadScreens({Stack});
  const leadOfferScreens = useLeadOfferScreens({Stack});
  return (
    <Stack.Navigator>
      <Stack.Screen name="CoachTabNavigator" component={Text} />
      {leadScreens}
      {leadOfferScreens}
    </Stack.Navigator>
  );
}

/**
 * Renders the app from scratch and ends on the first step. It goes through the lead's screen
 * because the wizard receives the lead that was loaded there.
 */
async function openWizard(backend: DemoBackend, leadId: string) {
  await renderScreen(Coach, {backend, account: 'coach@demo.test'});
  await act(async () => navigationRef.navigate('LeadScreen', {leadId}));
  await press('Create offer');
  await screen.findByText('Lead information');
}

/** The lead has no phone number, and its country comes from a web form in lower case. */
async function open() {
  // The lead and the mails are the backend's own objects, not copies: changing them changes what
  // the server knows, and they show what it saved.
  const backend = createDemoBackend();
  const store = backend.store();
  const lead = store.leads.find(({profile}) => profile?.fullName === 'Jonas Weber')!;
  lead.profile!.phone = null;
  await openWizard(backend, lead.id);
  return {backend, lead, mails: store.mails, sent: jest.spyOn(globalThis, 'fetch')};
}

// A draft left by one test would otherwise fill in the wizard of the next.
beforeEach(() => keyValueStore.remove(...keyValueStore.keys()));
afterEach(() => jest.useRealTimers());

const next = () => press('Next');
const type = (label: string, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);
const choose = async (field: RegExp, option: string) => {
  await press(field);
  await userEvent.press(await screen.findByRole('radio', {name: option}));
};
const chooseDateOf = async (field: RegExp, date: Date) => {
  await press(field);
  chooseDate(date);
};
/** In the toast and as the lead's status. */
const expectSent = () => waitFor(() => expect(screen.getAllByText('Offer sent')).toHaveLength(2));
/**
 * Looks for the heading of the last step, so it proves that the wizard has closed only if that
 * step was open before.
 */
const expectClosed = () => waitFor(() => expect(screen.queryByText('Payment overview')).toBeNull());
/**
 * Names the screens of the stack inside the last root route, from bottom to top. An open wizard is
 * the third entry.
 */
const getRoutes = () => {
  const {routes} = navigationRef.getRootState()!;
  return routes.at(-1)!.state?.routes.map(({name}) => name);
};

/**
 * Expects the first step to be open and keeps the defaults of everything but the price, the one
 * required value that starts out empty.
 */
async function openOverview(price = '149,50') {
  await next();
  await screen.findByText('Product details');
  await next();
  await screen.findByText('Offer text');
  type('Monthly price', price);
  await next();
  await screen.findByText('Payment overview');
}

it('sends the displayed offer once and returns to the lead', async () => {
  const {lead, mails, sent} = await open();
  type('First name', 'Joan');
  await next();

  await choose(/^Subscription duration/, '12 months');
  await choose(/^Minimum commitment/, '6 months');
  // Shortening the subscription must pull the commitment down with it: the smaller of 6 and 2
  // months is 2.
  await choose(/^Subscription duration/, '2 months');
  expect(screen.getByRole('button', {name: 'Minimum commitment, 2 months'})).toBeVisible();
  await next();

  expect(
    await screen.findByDisplayValue(/subscription of 2 months with a commitment period of 2 months/),
  ).toBeVisible();
  // An empty price converts to 0 cents, below the minimum of 1, so the step can't be left yet.
  expect(screen.getByRole('button', {name: 'Next'})).toBeDisabled();
  type('Monthly price', '149,50');
  type('Setup fee', '20');
  await chooseDateOf(/^Free period ends on/, addDays(new Date(), 3));
  await press('back');

  // The free period now ends before the start date.
  await chooseDateOf(/^Start date/, addDays(new Date(), 7));
  await next();
  expect(await screen.findByRole('button', {name: 'Free period ends on, Select date'})).toBeVisible();
  // Only the outdated date is cleared. The price survives the trip to the previous step because
  // the form lives in the wizard's context.
  expect(screen.getByLabelText('Monthly price')).toHaveDisplayValue('149,50');
  const nextButton = screen.getByRole('button', {name: 'Next'});
  await next();

  // 2 × 14,950 + 2,000 = 31,900 cents.
  expect(await screen.findByText('EUR 319.00')).toBeVisible();
  const rows = screen.getAllByText(/^(Setup fee|Monthly price|EUR .+)$/).map(({props}) => String(props.children));
  expect(rows).toEqual(['Setup fee', 'EUR 20.00', 'Monthly price', 'EUR 149.50', 'EUR 319.00']);
  // The first step's button is unmounted, so a late second tap can't send the offer.
  expect(nextButton).not.toBeOnTheScreen();
  // A colleague edits fields that this coach hasn't changed.
  Object.assign(lead.profile!, {firstName: 'Jon', phone: '+4511223344', country: 'se'});
  const send = await findButton('Send offer by email');
  // Both presses happen inside one `act`, before a render can show the button as loading, so the
  // sending code itself has to ignore the second one.
  await act(async () => {
    fireEvent.press(send);
    fireEvent.press(send);
  });
  await expectSent();
  await expectClosed();
  expect(getRoutes()).toEqual(['CoachTabNavigator', 'LeadScreen']);
  expect(await screen.findByText('Joan Weber')).toBeVisible();
  expect(screen.queryByText('Create offer')).toBeNull();
  expect(mails).toHaveLength(1);
  // The typed '20' must leave the app as cents.
  expect(sent.mock.calls.map(([, init]) => String(init?.body)).join()).toContain('"setupFee":2000');
  expect(mails[0]).toMatchObject({to: lead.profile!.email});
  // The name typed by the coach wins over the colleague's 'Jon', while the phone number, which the
  // coach left alone, stays as the colleague saved it. The country arrives in upper case.
  expect(lead.profile).toMatchObject({firstName: 'Joan', country: 'SE', phone: '+4511223344'});
  expect(lead.profile!.subscription).toMatchObject({
    monthlyAmount: 14_950,
    clientPeriod: {startAt: addDays(startOfToday(), 7).toISOString(), durationMonths: 2, minimumCommitment: 2},
  });
});

describe('when the response is lost', () => {
  // The mutation answers with status 500 although the backend carries it out, as the single mail
  // in these tests shows. The app then loads the lead again to look for the offer, and
  // `failedChecks` makes that many of these loads fail too.
  const loseResponse = ({backend}: Awaited<ReturnType<typeof open>>, failedChecks: number) => {
    backend.faults.add({match: 'LeadCreateOfferMutation', status: 500, times: 1});
    if (failedChecks) backend.faults.add({match: 'LeadScreenQuery', status: 500, times: failedChecks});
  };

  // The check succeeds at once, so the coach sees the normal success and no error.
  it('finds the offer on the server', async () => {
    const wizard = await open();
    await openOverview();
    loseResponse(wizard, 0);
    await press('Send offer by email');
    await expectSent();
    expect(screen.queryByText('An error occurred')).toBeNull();
    expect(wizard.mails).toHaveLength(1);
  });

  it('closes the wizard without an error once the offer is found', async () => {
    const wizard = await open();
    await openOverview();
    loseResponse(wizard, 1);
    await press('Send offer by email');
    expect(await screen.findByText('An error occurred')).toBeVisible();
    // The failed check left it open whether the offer exists. Retrying loads the lead, finds the
    // offer and finishes as if the first response had arrived.
    act(triggerRetry);
    await expectSent();
    await expectClosed();
    expect(screen.queryByText('An error occurred')).toBeNull();
    expect(wizard.mails).toHaveLength(1);
  });

  // The same price means the same offer, which the server already has, so nothing more is sent. A
  // changed price makes it a different offer: a second email goes out and the subscription ends up
  // at 12,000 cents.
  it.each([
    ['149,50', 1, 14_950],
    ['120', 2, 12_000],
  ])(
    'remembers the offer on other steps: sending again with the price %s results in %i email(s)',
    async (price, count, cents) => {
      const wizard = await open();
      await openOverview();
      loseResponse(wizard, 1);
      await press('Send offer by email');
      expect(await screen.findByText('An error occurred')).toBeVisible();
      await press('back');
      type('Monthly price', price);
      await next();
      await press('Send offer by email');
      await expectSent();
      await expectClosed();
      expect(wizard.mails).toHaveLength(count);
      expect(wizard.lead.profile!.subscription!.monthlyAmount).toBe(cents);
    },
  );
});

describe('after a restart of the app', () => {
  // Unmounting drops everything held in memory, while the backend and the key-value store carry
  // over, as they would for a real restart.
  const restart = async (backend: DemoBackend, {id}: {id: string}) => {
    screen.unmount();
    await openWizard(backend, id);
  };
  // Changes a value in each of the three forms and stops on the payment step, without sending.
  const fillIn = async () => {
    type('First name', 'Joan');
    await next();
    await choose(/^Subscription duration/, '12 months');
    await next();
    type('Monthly price', '149,50');
    await chooseDateOf(/^Free period ends on/, addDays(new Date(), 3));
  };

  it('restores the offer, only for the same lead, until it is sent or discarded', async () => {
    const {backend, lead, mails} = await open();
    await fillIn();
    // The draft exists by now, but the coach hasn't touched this field. Restoring must therefore
    // show the new number instead of the empty one from when the wizard was opened.
    Object.assign(lead.profile!, {phone: '+4511223344'});

    // Another lead must start with its own name and the default duration of 3 months, not with
    // Joan's draft of 12.
    await restart(
      backend,
      backend.store().leads.find(({profile}) => profile?.fullName === 'Noah Berg')!,
    );
    expect(screen.getByLabelText('First name')).toHaveDisplayValue('Noah');
    await next();
    expect(screen.getByRole('button', {name: 'Subscription duration, 3 months'})).toBeVisible();

    await restart(backend, lead);
    expect(screen.getByLabelText('First name')).toHaveDisplayValue('Joan');
    expect(screen.getByLabelText('Mobile')).toHaveDisplayValue('+4511223344');
    // Nothing is typed again on the way, so the total depends on the restored price and duration:
    // 12 × 14,950 = 179,400 cents.
    for (let step = 0; step < 3; step++) await next();
    expect(await screen.findByText('EUR 1,794.00')).toBeVisible();
    await press('close');
    await press('Confirm');
    await expectClosed();

    // Confirming the exit discarded the draft, so the lead's saved name and an empty price are
    // back.
    await press('Create offer');
    expect(await screen.findByLabelText('First name')).toHaveDisplayValue('Jonas');
    await next();
    await next();
    expect(await screen.findByLabelText('Monthly price')).toHaveDisplayValue('');
    expect(mails).toHaveLength(0);
  });

  it('moves a start date in the past to today', async () => {
    const {backend, lead} = await open();
    await next();
    await chooseDateOf(/^Start date/, addDays(new Date(), 1));
    // The chosen start was one day ahead and the clock moves three, which leaves the draft with a
    // date two days in the past.
    setClock(addDays(new Date(), 3));
    await restart(backend, lead);
    await openOverview();
    // Midnight passes again while the overview is open. Returning to the foreground must move the
    // start date once more, so the offer starts on the day it is sent, not on the day the wizard
    // was reopened.
    setClock(addDays(new Date(), 1));
    setAppState('active');
    await press('Send offer by email');
    await expectSent();
    expect(lead.profile!.subscription!.clientPeriod!.startAt).toBe(startOfToday().toISOString());
  });

  it('doesn’t send an offer again that the server received before the restart', async () => {
    const {backend, lead, mails} = await open();
    await fillIn();
    await next();
    // The offer reaches the server late, so the lead has none yet after the restart.
    const {state} = lead;
    backend.faults.add({match: 'LeadCreateOfferMutation', status: 500, times: 1});
    backend.faults.add({match: 'LeadScreenQuery', status: 500, times: 1});
    await press('Send offer by email');
    await screen.findByText('An error occurred');
    lead.state = state;
    await restart(backend, lead);
    // The offer shows up only after the wizard has loaded a lead without one. The app has to
    // compare with the server when sending, and recognise the offer as its own from what it stored
    // before the restart.
    lead.state = 'OfferSent';
    for (let step = 0; step < 3; step++) await next();
    await press('Send offer by email');
    await expectSent();
    expect(mails).toHaveLength(1);
    // Once the offer is confirmed, neither the draft nor the record of the attempt may remain in
    // storage.
    expect(keyValueStore.keys().filter(key => key.includes('OFFER'))).toEqual([]);
  });
});

it('doesn’t send an offer if a colleague already has', async () => {
  const {lead, mails} = await open();
  await openOverview();
  // Changes the server only, so the open wizard still holds a lead without an offer. Unlike after
  // a lost response, this offer isn't the coach's own: the wizard reports it and stays open.
  lead.state = 'OfferSent';
  await press('Send offer by email');
  expect(await screen.findByText('This lead already has an offer')).toBeVisible();
  expect(screen.getByText('Payment overview')).toBeVisible();
  expect(mails).toHaveLength(0);
});

it('sends the offer after a slow edit of the lead, which would undo its status', async () => {
  const {lead, mails} = await open();
  act(() => navigationRef.goBack());
  await press('Confirm');
  await press('more menu');
  await press('Edit lead');
  fireEvent.changeText(await screen.findByLabelText('First name'), 'Joan');
  // Keeps the edit unfinished while the coach goes on to send an offer. If the edit reached the
  // server last, it would put the old status back.
  const release = holdRequest('UpdateLeadInfoMutation');
  await press('Save');
  act(() => navigationRef.goBack());
  await press('Create offer');
  await openOverview();
  await press('Send offer by email');
  // Leaves enough time for an offer that doesn't wait for the edit to go out too early, which the
  // final status would then reveal.
  await waitMs(200);
  release();
  await expectSent();
  expect(mails).toHaveLength(1);
  expect(lead).toMatchObject({state: 'OfferSent', profile: {firstName: 'Joan'}});
});

it('sends one offer if the wizard is reopened during the request, and closes it', async () => {
  const {backend, mails} = await open();
  await openOverview();
  // The delay keeps the request running long enough to leave the wizard and open it again.
  backend.faults.add({match: 'LeadCreateOfferMutation', delay: 2000, times: 1});
  await press('Send offer by email');
  for (const name of ['back', 'close']) expect(screen.getByRole('button', {name})).toBeDisabled();
  // The buttons are disabled while sending, but navigation itself can still close the last step,
  // as a system gesture would.
  act(() => navigationRef.goBack());
  expect(getRoutes()).toEqual(['CoachTabNavigator', 'LeadScreen']);
  await press('Create offer');
  await screen.findByText('Lead information');
  expect(getRoutes()).toHaveLength(3);
  // The request started by the first wizard also completes the second one: it closes without being
  // submitted, and no second email goes out.
  await expectSent();
  expect(getRoutes()).toEqual(['CoachTabNavigator', 'LeadScreen']);
  expect(mails).toHaveLength(1);
});

it('asks before leaving the first three steps, and on the last one only with the close button', async () => {
  await open();
  await next();
  act(() => navigationRef.goBack());
  await screen.findByText('Are you sure you want to exit?');
  await press('Cancel');
  await screen.findByText('Product details');
  await next();
  type('Monthly price', '1');
  await next();
  await press('close');
  await press('Cancel');
  await screen.findByText('Payment overview');
  // On the last step, going back closes the wizard without a question, whereas the close button
  // just asked for confirmation.
  act(() => navigationRef.goBack());
  await expectClosed();
  expect(getRoutes()).toEqual(['CoachTabNavigator', 'LeadScreen']);
});
