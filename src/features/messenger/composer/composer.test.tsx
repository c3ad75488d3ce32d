/*
 * Tests the composer on whole chat screens against a demo backend, mainly what happens to a
 * message when its response is refused, late or lost. The rule behind most cases is that the
 * user's input is never lost and a message is never sent twice. After a lost response the app
 * looks for the message among the chat's events, so tests that break ChatList_Events as well leave
 * the outcome unknown. Assertions compare the field, the shared draft and the messages in the
 * backend's store.
 */
import {StackActions} from '@react-navigation/native';
import {act, fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';

import {navigationRef} from '@/core/navigation';
import {localFiles} from '@/platform/localFiles';
import type {FileUpload} from '@/platform/localFiles.types';
import {createDemoBackend} from '@demo/backend';
import {writeAsCoach} from '@demo/features/messenger';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';
import {waitMs} from '@testing/waitMs';

import type {ChatAiAssistantProps} from '../coach/ChatAiAssistant';
import {ChatConversationScreen} from '../conversation/ChatConversationScreen';
import {ChatScreen} from '../conversation/ChatScreen';
import {type ChatAISuggestion, openDraft} from '../model/draft';

/** Simulates the "Copy" button of the suggestions panel. */
let mockCopy: ChatAiAssistantProps['onUserMessage'] | undefined;
// Jest moves this call above the imports and lets its factory use outer variables only if their
// names begin with "mock", hence the name mockCopy.
jest.mock('../coach/ChatAiAssistant', () => ({
  ChatAiAssistant: ({onUserMessage}: ChatAiAssistantProps) => {
    // Replaced on each render, so a test calls the callback of the latest render.
    mockCopy = onUserMessage;
    return null;
  },
}));

// The file functions have no behaviour here until a test or beforeEach provides one.
jest.mock('@/platform/localFiles', () => ({localFiles: {upload: jest.fn(), read: jest.fn(), getSize: jest.fn()}}));

const photo = {uri: 'file:///squat.jpg', type: 'image', previewUrl: 'file:///squat.jpg'} as const;

beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation();
  // Sends a small body to the given address with fetch and returns the HTTP status, so uploads
  // still pass through a request.
  jest.mocked(localFiles.upload).mockImplementation(async ({url, contentType}: FileUpload) => {
    const body = new TextEncoder().encode('a file');
    return (await fetch(url, {method: 'PUT', headers: {'Content-Type': contentType}, body})).status;
  });
});

/**
 * Opens the chat of the first client and returns the means to type, send and inspect the result.
 * It waits for an existing message, so that tests start with the conversation loaded.
 */
async function openChat(account?: string) {
  const backend = createDemoBackend();
  const client = backend.store().clients[0]!;
  // New messages are put at the front of the list. With 5 before and 7 now, getSent takes the
  // first 2 and reverses them. Each becomes its text followed by its attachment kinds, so a memo
  // without text reads ",audio".
  const before = client.messages.length;
  await renderScreen(ChatScreen, {backend, account});
  const field = await screen.findByTestId('ChatTextInput');
  await screen.findByText(/How are your legs today/);
  return {
    backend,
    client,
    field,
    draft: openDraft(client.id),
    // Replaces the whole text, like an edit that ends with this content; it doesn't append.
    type: (text: string) => fireEvent.changeText(field, text),
    send: () => userEvent.press(screen.getByTestId('ChatSendButton')),
    /** Oldest first. */
    getSent: () =>
      client.messages
        .slice(0, client.messages.length - before)
        .map(({body, attachments}) => [body, ...(attachments ?? []).map(({kind}) => kind)].join())
        .reverse(),
  };
}

const notSent = /message not sent/;

it('keeps text typed while a message is being sent, even if sending fails', async () => {
  const {backend, field, type, send, getSent} = await openChat();
  // The delay keeps the first message in flight while the second text is typed.
  backend.faults.add({match: 'ChatInputSharedMessageSend', delay: 100, times: 1});
  type('First');
  await send();
  type('Second');
  await waitFor(() => expect(getSent()).toEqual(['First']));
  // The first text left the field when sending began, so its success must not clear what was typed
  // since.
  expect(field.props.value).toBe('Second');

  await waitFor(() => expect(screen.getByTestId('ChatSendButton')).toBeEnabled());
  backend.faults.add({match: 'ChatInputSharedMessageSend', delay: 100, message: 'refused', times: 1});
  await send();
  type('Third');
  expect(await screen.findByText(notSent)).toBeVisible();
  // The refused text returns in front of the newer one, on a line of its own, so the order of
  // writing is kept.
  expect(field.props.value).toBe('Second\nThird');
  await send();
  await waitFor(() => expect(getSent()).toEqual(['First', 'Second\nThird']));
  expect(screen.queryByText(notSent)).toBeNull();
});

