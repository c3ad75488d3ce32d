/*
 * Tests the coach's lead screens as a whole against a demo backend. A test calls open to render a
 * small navigator, moves around with navigationRef and acts through visible texts and roles. The
 * store's objects are read and changed directly: an assignment to a lead stands for a colleague's
 * edit, and the checks at the end compare what was stored. backend.faults makes requests fail or
 * wait, while holdRequest keeps one pending until the test releases it, which fixes the order of
 * competing requests.
 */
import {act, fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';
import {addMinutes, addSeconds, subMinutes} from 'date-fns';

import {navigationRef} from '@/core/navigation';
import {browser} from '@/platform/browser';
import {keyValueStore} from '@/platform/keyValueStore';
import {notifications} from '@/platform/notifications';
import {StackNavigator} from '@/shared/navigation';
import {Text} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import {dropResponse} from '@testing/dropResponse';
import {holdRequest} from '@testing/holdRequest';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';
import {waitMs} from '@testing/waitMs';

import {getLeadListScreen, useHasUnseenLeads, useLeadScreens} from '.';

// A test has no real layout to measure, so the list gets its sizes from a helper. Jest moves this
// call above the imports, so the factory loads the helper with requireActual instead of using an
// imported name.
jest.mock('@shopify/flash-list/dist/recyclerview/utils/measureLayout', () =>
  jest.requireActual<typeof import('@testing/listLayout')>('@testing/listLayout').listLayout(60),
);

const Stack = StackNavigator();

/**
 * Sits outside the navigator, so the indicator stays mounted and can be checked whichever screen
 * is open.
 */
function Home() {
  return <Text>{useHasUnseenLeads() ? 'New leads' : 'Nothing new'}</Text>;
}

/**
 * The first route only has to exist, so that goBack has somewhere to return to from the list or a
 * lead; a plain Text is enough for it.
 */
function Coach() {
  const leadScreens = useLeadScreens({Stack});
  return (
    <>
      <Home />
      <Stack.Navigator>
        <Stack.Screen name="CoachTabNavigator" component={Text} />
        <Stack.Screen name="LeadListScreen" getComponent={getLeadListScreen} />
        {leadScreens}
      </Stack.Navigator>
    </>
  );
}

/**
 * prepare runs before the render, so its data and faults already apply to the first requests.
 * leads and the results of find are the store's own objects: changing them changes what the
 * backend answers next. find looks up the name at the time of the call, so a renamed lead has to
 * be found by its new name.
 */
async function open(prepare?: (backend: ReturnType<typeof createDemoBackend>) => void) {
  const backend = createDemoBackend();
  prepare?.(backend);
  const {leads} = backend.store();
  const find = (name: string) => leads.find(({profile}) => profile?.fullName === name)!;
  await renderScreen(Coach, {backend, account: 'coach@demo.test'});
  return {backend, leads, find};
}

/**
 * The async act lets updates that follow the navigation settle before the test goes on.
 */
const openList = () => act(async () => navigationRef.navigate('LeadListScreen'));
const openLead = ({id}: {id: string}) => act(async () => navigationRef.navigate('LeadScreen', {leadId: id}));
const openTab = async (name: string) => userEvent.press(await screen.findByRole('tab', {name}));
const choose = async (action: string) => {
  await press('more menu');
  await press(action);
};

// The time of the last visit to the list is kept here and would otherwise carry over into the next
// test.
beforeEach(() => keyValueStore.remove(...keyValueStore.keys()));

describe('indicator for new leads', () => {
  it('disappears when the coach opens the list and returns with the next lead', async () => {
    // Has to be in place before open, so that the listeners registered during the render are
    // recorded and can be called by hand later.
    const onReceived = jest.spyOn(notifications, 'onReceived');
    const {leads} = await open();
    expect(await screen.findByText('New leads')).toBeVisible();
    await openList();
    expect(await screen.findByText('Noah Berg')).toBeVisible();
    expect(await screen.findByText('Nothing new')).toBeVisible();
    act(() => navigationRef.goBack());

    const [newest] = leads;
    // Puts a copy of the newest lead at the top under a new id, then calls the recorded listeners
    // as an incoming notification would, to make the app notice it.
    const addLead = (id: string, createdAt: Date) => {
      leads.unshift({...newest!, id, createdAt: createdAt.toISOString()});
      act(() => onReceived.mock.calls.forEach(([listener]) => listener({})));
    };
    // The device clock may be ahead of the server's or behind it.
    addLead('by a slow clock', addSeconds(newest!.createdAt!, 1));
    // One second more than the previous newest lead is enough to count as new.
    expect(await screen.findByText('New leads')).toBeVisible();
    await openList();
    expect(await screen.findByText('Nothing new')).toBeVisible();
    act(() => navigationRef.goBack());
    // This lead is dated ten minutes ahead of the device, yet opening the list has to clear the
    // indicator. Storing the device's time as the last visit wouldn't be enough for that.
    addLead('by a fast clock', addMinutes(new Date(), 10));
    expect(await screen.findByText('New leads')).toBeVisible();
    await openList();
    expect(await screen.findByText('Nothing new')).toBeVisible();
  });

  // The newest lead is half a minute old, so a visit one minute ago lies before it and a visit now
  // lies after it. The dates in this table are taken when the file loads, a little before the test
  // runs, and the half minute leaves room for that gap.
  it.each([
    [subMinutes(new Date(), 1), 'New leads'],
    [new Date(), 'Nothing new'],
  ])('compares the newest lead with the last visit, case %#', async (visit, text) => {
    // Written before the render, as milliseconds in a string, so the first comparison already uses
    // it.
    keyValueStore.set('LEAD_LIST_SCREEN_LAST_VISITED_AT', String(visit.getTime()));
    await open(backend => {
      backend.store().leads[0]!.createdAt = subMinutes(new Date(), 0.5).toISOString();
    });
    // A fixed wait instead of findByText: "Nothing new" may also be shown before the list has
    // loaded, and would then pass too early.
    await waitMs(300);
    expect(screen.getByText(text)).toBeVisible();
  });
});

// The fault hits only the field with the leads. The rest of the response arrives, so the screen
// has to tell a list that failed from one that is empty.
it('shows an error, not "No leads", if only the list fails to load', async () => {
  // Fails from the start, because the indicator loads the same list.
  await open(backend => backend.faults.add({match: 'LeadList', field: 'leadList.leads'}));
  await openList();
  expect(await screen.findByText('Try again')).toBeVisible();
  expect(screen.queryByText('No leads')).toBeNull();
  // A tab has no previous screen.
  expect(screen.queryByText('Go back')).toBeNull();
});

it('removes a lead from a filtered list when its status changes', async () => {
  const {find} = await open();
  await openList();
  await userEvent.press(await screen.findByRole('checkbox', {name: 'New lead'}));
  // Jonas Weber has another status, so his disappearance proves that the filter is active before a
  // lead is opened.
  await waitFor(() => expect(screen.queryByText('Jonas Weber')).toBeNull());
  await userEvent.press(await screen.findByText('Noah Berg'));
  await choose('Change status');
  await userEvent.press(await screen.findByRole('radio', {name: 'Contacted'}));
  await press('Save');
  // The toast moves to the screen when the sheet closes.
  await waitFor(() => expect(screen.getByText('Information saved')).toBeVisible());
  expect(find('Noah Berg').state).toBe('Contacted');
  act(() => navigationRef.goBack());
  // Waits for another new lead first. Otherwise the next check could pass merely because the list
  // isn't shown yet.
  expect(await screen.findByText('Sofia Marin')).toBeVisible();
  expect(screen.queryByText('Noah Berg')).toBeNull();
});

// The outcomes differ: a sent offer appears as the checked choice in the open sheet, while for a
// won lead the choices disappear.
it.each([
  ['OfferSent', () => screen.findByRole('radio', {name: 'Offer sent', checked: true})],
  ['Won', () => waitFor(() => expect(screen.queryByRole('radio', {name: 'Contacted'})).toBeNull())],
] as const)('keeps the status "%s" that a colleague has set in the meantime', async (state, expectStatus) => {
  const {find} = await open();
  const lead = find('Noah Berg');
  await openLead(lead);
  await choose('Change status');
  await userEvent.press(await screen.findByRole('radio', {name: 'Contacted'}));
  // Changed in the store after the coach has made a choice, so the app still holds the old status
  // when it saves.
  lead.state = state;
  await press('Save');
  await expectStatus();
  expect(lead.state).toBe(state);
  expect(screen.queryByText('Information saved')).toBeNull();
});

// Each row gives the fault for the held request. With status 500 the backend stores the change but
// its response is lost; with a message it rejects the change; an empty fault lets it through.
it.each([
  ['succeeds', {}],
  ['succeeds without a response', {status: 500}],
  ['fails', {message: 'broken'}],
])('locks the reopened status sheet until the change %s', async (result, fault) => {
  const {backend, find} = await open();
  const lead = find('Noah Berg');
  const openSheet = async () => {
    await openLead(lead);
    await choose('Change status');
  };
  const pick = async (name: string) => userEvent.press(await screen.findByRole('radio', {name}));
  await openSheet();
  await pick('Contacted');
  // Holds the request before Save is pressed, so the change is still under way while the sheet is
  // closed and opened again.
  const release = holdRequest('UpdateLeadStateMutation');
  await press('Save');
  act(() => navigationRef.goBack());
  await openSheet();
  await pick('On hold');
  // The press on "On hold" has no effect, because the first change is still pending.
  expect(screen.getByRole('radio', {name: 'On hold', checked: false})).toBeVisible();
  expect(screen.getByRole('button', {name: /Save$/})).toBeDisabled();
  // Added before the release so that it meets the held request. times: 1 uses it up there, and the
  // later save of "On hold" goes through.
  backend.faults.add({match: 'UpdateLeadStateMutation', times: 1, ...fault});
  release();
  // A failed change leaves the sheet open and unlocks it. After a stored one the sheet closes, so
  // it has to be opened again for the second change.
  if (result === 'fails') await waitFor(() => expect(screen.getByRole('button', {name: /Save$/})).toBeEnabled());
  else {
    await waitFor(() => expect(screen.queryByRole('radio')).toBeNull());
    expect(lead.state).toBe('Contacted');
    await choose('Change status');
  }
  await pick('On hold');
  await press('Save');
  await waitFor(() => expect(screen.queryByRole('radio')).toBeNull());
  expect(lead.state).toBe('OnHold');
});

it('keeps the chosen status when the sheet is closed without saving', async () => {
  const {find} = await open();
  const lead = find('Noah Berg');
  await openLead(lead);
  await choose('Change status');
  await userEvent.press(await screen.findByRole('radio', {name: 'On hold'}));
  // The back button.
  fireEvent(screen.getByRole('radio', {name: 'On hold'}), 'requestClose');
  await waitFor(() => expect(screen.queryByRole('radio')).toBeNull());
  await choose('Change status');
  expect(await screen.findByRole('radio', {name: 'On hold', checked: true})).toBeVisible();
  // The choice was remembered by the app but not sent.
  expect(lead.state).toBe('NewLead');
});

describe('a status that is saved during a slow edit of the lead', () => {
  // Starts two saves that compete: the edit of the name is held, its form is left, and then the
  // status is saved. An edit also sends a status, so one that arrives last could bring back the
  // old value. Returns while the edit is still held, and each test decides how it ends.
  // changeStatus is declared further down but exists by the time a test calls this.
  const saveBoth = async () => {
    const {backend, find} = await open();
    const lead = find('Noah Berg');
    await openLead(lead);
    await screen.findByText('Noah Berg');
    await choose('Edit lead');
    fireEvent.changeText(await screen.findByLabelText('First name'), 'Noa');
    const release = holdRequest('UpdateLeadInfoMutation');
    await press('Save');
    act(() => navigationRef.goBack());
    await changeStatus('On hold');
    return {backend, lead, release};
  };
  const changeStatus = async (name: string) => {
    await choose('Change status');
    await userEvent.press(await screen.findByRole('radio', {name}));
    await press('Save');
  };

  it.each([
    ['arrives late', false],
    ['is sent again after a lost response', true],
  ])('isn’t overwritten if the edit %s', async (_, isResponseLost) => {
    const {backend, lead, release} = await saveBoth();
    // Loses the response to the first attempt only, so the app sends the edit again, at a time
    // when an old status in it would do harm.
    if (isResponseLost) backend.faults.add({match: 'UpdateLeadInfoMutation', status: 500, times: 1});
    // Gives a status request that doesn't wait for the edit the time to reach the store first,
    // which is the order that could go wrong.
    await waitMs(200);
    release();
    await waitFor(() => expect(screen.queryByRole('radio')).toBeNull());
    expect(await screen.findByText('Noa Berg')).toBeVisible();
    expect(lead).toMatchObject({state: 'OnHold', profile: {firstName: 'Noa'}});
  });

  it('isn’t sent after a logout, and doesn’t block the next login', async () => {
    const {backend, lead, release} = await saveBoth();
    // Ends the session while the edit is held and the change to "On hold" is waiting behind it.
    // The next render is a new login on the same backend.
    screen.unmount();
    await renderScreen(Coach, {backend, account: 'coach@demo.test'});
    await openLead(lead);
    await changeStatus('Contacted');
    // The new session can save a status although the old edit hasn't finished, so the wait doesn't
    // carry over from one login to the next.
    await waitFor(() => expect(lead.state).toBe('Contacted'));
    const {comments} = lead;
    // Lets the old session's edit finish. Its name still arrives, but the status that waited
    // behind it must not follow.
    release();
    await waitFor(() => expect(lead.profile!.firstName).toBe('Noa'));
    // A request that should not happen can't be awaited, so this leaves it some time to show up.
    await waitMs(200);
    expect(lead.comments).toEqual(comments);
  });
});

it('doesn’t offer to change the status of a won lead', async () => {
  const {leads} = await open();
  await openLead(leads.find(({state}) => state === 'Won')!);
  await press('more menu');
  // Finding "Edit lead" proves that the menu is open, which gives the missing "Change status" a
  // meaning.
  expect(await screen.findByRole('button', {name: 'Edit lead'})).toBeVisible();
  expect(screen.queryByRole('button', {name: 'Change status'})).toBeNull();
});

it('saves a sales note once, even if the response is lost', async () => {
  const {backend, find} = await open();
  const lead = find('Noah Berg');
  await openLead(lead);
  await openTab('Sales notes');
  await press('Add sales note');
  // An empty note can't be added.
  expect(screen.getByRole('button', {name: 'Add'})).toBeDisabled();
  fireEvent.changeText(screen.getByPlaceholderText('Write notes here...'), 'Wants to start in May');

  // First a rejected attempt: nothing is stored, and the text has to stay in the field for the
  // next one.
  backend.faults.add({match: 'AddLeadCommentMutation', message: 'broken', times: 1});
  await press('Add');
  expect(await screen.findByText('An error occurred')).toBeVisible();
  expect(screen.getByPlaceholderText('Write notes here...')).toHaveDisplayValue('Wants to start in May');

  // Now the note is stored but the app gets no response. It has to find out that the note exists,
  // close the dialog and not add it again, so the lead ends with one comment.
  dropResponse('leadAddComment');
  await press('Add');
  await waitFor(() => expect(screen.queryByPlaceholderText('Write notes here...')).toBeNull());
  expect(await screen.findByText('Wants to start in May')).toBeVisible();
  expect(lead.comments).toHaveLength(1);
});

/**
 * Gives null when the dialog is closed, so tests can wait for that, where getBy would throw.
 */
const noteField = () => screen.queryByPlaceholderText('Write notes here...');
const openNoteDialog = async (lead: {id: string}) => {
  await openLead(lead);
  await openTab('Sales notes');
  await press('Add sales note');
  return screen.findByPlaceholderText('Write notes here...');
};

it('saves a sales note once if its dialog is reopened during the save', async () => {
  const {backend, find} = await open();
  const lead = find('Eva Garcia');
  // Compared with the count before the test, so the notes that Eva Garcia already has don't
  // matter.
  const count = lead.comments!.length;
  fireEvent.changeText(await openNoteDialog(lead), 'Called back');
  // Long enough to reopen the dialog, even on a slow machine.
  backend.faults.add({match: 'AddLeadCommentMutation', delay: 3000, times: 1});
  await press('Add');
  act(() => navigationRef.goBack());
  // The first save hasn't been answered yet, so the reopened dialog still shows its text.
  expect(await openNoteDialog(lead)).toHaveDisplayValue('Called back');
  // Presses again during the pending save. Whether or not the button reacts, no second note may be
  // stored. The pattern allows for other text before "Add" in the button's name.
  fireEvent.press(screen.getByRole('button', {name: /Add$/}));
  await waitFor(() => expect(noteField()).toBeNull());
  expect(lead.comments).toHaveLength(count + 1);
  expect(await screen.findAllByText('Called back')).toHaveLength(1);
});

describe('a sales note that was stored although its response was lost', () => {
  // Leaves the note in the store while the app shows an error and can't know that it was saved.
  // The fault for the query has no limit, so it lasts until clear, after which requests succeed
  // again.
  const loseResponse = async (text: string) => {
    const {backend, find} = await open();
    const lead = find('Noah Berg');
    fireEvent.changeText(await openNoteDialog(lead), text);
    // The check for the note fails too.
    backend.faults.add({match: 'AddLeadCommentMutation', status: 500, times: 1});
    backend.faults.add({match: 'LeadScreenQuery', status: 500});
    await press('Add');
    expect(await screen.findByText('An error occurred')).toBeVisible();
    backend.faults.clear();
    return {backend, find, lead};
  };

  it('closes the dialog after a restart, and doesn’t show up with another lead', async () => {
    const {backend, find, lead} = await loseResponse('Wants to start in May');
    // Unmounting and rendering again on the same backend stands for a restart of the app.
    screen.unmount();
    await renderScreen(Coach, {backend, account: 'coach@demo.test'});
    // The unsaved text belongs to one lead, so the dialog of another starts empty.
    expect(await openNoteDialog(find('Emma Lund'))).toHaveDisplayValue('');
    await openLead(lead);
    await openTab('Sales notes');
    await press('Add sales note');
    // No press on "Add" is needed: the app recognizes the stored note and closes the dialog by
    // itself, and the lead still has one comment.
    await waitFor(() => expect(noteField()).toBeNull());
    expect(lead.comments).toHaveLength(1);
  });

  it('can be written again after the field was cleared by hand', async () => {
    const {lead} = await loseResponse('Yes');
    // Clearing the field starts a new note. The second "Yes" must then be sent although the same
    // text is already stored, so the lead ends with two.
    fireEvent.changeText(noteField()!, '');
    fireEvent.changeText(noteField()!, 'Yes');
    await press('Add');
    await waitFor(() => expect(noteField()).toBeNull());
    expect(lead.comments!.map(({content}) => content)).toEqual(['Yes', 'Yes']);
  });
});

it('shows an error, not "No sales notes", if only the notes fail to load', async () => {
  const {backend, find} = await open();
  // Fails the first load only, so "Try again" gets the notes.
  backend.faults.add({match: 'LeadScreenQuery', field: 'comments', times: 1});
  await openLead(find('Emma Lund'));
  await openTab('Sales notes');
  expect(await screen.findByText('Something went wrong')).toBeVisible();
  expect(screen.queryByText('No sales notes')).toBeNull();
  await press('Try again');
  expect(await screen.findByText('Friendly first call.')).toBeVisible();
});

it('saves a lead’s note when another lead is opened', async () => {
  const {find} = await open();
  await openLead(find('Noah Berg'));
  // The spaces at both ends show that the text is trimmed when it is sent.
  fireEvent.changeText(await screen.findByLabelText('Lead note'), ' Call after four ');
  // Leaves the lead right after typing. The save that is still due has to go to Noah Berg, and the
  // field has to switch to Emma Lund's own note.
  await openLead(find('Emma Lund'));
  expect(await screen.findByText('Emma Lund')).toBeVisible();
  expect(screen.getByLabelText('Lead note')).toHaveDisplayValue('Call on Friday after four.');
  await waitFor(() => expect(find('Noah Berg').note).toBe('Call after four'));
  expect(find('Emma Lund').note).toBe('Call on Friday after four.');
});

it('doesn’t overwrite a colleague’s note when a failed save is retried', async () => {
  const {backend, find} = await open();
  const lead = find('Emma Lund');
  await openLead(lead);
  backend.faults.add({match: 'UpdateLeadNote', message: 'broken', times: 1});
  fireEvent.changeText(await screen.findByLabelText('Lead note'), 'Likes to swim');
  expect(await screen.findByText('Something went wrong')).toBeVisible();
  // Written after the failed save and before the retry, so sending the coach's text again without
  // a look at the stored note would erase it.
  lead.note = 'ALLERGIC TO NUTS';
  await press('Try again');
  expect(await screen.findByText('ALLERGIC TO NUTS')).toBeVisible();
  expect(lead.note).toBe('ALLERGIC TO NUTS');
  // Joins both texts with an empty line between them, the colleague's first.
  await press('Keep both');
  await waitFor(() => expect(lead.note).toBe('ALLERGIC TO NUTS\n\nLikes to swim'));
  expect(screen.queryByText('Keep both')).toBeNull();
});

it('saves only the edited fields of a lead', async () => {
  const {find} = await open();
  const lead = find('Jonas Weber');
  await openLead(lead);
  await screen.findByText('Jonas Weber');
  await choose('Edit lead');
  fireEvent.changeText(await screen.findByLabelText('First name'), ' Joan ');
  // Both values change in the store after the form has loaded the lead. A form that sent its old
  // copy of them would undo the colleague's work.
  lead.state = 'Won';
  lead.profile!.phone = '+4511223344';
  await press('Save');
  expect(await screen.findByText('Joan Weber')).toBeVisible();
  expect(lead).toMatchObject({state: 'Won', profile: {firstName: 'Joan', phone: '+4511223344', country: 'DK'}});
});

it('restores a lead’s name that was changed back after lost responses', async () => {
  const {backend, find} = await open();
  const lead = find('Noah Berg');
  await openLead(lead);
  await choose('Edit lead');
  const saveName = async (firstName: string) => {
    fireEvent.changeText(await screen.findByLabelText('First name'), firstName);
    await press('Save');
  };
  // Has no limit, so each attempt loses its response although the name is stored.
  backend.faults.add({match: 'UpdateLeadInfoMutation', status: 500});
  await saveName('Noa');
  // The error comes after the app has stopped trying by itself, which can take longer than the
  // default wait.
  await screen.findByText('An error occurred', {}, {timeout: 10_000});
  expect(lead.profile!.firstName).toBe('Noa');
  backend.faults.clear();
  // "Noah" is also the name that the app loaded at the start. A comparison with that value alone
  // would find nothing to save and leave "Noa" in the store.
  await saveName('Noah');
  await waitFor(() => expect(screen.queryByLabelText('First name')).toBeNull());
  expect(lead.profile!.firstName).toBe('Noah');
});

it('restores unsaved changes to a lead after a restart without overwriting a colleague’s', async () => {
  const {backend, find} = await open();
  // Restarts the app on the same backend, opens the edit form of a lead and returns its field for
  // the first name, so each call shows what has survived the restart.
  const reopen = async (name: string) => {
    screen.unmount();
    await renderScreen(Coach, {backend, account: 'coach@demo.test'});
    await openLead(find(name));
    await choose('Edit lead');
    return screen.findByLabelText('First name');
  };
  const {profile} = find('Jonas Weber');
  fireEvent.changeText(await reopen('Jonas Weber'), 'Joan');
  fireEvent.changeText(screen.getByLabelText('Mobile'), '+4500000000');
  fireEvent.changeText(screen.getByLabelText('Email'), 'joan@weber.test');
  // Changes one field that the coach has edited too, the phone, and one that he hasn't, the last
  // name, while his draft is still unsaved.
  Object.assign(profile!, {phone: '+4511223344', lastName: 'Webber'});

  // The draft must not appear in the form of another lead that is opened in between.
  expect(await reopen('Noah Berg')).toHaveDisplayValue('Noah');
  expect(await reopen('Jonas Weber')).toHaveDisplayValue('Joan');
  await press('Save');
  await screen.findByText('Information saved');
  // The first name and the email come from the draft, the last name from the colleague. The phone
  // was changed by both, and there the colleague's number stays.
  expect(profile).toMatchObject({
    firstName: 'Joan',
    lastName: 'Webber',
    phone: '+4511223344',
    email: 'joan@weber.test',
  });

  // Discarding removes the draft, so the form shows the saved name again after the next restart.
  // The lead is now found by its new name.
  fireEvent.changeText(await reopen('Joan Webber'), 'Nobody');
  act(() => navigationRef.goBack());
  await press('Discard');
  expect(await reopen('Joan Webber')).toHaveDisplayValue('Joan');
});

it('sends the lead’s latest status and keeps a language that the coach doesn’t offer', async () => {
  const {find} = await open();
  const sent = jest.spyOn(globalThis, 'fetch');
  const lead = find('Jonas Weber');
  // The form has to show this language and leave it as it is, although it isn't one of the
  // choices.
  lead.profile!.locale = 'fi-FI';
  await openLead(lead);
  await screen.findByText('Jonas Weber');
  await choose('Edit lead');
  expect(await screen.findByRole('button', {name: /^Language, Finnish/})).toBeVisible();
  // No field is edited here, but the request still carries a status. It has to be this one, not
  // the one that was loaded with the form.
  lead.state = 'OnHold';
  await press('Save');
  expect(await screen.findByText('Information saved')).toBeVisible();
  // Searches the bodies of all requests, so the test doesn't depend on their number or order.
  expect(sent.mock.calls.map(([, init]) => String(init?.body)).join()).toContain('"state":"OnHold"');
  expect(lead).toMatchObject({state: 'OnHold', profile: {locale: 'fi-FI'}});
});

it('escapes the lead’s phone number and email address in links', async () => {
  // Records the links instead of handing them to the system.
  const opened = jest.spyOn(browser, 'openWithSystem').mockResolvedValue();
  const {find} = await open(backend => {
    const {profile} = backend.store().leads.find(one => one.profile?.fullName === 'Noah Berg')!;
    // Both values try to add a parameter to the link: a text for the message and a hidden
    // recipient for the email.
    Object.assign(profile!, {phone: '+45 20?body=Hi', email: 'a@b.test?bcc=c@d.test'});
  });
  await openLead(find('Noah Berg'));
  for (const action of ['Message', 'Call', 'WhatsApp']) await press(action);
  // More than one button can be named "Email". The first is the quick action, which opens a mailto
  // link.
  await userEvent.press(screen.getAllByRole('button', {name: 'Email'})[0]!);
  // In the order of the presses. The number keeps its digits and leading plus, except for
  // WhatsApp, which gets the digits alone, and the question mark and equals sign of the address
  // arrive encoded.
  expect(opened.mock.calls.flat()).toEqual([
    'sms:+4520',
    'tel:+4520',
    'whatsapp://send?phone=4520',
    'mailto:a@b.test%3Fbcc%3Dc@d.test',
  ]);
});
