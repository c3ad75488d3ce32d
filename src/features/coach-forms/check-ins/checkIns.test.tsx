/*
 * Runs the check-in screens and widgets against an in-memory demo backend, from filling in a new
 * form to reading, editing and deleting a submitted one. Tests first change the backend's records
 * or add faults, then render, and judge by what's on the screen or left in the store. Faults with
 * a limited number of times let a retry succeed, which is how recovery is tested.
 */
import {fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';
import {useState} from 'react';

import type {FormBlockType} from '@/api/schemaTypes.generated';
import {Button} from '@/ui';
import {createDemoBackend, type DemoBackend} from '@demo/backend';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';
import {waitMs} from '@testing/waitMs';

import {CheckInScreen} from './CheckInScreen';
import {CheckInWidget} from './history/CheckInWidget';
import {CheckInReminderWidget} from './reminder/CheckInReminderWidget';

beforeEach(() => jest.spyOn(console, 'warn').mockImplementation());

const DUE = 'check-in@demo.test';

/**
 * The returned objects are the backend's own records, not copies. Changing them changes what the
 * next request returns, and client.responses shows whether a deletion really took place.
 */
function prepare(email = 'client@demo.test') {
  const backend = createDemoBackend();
  const {accounts, clients, coaches, forms} = backend.store();
  const account = accounts.find(one => one.email === email)!;
  const client = clients.find(({accountId}) => accountId === account.id)!;
  return {
    backend,
    client,
    coach: coaches.find(({id}) => id === client.coachId)!,
    form: forms.find(({type}) => type === 'checkIn')!,
  };
}

const openForm = (backend: DemoBackend) => renderScreen(CheckInScreen, {backend});

describe('a new check-in', () => {
  it("uses the form's language, including for its buttons", async () => {
    const {backend, form} = prepare();
    form.locale = 'de-DE';
    await openForm(backend);
    expect(await screen.findByRole('button', {name: 'Weiter'})).toBeVisible();
    // Moves on one step, since the language must also hold for the buttons after the first page.
    await userEvent.press(screen.getByRole('button', {name: 'Weiter'}));
    expect(screen.queryByText('Continue')).toBeNull();
  });

  // A new check-in needs two queries in a row, one for the assigned form and one for its content.
  // Each fails once here, and the same retry button must recover from both.
  it.each(['CheckIn', 'check_in_form_data_query'])('can be retried if %s fails', async match => {
    const {backend} = prepare();
    backend.faults.add({match, message: 'broken', times: 1});
    await openForm(backend);
    await press('Try again');
    expect(await screen.findByRole('button', {name: 'Continue'})).toBeVisible();
  });
});

describe('without an assigned form', () => {
  const withoutForm = () => {
    const prepared = prepare();
    // Submitted answers still refer to it.
    prepared.form.type = 'feedbackBootcamp';
    return prepared;
  };

  it('shows that there is no check-in form yet', async () => {
    await openForm(withoutForm().backend);
    expect(await screen.findByText("Your coach hasn't given you a check-in form yet.")).toBeVisible();
  });

  it('allows reading and deleting a submitted check-in, but not editing it', async () => {
    const {backend, client} = withoutForm();
    await renderScreen(CheckInScreen, {backend, params: {coachFormResponseId: client.responses[0]!.id}});
    expect(await screen.findByText('Waist')).toBeVisible();
    // Repeats the check, so an Edit button that is still there when the answers appear doesn't
    // fail the test.
    await waitFor(() => expect(screen.queryByRole('button', {name: 'Edit'})).toBeNull());
    expect(screen.getByRole('button', {name: 'Delete'})).toBeEnabled();
  });
});

describe('a submitted check-in', () => {
  const open = (backend: DemoBackend, params: object) => renderScreen(CheckInScreen, {backend, params});

  it('shows answers to every type of question, with default titles', async () => {
    const {backend, client, form} = prepare();
    const [latest] = client.responses;
    const blocks = form.formVersion!.sections!.flatMap(section => section.blocks ?? []);
    // Removes the title as well, so that the screen has to fall back on the default one for the
    // new type. Blocks are found by title, so each can be changed just once.
    const retype = (title: string, type: FormBlockType) =>
      Object.assign(
        blocks.find(block => block.title === title)!,
        {type, title: null},
      );
    retype('What helped you this week?', 'injuries');
    retype('Anything your coach should know?', 'goodHabits');
    retype('Your weight', 'physiology');
    await open(backend, {coachFormResponseId: latest!.id});
    for (const text of ['Injuries', '• Cooking ahead', 'Good habits', 'Fat percentage'])
      expect(await screen.findByText(text)).toBeVisible();
    expect(screen.queryByText(/not implemented/)).toBeNull();
  });

  it('shows answers next to those of the previous check-in', async () => {
    const {backend, client} = prepare();
    const [latest] = client.responses;
    const picture = latest!.answers.find(({question}) => question?.metricType === 'sideSnapshot')!;
    // Leaves one picture with an empty value, while another loses its answer altogether further
    // down. "Image deleted" and "No image" keep these two cases apart.
    picture.value = '';
    latest!.answers.find(({question}) => question?.metricType === 'fatPercent')!.value = '26.7';
    latest!.answers = latest!.answers.filter(({question}) => question?.metricType !== 'backSnapshot');
    await open(backend, {coachFormResponseId: latest!.id});
    for (const text of [
      'Weight',
      '26.7%',
      'Goal',
      'Waist',
      'Image deleted',
      'No image',
      '5/10 - so-so',
      '• Cooking ahead',
    ])
      expect(await screen.findByText(text)).toBeVisible();
    expect(screen.getAllByText('Previously')).toHaveLength(3);
  });

  it.each([
    ['answers', 'blocks'],
    ['block types', 'formBlock.type'],
  ])('can be retried if its %s are missing', async (_, field) => {
    const {backend, client} = prepare();
    // Naming a field leaves a gap in the response instead of failing the request. The screen must
    // offer a retry rather than show an incomplete check-in.
    backend.faults.add({match: 'checkInResponse', field, times: 1});
    await open(backend, {coachFormResponseId: client.responses[0]!.id});
    await press('Try again');
    expect(await screen.findByText('Waist')).toBeVisible();
  });

  it("can't be edited or deleted if it was the first one", async () => {
    const {backend, client} = prepare();
    // Responses are sorted from newest to oldest, so the last one is the first check-in. The
    // screen doesn't work this out itself but relies on the isFirstCheckIn param.
    await open(backend, {coachFormResponseId: client.responses.at(-1)!.id, isFirstCheckIn: true});
    expect(await screen.findByText('Weight')).toBeVisible();
    expect(screen.queryByRole('button', {name: 'Edit'})).toBeNull();
    expect(screen.queryByRole('button', {name: 'Delete'})).toBeNull();
  });

  it('opens for editing with the latest answers only', async () => {
    const {backend, client} = prepare();
    const [latest] = client.responses;
    const params = {coachFormResponseId: latest!.id};
    /** Can unmount and remount the screen. */
    function Reopened() {
      const [times, setTimes] = useState(0);
      return (
        <>
          <Button text="Open again" onPress={() => setTimes(times + 1)} />
          <CheckInScreen key={times} />
        </>
      );
    }
    await renderScreen(Reopened, {backend, params});
    // Waits until the old answers have loaded before changing them. Otherwise the first visit
    // could already see the new weight, and the test wouldn't notice outdated answers on the
    // second.
    expect(await screen.findByRole('button', {name: 'Edit', disabled: false})).toBeVisible();

    latest!.answers.find(({question}) => question?.metricType === 'weight')!.value = '71.3';
    // Makes loading the answers for editing fail once, so that Edit has to wait for the retry
    // instead of opening the form with the answers of the first visit.
    backend.faults.add({match: 'useCoachFormResponseData_Response', message: 'broken', times: 1});
    await press('Open again');
    await press('Failed to load. Press to try again.');
    await press('Edit');
    await press('Continue');
    expect(await screen.findByDisplayValue('71.3')).toBeVisible();
  });

  it('is deleted once, and remains if deleting fails', async () => {
    const {backend, client} = prepare();
    const {id} = client.responses[0]!;
    await open(backend, {coachFormResponseId: id});
    const confirm = async () => {
      await press('Delete');
      // The first match is the button that was just pressed, the second is the one that confirms.
      const [, button] = await screen.findAllByRole('button', {name: 'Delete'});
      fireEvent.press(button!);
    };
    backend.faults.add({match: 'DELETE_FORM_RESPONSE', message: 'broken', times: 1});
    await confirm();
    expect(await screen.findByText('An error occurred. Please try again.')).toBeVisible();
    expect(client.responses.some(one => one.id === id)).toBe(true);

    // The delay keeps the request open long enough to see that Edit is disabled meanwhile.
    backend.faults.add({match: 'DELETE_FORM_RESPONSE', delay: 200});
    // Waits for the confirmation to close, because confirm expects a single Delete button when it
    // starts.
    await waitFor(() => expect(screen.getAllByRole('button', {name: 'Delete'})).toHaveLength(1));
    await confirm();
    await waitFor(() => expect(screen.getByRole('button', {name: 'Edit'})).toBeDisabled());
    expect(await screen.findByText('Check-in deleted successfully')).toBeVisible();
    expect(client.responses.some(one => one.id === id)).toBe(false);
  });
});

describe('CheckInReminderWidget', () => {
  it('opens the check-in', async () => {
    // Screens in leadsTo are replaced by a text with their name, followed by their params as JSON
    // if there are any.
    await renderScreen(CheckInReminderWidget, {...prepare(DUE), account: DUE, leadsTo: ['CheckInScreen']});
    await press('Start check-in');
    expect(screen.getByText(/^CheckInScreen/)).toBeVisible();
  });

  it("renders nothing if the coach has no banner in the client's language", async () => {
    const {backend, coach} = prepare(DUE);
    // Gives every banner a language that the client doesn't use, so none is left to show.
    for (const banner of coach.mobileBranding!.banners!) banner!.locale = 'da-DK';
    await renderScreen(CheckInReminderWidget, {backend, account: DUE});
    // Nothing is displayed while loading either. Without the pause, the check would pass before
    // the banners have arrived.
    await waitMs(300);
    expect(screen.queryByText('Start check-in')).toBeNull();
  });
});

describe('CheckInWidget', () => {
  // Each check-in in the list has one text ending in "cm", so counting these counts the rows. It's
  // a function because the list grows during a test.
  const rows = () => screen.getAllByText(/ cm$/);

  it('loads older check-ins on request, and marks the first one', async () => {
    const {backend, client} = prepare(DUE);
    await renderScreen(CheckInWidget, {backend, account: DUE, leadsTo: ['CheckInScreen']});
    expect(await screen.findAllByText(/ cm$/)).toHaveLength(3);
    await press('See more');
    // The second request may return four more but finds two, which makes five. That reaches the
    // total, so "See more" disappears.
    await waitFor(() => expect(rows()).toHaveLength(5));
    expect(screen.queryByText('See more')).toBeNull();

    await userEvent.press(rows().at(-1)!);
    const first = client.responses.at(-1)!.id;
    expect(
      screen.getByText(`CheckInScreen ${JSON.stringify({coachFormResponseId: first, isFirstCheckIn: true})}`),
    ).toBeVisible();
  });

  it('keeps its rows if older check-ins fail to load', async () => {
    const {backend} = prepare(DUE);
    await renderScreen(CheckInWidget, {backend, account: DUE});
    await screen.findAllByText(/ cm$/);
    // Added after the first page has loaded and without a limit, so automatic retries would fail
    // too.
    backend.faults.add({match: '*', message: 'broken'});
    await press('See more');
    // The button is enabled again once the request has ended; checking the rows earlier would
    // prove little.
    await waitFor(() => expect(screen.getByRole('button', {name: 'See more'})).toBeEnabled());
    expect(rows()).toHaveLength(3);
  });
});
