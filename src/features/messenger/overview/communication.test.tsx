/*
 * Runs the communication tab against a demo backend. Each test prepares the store or adds faults
 * before rendering, then checks which content appears and how it reacts to notifications,
 * navigation and a return from the background. Faults and store changes belong to the backend
 * created in the test, so tests don't affect each other.
 */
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

/**
 * Replaced before each test. Calling it delivers a 'newMessage' notification to all current
 * subscribers.
 */
let notify = () => {};
beforeEach(() => {
  const listeners = new Set<() => void>();
  notify = () => listeners.forEach(listener => listener());
  // Each subscription gets its own wrapper, and the returned function removes exactly that one, so
  // unmounted screens are no longer notified.
  jest.spyOn(notifications, 'onReceived').mockImplementation(listener => {
    const notifyListener = () => listener({type: 'newMessage'});
    listeners.add(notifyListener);
    return () => listeners.delete(notifyListener);
  });
});

/**
 * Targets that the tab may navigate to. The tests recognize them by a text with the route's name
 * and params.
 */
const ROUTES = ['ChatScreen', 'GroupFeedScreen', 'GroupInvitationScreen', 'UpsellingScreen'];

function openTab(backend: DemoBackend, account?: string) {
  return renderScreen(CommunicationScreen, {backend, account, leadsTo: ROUTES});
}

