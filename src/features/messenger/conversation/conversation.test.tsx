import {act, fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';

import {notifications} from '@/platform/notifications';
import {inventMessages, writeAsCoach} from '@demo/areas/messenger';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {ChatConversationScreen} from './ChatConversationScreen';
import {ChatScreen} from './ChatScreen';

let arrive = () => {};
jest.spyOn(notifications, 'onReceived').mockImplementation(listener => {
  arrive = () => listener({type: 'newMessage'});
  return () => {};
});

const setUp = () => {
  const backend = createDemoBackend();
  const store = backend.store();
  const client = store.clients[0]!;
  const getUnread = () => client.messages.filter(({isFromCoach, readAt}) => isFromCoach && !readAt);
  return {backend, store, client, getUnread};
};

it('marks as read what the client sees, also what arrives meanwhile', async () => {
  const {backend, store, client, getUnread} = setUp();
  expect(getUnread()).toHaveLength(1);
  await renderScreen(ChatScreen, {backend});
  expect(await screen.findByText(/How are your legs today/)).toBeVisible();
  await waitFor(() => expect(getUnread()).toHaveLength(0));

  writeAsCoach(store, client, 'One more thing!');
  act(() => arrive());
  expect(await screen.findByText('One more thing!')).toBeVisible();
  await waitFor(() => expect(getUnread()).toHaveLength(0));
});

it('leaves unread what arrives while the client reads further up, until they come back down', async () => {
  const {backend, store, client, getUnread} = setUp();
  await renderScreen(ChatScreen, {backend});
  const list = await screen.findByTestId('ChatList');
  await waitFor(() => expect(getUnread()).toHaveLength(0));
  const scrollTo = (y: number) =>
    fireEvent.scroll(list, {
      nativeEvent: {
        contentOffset: {x: 0, y},
        contentSize: {width: 390, height: 3000},
        layoutMeasurement: {width: 390, height: 600},
      },
    });
  scrollTo(900);
  writeAsCoach(store, client, 'One more thing!');
  act(() => arrive());
  expect(await screen.findByText('One more thing!')).toBeVisible();
  expect(getUnread()).toHaveLength(1);
  scrollTo(0);
  await waitFor(() => expect(getUnread()).toHaveLength(0));
});

it('leaves what a coach sees unread', async () => {
  const {backend, client} = setUp();
  client.messages.unshift({...client.messages[0]!, id: 'new', isFromCoach: false, body: 'Hello?', readAt: null});
  await renderScreen(ChatConversationScreen, {backend, account: 'coach@demo.test', params: {profileId: client.id}});
  expect(await screen.findByText('Hello?')).toBeVisible();
  expect(client.messages[0]!.readAt).toBeNull();
});

it('goes back to the first message, each once, also after a page that didn’t come', async () => {
  const {backend, client} = setUp();
  client.activities = [];
  client.messages = client.messages.slice(0, 2);
  inventMessages(client, 30);
  await renderScreen(ChatScreen, {backend});
  expect(await screen.findByText(/^30\. /)).toBeVisible();
  const list = screen.getByTestId('ChatList');
  const reachEnd = () => act(async () => (list.props as {onEndReached: () => void}).onEndReached?.());
  await reachEnd();
  await waitFor(() => expect(list.props.data).toHaveLength(26));
  backend.faults.add({match: 'ChatList_Events', message: 'broken', times: 1});
  await reachEnd();
  await userEvent.press(await screen.findByText('Failed to load. Press to try again.'));
  await waitFor(() => expect(list.props.data).toHaveLength(32));
  expect(new Set((list.props.data as {id: string}[]).map(({id}) => id)).size).toBe(32);
});

it('offers to try again when it doesn’t load, and is no greeting then', async () => {
  const {backend} = setUp();
  backend.faults.add({match: 'ChatList_Events', message: 'broken', times: 2});
  await renderScreen(ChatScreen, {backend});
  fireEvent.press(await screen.findByText('Try again'));
  expect(await screen.findByText(/How are your legs today/)).toBeVisible();
});

it.each([
  ['not-started@demo.test', 'Get ready'],
  ['basic@demo.test', 'Unlock chat and more'],
])('shows %s what there is instead', async (account, text) => {
  await renderScreen(ChatScreen, {account, leadsTo: ['UpsellingScreen']});
  expect(await screen.findByText(text)).toBeVisible();
});
