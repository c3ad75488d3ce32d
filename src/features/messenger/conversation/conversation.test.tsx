import {act, fireEvent, screen, userEvent, waitFor, within} from '@testing-library/react-native';
import type {ComponentProps} from 'react';

import {navigationRef} from '@/core/navigation';
import {notifications} from '@/platform/notifications';
import {HoldItem} from '@/shared/hold-menu';
import {createDemoBackend} from '@demo/backend';
import {generateMessages, writeAsCoach} from '@demo/features/messenger';
import {renderScreen} from '@testing/renderScreen';
import {setAppState} from '@testing/setAppState';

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

/** Long enough for a request that must not be sent. In steps: what an answer brings is drawn, and sends more, when `act` ends. */
async function pass() {
  for (let step = 0; step < 5; step++) await act(() => new Promise(resolve => setTimeout(resolve, 100)));
}

/** From the newest entry. */
const scrollTo = (y: number) =>
  fireEvent.scroll(screen.getByTestId('ChatList'), {
    nativeEvent: {
      contentOffset: {x: 0, y},
      contentSize: {width: 390, height: 3000},
      layoutMeasurement: {width: 390, height: 600},
    },
  });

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

it('marks nothing as read that hasn’t come', async () => {
  const {backend, store, client, getUnread} = setUp();
  await renderScreen(ChatScreen, {backend});
  await waitFor(() => expect(getUnread()).toHaveLength(0));
  // An answer that is still on its way would bring the next message.
  await pass();
  setAppState('background');
  writeAsCoach(store, client, 'One more thing!');
  backend.faults.add({match: 'ChatList_Events', message: 'broken', times: 1});
  backend.faults.add({match: 'ChatList_Events', message: 'broken'});
  setAppState('active');
  await waitFor(() => expect(backend.faults.list).toHaveLength(1));
  await pass();
  expect(getUnread()).toHaveLength(1);
  backend.faults.clear();
  act(() => arrive());
  expect(await screen.findByText('One more thing!')).toBeVisible();
  await waitFor(() => expect(getUnread()).toHaveLength(0));
});

it('leaves unread what arrives while the client reads further up, until they come back down', async () => {
  const {backend, store, client, getUnread} = setUp();
  await renderScreen(ChatScreen, {backend});
  await screen.findByTestId('ChatList');
  await waitFor(() => expect(getUnread()).toHaveLength(0));
  scrollTo(900);
  writeAsCoach(store, client, 'One more thing!');
  act(() => arrive());
  expect(await screen.findByText('One more thing!')).toBeVisible();
  await pass();
  expect(getUnread()).toHaveLength(1);
  scrollTo(0);
  await waitFor(() => expect(getUnread()).toHaveLength(0));
});

it('marks what arrives in a coach’s open chat as read, until the coach marks a message as unread', async () => {
  const {backend, client} = setUp();
  const receive = async (body: string) => {
    const message = {...client.messages[0]!, id: body, isFromCoach: false, body, readAt: null};
    client.messages.unshift(message);
    act(() => arrive());
    expect(await screen.findByText(body, {includeHiddenElements: true})).toBeOnTheScreen();
    return message;
  };
  await renderScreen(ChatConversationScreen, {
    backend,
    account: 'coach@demo.test',
    params: {profileId: client.id},
    leadsTo: ['ClientInfoScreen'],
  });
  await screen.findByText(/How are your legs today/);
  const first = await receive('Hello?');
  await waitFor(() => expect(first.readAt).not.toBeNull());

  act(() => navigationRef.navigate('ClientInfoScreen', {profileId: client.id, name: ''}));
  const second = await receive('One more thing');
  await pass();
  expect(second.readAt).toBeNull();
  act(() => navigationRef.goBack());
  await waitFor(() => expect(second.readAt).not.toBeNull());

  const held = screen.UNSAFE_getAllByType(HoldItem).find(item => within(item).queryByText('Hello?'))!;
  const {items} = held.props as ComponentProps<typeof HoldItem>;
  act(() => items.find(({text}) => text === 'Mark as unread')!.onPress!());
  await waitFor(() => expect(first.readAt).toBeNull());
  await receive('Are you there?');
  await pass();
  expect(first.readAt).toBeNull();
});

it('lets a coach only read where the client’s chat is off', async () => {
  const {backend, client} = setUp();
  client.profile.settings!.chatEnabled = false;
  await renderScreen(ChatConversationScreen, {backend, account: 'coach@demo.test', params: {profileId: client.id}});
  expect(await screen.findByText('Chat is disabled in the client settings for this client')).toBeVisible();
  expect(screen.queryByTestId('ChatTextInput')).toBeNull();
});