it('shows the chat, the invitation and the group without marking messages as read', async () => {
  const backend = createDemoBackend();
  const client = backend.store().clients[0]!;
  await openTab(backend);
  expect(await screen.findByText('Invitation sent')).toBeVisible();
  expect(screen.getAllByRole('button')).toHaveLength(3);
  // The demo client starts with one unread message from the coach. It must still be unread here,
  // because opening the chat would have marked it as read.
  expect(client.messages.filter(({isFromCoach, readAt}) => isFromCoach && !readAt)).toHaveLength(1);

  writeAsCoach(backend.store(), client, 'One more thing!');
  // The new message exists only in the store until the notification makes the screen refetch.
  act(() => notify());
  expect(await screen.findByText('One more thing!')).toBeVisible();
  await userEvent.press(screen.getByText('Run club'));
  expect(await screen.findByText(/GroupInvitationScreen {"groupName":"Run club"/)).toBeVisible();
});

// Each row has a name, an account, a change to the backend and a text to expect. Together they
// cover the chat, the groups and the 'nothing' content with and without an error; the overview is
// covered by the test above.
it.each<[string, string, (backend: DemoBackend) => void, RegExp]>([
  ['the chat if there are no groups', 'no-groups@demo.test', () => {}, /Pick the plan up/],
  [
    'the chat if groups are hidden',
    'client@demo.test',
    backend => backend.store().coaches.forEach(coach => (coach.featureFlagMap = {hideClientGroupsMobile: true})),
    /How are your legs/,
  ],
  [
    'the chat if the groups fail to load',
    'client@demo.test',
    backend => backend.faults.add({match: 'CommunicationScreen_Data', message: 'broken'}),
    /How are your legs/,
  ],
  [
    'only the groups if chat is disabled',
    'client@demo.test',
    backend => {
      backend.store().clients[0]!.profile.settings!.chatEnabled = false;
    },
    /Strong together/,
  ],
  [
    'an error if chat is disabled and the groups fail to load',
    'client@demo.test',
    backend => {
      backend.store().clients[0]!.profile.settings!.chatEnabled = false;
      // Turns invitations into memberships. An invitation left over would make hasGroups true
      // despite the failing field, and the group list would appear instead of the error.
      backend.store().groups.forEach(({members}) => members.forEach(member => (member.status = 'active')));
      backend.faults.add({match: 'CommunicationScreen_Data', field: 'profile.clientGroups'});
    },
    /Try again/,
  ],
  [
    'an empty state without chat and groups',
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

it('shows the invitation and a retry button if the groups fail to load', async () => {
  const backend = createDemoBackend();
  // Only the field with the joined groups fails, and only once: the invitation from the same
  // response is still displayed, and the retry succeeds.
  backend.faults.add({match: 'useClientGroups_Groups', field: 'profile.clientGroups', times: 1});
  await openTab(backend);
  expect(await screen.findByText('Invitation sent')).toBeVisible();
  expect(screen.queryByText('Strong together')).toBeNull();
  await userEvent.press(screen.getByText('Try again'));
  expect(await screen.findByText('Strong together')).toBeVisible();
  expect(screen.queryByText('Try again')).toBeNull();
});

it('doesn’t close the chat when the first invitation arrives', async () => {
  const backend = createDemoBackend();
  const store = backend.store();
  // Needs an account that starts in the chat, since only an open chat is protected from being
  // replaced.
  const client = store.clients.find(({isWithoutGroups}) => isWithoutGroups)!;
  await openTab(backend, 'no-groups@demo.test');
  await screen.findByText(/Pick the plan up/);
  const [group] = store.groups;
  // Copies an existing member, so that all other fields are filled, and turns the copy into an
  // invitation for this client.
  const guest = {...group!.members[1]!, accountId: client.accountId, profileId: client.id, status: 'invited' as const};
  group!.members.push({...guest, id: 'guest'});
  // The listeners run with a clock that is one second ahead. The mock is removed right after, so
  // that the rest of the test uses the real time.
  const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 1000);
  act(() => notify());
  now.mockRestore();
  // Gives the refetch time to arrive. Without the wait, the check would pass even if the chat were
  // replaced a moment later.
  await waitMs(500);
  expect(screen.getByText(/Pick the plan up/)).toBeVisible();
  // Leaving the tab blurs it, which lets useStableContent adopt the overview. On return, the
  // invitation is visible.
  await act(async () => navigationRef.navigate('UpsellingScreen'));
  await act(async () => navigationRef.goBack());
  expect(await screen.findByText('Invitation sent')).toBeVisible();
});

it('opens the invitation from a notification once', async () => {
  const backend = createDemoBackend();
  const {id} = backend.store().groups.find(({name}) => name === 'Run club')!;
  // Renders the overview directly, because CommunicationScreen passes it no route.
  await renderScreen(ChatOverviewScreen, {backend, params: {clientGroupId: id}, leadsTo: ROUTES});
  expect(await screen.findByText(/GroupInvitationScreen {/)).toBeVisible();
  await act(async () => navigationRef.goBack());
  expect(await screen.findByText('Invitation sent')).toBeVisible();
  // A second opening would happen shortly after the focus returns, so wait before checking that
  // there is none.
  await waitMs(100);
  expect(screen.queryByText(/GroupInvitationScreen {/)).toBeNull();
});

it('refetches the groups if the app was in the background for more than 30 seconds', async () => {
  const backend = createDemoBackend();
  backend.store().groups.length = 0;
  // With chat available, an empty group list would lead to the chat instead of the empty state.
  for (const {profile} of backend.store().clients) profile.settings!.chatEnabled = false;
  await openTab(backend);
  await screen.findByText('No groups yet');
  // The groups of this backend were removed above, so take them from a new one.
  const {groups} = createDemoBackend().store();
  backend.store().groups.push(...groups);
  const start = Date.now();
  // Moves the clock only while the app becomes active. Seconds count from start, so the two calls
  // below stand for 10 and 40 seconds after it, not for 10 and 50.
  const returnAfter = (seconds: number) => {
    const now = jest.spyOn(Date, 'now').mockReturnValue(start + seconds * 1000);
    setAppState('active');
    now.mockRestore();
  };
  returnAfter(10);
  // Long enough for an unwanted refetch to show the groups.
  await waitMs(300);
  expect(screen.getByText('No groups yet')).toBeVisible();
  returnAfter(40);
  await waitFor(() => expect(screen.getByText('Strong together')).toBeVisible());
});

it('shows a message in the overview that is delivered after the user has left the chat', async () => {
  const backend = createDemoBackend();
  // Uses real screens instead of placeholder routes, because the chat has to send the message and
  // then be closed by going back.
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
  // Holds back the response for a second, so that the user leaves the chat while the message is
  // still being sent.
  backend.faults.add({match: 'ChatInputSharedMessageSend', delay: 1000, times: 1});
  await userEvent.press(screen.getByTestId('ChatSendButton'));
  await act(async () => navigationRef.goBack());
  // The timeout exceeds the delay of 1000 ms. The text can only come from the card's subtitle,
  // since the chat is closed.
  expect(await screen.findByText('On the train', {}, {timeout: 3000})).toBeVisible();
});