// In both cases the server has stored the message, but the app can't tell from the response:
// either none arrives, or it lacks the message field.
it.each([
  ['is lost', {status: 0}],
  ['has no message', {field: 'message'}],
])('sends a message once if the response %s', async (_case, fault) => {
  const {backend, draft, field, type, send, getSent} = await openChat();
  const lose = (match: string) => backend.faults.add({match, ...fault, times: 1});
  lose('ChatInputSharedMessageSend');
  type('Hello');
  await send();
  // Sending ends without an error because the app can find the message in the chat's events.
  await waitFor(() => expect(draft.read().sending).toBeNull());
  expect(field.props.value).toBe('');
  expect(await screen.findByText('Hello')).toBeVisible();
  expect(screen.queryByText(notSent)).toBeNull();

  lose('ChatInputSharedMessageSend');
  // Now the search fails too, so the app must report the message as not sent and keep its text.
  backend.faults.add({match: 'ChatList_Events', message: 'broken'});
  type('Are you there?');
  await send();
  expect(await screen.findByText(notSent)).toBeVisible();
  backend.faults.clear();
  // The field still holds the text of uncertain fate, and a line is added to it. On the next
  // attempt the first part turns out to have arrived, so just the added line is sent.
  type(`${field.props.value}\nIt’s me`);
  await send();
  await waitFor(() => expect(getSent()).toEqual(['Hello', 'Are you there?', 'It’s me']));
});

it('finds a message behind newer ones after a lost response', async () => {
  const {backend, client, field, type, send, getSent} = await openChat();
  backend.faults.add({match: 'ChatInputSharedMessageSend', status: 0, times: 1});
  backend.faults.add({match: 'ChatList_Events', status: 0, times: 1});
  type('Hello');
  await send();
  expect(await screen.findByText(notSent)).toBeVisible();
  // Pushes the lost message behind 20 newer ones, so looking at the latest few messages wouldn't
  // find it.
  for (let count = 0; count < 20; count++) writeAsCoach(backend.store(), client, `Answer ${count}`);
  await send();
  await waitFor(() => expect(field.props.value).toBe(''));
  await waitFor(() => expect(screen.getByTestId('ChatTextInput')).toBeVisible());
  // A second "Hello" would mean that the search gave up too early and the message was sent again.
  expect(getSent().filter(text => text === 'Hello')).toHaveLength(1);
  expect(await screen.findByText('Answer 19')).toBeVisible();
});

it('sends a new text while the status of the previous message is unknown', async () => {
  const {backend, type, send, getSent} = await openChat();
  backend.faults.add({match: 'ChatInputSharedMessageSend', status: 0, times: 1});
  // Without times, the fault stays for the whole test, so the fate of "Hello" is never cleared up.
  // A different text must go out regardless.
  backend.faults.add({match: 'ChatList_Events', message: 'broken'});
  type('Hello');
  await send();
  expect(await screen.findByText(notSent)).toBeVisible();
  type('Good morning');
  await send();
  await waitFor(() => expect(getSent()).toEqual(['Hello', 'Good morning']));
});

it('sends the same text again after a lost response if the field was cleared in between', async () => {
  const {backend, draft, field, type, send, getSent} = await openChat();
  backend.faults.add({match: 'ChatInputSharedMessageSend', status: 0, times: 1});
  backend.faults.add({match: 'ChatList_Events', message: 'broken'});
  type('Yes');
  await send();
  expect(await screen.findByText(notSent)).toBeVisible();
  expect(field.props.value).toBe('Yes');
  // Clearing the field ends the link to the uncertain message. The same word typed again is then a
  // new message, which is why two are expected.
  type('');
  backend.faults.clear();
  type('Yes');
  await send();
  await waitFor(() => expect(draft.read().sending).toBeNull());
  expect(getSent()).toEqual(['Yes', 'Yes']);
});