it('goes back to the first message, each once, also after a page that didn’t come', async () => {
  const {backend, client} = setUp();
  client.activities = [];
  client.messages = client.messages.slice(0, 2);
  generateMessages(client, 30);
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

it('shows what comes in while an older page is on its way', async () => {
  const {backend, store, client} = setUp();
  client.activities = [];
  client.messages = client.messages.slice(0, 2);
  generateMessages(client, 30);
  await renderScreen(ChatScreen, {backend});
  await screen.findByText(/^30\. /);
  const list = screen.getByTestId('ChatList');
  backend.faults.add({match: 'ChatList_Events', delay: 3000, times: 1});
  await act(async () => (list.props as {onEndReached: () => void}).onEndReached());
  await pass(); // what is asked for at once travels together
  writeAsCoach(store, client, 'One more thing!');
  act(() => arrive());
  expect(await screen.findByText('One more thing!')).toBeVisible();
  expect((list.props.data as unknown[]).length).toBeLessThan(20);
});

it('keeps an older page that comes together with what is new', async () => {
  const {backend} = setUp();
  await renderScreen(ChatScreen, {backend});
  const list = await screen.findByTestId('ChatList');
  await pass();
  await act(async () => {
    (list.props as {onEndReached: () => void}).onEndReached();
    arrive();
  });
  await pass();
  expect((list.props.data as unknown[]).length).toBe(26);
  expect(screen.queryByText('Failed to load. Press to try again.')).toBeNull();
});

it('knows what others have deleted further up, save while one reads there', async () => {
  const {backend, client} = setUp();
  client.activities = [];
  client.messages = client.messages.slice(0, 2);
  generateMessages(client, 40);
  await renderScreen(ChatScreen, {backend});
  await screen.findByText(/^40\. /);
  const list = screen.getByTestId('ChatList');
  const getShown = () => list.props.data as {id: string}[];
  const getCount = () => getShown().length;
  const reachEnd = () => act(async () => (list.props as {onEndReached: () => void}).onEndReached());
  await reachEnd();
  await waitFor(() => expect(getCount()).toBe(26));
  scrollTo(1500);
  await reachEnd();
  await waitFor(() => expect(getCount()).toBe(39));

  const old = client.messages[20]!;
  old.archivedAt = old.createdAt;
  act(() => arrive());
  await pass();
  expect(getCount()).toBe(39);
  scrollTo(0);
  await waitFor(() => expect(getCount()).toBe(25));
  expect(getShown().some(({id}) => id === old.id)).toBe(false);
});

it('shows what is older than many deleted messages', async () => {
  const {backend, client} = setUp();
  client.activities = [];
  client.messages = client.messages.slice(0, 2);
  generateMessages(client, 40);
  for (const message of client.messages.slice(0, 30)) message.archivedAt = message.createdAt;
  await renderScreen(ChatScreen, {backend});
  const list = await screen.findByTestId('ChatList');
  await act(async () => (list.props as {onEndReached: () => void}).onEndReached());
  expect(await screen.findByText(/^10\. /)).toBeVisible();
});

it('takes the time of a deleted message away with it', async () => {
  const {backend, client} = setUp();
  client.activities = [];
  client.messages[0]!.createdByName = 'Somebody else';
  await renderScreen(ChatScreen, {backend});
  expect(await screen.findByText(/ - Somebody else$/)).toBeVisible();
  client.messages[0]!.archivedAt = client.messages[0]!.createdAt;
  act(() => arrive());
  await waitFor(() => expect(screen.queryByText(/ - Somebody else$/)).toBeNull());
});

it('says so where there are no videos', async () => {
  const {backend, client} = setUp();
  client.messages = client.messages.slice(0, 1);
  await renderScreen(ChatScreen, {backend});
  await userEvent.press(await screen.findByRole('button', {name: 'Filter'}));
  await userEvent.press(await screen.findByText('Show only video messages'));
  expect(await screen.findByText('No video messages yet')).toBeVisible();
});

it.each([
  ['something', true],
  ['nothing so far', false],
])('lets a coach mark as unread where the client has written %s', async (_case, hasWritten) => {
  const {backend, client} = setUp();
  client.activities = [];
  client.messages = client.messages.slice(0, 1);
  const readAt = new Date().toISOString();
  const question = {...client.messages[0]!, id: 'new', isFromCoach: false, body: 'Hello?', readAt};
  if (hasWritten) client.messages.unshift(question);
  await renderScreen(ChatConversationScreen, {backend, account: 'coach@demo.test', params: {profileId: client.id}});
  await screen.findByText(/How are your legs today/);
  const buttons = screen.queryAllByRole('button', {name: 'Mark as unread'});
  expect(buttons).toHaveLength(hasWritten ? 1 : 0);
  for (const button of buttons) fireEvent.press(button);
  await waitFor(() => expect(question.readAt).toBe(hasWritten ? null : readAt));
});

it.each([{message: 'broken'}, {field: 'events'}])('offers to try again after %j, and is no greeting', async failure => {
  const {backend} = setUp();
  backend.faults.add({match: 'ChatList_Events', ...failure, times: 1});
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
