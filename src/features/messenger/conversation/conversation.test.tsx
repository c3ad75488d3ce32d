/*
 * Runs the chat screens of client and coach against a demo backend held in memory. A test changes
 * the store as if the other side had acted, calls notify to announce it, and then checks the
 * screen or the store, where readAt shows what the server was told. Faults make chosen requests
 * fail or wait. Since much here is about something not happening, waitForRequests gives an
 * unwanted request time to arrive before the check. The expected row counts build on a page size
 * of 13.
 */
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

/**
 * Replaced by the listener registered last; until a screen registers one, calling it does nothing.
 */
let notify = () => {};
jest.spyOn(notifications, 'onReceived').mockImplementation(listener => {
  notify = () => listener({type: 'newMessage'});
  return () => {};
});

const setUp = () => {
  const backend = createDemoBackend();
  const store = backend.store();
  const client = store.clients[0]!;
  // Reads the store on every call, so the result reflects what the server knows, even after a test
  // has replaced client.messages.
  const getUnread = () => client.messages.filter(({isFromCoach, readAt}) => isFromCoach && !readAt);
  return {backend, store, client, getUnread};
};

/** Long enough to detect an unwanted request. Split into steps, as `act` only renders at its end. */
async function waitForRequests() {
  for (let step = 0; step < 5; step++) await act(() => new Promise(resolve => setTimeout(resolve, 100)));
}

/** `y` is the distance from the newest message. */
const scrollTo = (y: number) =>
  fireEvent.scroll(screen.getByTestId('ChatList'), {
    nativeEvent: {
      contentOffset: {x: 0, y},
      contentSize: {width: 390, height: 3000},
      layoutMeasurement: {width: 390, height: 600},
    },
  });

it('marks visible messages as read, including new ones', async () => {
  const {backend, store, client, getUnread} = setUp();
  expect(getUnread()).toHaveLength(1);
  await renderScreen(ChatScreen, {backend});
  expect(await screen.findByText(/How are your legs today/)).toBeVisible();
  await waitFor(() => expect(getUnread()).toHaveLength(0));

  writeAsCoach(store, client, 'One more thing!');
  act(() => notify());
  expect(await screen.findByText('One more thing!')).toBeVisible();
  await waitFor(() => expect(getUnread()).toHaveLength(0));
});

it('doesn’t mark a message as read that failed to load', async () => {
  const {backend, store, client, getUnread} = setUp();
  await renderScreen(ChatScreen, {backend});
  await waitFor(() => expect(getUnread()).toHaveLength(0));
  // Wait for pending responses, which would contain the next message.
  await waitForRequests();
  setAppState('background');
  writeAsCoach(store, client, 'One more thing!');
  // The first fault is used up by one request, which leaves one in the list and so proves that the
  // app tried to load. The second has no limit and makes further tries fail too.
  backend.faults.add({match: 'ChatList_Events', message: 'broken', times: 1});
  backend.faults.add({match: 'ChatList_Events', message: 'broken'});
  setAppState('active');
  await waitFor(() => expect(backend.faults.list).toHaveLength(1));
  await waitForRequests();
  // Returning to the app isn't enough: without a response that contains the message, it stays
  // unread.
  expect(getUnread()).toHaveLength(1);
  backend.faults.clear();
  act(() => notify());
  expect(await screen.findByText('One more thing!')).toBeVisible();
  await waitFor(() => expect(getUnread()).toHaveLength(0));
});

it('doesn’t mark new messages as read until the client scrolls down to them', async () => {
  const {backend, store, client, getUnread} = setUp();
  await renderScreen(ChatScreen, {backend});
  await screen.findByTestId('ChatList');
  await waitFor(() => expect(getUnread()).toHaveLength(0));
  // Far beyond the 40 that still count as the bottom, so the new message is loaded but not seen.
  scrollTo(900);
  writeAsCoach(store, client, 'One more thing!');
  act(() => notify());
  expect(await screen.findByText('One more thing!')).toBeVisible();
  await waitForRequests();
  expect(getUnread()).toHaveLength(1);
  scrollTo(0);
  await waitFor(() => expect(getUnread()).toHaveLength(0));
});

