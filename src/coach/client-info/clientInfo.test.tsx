/*
 * Tests the coach's view of a client against a demo backend whose store can be read and changed
 * directly. `open` prepares the data and renders the screen, and `reopen` renders it again on the
 * same backend, as after an app restart. Faults added to the backend make single fields or whole
 * requests fail, which shows how the screen separates missing data from empty data and how edits
 * survive lost responses. Many tests check both sides: what the coach sees and what the store
 * holds.
 */
import {StackActions} from '@react-navigation/native';
import {act, fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';
import {addDays, startOfToday} from 'date-fns';

import {navigationRef} from '@/core/navigation';
import {triggerRetry} from '@/core/retryTrigger';
import {TimeoutError} from '@/core/withTimeout';
import {keyValueStore} from '@/platform/keyValueStore';
import {Badge} from '@/ui';
import {createDemoBackend, type DemoBackend} from '@demo/backend';
import type {Client} from '@demo/store';
import {holdRequest} from '@testing/holdRequest';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';
import {setAppState} from '@testing/setAppState';
import {waitMs} from '@testing/waitMs';

import {ClientInfoScreen} from './ClientInfoScreen';

// Drafts of reminders outlive a screen in this store, so without clearing it, text from one test
// would appear in the editor of the next.
beforeEach(() => keyValueStore.remove(...keyValueStore.keys()));

/**
 * The returned `client` is the backend's own object, not a copy: tests read it to see what was
 * saved and change it to act as a colleague. Everything here is set before rendering, so the first
 * response already contains it.
 */
async function open({hasNoTeam = false, backend = createDemoBackend()} = {}) {
  const {clients, coaches} = backend.store();
  const client = clients[0]!;
  const coach = coaches.find(({id}) => id === client.coachId)!;
  if (hasNoTeam) coach.featureFlagMap = {...coach.featureFlagMap, teamCollaboration: false};
  const day = (days: number) => addDays(startOfToday(), days).toISOString();
  // One reminder for each state: tomorrow, today, and completed three days ago. Only the second is
  // due. They are deliberately not stored in the order of their dates.
  client.reminders = [
    {id: 'later', text: 'Raise the weight', remindAt: day(1), isDone: false},
    {id: 'due', text: 'Send the plan', remindAt: day(0), isDone: false},
    {id: 'done', text: 'Call', remindAt: day(-3), isDone: true},
  ];
  await reopen(backend, client);
  return {backend, client};
}

/**
 * Leaves the key-value store alone, so drafts are still there when a test unmounts the screen and
 * calls this again.
 */
const reopen = (backend: DemoBackend, {id, profile}: Client) =>
  renderScreen(ClientInfoScreen, {
    backend,
    account: 'coach@demo.test',
    params: {profileId: id, name: profile.fullName},
    leadsTo: ['ChatConversationScreen'],
  });

const openTab = async (name: string) => userEvent.press(await screen.findByRole('tab', {name}));

it.each([
  ['Status', 'measurementHistoryWithPreviousWeight', 'No measurements', 'Week'],
  ['Reminders', 'reminders', 'No pending reminders', 'Send the plan'],
  ['Notes', 'notes', 'No notes yet', 'Old knee'],
  ['Info', 'profile.weightGoal', 'No goal weight', 'Lose weight'],
  ['Info', 'profile.clientPeriod', '0 weeks', 'weeks'],
])('shows an error instead of an empty %s tab if only its data fails to load', async (tab, field, empty, content) => {
  const backend = createDemoBackend();
  // The notes tab has a query of its own, while the other fields belong to the screen's query.
  // With `times: 1`, only the first response is faulty, so trying again succeeds.
  backend.faults.add({match: tab === 'Notes' ? 'ClientNotes_ProfileNotes' : 'ClientInfo_Data', field, times: 1});
  await open({backend});
  await openTab(tab);
  await screen.findByText('Something went wrong');
  // This is the text the tab would show if it took the failed field for an empty one.
  expect(screen.queryByText(empty)).toBeNull();
  await press('Try again');
  // The content may occur in several places, and the first match is enough.
  expect((await screen.findAllByText(new RegExp(content)))[0]).toBeVisible();
});

it('shows cached information without an error when a refetch times out', async () => {
  const backend = createDemoBackend();
  // Without a weight goal, part of the cached profile is rightly empty. The failed refetch must
  // not make that look like an error.
  backend.store().clients[0]!.weightGoals = [];
  await open({backend});
  await screen.findByRole('tab', {name: 'Info'});
  const fetch = jest.spyOn(globalThis, 'fetch').mockRejectedValue(new TimeoutError({}));
  const {name, params} = navigationRef.getCurrentRoute()!;
  // Pushes a second instance of the same screen, which starts with the cached profile while its
  // own request times out.
  act(() => navigationRef.dispatch(StackActions.push(name, params)));
  await waitFor(() => expect(fetch).toHaveBeenCalled());
  // Both instances are in the tree, so the last tab found belongs to the one on top.
  await userEvent.press(screen.getAllByRole('tab', {name: 'Info'}).at(-1)!);
  expect(await screen.findByText('Time left')).toBeVisible();
  expect(screen.queryByText('Something went wrong')).toBeNull();
});

it.each([
  ['photos', 'ClientInfo_Data', 'bodySnapshot', 'First photos'],
  ['response IDs', 'ClientInfo_Data', 'coachFormResponseId', 'Anything with salmon'],
  ['measurements', 'ClientInfo_Data', 'metrics', 'Total weight change'],
  ['answers', 'fetch_check_in_response_query', 'answers', 'Anything with salmon'],
])('shows an error, not an empty check-in, if only %s fail to load', async (_, match, field, content) => {
  const backend = createDemoBackend();
  backend.faults.add({match, field, times: 1});
  await open({backend});
  await screen.findByText('Something went wrong');
  // These are the texts of a check-in whose missing data is taken for empty: no photos, a change
  // of `0 ` or `±0 `, or a rating that begins with `/5` because its number is absent.
  expect(screen.queryByText(/progress photos|No photo|^±?0 |^\/5/)).toBeNull();
  await press('Try again');
  expect(await screen.findByText(content)).toBeVisible();
  expect(screen.queryByText('Something went wrong')).toBeNull();
});

it('shows no error if a refetch fails for data that is already cached', async () => {
  const {backend} = await open();
  expect(await screen.findByText('Total weight change')).toBeVisible();
  // Without `times`, the fault applies to every later response, so no second attempt can hide a
  // wrong error message.
  backend.faults.add({match: 'ClientInfo_Data', field: 'metrics'});
  // The spy is installed after the first load, so the wait below can only be satisfied by a new
  // request.
  const fetch = jest.spyOn(globalThis, 'fetch');
  setAppState('active');
  await waitFor(() => expect(fetch).toHaveBeenCalled());
  // Wait until the response has been processed.
  await waitMs(100);
  expect(screen.getByText('Total weight change')).toBeVisible();
  expect(screen.queryByText('Something went wrong')).toBeNull();
});

it('shows calories without decimals', async () => {
  const backend = createDemoBackend();
  // Must be cut to 1850 on both tabs, as each of them shows the calories.
  backend.store().clients[0]!.dailyIntake.kcal = 1850.4321;
  await open({backend});
  for (const tab of ['Info', 'Status']) {
    await openTab(tab);
    expect(await screen.findByText('1850 calories')).toBeVisible();
  }
});

describe('client reminders', () => {
  it('removes the tab’s dot when the due reminder is completed, and deletes completed reminders', async () => {
    const {client} = await open();
    await openTab('Reminders');
    // The pattern matches all three reminders, so the result proves that the completed one is
    // hidden and that today's comes before tomorrow's, although the store has them the other way
    // round.
    expect(screen.getAllByText(/plan|weight|Call/).map(({props}) => String(props.children))).toEqual([
      'Send the plan',
      'Raise the weight',
    ]);
    // The only dot belongs to the reminders tab, because one reminder is due. Tomorrow's doesn't
    // count.
    expect(screen.UNSAFE_queryAllByType(Badge)).toHaveLength(1);
    await press('Mark as completed, Send the plan');
    // Checked without waiting for the dot to go, and before the wait for the backend below.
    expect(screen.UNSAFE_queryAllByType(Badge)).toHaveLength(0);
    await waitFor(() => expect(client.reminders.find(({id}) => id === 'due')?.isDone).toBe(true));
    await press('Show completed');
    await press('Delete, Call');
    await waitFor(() => expect(screen.queryByText('Call')).toBeNull());
    // Completing only marks a reminder, so `due` is still stored. Just the deleted one is gone.
    expect(client.reminders.map(({id}) => id)).toEqual(['later', 'due']);
  });

  it('keeps reminders in place while several are completed in a row', async () => {
    const {client} = await open();
    await openTab('Reminders');
    const buttons = screen.getAllByRole('button', {name: /^Mark as completed/});
    expect(buttons).toHaveLength(2);
    // Both buttons were found before the first press. If completing a reminder removed its row at
    // once, the next row would move under the coach's finger.
    for (const button of buttons) fireEvent.press(button);
    expect(screen.getByText('Raise the weight')).toBeVisible();
    await waitFor(() => expect(client.reminders.every(({isDone}) => isDone)).toBe(true));
    expect(await screen.findByText('No pending reminders')).toBeVisible();
    expect(screen.queryByText('Raise the weight')).toBeNull();
  });

  it('can’t be deleted while an edit is being saved, which would create it again', async () => {
    const {client} = await open();
    await openTab('Reminders');
    await press('Edit reminder, Send the plan');
    fireEvent.changeText(screen.getByLabelText('Note for reminder'), 'Send the new plan');
    // Keeps the update pending while the coach leaves the editor, completes the reminder and looks
    // at the completed ones.
    const release = holdRequest('ClientReminders_UpdateReminder');
    await press('Update reminder');
    await press('Go back');
    await press('Mark as completed, Send the plan');
    await press('Show completed');
    await press('Delete, Call');
    const findBin = (name: string) => screen.findByRole('button', {name}, {timeout: 3000});
    // The old text in the label shows that the edit hasn't been confirmed yet. Deleting now could
    // let the late update bring the reminder back.
    expect(await findBin('Delete, Send the plan')).toBeDisabled();
    release();
    expect(await findBin('Delete, Send the new plan')).toBeEnabled();
    await press('Delete, Send the new plan');
    // Two of the three reminders have been deleted by now, `Call` and the edited one, and the late
    // update has not restored either.
    await waitFor(() => expect(client.reminders.map(({id}) => id)).toEqual(['later']));
  });

  it('restores an edited reminder after a restart and keeps a colleague’s changes', async () => {
    const {backend, client} = await open();
    const edit = async () => {
      await openTab('Reminders');
      await press('Edit reminder, Send the plan');
      return screen.getByLabelText('Note for reminder');
    };
    expect(await edit()).toHaveDisplayValue('Send the plan');
    fireEvent.changeText(screen.getByLabelText('Note for reminder'), 'Send the new plan');
    // Stands for the app being closed in the middle of an edit, before anything was sent.
    screen.unmount();
    const due = client.reminders.find(({id}) => id === 'due')!;
    // A colleague moves the reminder to yesterday while the app is closed. The draft must restore
    // the text without the old date.
    due.remindAt = addDays(startOfToday(), -1).toISOString();
    await reopen(backend, client);
    expect(await edit()).toHaveDisplayValue('Send the new plan');
    // The second change comes while the editor is already open, so the editor can't know of it
    // when it saves.
    due.isDone = true;
    await press('Update reminder');
    await waitFor(() => expect(screen.queryByLabelText('Note for reminder')).toBeNull());
    // Only the text may come from the editor. If the save sent the whole reminder, it would undo
    // the colleague's completion or date.
    expect(due).toMatchObject({
      text: 'Send the new plan',
      isDone: true,
      remindAt: addDays(startOfToday(), -1).toISOString(),
    });
  });

  it('restores the text of a reminder that was changed back after lost responses', async () => {
    const {backend, client} = await open();
    const due = client.reminders.find(({id}) => id === 'due')!;
    await openTab('Reminders');
    await press('Edit reminder, Send the plan');
    const saveText = async (text: string) => {
      fireEvent.changeText(screen.getByLabelText('Note for reminder'), text);
      await press('Update reminder');
    };
    // The backend still carries out the update and only its answer is lost, as the stored text
    // below confirms.
    backend.faults.add({match: 'ClientReminders_UpdateReminder', status: 500});
    await saveText('Send the new plan');
    await screen.findByText(`${client.profile.fullName} An error occurred`, {}, {timeout: 10_000});
    expect(due.text).toBe('Send the new plan');
    backend.faults.clear();
    // This is the text the editor was opened with. Comparing it only with that original would find
    // no change, skip the save and leave the new text in the store.
    await saveText('Send the plan');
    await waitFor(() => expect(screen.queryByLabelText('Note for reminder')).toBeNull());
    expect(due.text).toBe('Send the plan');
  });

  it('saves a reminder once if the app restarts after a lost response, and closes the reopened editor', async () => {
    const {backend, client} = await open();
    const {length} = client.reminders;
    const openEditor = async () => {
      await openTab('Reminders');
      await press('Create reminder');
    };
    const expectEditorToClose = () => waitFor(() => expect(screen.queryByLabelText('Note for reminder')).toBeNull());
    await openEditor();
    fireEvent.changeText(screen.getByLabelText('Note for reminder'), 'Ask about sleep');
    await press('In 30 days');
    // The reminder is stored, but neither the response nor the check for it gets through.
    backend.faults.add({match: 'EditReminder_CreateReminder', status: 500, times: 1});
    // Fails the refetch too, so the app can't find out that the reminder was stored, and the
    // editor stays open with an error.
    backend.faults.add({match: 'ClientInfo_Data', status: 500});
    await press('Save new reminder');
    expect(await screen.findByText(`${client.profile.fullName} An error occurred`)).toBeVisible();
    screen.unmount();
    backend.faults.clear();

    await reopen(backend, client);
    await openEditor();
    // Nothing is pressed here. The reopened editor has to recognize its draft among the loaded
    // reminders and close by itself.
    await expectEditorToClose();
    // Three reminders become four. A fifth would mean that the draft was sent again.
    expect(client.reminders).toHaveLength(length + 1);
    await press('Create reminder');
    // The finished draft must be gone, or the next new reminder would begin with the text of the
    // last one.
    expect(screen.getByLabelText('Note for reminder')).toHaveDisplayValue('');
    fireEvent.changeText(screen.getByLabelText('Note for reminder'), 'Another one');
    await press('Save new reminder');
    await expectEditorToClose();
    expect(client.reminders).toHaveLength(length + 2);
    expect(client.reminders.map(({text}) => text)).toEqual(expect.arrayContaining(['Ask about sleep', 'Another one']));
  });

  it('keeps the text of a new reminder until it is saved, and saves it once after a lost response', async () => {
    const {backend, client} = await open();
    await openTab('Reminders');
    await press('Create reminder');
    expect(screen.getByRole('button', {name: 'Save new reminder'})).toBeDisabled();
    // Spaces alone don't count as text: the button stays disabled, but the coach isn't shown a
    // validation error either.
    await userEvent.type(screen.getByLabelText('Note for reminder'), '  ');
    expect(screen.getByRole('button', {name: 'Save new reminder'})).toBeDisabled();
    expect(screen.queryByText(/invalid/i)).toBeNull();
    await userEvent.type(screen.getByLabelText('Note for reminder'), 'Ask about sleep');
    await press('In 14 days');
    await press('Go back');
    // Leaving with unsaved text asks for confirmation, and cancelling that returns to the editor
    // with the text and the chosen date.
    await press('Cancel');

    // Unlike the fault with a status further below, this one rejects the request, so nothing is
    // stored.
    backend.faults.add({match: 'EditReminder_CreateReminder', message: 'broken', times: 1});
    await press('Save new reminder');
    expect(await screen.findByText(`${client.profile.fullName} An error occurred`)).toBeVisible();
    // The two spaces typed earlier are still there, so the draft is kept exactly as entered.
    expect(screen.getByLabelText('Note for reminder')).toHaveDisplayValue('  Ask about sleep');

    // This request succeeds, but its response is lost.
    backend.faults.add({match: 'EditReminder_CreateReminder', status: 500, times: 1});
    await press('Save new reminder');
    // The profile can be loaded this time, so the app finds the stored reminder and closes the
    // editor instead of reporting an error.
    expect(await screen.findByText(/Ask about sleep/)).toBeVisible();
    expect(screen.queryByLabelText('Note for reminder')).toBeNull();
    const stored = client.reminders.filter(({text}) => text?.includes('Ask about sleep'));
    // Comparing with a list of one date checks two things at once: the reminder exists only once
    // after two attempts, and it kept the choice of 14 days. Converting to `Date` makes the format
    // of the stored string irrelevant.
    expect(stored.map(({remindAt}) => new Date(remindAt as string))).toEqual([addDays(startOfToday(), 14)]);
  });
});

describe('private note', () => {
  // A function, so that each use finds the field as it is rendered at that moment.
  const field = () => screen.getByLabelText('Note');

  // With team collaboration switched off, there is no notes tab, and the info tab offers this
  // single note instead.
  it('is shown on the Info tab if the coach has no team', async () => {
    const {client} = await open({hasNoTeam: true});
    await openTab('Info');
    expect(field()).toHaveDisplayValue(client.note);
    expect(screen.getByText('Saved')).toBeVisible();
    expect(screen.queryByRole('tab', {name: 'Notes'})).toBeNull();
  });

  it('retries automatically after a failure and saves the latest text', async () => {
    const {backend, client} = await open({hasNoTeam: true});
    await openTab('Info');
    backend.faults.add({match: 'ClientMisc_UpdateNote', message: 'broken', times: 1});
    fireEvent.changeText(field(), 'Knee');
    expect(await screen.findByText('Something went wrong')).toBeVisible();
    expect(screen.getAllByText('Try again')).toHaveLength(2);
    expect(screen.queryByText('Saved')).toBeNull();
    // Typed after the failure and before the retry. A retry that repeated the failed request would
    // save `Knee` and lose the rest.
    fireEvent.changeText(field(), 'Knee, left');
    // Triggers the automatic retry directly, so the test neither waits for it nor presses a
    // button.
    triggerRetry();
    await waitFor(() => expect(client.note).toBe('Knee, left'));
    expect(await screen.findByText('Saved')).toBeVisible();
    expect(screen.queryByText('Something went wrong')).toBeNull();
  });
});

it('keeps the loaded reminders when a refetch fails', async () => {
  const {backend} = await open();
  await openTab('Reminders');
  // Every further load of the profile fails, while the update of the reminder itself still gets
  // through.
  backend.faults.add({match: 'ClientInfo_Data', message: 'broken'});
  await press('Mark as completed, Send the plan');
  await press('Create reminder');
  // The editor can only be opened if the tab still shows its content and wasn't replaced by an
  // error.
  expect(screen.getByLabelText('Note for reminder')).toBeVisible();
  expect(screen.queryByText('Something went wrong')).toBeNull();
});

it('refetches notes and reminders when the coach returns from the chat', async () => {
  const {client} = await open();
  await openTab('Notes');
  const [note] = client.notes;
  await screen.findByText(/Old knee/);
  // Written straight into the store, as if by a colleague. The app gets no sign of it, so only a
  // refetch can bring it to the screen.
  client.notes.push({...note!, id: 'theirs', content: 'Moves house in May'});
  client.reminders.push({...client.reminders[0]!, id: 'theirs', text: 'Ask about the move'});
  act(() => navigationRef.navigate('ChatConversationScreen', {profileId: client.id}));
  // Going back before the chat is the current screen wouldn't count as a return, and nothing would
  // be refetched.
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('ChatConversationScreen'));
  act(() => navigationRef.goBack());
  expect(await screen.findByText('Moves house in May')).toBeVisible();
  // Notes and reminders come from different queries, so both tabs have to be checked.
  await openTab('Reminders');
  expect(await screen.findByText('Ask about the move')).toBeVisible();
});
