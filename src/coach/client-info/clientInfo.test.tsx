import {fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';
import {addDays, startOfToday} from 'date-fns';

import {giveSecondChance} from '@/core/secondChance';
import {keyValueStore} from '@/platform/keyValueStore';
import {Badge} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import {ClientInfoScreen} from './ClientInfoScreen';

beforeEach(() => keyValueStore.remove(...keyValueStore.keys()));

async function open({worksAlone = false} = {}) {
  const backend = createDemoBackend();
  const {clients, coaches} = backend.store();
  const client = clients[0]!;
  const coach = coaches.find(({id}) => id === client.coachId)!;
  if (worksAlone) coach.featureFlagMap = {...coach.featureFlagMap, teamCollaboration: false};
  const day = (days: number) => addDays(startOfToday(), days).toISOString();
  client.reminders = [
    {id: 'later', text: 'Raise the weight', remindAt: day(1), isDone: false},
    {id: 'due', text: 'Send the plan', remindAt: day(0), isDone: false},
    {id: 'done', text: 'Call', remindAt: day(-3), isDone: true},
  ];
  await renderScreen(ClientInfoScreen, {
    backend,
    account: 'coach@demo.test',
    params: {profileId: client.id, name: client.profile.fullName},
    leadsTo: ['ChatConversationScreen'],
  });
  return {backend, client};
}

const openTab = async (name: string) => userEvent.press(await screen.findByRole('tab', {name}));

describe('reminders', () => {
  it('are ticked, which takes the tab’s dot away, shown again and deleted', async () => {
    const {client} = await open();
    await openTab('Reminders');
    expect(screen.getAllByText(/plan|weight|Call/).map(({props}) => String(props.children))).toEqual([
      'Send the plan',
      'Raise the weight',
    ]);
    expect(screen.UNSAFE_queryAllByType(Badge)).toHaveLength(1);
    await userEvent.press(screen.getAllByRole('button', {name: 'Mark as completed'})[0]!);
    expect(screen.UNSAFE_queryAllByType(Badge)).toHaveLength(0);
    await waitFor(() => expect(client.reminders.find(({id}) => id === 'due')?.isDone).toBe(true));
    await press('Show completed');
    // Open ones are changed, completed ones deleted: the earliest is "Call".
    await userEvent.press(screen.getAllByRole('button', {name: 'Delete'})[0]!);
    await waitFor(() => expect(screen.queryByText('Call')).toBeNull());
    expect(client.reminders.map(({id}) => id)).toEqual(['later', 'due']);
  });

  it('keep the editor with what was typed until they are saved, and are stored once', async () => {
    const {backend, client} = await open();
    await openTab('Reminders');
    await press('Create reminder');
    expect(screen.getByRole('button', {name: 'Save new reminder'})).toBeDisabled();
    await userEvent.type(screen.getByLabelText('Note for reminder'), '  ');
    expect(screen.getByRole('button', {name: 'Save new reminder'})).toBeDisabled();
    await userEvent.type(screen.getByLabelText('Note for reminder'), 'Ask about sleep');
    await press('In 14 days');
    await press('Go back');
    await press('Cancel');

    backend.faults.add({match: 'EditReminder_CreateReminder', message: 'broken', times: 1});
    await press('Save new reminder');
    expect(await screen.findByText('An error occurred')).toBeVisible();
    expect(screen.getByLabelText('Note for reminder')).toHaveDisplayValue('  Ask about sleep');

    // This one arrives, but its answer is lost.
    backend.faults.add({match: 'EditReminder_CreateReminder', status: 500, times: 1});
    await press('Save new reminder');
    expect(await screen.findByText(/Ask about sleep/)).toBeVisible();
    expect(screen.queryByLabelText('Note for reminder')).toBeNull();
    const stored = client.reminders.filter(({text}) => text?.includes('Ask about sleep'));
    expect(stored.map(({remindAt}) => new Date(remindAt as string))).toEqual([addDays(startOfToday(), 14)]);
  });
});

describe('the private note', () => {
  const field = () => screen.getByLabelText('Note');

  it('stands beside the client’s dates where the coach works alone', async () => {
    const {client} = await open({worksAlone: true});
    await openTab('Info');
    expect(field()).toHaveDisplayValue(client.note);
    expect(screen.getByText('Saved')).toBeVisible();
    expect(screen.queryByRole('tab', {name: 'Notes'})).toBeNull();
  });

  it('is sent by itself after a failure, always as it was typed last', async () => {
    const {backend, client} = await open({worksAlone: true});
    await openTab('Info');
    backend.faults.add({match: 'ClientMisc_UpdateNote', message: 'broken', times: 1});
    fireEvent.changeText(field(), 'Knee');
    expect(await screen.findByText('Something went wrong', {}, {timeout: 3000})).toBeVisible();
    expect(screen.getAllByText('Try again')).toHaveLength(2);
    expect(screen.queryByText('Saved')).toBeNull();
    fireEvent.changeText(field(), 'Knee, left');
    giveSecondChance();
    await waitFor(() => expect(client.note).toBe('Knee, left'));
    expect(await screen.findByText('Saved', {}, {timeout: 3000})).toBeVisible();
    expect(screen.queryByText('Something went wrong')).toBeNull();
  });
});

it('keeps what was loaded when a later request fails', async () => {
  const {backend} = await open();
  await openTab('Reminders');
  backend.faults.add({match: 'ClientInfo_Data', message: 'broken'});
  await userEvent.press(screen.getAllByRole('button', {name: 'Mark as completed'})[0]!);
  await press('Create reminder');
  expect(screen.getByLabelText('Note for reminder')).toBeVisible();
  expect(screen.queryByText('Something went wrong')).toBeNull();
});