it('marks new messages as read in a coach’s open chat, until the coach marks one as unread', async () => {
  const {backend, client} = setUp();
  const receive = async (body: string) => {
    // A copy of an existing message has the other fields filled. The body doubles as id, so each
    // call needs a different one. The same object goes into the store, so callers can watch its
    // readAt.
    const message = {...client.messages[0]!, id: body, isFromCoach: false, body, readAt: null};
    client.messages.unshift(message);
    act(() => notify());
    // Hidden elements are included because the second message arrives while another screen covers
    // the chat.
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
  await waitForRequests();
  expect(second.readAt).toBeNull();
  // Coming back is enough for a coach: the message was loaded meanwhile, so no further response is
  // needed.
  act(() => navigationRef.goBack());
  await waitFor(() => expect(second.readAt).not.toBeNull());

  const held = screen.UNSAFE_getAllByType(HoldItem).find(item => within(item).queryByText('Hello?'))!;
  const {items} = held.props as ComponentProps<typeof HoldItem>;
  act(() => items.find(({text}) => text === 'Mark as unread')!.onPress!());
  await waitFor(() => expect(first.readAt).toBeNull());
  // Marking as read applies to the whole conversation, so if this message triggered it, the first
  // one would lose its unread state.
  await receive('Are you there?');
  await waitForRequests();
  expect(first.readAt).toBeNull();
});

it('hides the coach’s input if the client’s chat is disabled', async () => {
  const {backend, client} = setUp();
  // Set before the chat is opened. The coach then reads the alert of ChatList and gets no text
  // field.
  client.profile.settings!.chatEnabled = false;
  await renderScreen(ChatConversationScreen, {backend, account: 'coach@demo.test', params: {profileId: client.id}});
  expect(await screen.findByText('Chat is disabled in the client settings for this client')).toBeVisible();
  expect(screen.queryByTestId('ChatTextInput')).toBeNull();
});

it('loads older messages without duplicates, even after a failed page', async () => {
  const {backend, client} = setUp();
  client.activities = [];
  client.messages = client.messages.slice(0, 2);
  // Two kept and 30 generated messages make 32, which load as 13, 26 and 32. Activities are
  // removed above because they would count as rows too.
  generateMessages(client, 30);
  await renderScreen(ChatScreen, {backend});
  expect(await screen.findByText(/^30\. /)).toBeVisible();
  const list = screen.getByTestId('ChatList');
  // Calls the list's handler directly, as no real layout or scrolling takes place here.
  const reachEnd = () => act(async () => (list.props as {onEndReached: () => void}).onEndReached?.());
  await reachEnd();
  await waitFor(() => expect(list.props.data).toHaveLength(26));
  backend.faults.add({match: 'ChatList_Events', message: 'broken', times: 1});
  await reachEnd();
  await userEvent.press(await screen.findByText('Failed to load. Press to try again.'));
  await waitFor(() => expect(list.props.data).toHaveLength(32));
  expect(new Set((list.props.data as {id: string}[]).map(({id}) => id)).size).toBe(32);
});

it('shows new messages while an older page is loading', async () => {
  const {backend, store, client} = setUp();
  client.activities = [];
  client.messages = client.messages.slice(0, 2);
  generateMessages(client, 30);
  await renderScreen(ChatScreen, {backend});
  await screen.findByText(/^30\. /);
  const list = screen.getByTestId('ChatList');
  // Applies to the next request, which is the one for the older page. Its 3 seconds are far longer
  // than the half second waited below.
  backend.faults.add({match: 'ChatList_Events', delay: 3000, times: 1});
  await act(async () => (list.props as {onEndReached: () => void}).onEndReached());
  await waitForRequests(); // simultaneous requests are batched
  writeAsCoach(store, client, 'One more thing!');
  act(() => notify());
  expect(await screen.findByText('One more thing!')).toBeVisible();
  // With the older page there would be at least 26 rows, so fewer than 20 shows that it hasn't
  // arrived.
  expect((list.props.data as unknown[]).length).toBeLessThan(20);
});

it('keeps an older page that arrives together with new messages', async () => {
  const {backend} = setUp();
  await renderScreen(ChatScreen, {backend});
  const list = await screen.findByTestId('ChatList');
  await waitForRequests();
  // Both requests start within one act, and neither answer may overwrite the other: 13 newest and
  // 13 older events remain.
  await act(async () => {
    (list.props as {onEndReached: () => void}).onEndReached();
    notify();
  });
  await waitForRequests();
  expect((list.props.data as unknown[]).length).toBe(26);
  expect(screen.queryByText('Failed to load. Press to try again.')).toBeNull();
});

it('removes deleted older messages, but not while the user is reading there', async () => {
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

  // Index 20 lies on the second page, which covers 13 to 25.
  const old = client.messages[20]!;
  old.archivedAt = old.createdAt;
  act(() => notify());
  await waitForRequests();
  expect(getCount()).toBe(39);
  scrollTo(0);
  // Down from 39: two pages of 13 less the deleted message. The third page is gone too.
  await waitFor(() => expect(getCount()).toBe(25));
  expect(getShown().some(({id}) => id === old.id)).toBe(false);
});

it('shows messages that are older than a page of deleted ones', async () => {
  const {backend, client} = setUp();
  client.activities = [];
  client.messages = client.messages.slice(0, 2);
  generateMessages(client, 40);
  // Deletes 40 down to 11, so number 10 is the newest one left. It is at index 30, on the third
  // page, although onEndReached is called once here.
  for (const message of client.messages.slice(0, 30)) message.archivedAt = message.createdAt;
  await renderScreen(ChatScreen, {backend});
  const list = await screen.findByTestId('ChatList');
  await act(async () => (list.props as {onEndReached: () => void}).onEndReached());
  expect(await screen.findByText(/^10\. /)).toBeVisible();
});

it('hides the time of a deleted message', async () => {
  const {backend, client} = setUp();
  client.activities = [];
  client.messages[0]!.createdByName = 'Somebody else';
  await renderScreen(ChatScreen, {backend});
  expect(await screen.findByText(/ - Somebody else$/)).toBeVisible();
  // The name is part of the time row, so that row has to go along with the bubble.
  client.messages[0]!.archivedAt = client.messages[0]!.createdAt;
  act(() => notify());
  await waitFor(() => expect(screen.queryByText(/ - Somebody else$/)).toBeNull());
});

it('shows an empty state if there are no videos', async () => {
  const {backend, client} = setUp();
  client.messages = client.messages.slice(0, 1);
  await renderScreen(ChatScreen, {backend});
  await userEvent.press(await screen.findByRole('button', {name: 'Filter'}));
  await userEvent.press(await screen.findByText('Show only video messages'));
  expect(await screen.findByText('No video messages yet')).toBeVisible();
});

it.each([
  ['yes', true],
  ['no', false],
])('shows "Mark as unread" only if the client has written: %s', async (_case, hasWritten) => {
  const {backend, client} = setUp();
  client.activities = [];
  client.messages = client.messages.slice(0, 1);
  // Read already, so a readAt of null at the end comes from the button.
  const readAt = new Date().toISOString();
  const question = {...client.messages[0]!, id: 'new', isFromCoach: false, body: 'Hello?', readAt};
  if (hasWritten) client.messages.unshift(question);
  await renderScreen(ChatConversationScreen, {backend, account: 'coach@demo.test', params: {profileId: client.id}});
  await screen.findByText(/How are your legs today/);
  const buttons = screen.queryAllByRole('button', {name: 'Mark as unread'});
  expect(buttons).toHaveLength(hasWritten ? 1 : 0);
  // Presses the button if there is one. In the other case the question isn't in the store and
  // keeps its readAt.
  for (const button of buttons) fireEvent.press(button);
  await waitFor(() => expect(question.readAt).toBe(hasWritten ? null : readAt));
});

// In one case the request as a whole fails, in the other just its events field. The fault applies
// a single time, so the retry succeeds.
it.each([{message: 'broken'}, {field: 'events'}])(
  'shows a retry button if the messages fail to load: %j',
  async failure => {
    const {backend} = setUp();
    backend.faults.add({match: 'ChatList_Events', ...failure, times: 1});
    await renderScreen(ChatScreen, {backend});
    fireEvent.press(await screen.findByText('Try again'));
    expect(await screen.findByText(/How are your legs today/)).toBeVisible();
  },
);

it.each([
  ['not-started@demo.test', 'Get ready'],
  ['basic@demo.test', 'Unlock chat and more'],
])('shows %s "%s" instead of the chat', async (account, text) => {
  // The account alone makes the difference, as no store is prepared here.
  await renderScreen(ChatScreen, {account, leadsTo: ['UpsellingScreen']});
  expect(await screen.findByText(text)).toBeVisible();
});
