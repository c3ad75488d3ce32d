import {act, fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';

import {navigationRef} from '@/core/navigation';
import {notifications} from '@/platform/notifications';
import {createDemoBackend, type DemoBackend} from '@demo/backend';
import {writeAsCoach} from '@demo/features/messenger';
import {createStack} from '@testing/createStack';
import {renderScreen} from '@testing/renderScreen';
import {setAppState} from '@testing/setAppState';
import {waitMs} from '@testing/waitMs';

import {ChatScreen} from '../conversation/ChatScreen';
import {ChatOverviewScreen} from './ChatOverviewScreen';
import {CommunicationScreen} from './CommunicationScreen';

let arrive = () => {};
beforeEach(() => {
  const listeners = new Set<() => void>();
  arrive = () => listeners.forEach(listener => listener());
  jest.spyOn(notifications, 'onReceived').mockImplementation(listener => {
    const hear = () => listener({type: 'newMessage'});
    listeners.add(hear);
    return () => listeners.delete(hear);
  });
});

const ROUTES = ['ChatScreen', 'GroupFeedScreen', 'GroupInvitationScreen', 'UpsellingScreen'];

function openTab(backend: DemoBackend, account?: string) {
  return renderScreen(CommunicationScreen, {backend, account, leadsTo: ROUTES});
}

it('shows the coach, the invitation and the group, and reads no message for the client', async () => {
  const backend = createDemoBackend();
  const client = backend.store().clients[0]!;
  await openTab(backend);
  expect(await screen.findByText('Invitation sent')).toBeVisible();
  expect(screen.getAllByRole('button')).toHaveLength(3);
  expect(client.messages.filter(({isFromCoach, readAt}) => isFromCoach && !readAt)).toHaveLength(1);

  writeAsCoach(backend.store(), client, 'One more thing!');
  act(() => arrive());
  expect(await screen.findByText('One more thing!')).toBeVisible();
  await userEvent.press(screen.getByText('Run club'));
  expect(await screen.findByText(/GroupInvitationScreen {"groupName":"Run club"/)).toBeVisible();
});

it.each<[string, string, (backend: DemoBackend) => void, RegExp]>([
  ['without groups the conversation', 'no-groups@demo.test', () => {}, /Pick the plan up/],
  [
    'with hidden groups the conversation',
    'client@demo.test',
    backend => backend.store().coaches.forEach(coach => (coach.featureFlagMap = {hideClientGroupsMobile: true})),
    /How are your legs/,
  ],
  [
    'when it can’t be known the conversation',
    'client@demo.test',
    backend => backend.faults.add({match: 'CommunicationScreen_Data', message: 'broken'}),
    /How are your legs/,
  ],
  [
    'without a chat the groups alone',
    'client@demo.test',
    backend => {
      backend.store().clients[0]!.profile.settings!.chatEnabled = false;
    },
    /Strong together/,
  ],
  [
    'without a chat, when the groups have failed, that something went wrong',
    'client@demo.test',
    backend => {
      backend.store().clients[0]!.profile.settings!.chatEnabled = false;
      backend.store().groups.forEach(({members}) => members.forEach(member => (member.status = 'active')));
      backend.faults.add({match: 'CommunicationScreen_Data', field: 'profile.clientGroups'});
    },
    /Try again/,
  ],
  [
    'without both that there is nothing',
    'no-groups@demo.test',
    backend => {
      for (const {profile} of backend.store().clients) profile.settings!.chatEnabled = false;
    },
    /No groups yet/,
  ],
])('shows %s', async (_, account, prepare, text) => {
  const backend = createDemoBackend();
  prepare(backend);
  await openTab(backend, account);
  expect(await screen.findByText(text)).toBeVisible();
});

it('says that the groups have failed beside the invitation that is known, and asks again', async () => {
  const backend = createDemoBackend();
  backend.faults.add({match: 'useClientGroups_Groups', field: 'profile.clientGroups', times: 1});
  await openTab(backend);
  expect(await screen.findByText('Invitation sent')).toBeVisible();
  expect(screen.queryByText('Strong together')).toBeNull();
  await userEvent.press(screen.getByText('Try again'));
  expect(await screen.findByText('Strong together')).toBeVisible();
  expect(screen.queryByText('Try again')).toBeNull();
});

it('leaves a client in the conversation when a first invitation comes', async () => {
  const backend = createDemoBackend();
  const store = backend.store();
  const client = store.clients.find(({isWithoutGroups}) => isWithoutGroups)!;
  await openTab(backend, 'no-groups@demo.test');
  await screen.findByText(/Pick the plan up/);
  const [group] = store.groups;
  const guest = {...group!.members[1]!, accountId: client.accountId, profileId: client.id, status: 'invited' as const};
  group!.members.push({...guest, id: 'guest'});
  const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 1000);
  act(() => arrive());
  now.mockRestore();
  await waitMs(500);
  expect(screen.getByText(/Pick the plan up/)).toBeVisible();
  await act(async () => navigationRef.navigate('UpsellingScreen'));
  await act(async () => navigationRef.goBack());
  expect(await screen.findByText('Invitation sent')).toBeVisible();
});

it('opens the invitation of a notification once', async () => {
  const backend = createDemoBackend();
  const {id} = backend.store().groups.find(({name}) => name === 'Run club')!;
  await renderScreen(ChatOverviewScreen, {backend, params: {clientGroupId: id}, leadsTo: ROUTES});
  expect(await screen.findByText(/GroupInvitationScreen {/)).toBeVisible();
  await act(async () => navigationRef.goBack());
  expect(await screen.findByText('Invitation sent')).toBeVisible();
  await waitMs(100);
  expect(screen.queryByText(/GroupInvitationScreen {/)).toBeNull();
});

it('asks for the groups again when the app comes back after half a minute, not before', async () => {
  const backend = createDemoBackend();
  backend.store().groups.length = 0;
  for (const {profile} of backend.store().clients) profile.settings!.chatEnabled = false;
  await openTab(backend);
  await screen.findByText('No groups yet');
  const {groups} = createDemoBackend().store();
  backend.store().groups.push(...groups);
  const start = Date.now();
  const comeBackAfter = (seconds: number) => {
    const now = jest.spyOn(Date, 'now').mockReturnValue(start + seconds * 1000);
    setAppState('active');
    now.mockRestore();
  };
  comeBackAfter(10);
  await waitMs(300);
  expect(screen.getByText('No groups yet')).toBeVisible();
  comeBackAfter(40);
  await waitFor(() => expect(screen.getByText('Strong together')).toBeVisible());
});

it('shows a message that arrives only after its writer has gone back', async () => {
  const backend = createDemoBackend();
  const Stack = createStack();
  const Screens = () => (
    <Stack.Navigator>
      <Stack.Screen name="Overview" component={CommunicationScreen} />
      <Stack.Screen name="ChatScreen" component={ChatScreen} />
    </Stack.Navigator>
  );
  await renderScreen(Screens, {backend});
  await screen.findByText('Invitation sent');
  await act(async () => navigationRef.navigate('ChatScreen'));
  fireEvent.changeText(await screen.findByTestId('ChatTextInput'), 'On the train');
  backend.faults.add({match: 'ChatInputSharedMessageSend', delay: 1000, times: 1});
  await userEvent.press(screen.getByTestId('ChatSendButton'));
  await act(async () => navigationRef.goBack());
  expect(await screen.findByText('On the train', {}, {timeout: 3000})).toBeVisible();
});