it('shows a failed message with the client’s name after the coach has left the chat, until dismissed or reopened', async () => {
  const backend = createDemoBackend();
  const client = backend.store().clients[1]!;
  // The name passed to the screen deliberately differs from the client's own, which is the one the
  // error message has to show.
  const params = {profileId: client.id, name: 'Maja'};
  await renderScreen(ChatConversationScreen, {
    backend,
    account: 'coach@demo.test',
    params,
    leadsTo: ['ClientInfoScreen'],
  });
  fireEvent.changeText(await screen.findByTestId('ChatTextInput'), 'Well done!');
  backend.faults.add({match: 'ChatInputSharedMessageSend', delay: 200, message: 'refused'});
  // Leaves during the 200 ms before the refusal, then waits until the text is back in the draft.
  // The fault has no times, so this works for both attempts.
  const failAfterLeaving = async () => {
    await userEvent.press(screen.getByTestId('ChatSendButton'));
    await act(async () => navigationRef.navigate('ClientInfoScreen', params));
    await waitFor(() => expect(openDraft(client.id).read()).toMatchObject({sending: null, text: 'Well done!'}));
  };
  await failAfterLeaving();
  await waitMs(5500); // longer than other toasts
  expect(screen.getByText(/^Ida Novak Error .*message not sent/)).toBeVisible();
  await press('Close');
  await waitFor(() => expect(screen.queryByText(notSent)).toBeNull());
  act(() => navigationRef.goBack());
  await failAfterLeaving();
  expect(await screen.findByText(notSent)).toBeVisible();
  // Going back to the chat is enough to hide the message, since the text is there to be seen
  // again.
  act(() => navigationRef.goBack());
  await waitFor(() => expect(screen.queryByText(notSent)).toBeNull());
});

it('hides the failure on the next attempt if the coach has reopened the chat while sending', async () => {
  const backend = createDemoBackend();
  const client = backend.store().clients[1]!;
  const params = {profileId: client.id, name: 'Maja'};
  await renderScreen(ChatConversationScreen, {backend, account: 'coach@demo.test', params});
  fireEvent.changeText(await screen.findByTestId('ChatTextInput'), 'Well done!');
  backend.faults.add({match: 'ChatInputSharedMessageSend', delay: 500, message: 'refused', times: 1});
  await press('Send');
  // Replaces the screen while the request is still open, so the refusal arrives at a screen that
  // didn't start the sending.
  act(() => navigationRef.dispatch(StackActions.replace('TestedScreen', params)));
  expect(await screen.findByText(notSent)).toBeVisible();
  await press('Send');
  await waitFor(() => expect(client.messages[0]!.body).toBe('Well done!'));
  // The new screen must be able to remove an error that belongs to an attempt begun by the old
  // one.
  await waitFor(() => expect(screen.queryByText(notSent)).toBeNull());
});

it('removes files from the draft that the phone has deleted, and shows which', async () => {
  const {client, draft} = await openChat();
  const lost = {...photo, uri: 'file:///lost.jpg'};
  act(() => draft.change({text: 'Look!', attachment: lost, queuedMedia: [photo], memoUri: 'file:///memo.m4a'}));
  // Leaving and reopening the chat makes it check the files of a draft that already exists.
  screen.unmount();
  // A size of null means that the file is gone. Here that holds for the lost photo and the memo,
  // while the queued photo still has 10 bytes.
  jest.mocked(localFiles.getSize).mockImplementation(async uri => (uri === photo.uri ? 10 : null));
  await openChat();
  expect(await screen.findByText(/^The photo you had added is no longer/)).toBeVisible();
  expect(screen.getByText(/^The voice memo you had recorded is no longer/)).toBeVisible();
  // The surviving photo moves up from the queue to take the place of the lost attachment.
  expect(openDraft(client.id).read()).toMatchObject({text: 'Look!', attachment: photo, queuedMedia: [], memoUri: null});
});

it('sends a memo separately, and a photo only once after a lost response', async () => {
  const {backend, field, draft, type, send, getSent} = await openChat();
  type('Is this deep enough?');
  act(() => draft.change({attachment: photo, memoUri: 'file:///memo.m4a'}));
  // The memo's "Send" button ignores taps right after "Stop".
  await waitFor(async () => {
    // Two buttons are called "Send": the message's comes first and the memo's second. Pressing is
    // repeated until the memo has left the draft.
    await userEvent.press(screen.getAllByRole('button', {name: 'Send'})[1]!);
    expect(draft.read().memoUri).toBeNull();
  });
  await waitFor(() => expect(draft.read().sending).toBeNull());
  expect(getSent()).toEqual([',audio']);
  // Sending the memo leaves the text and the photo in the draft.
  expect(field.props.value).toBe('Is this deep enough?');

  // With both the response and the search lost, the app can't know that the photo has arrived, so
  // it keeps it. The second attempt must discover this and not send it again.
  backend.faults.add({match: 'ChatInputSharedMessageSend', status: 0, times: 1});
  backend.faults.add({match: 'ChatList_Events', status: 0, times: 1});
  await send();
  expect(await screen.findByText(notSent)).toBeVisible();
  expect(draft.read().attachment).toEqual(photo);
  await send();
  await waitFor(() => expect(draft.read()).toMatchObject({sending: null, attachment: null, text: ''}));
  expect(getSent()).toEqual([',audio', 'Is this deep enough?,image']);
});

