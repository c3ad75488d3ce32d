/*
 * Renders the lesson screen against a demo backend and checks when a lesson is marked as viewed,
 * what happens to feedback when responses get lost, and how the audio player reacts. Requests are
 * recorded by replacing the backend's fetch, which has to happen before the screen opens. That
 * wrapper can fail a request before the backend sees it, while faults added to the backend make it
 * answer wrongly or not at all.
 */
import {act, fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';
import * as audio from 'expo-audio';

import {triggerRetry} from '@/core/retryTrigger';
import {createDemoBackend, type DemoBackend} from '@demo/backend';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';
import {waitMs} from '@testing/waitMs';

import {RichContentLessonScreen} from './RichContentLessonScreen';

/**
 * The mock lists the players it has created. The real module's types don't have this list, hence
 * the cast.
 */
const {players} = audio as unknown as typeof import('../../../../__mocks__/expo-audio');
const NEW = 'Why protein keeps you full';
const SEEN = 'Sleep like an athlete';

interface Options {
  backend?: DemoBackend;
  /** Passes the lesson, like a chat message. Otherwise only the id, like a notification. */
  isGiven?: boolean;
  account?: string;
}

/** Records the requests. Those for which `isLost` returns true fail. */
function watchRequests(backend: DemoBackend, isLost: (request: string) => boolean = () => false) {
  const requests: string[] = [];
  // Taken before fetch is replaced below, or the wrapper would call itself.
  const answer = backend.fetch.bind(backend);
  backend.fetch = async request => {
    // A request's body can be read only once, so this reads a clone and leaves the original for
    // the backend.
    const text = await request.clone().text();
    requests.push(text);
    // The request was already counted but doesn't reach the backend. fetch also rejects with a
    // TypeError when the network fails.
    if (isLost(text)) throw new TypeError('Network request failed');
    return answer(request);
  };
  return {countOf: (operation: string) => requests.filter(text => text.includes(operation)).length};
}

async function openLesson(name: string, {backend = createDemoBackend(), isGiven = false, account}: Options = {}) {
  // This is the object in the backend's store, so a test can see on it when the lesson is marked
  // as viewed.
  const lesson = backend.store().clients[0]!.lessons.find(one => one.name === name)!;
  const {id, category, message} = lesson;
  // Has no viewedAt, so the screen can't tell from it whether the lesson is new and depends on the
  // query.
  const given = {id, name, category, message, coverImage: null, attachments: []};
  await renderScreen(RichContentLessonScreen, {
    backend,
    account,
    params: isGiven ? {lesson: given} : {lessonId: id},
  });
  await screen.findByRole('header', {name});
  return {backend, lesson};
}

const SEND = 'SendRichLessonFeedback_Message';
const field = () => screen.getByLabelText(/Share your thoughts/);
/**
 * The newest message comes first, which the expected arrays below rely on.
 */
const getThoughts = ({store}: Pick<DemoBackend, 'store'>) =>
  store()
    .clients[0]!.messages.filter(({type, isFromCoach}) => type === 'lessonLink' && !isFromCoach)
    .map(({body}) => body);

const MARK = 'useLessonViewed_LessonMarkAsViewed(';
/**
 * Gives an unwanted request time to show up before a test counts the requests.
 */
const waitForRequests = () => waitMs(300);

it('marks a new lesson as viewed once the network is back', async () => {
  const backend = createDemoBackend();
  let isOffline = true;
  // The flag is read at each request, so clearing it later lets the next attempt through.
  const {countOf} = watchRequests(backend, text => isOffline && text.includes(MARK));
  const {lesson} = await openLesson(NEW, {backend, isGiven: true});
  // Three automatic attempts.
  await waitFor(() => expect(countOf(MARK)).toBe(3));
  await waitForRequests();
  isOffline = false;
  act(triggerRetry);
  await waitFor(() => expect(lesson.viewedAt).toBeTruthy());
});

it.each<[string, string, Options, number]>([
  ['a notification', SEEN, {}, 0],
  ['the chat', SEEN, {isGiven: true}, 0],
  ['a coach’s chat', NEW, {isGiven: true, account: 'coach@demo.test'}, 0],
  ['a notification', NEW, {}, 1],
])('opened from %s, marks "%s" as viewed only if it’s new to a client', async (_, name, options, marks) => {
  const backend = createDemoBackend();
  const {countOf} = watchRequests(backend);
  await openLesson(name, {backend, ...options});
  await waitForRequests();
  expect(countOf(MARK)).toBe(marks);
  // The case with an account is the coach, who gets no feedback field.
  expect(screen.queryAllByLabelText(/Share your thoughts/)).toHaveLength(options.account ? 0 : 1);
});

it('sends feedback once, even if the response is lost and the lesson is reopened', async () => {
  const backend = createDemoBackend();
  /** The network fails right after the message is sent. */
  let breaksOff = false;
  let isOffline = false;
  const {countOf} = watchRequests(backend, text => {
    // Once breaksOff is set, sending a message also cuts the connection, but only chat queries
    // fail from then on. The message itself still reaches the backend, while the check whether it
    // arrived can't be made.
    isOffline ||= breaksOff && text.includes(SEND);
    return isOffline && text.includes('ChatList_Events(');
  });
  const dropNextResponse = () => backend.faults.add({match: SEND, status: 0, times: 1});
  await openLesson(SEEN, {backend});
  // The response is lost but the chat can still be queried, so the message is found there and
  // counts as sent.
  dropNextResponse();
  fireEvent.changeText(field(), ' Lovely ');
  await press('Send');
  expect(await screen.findByText('Chat message sent')).toBeVisible();
  expect(field().props.value).toBe('');

  // This time the chat query fails as well. Nothing confirms the message, so the text stays in the
  // field.
  dropNextResponse();
  fireEvent.changeText(field(), 'And short');
  breaksOff = true;
  await press('Send');
  expect(await screen.findByText('Failed to send feedback')).toBeVisible();
  expect(field().props.value).toBe('And short');
  expect(countOf(SEND)).toBe(2);

  // The app restarts.
  screen.unmount();
  breaksOff = isOffline = false;
  await openLesson(SEEN, {backend});
  await waitFor(() => expect(field().props.value).toBe(''));
  // The text is stored once, so the field was emptied without sending it a second time.
  expect(getThoughts(backend)).toEqual(['And short', ' Lovely ']);
  // The same text is a new message. It's sent without loading the chat first.
  const chatRequests = countOf('ChatList_Events(');
  fireEvent.changeText(field(), 'And short');
  await press('Send');
  await waitFor(() => expect(getThoughts(backend)).toEqual(['And short', 'And short', ' Lovely ']));
  expect(countOf('ChatList_Events(')).toBe(chatRequests);
});

it('sends the same feedback again after a lost response if the field was cleared in between', async () => {
  const {backend} = await openLesson(SEEN);
  backend.faults.add({match: SEND, status: 0, times: 1});
  // With the chat query failing too, the app can't find out that the first message arrived.
  backend.faults.add({match: 'ChatList_Events', message: 'broken'});
  fireEvent.changeText(field(), 'Yes');
  await press('Send');
  expect(await screen.findByText('Failed to send feedback')).toBeVisible();
  backend.faults.clear();
  // Clearing the field deletes the draft, so the same word typed again is a new message and the
  // chat ends up with two.
  fireEvent.changeText(field(), '');
  fireEvent.changeText(field(), 'Yes');
  await press('Send');
  await waitFor(() => expect(getThoughts(backend)).toEqual(['Yes', 'Yes']));
});

describe('the audio player', () => {
  const open = async () => {
    // The list is shared between tests. Emptying it in place makes its first entry the player of
    // this test.
    players.splice(0);
    await openLesson('Ninety seconds of slow breathing');
    // While the sound is loading there is already a Play button, but a disabled one.
    await screen.findByRole('button', {name: 'Play', disabled: false});
    return players[0]!;
  };

  it('shows its state even if paused from outside, and appears on the lock screen once it plays', async () => {
    const player = await open();
    expect(player.lockScreen).toBeNull();
    await press('Play');
    await press('Pause');
    expect(player.playing).toBe(false);
    await press('Play');
    expect(player.lockScreen).toMatchObject({title: 'Ninety seconds of slow breathing'});
    expect(audio.setAudioModeAsync).toHaveBeenLastCalledWith(expect.objectContaining({interruptionMode: 'doNotMix'}));
    // Like a call, another player or the lock screen.
    act(() => player.pause());
    await press('Play');
    expect(player.playing).toBe(true);
  });

  it('skips 15 seconds, but not beyond the start or end', async () => {
    const player = await open();
    // Object.assign returns the player, so the expression goes on to pause it, after which the
    // screen shows the new duration.
    act(() => Object.assign(player, {duration: 61.5}) && player.pause());
    expect(screen.getByText('-01:01')).toBeVisible();
    // Each row has a button and the position in seconds it leads to. The last jump would go from
    // 60 to 75 but ends at the duration of 61.5.
    for (const [name, seconds] of [
      ['15 sec', 15],
      ['15 sec', 30],
      ['-15 sec', 15],
      ['15 sec', 30],
      ['15 sec', 45],
      ['15 sec', 60],
      ['15 sec', 61.5],
    ] as const) {
      await userEvent.press(screen.getByRole('button', {name}));
      // A jump is counted from the position on display, so each one has to land before the next
      // press.
      await waitFor(() => expect(player.currentTime).toBe(seconds));
    }
  });
});