it('shares the draft between two open chats and sends it once', async () => {
  const backend = createDemoBackend();
  const {messages} = backend.store().clients[0]!;
  const TwoChats = () => (
    <>
      <ChatScreen />
      <ChatScreen />
    </>
  );
  await renderScreen(TwoChats, {backend});
  await waitFor(() => expect(screen.getAllByTestId('ChatTextInput')).toHaveLength(2));
  const [upper, lower] = screen.getAllByTestId('ChatTextInput');
  fireEvent.changeText(upper!, 'Only once');
  expect(lower!.props.value).toBe('Only once');
  const [send, otherSend] = screen.getAllByTestId('ChatSendButton');
  // Both buttons are pressed without waiting. The chats share one draft, so the second press must
  // notice that its content is already on its way.
  fireEvent.press(send!);
  fireEvent.press(otherSend!);
  await waitFor(() => expect(lower!.props.value).toBe(''));
  await waitFor(() => expect(messages.filter(({body}) => body === 'Only once')).toHaveLength(1));
});

it('counts a client’s characters as graphemes', async () => {
  const {type} = await openChat();
  // Each emoji has 4 UTF-16 units but is one grapheme. The 5916 units get past the length
  // shortcut, yet 1479 graphemes are one short of the warning, so the 21 left aren't shown.
  type('👍🏽'.repeat(1479));
  expect(screen.queryByText('21')).toBeNull();
  // Exactly at the limit, 0 are left and sending is still allowed; one more gives -1 and disables
  // the button.
  type('👍🏽'.repeat(1500));
  expect(screen.getByText('0')).toBeVisible();
  expect(screen.getByTestId('ChatSendButton')).toBeEnabled();
  type('👍🏽'.repeat(1501));
  expect(screen.getByText('-1')).toBeVisible();
  expect(screen.getByTestId('ChatSendButton')).toBeDisabled();
});

it('removes a suggestion once it is sent, but not if the copied text was cleared', async () => {
  const backend = createDemoBackend();
  const client = backend.store().clients[0]!;
  // The composer renders the suggestions panel only with this status, and without the panel there
  // is no callback to copy with.
  client.profile.settings!.chatAISuggestionsStatus = 'accepted';
  const suggestion = client.suggestions[0] as ChatAISuggestion;
  await renderScreen(ChatConversationScreen, {backend, account: 'coach@demo.test', params: {profileId: client.id}});
  const field = await screen.findByTestId('ChatTextInput');
  // Copies the suggestion as the panel would, then edits the field. Passing an empty text clears
  // it, which also discards the link to the suggestion.
  const copyAndWrite = (text: string) => {
    act(() => mockCopy?.({message: 'Great week!', suggestion}));
    expect(field.props.value).toBe('Great week!');
    fireEvent.changeText(field, text);
  };
  const sendText = async (text: string) => {
    fireEvent.changeText(field, text);
    await userEvent.press(screen.getByTestId('ChatSendButton'));
    // The newest message is the first in the list.
    await waitFor(() => expect(client.messages[0]?.body).toBe(text));
    await waitFor(() => expect(openDraft(client.id).read().sending).toBeNull());
  };
  const count = client.suggestions.length;
  copyAndWrite('');
  await sendText('My own words');
  expect(client.suggestions).toHaveLength(count);
  copyAndWrite('Great week, Maja!');
  // The copied text was changed but never emptied, so the message still counts as using the
  // suggestion, and one fewer remains.
  await sendText('Great week, dear Maja!');
  expect(client.suggestions).toHaveLength(count - 1);
});

it('disables the input until the coaching has started', async () => {
  await renderScreen(ChatScreen, {account: 'not-started@demo.test'});
  // The disabled composer is hidden from screen readers, so the query has to include hidden
  // elements to find the field.
  expect(await screen.findByTestId('ChatTextInput', {includeHiddenElements: true})).toHaveProp('editable', false);
});
