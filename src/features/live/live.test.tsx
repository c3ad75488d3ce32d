/*
 * Runs the live session screens and the banner widget against a demo backend, with the video
 * channel, streaming fetch and media permissions mocked. The mocked video and the tests share one
 * phone object: the mock records there what the device sends and whether it has joined, and the
 * tests use it to make a join fail or to play channel events. The tests also change the backend's
 * stored session directly and read it back to see what the server has carried out. Faults, dropped
 * responses and held requests imitate a bad network, and have to be set up before the action they
 * should affect.
 */
import {StackActions} from '@react-navigation/native';
import {act, fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';
import {addDays} from 'date-fns';

import {navigationRef} from '@/core/navigation';
import type {CreateLiveVideo, LiveVideoOptions} from '@/platform/liveVideo.types';
import {notifications} from '@/platform/notifications';
import {createDemoBackend} from '@demo/backend';
import {chooseDate} from '@testing/chooseDate';
import {dropRequest} from '@testing/dropRequest';
import {dropResponse} from '@testing/dropResponse';
import {holdRequest} from '@testing/holdRequest';
import {interceptMutation} from '@testing/interceptMutation';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';
import {setAppState} from '@testing/setAppState';
import {waitMs} from '@testing/waitMs';

import {ScheduleLiveScreen} from './schedule/ScheduleLiveScreen';
import {LiveSessionScreen} from './session/LiveSessionScreen';
import {LiveSessionWidget} from './widget/LiveSessionWidget';

/**
 * Jest hoists jest.mock above the imports and rejects a factory that uses outer variables, unless
 * their names begin with "mock". The mock reads this object only when a video is created, so it is
 * initialized by then. The same goes for sendEvent: it is undefined until a screen has created a
 * video.
 */
const mockPhone = {
  sendEvent: undefined as unknown as LiveVideoOptions['onEvent'],
  /** What this device sends to the channel. */
  publishes: {sound: false, picture: false},
  isJoined: false,
  isConnected: false,
  joinFails: 0,
};
/**
 * The same object under a shorter name. Its state has to be changed in place, because a new object
 * would no longer be the one the mock writes to.
 */
const phone = mockPhone;

jest.mock('@/platform/liveVideoStub', () => ({
  createLiveVideo: (async ({onCamera, onEvent}) => {
    // Shared by creation and release. That works because setPublishing replaces the publishes
    // object as a whole and doesn't change this one.
    const nothing = {sound: false, picture: false};
    // If a second video is created, events go to its listener from then on.
    Object.assign(mockPhone, {sendEvent: onEvent, publishes: nothing});
    // The timer makes onCamera run in a later task, not while the caller is still waiting for the
    // video to be created.
    setTimeout(() => onCamera(true));
    return {
      isConnected: mockPhone.isConnected,
      join: async () => {
        // The comparison uses the value before the decrement. With joinFails at 1, the first join
        // sees 1 and throws, the second sees 0 and succeeds.
        if (mockPhone.joinFails-- > 0) throw new Error('Could not join the channel');
        mockPhone.isJoined = true;
      },
      // Leaving doesn't clear isJoined in this mock, but release does. Tests that wait for false
      // after closing therefore check that the video was released, not just left.
      leave: () => undefined,
      setPublishing: publishes => Object.assign(mockPhone, {publishes}),
      setAudioEnabled: () => undefined,
      switchCamera: () => undefined,
      release: () => Object.assign(mockPhone, {isJoined: false, publishes: nothing}),
      Video: () => null,
    };
  }) satisfies CreateLiveVideo,
}));
// Looks up the global fetch on each call, not once at load, so a fetch that is replaced later is
// used here too.
jest.mock('@/platform/streamingFetch', () => ({
  streamingFetch: (input: string, init: RequestInit) => globalThis.fetch(input, init),
}));
// Both permissions are granted without a dialog, so the coach's screen can go on to send sound and
// picture.
jest.mock('@/platform/mediaPermissions', () => {
  const permission = {request: async () => ({granted: true})};
  return {cameraPermission: permission, microphonePermission: permission};
});

/**
 * Passed as the account by tests that act as the coach. The client tests leave the account out.
 */
const coach = 'coach@demo.test';

/**
 * The tests rely on live being the stored session itself: changing it changes the server's data,
 * and reading it shows what the mutations did. A session that isn't running has no startAt yet; a
 * running one also needs a token and a channel name.
 */
function prepare({isRunning = false} = {}) {
  const backend = createDemoBackend();
  const live = backend.store().liveSessions[0]!;
  if (isRunning) Object.assign(live, {startAt: new Date().toISOString(), token: 'token', channelName: 'channel'});
  return {backend, live, params: {liveSessionId: live.id}};
}

/** Holds the next request with this mutation until `release` is called. */
function holdMutation(mutation: string) {
  // isHeld turns true once the request has arrived here. Until then release does nothing, so a
  // test has to wait for isHeld before it can rely on release to let the request through.
  const held = {isHeld: false, release: () => {}};
  interceptMutation(mutation, async send => {
    await new Promise<void>(resolve => Object.assign(held, {isHeld: true, release: resolve}));
    return send();
  });
  // Callers must keep the object and not destructure release early, because the function is
  // replaced when the request arrives.
  return held;
}

/**
 * Passes at once if the phone is still joined. To prove a rejoin, isJoined must have become false
 * first.
 */
const isOnAir = () => waitFor(() => expect(phone.isJoined).toBe(true));

beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(console, 'error').mockImplementation();
  // publishes and sendEvent aren't reset here because creating a video sets both.
  Object.assign(phone, {isJoined: false, isConnected: false, joinFails: 0});
});

describe('coach', () => {
  it('sends no sound or video that is switched off, and nothing from the background', async () => {
    const {backend, live, params} = prepare();
    await renderScreen(LiveSessionScreen, {backend, params, account: coach});
    // Switched off before the start, so the sound has to stay off both when the session begins and
    // after the return from the background.
    await userEvent.press(await screen.findByRole('switch', {name: 'Microphone'}));
    await press('Start Live');
    await isOnAir();
    expect(live.startAt).toBeTruthy();
    expect(phone.publishes).toEqual({sound: false, picture: true});
    setAppState('background');
    expect(phone.publishes).toEqual({sound: false, picture: false});
    // Coming back restores what the switches say, not everything: the picture returns, the sound
    // stays off.
    setAppState('active');
    expect(phone.publishes).toEqual({sound: false, picture: true});
  });

  it('shows an error if another coach has scheduled a session meanwhile', async () => {
    const {backend, live} = prepare();
    // Without a liveSession the form opens as for a new session, although the backend already has
    // one for this coach. The check in create finds it and throws before anything is sent.
    const params = {coachId: live.coachId!, coachInitials: 'ED'};
    await renderScreen(ScheduleLiveScreen, {backend, params, account: coach});
    fireEvent.changeText(await screen.findByLabelText('Live session name'), 'Ask me anything');
    await press(/^Schedule for/);
    // A time in the future is kept on submit. A past one would be raised to the current time.
    const tomorrow = addDays(new Date(), 1);
    chooseDate(tomorrow);
    chooseDate(tomorrow);
    await press('Confirm');
    expect(await screen.findByText('A Live session is already scheduled')).toBeVisible();
    // Comparing with the original session shows that none was added next to it and that it wasn't
    // replaced.
    expect(backend.store().liveSessions.filter(({coachId}) => coachId === live.coachId)).toEqual([live]);
  });

  it('schedules and renames a session once despite lost responses and a reopened form', async () => {
    const {backend, live} = prepare();
    const {liveSessions} = backend.store();
    const {coachId} = live;
    // Frees the coach's only slot, since create refuses while a session exists. Splicing removes
    // the session from the stored array itself.
    liveSessions.splice(liveSessions.indexOf(live), 1);
    const getPlanned = () => liveSessions.filter(session => session.coachId === coachId);
    const params = {coachId, coachInitials: 'ED'};
    await renderScreen(ScheduleLiveScreen, {backend, params, account: coach, leadsTo: ['Elsewhere']});
    const openForm = (changed: object) =>
      act(() => navigationRef.dispatch(StackActions.push('TestedScreen', {...params, ...changed})));
    const isClosed = () => waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('Elsewhere'));
    // Puts another screen at the bottom of the stack, so that a form pushed on top has somewhere
    // to close to, and isClosed can recognize it by the route name.
    act(() => navigationRef.dispatch(StackActions.replace('Elsewhere')));
    openForm({});
    fireEvent.changeText(await screen.findByLabelText('Live session name'), 'Ask me anything');
    await press(/^Schedule for/);
    const tomorrow = addDays(new Date(), 1);
    chooseDate(tomorrow);
    chooseDate(tomorrow);
    // Together these two make the first create request wait for release, then reach the backend
    // without its response getting back.
    dropResponse('createLiveSession');
    const release = holdRequest('createLiveSession');
    await press('Confirm');
    // The form can be left without a question here, because unsaved changes aren't guarded while a
    // save is running.
    act(() => navigationRef.goBack());
    await isClosed();
    openForm({});
    expect(await screen.findByRole('button', {name: 'Confirm'})).toBeDisabled();
    // The reopened form has to notice that the earlier save went through: it closes without
    // another press, and a single session is stored.
    release();
    await isClosed();
    expect(getPlanned()).toMatchObject([{name: 'Ask me anything'}]);

    // With a session passed in, the form renames it and leaves its time alone.
    openForm({liveSession: getPlanned()[0]});
    fireEvent.changeText(await screen.findByLabelText('Live session name'), 'Ask us anything');
    // The rename is carried out but its response is lost. Repeating it does no harm, since the
    // same id gets the same name.
    dropResponse('updateLiveSession');
    await press('Save');
    await isClosed();
    expect(getPlanned()).toMatchObject([{name: 'Ask us anything'}]);
  });

  it('starts once after a lost response, and can retry after a failure', async () => {
    const {backend, live, params} = prepare();
    await renderScreen(LiveSessionScreen, {backend, params, account: coach});
    // Fails a single request before anything has started, so startAt stays null and the next press
    // has to work.
    backend.faults.add({match: 'StartLiveSession', message: 'broken', times: 1});
    await press('Start Live');
    expect(await screen.findByText(/An error occurred/)).toBeVisible();
    expect(live.startAt).toBeNull();

    // This time the backend does start the session, but the app isn't told.
    dropResponse('startLiveSession');
    await press('Start Live');
    await isOnAir();
    // Kept for the comparison at the end: a second start could overwrite it with a later time.
    const {startAt} = live;
    expect(startAt).toBeTruthy();
    // Waits until the screen has caught up with the start, so that a repeated request would have
    // had its chance to change startAt.
    await waitFor(() => expect(screen.queryByRole('button', {name: 'Start Live'})).toBeNull());
    expect(live.startAt).toBe(startAt);
  });

  it('cuts sound and video if ending the session fails, and offers a retry', async () => {
    const {backend, live, params} = prepare({isRunning: true});
    await renderScreen(LiveSessionScreen, {backend, params, account: coach});
    await isOnAir();
    // Limited to one request, so that the retry further down succeeds.
    backend.faults.add({match: 'EndLiveSession', message: 'broken', times: 1});
    await press('Close');
    await press('End');
    // Checked without waiting: the coach must be off air as soon as End is pressed, whatever the
    // server answers.
    expect(phone.publishes).toEqual({sound: false, picture: false});
    expect(await screen.findByText(/An error occurred/)).toBeVisible();
    // After the failure the phone is still in the channel but sends nothing. It is released only
    // once the retry has ended the session.
    expect(phone).toMatchObject({isJoined: true, publishes: {sound: false, picture: false}});
    await press('Try again');
    await waitFor(() => expect(live.endAt).toBeTruthy());
    await waitFor(() => expect(phone.isJoined).toBe(false));
  });

  it('can leave if the session can’t be ended', async () => {
    const {backend, live, params} = prepare({isRunning: true});
    await renderScreen(LiveSessionScreen, {backend, params, account: coach});
    await isOnAir();
    // Without a limit on times, the fault isn't used up by the first attempt.
    backend.faults.add({match: 'EndLiveSession', message: 'broken'});
    await press('Close');
    await screen.findByRole('button', {name: 'Cancel'});
    await press('End');
    expect(await screen.findByText(/An error occurred/)).toBeVisible();
    await press('Close');
    await press('Go back');
    await waitFor(() => expect(phone.isJoined).toBe(false));
    // Going back frees the device although the session goes on for the server.
    expect(live.endAt).toBeNull();
  });
});

describe('client', () => {
  it('can rejoin before the server has received the leave request', async () => {
    const {backend, params} = prepare({isRunning: true});
    await renderScreen(LiveSessionScreen, {backend, params});
    await isOnAir();
    // Keeps the server from hearing that the client has left, while the phone itself leaves at
    // once.
    const leaving = holdMutation('leaveLiveSession');
    await press('Close');
    await waitFor(() => expect(leaving.isHeld).toBe(true));
    expect(phone.isJoined).toBe(false);
    // Opens the same session again while the leave request is still on hold. Joining must not wait
    // for it.
    act(() => navigationRef.dispatch(StackActions.push('TestedScreen', params)));
    await isOnAir();
    // Otherwise the held request would still be pending when the test ends.
    leaving.release();
  });

  it('shows that the session was cancelled while the client was waiting', async () => {
    const {backend, live, params} = prepare();
    // Due now but not started, which puts the client in the waiting state.
    live.scheduledAt = new Date().toISOString();
    await renderScreen(LiveSessionScreen, {backend, params});
    expect(await screen.findByText('Live session starting soon')).toBeVisible();
    // Empties the stored array in place, as if the session had been cancelled.
    backend.store().liveSessions.length = 0;
    // Nothing tells the screen about the cancellation, so it has to find out when the app becomes
    // active again.
    setAppState('active');
    expect(await screen.findByText('Live session unavailable')).toBeVisible();
  });

  it('rejoins automatically after losing the channel, but not if it is lost again immediately', async () => {
    const {backend, params} = prepare({isRunning: true});
    // Has to be set before rendering, because the mock copies the value when the video is created.
    phone.isConnected = true;
    await renderScreen(LiveSessionScreen, {backend, params});
    await isOnAir();
    // Clears isJoined before sending the event, so that isOnAir can pass only after a new join.
    const lose = () => {
      phone.isJoined = false;
      act(() => phone.sendEvent({type: 'channelLost'}));
    };
    // Keeps the real function. Calling Date.now inside its own mock would recurse without end.
    const now = Date.now;
    // Moves the clock 120 seconds ahead, so the first loss seems to come two minutes after joining
    // and not immediately.
    const clock = jest.spyOn(Date, 'now').mockImplementation(() => now() + 120_000);
    lose();
    await isOnAir();
    expect(await screen.findByPlaceholderText('Type here...')).toBeVisible();
    // This loss follows the rejoin directly on the same shifted clock, so the client has to press
    // Join.
    lose();
    // Restored only after the second loss. Doing it between the rejoin and the loss would make
    // time run backwards by two minutes.
    clock.mockRestore();
    await press('Join');
    await isOnAir();
  });

  it('can join on the second attempt, and is counted once', async () => {
    const {backend, live, params} = prepare({isRunning: true});
    // Uses up the automatic attempt on opening, which leaves the client with the Join button.
    phone.joinFails = 1;
    await renderScreen(LiveSessionScreen, {backend, params});
    await press('Join');
    expect(await screen.findByPlaceholderText('Type here...')).toBeVisible();
    await waitFor(() => expect(live.joined.size).toBe(1));
  });

  it('leaves while joining is pending, and informs the server afterwards', async () => {
    const {backend, live, params} = prepare({isRunning: true});
    // Holds the join back for a second, which leaves time to close the screen before it is done.
    backend.faults.add({match: 'JoinLiveSession', delay: 1000, times: 1});
    await renderScreen(LiveSessionScreen, {backend, params});
    // The session started a moment ago, so its running time still begins with 00:0. Seeing it
    // means that the screen is up.
    await screen.findByText(/^00:0/);
    // The spy still calls the real add, so the set keeps working while the calls are counted.
    const arrive = jest.spyOn(live.joined, 'add');
    await press('Close');
    // Confirms that the client closed the screen before the server had counted the join.
    expect(arrive).not.toHaveBeenCalled();
    await waitFor(() => expect(arrive).toHaveBeenCalledTimes(1));
    // The leave request has to follow the join. If it came first, the late join would add the
    // client again and the size would stay at 1.
    await waitFor(() => expect(live.joined.size).toBe(0));
    expect(phone.isJoined).toBe(false);
  });

  it('shows that the coach is disconnected until the video arrives', async () => {
    const {backend, params} = prepare({isRunning: true});
    // The phone is connected to the channel here, but no event about the coach has arrived yet.
    phone.isConnected = true;
    await renderScreen(LiveSessionScreen, {backend, params});
    await isOnAir();
    expect(await screen.findByText('Live session is currently disconnected')).toBeVisible();
    act(() => phone.sendEvent({type: 'joined', uid: 7}));
    expect(screen.queryByText('Live session is currently disconnected')).toBeNull();
    // Carries the same uid as the joined event, so it concerns the participant whose arrival
    // removed the notice.
    act(() => phone.sendEvent({type: 'picture', uid: 7, isOn: false}));
    expect(screen.getByText('The coach has turned off the camera')).toBeVisible();
  });

  it('sends a message once after a lost response, or after a failed check on the next visit', async () => {
    const {backend, live, params} = prepare({isRunning: true});
    // Reads the server's chat, which shows what was delivered. The screen queries show what the
    // user sees; a message sent twice could differ between the two.
    const getTexts = () => live.chat.map(({text}) => text);
    const open = async () => {
      await renderScreen(LiveSessionScreen, {backend, params});
      return screen.findByPlaceholderText('Type here...');
    };
    // Assigned again after each visit, because the element of an unmounted screen is out of date.
    let field = await open();
    const sendText = async (text: string) => {
      fireEvent.changeText(field, text);
      await press('Send');
    };
    await sendText('Hello');
    await waitFor(() => expect(getTexts()).toEqual(['Hello']));

    // The same text again is a new message. Its response is lost.
    await screen.findByText('Hello');
    dropResponse('sendLiveSessionMessage');
    await sendText('Hello');
    await waitFor(() => expect(screen.getAllByText('Hello')).toHaveLength(2));
    expect(getTexts()).toEqual(['Hello', 'Hello']);

    // The message is delivered, but the check for it fails. The next visit checks again.
    dropResponse('sendLiveSessionMessage');
    // With the check failing as well, the app can't tell whether the message arrived, so it puts
    // the text back into the input.
    backend.faults.add({match: 'LiveSessionChatHistoryQuery', message: 'Overloaded', times: 1});
    await sendText('Can you hear me?');
    await waitFor(() => expect(field).toHaveDisplayValue('Can you hear me?'));
    screen.unmount();
    field = await open();
    // This time the check finds the message, so the restored text is removed and not offered for
    // sending a second time.
    await waitFor(() => expect(field).toHaveDisplayValue(''));
    await waitFor(() => expect(screen.getAllByText('Can you hear me?')).toHaveLength(1));
    expect(getTexts()).toEqual(['Hello', 'Hello', 'Can you hear me?']);
  });

  it('sends the first of two quick messages once if only the second is confirmed', async () => {
    const {backend, live, params} = prepare({isRunning: true});
    await renderScreen(LiveSessionScreen, {backend, params});
    const field = await screen.findByPlaceholderText('Type here...');
    const sendText = async (text: string) => {
      fireEvent.changeText(field, text);
      await press('Send');
    };
    await sendText('Hello');
    await screen.findByText('Hello');

    // Set up before two quick sends, each limited to one request: a lost response, a delay of 300
    // ms and a failed check. "First" is left unconfirmed while "Second" is confirmed.
    dropResponse('sendLiveSessionMessage');
    backend.faults.add({match: 'LiveSession_SendMessage', delay: 300, times: 1});
    backend.faults.add({match: 'LiveSessionChatHistoryQuery', message: 'Overloaded', times: 1});
    await sendText('First');
    await sendText('Second');
    await screen.findByText('Second');
    // The text is offered again although the server already has it.
    expect(field).toHaveDisplayValue('First');
    // Must not deliver "First" a second time. The chat at the end contains it once, ahead of
    // "Second".
    await press('Send');
    await sendText('Third');
    await screen.findByText('Third');
    expect(live.chat.map(({text}) => text)).toEqual(['Hello', 'First', 'Second', 'Third']);
  });

  it('restores failed messages to the input one at a time, in order', async () => {
    const {backend, live, params} = prepare({isRunning: true});
    const getTexts = () => live.chat.map(({text}) => text);
    await renderScreen(LiveSessionScreen, {backend, params});
    const field = await screen.findByPlaceholderText('Type here...');
    const sendText = async (text: string) => {
      fireEvent.changeText(field, text);
      await press('Send');
    };
    // Fails both sends below, so that two messages wait to be restored.
    backend.faults.add({match: 'LiveSession_SendMessage', message: 'broken', times: 2});
    await sendText('First');
    await sendText('Second');
    // The list is empty once both faults are used up, so both sends have reached the backend by
    // then.
    await waitFor(() => expect(backend.faults.list).toHaveLength(0));
    // The input holds one text at a time. "Second" has to wait until "First" has been sent again.
    await waitFor(() => expect(field).toHaveDisplayValue('First'));
    await press('Send');
    await waitFor(() => expect(field).toHaveDisplayValue('Second'));
    await press('Send');
    await screen.findByText('Second');
    expect(getTexts()).toEqual(['First', 'Second']);

    // Delivered, but the check for it fails.
    dropResponse('sendLiveSessionMessage');
    backend.faults.add({match: 'LiveSession_SendMessage', delay: 300, times: 1});
    backend.faults.add({match: 'LiveSessionChatHistoryQuery', message: 'Overloaded', times: 1});
    await sendText('Third');
    // Typed while "Third" is still on its way. The failed message must not overwrite it.
    fireEvent.changeText(field, 'Fourth');
    await waitFor(() => expect(backend.faults.list).toHaveLength(0));
    await screen.findByText(/An error occurred/);
    expect(field).toHaveDisplayValue('Fourth');
    // Sending "Fourth" empties the input, which makes room for "Third".
    await press('Send');
    await waitFor(() => expect(field).toHaveDisplayValue('Third'));
    // "Third" was delivered earlier, so this press must not add it again. It also keeps its place
    // before "Fourth".
    await press('Send');
    await screen.findByText('Fourth');
    await waitFor(() => expect(field).toHaveDisplayValue(''));
    expect(getTexts()).toEqual(['First', 'Second', 'Third', 'Fourth']);
  });

  describe('after a message has failed', () => {
    const mutation = 'sendLiveSessionMessage';
    // Looked up on each use, because reopen replaces the screen and its input.
    const field = () => screen.getByPlaceholderText('Type here...');
    const type = (text: string) => fireEvent.changeText(field(), text);
    const sendText = async (text: string) => {
      type(text);
      await press('Send');
    };

    async function openChat() {
      const {backend, live, params} = prepare({isRunning: true});
      const open = () => renderScreen(LiveSessionScreen, {backend, params});
      await open();
      await screen.findByPlaceholderText('Type here...');
      // A first confirmed message gives reopen something to wait for that shows the history has
      // loaded.
      await sendText('Hi');
      await screen.findByText('Hi');
      return {
        backend,
        // Skips the initial "Hi", so tests compare only what they have sent themselves.
        getSent: () => live.chat.slice(1).map(({text}) => text),
        reopen: async () => {
          screen.unmount();
          await open();
          await screen.findByText('Hi');
          // Leaves time for the input to be restored or cleared after the history appears. A check
          // that nothing has changed has no visible event to wait for.
          await waitMs(100);
        },
      };
    }

    it('restores it even if the input has the same text', async () => {
      const {getSent} = await openChat();
      // The request never reaches the backend, unlike with dropResponse, where the message is
      // delivered.
      dropRequest(mutation);
      await sendText('Hello');
      // The user types the same text as the failed message. These are two messages, so two presses
      // of Send must deliver two.
      type('Hello');
      await screen.findByText(/An error occurred/);
      await press('Send');
      await waitFor(() => expect(getSent()).toEqual(['Hello']));
      await press('Send');
      await waitFor(() => expect(getSent()).toEqual(['Hello', 'Hello']));
    });

    it('keeps the same text in the input if it turns out to be delivered', async () => {
      const {backend, getSent, reopen} = await openChat();
      // The message arrives, but neither its response nor the check can confirm it.
      dropResponse(mutation);
      backend.faults.add({match: 'LiveSessionChatHistoryQuery', message: 'Overloaded', times: 1});
      await sendText('Hello');
      type('Hello');
      await screen.findByText(/An error occurred/);
      await reopen();
      // Reopening finds the first "Hello" delivered. The one typed afterwards is a new message and
      // must survive that.
      expect(field()).toHaveDisplayValue('Hello');
      await press('Send');
      await waitFor(() => expect(getSent()).toEqual(['Hello', 'Hello']));
    });

    it('doesn’t take an earlier message with the same text for it', async () => {
      const {reopen} = await openChat();
      // "Slow" stays unconfirmed while both "Hello" messages are sent. The first of them is
      // therefore newer than the oldest pending message, and still must not be taken for the
      // second.
      const slow = holdMutation(mutation);
      await sendText('Slow');
      await waitFor(() => expect(slow.isHeld).toBe(true));
      await reopen();
      await sendText('Hello');
      await screen.findByText('Hello');
      dropRequest(mutation);
      await sendText('Hello');
      // The second "Hello" was lost, so it has to come back although the chat already shows the
      // same text.
      await waitFor(() => expect(field()).toHaveDisplayValue('Hello'));
      slow.release();
    });

    it('doesn’t restore it once another text has replaced it', async () => {
      const {reopen} = await openChat();
      dropRequest(mutation);
      await sendText('Hello');
      await waitFor(() => expect(field()).toHaveDisplayValue('Hello'));
      // Replaces the restored text, which counts as giving up the failed message.
      type('Good morning');
      await reopen();
      await press('Send');
      await screen.findByText('Good morning');
      // If "Hello" were still waiting, it would move into the input now that "Good morning" has
      // been sent.
      expect(field()).toHaveDisplayValue('');
    });
  });

  it('sends a slow message once even if the input is edited or unmounted meanwhile', async () => {
    const {backend, live, params} = prepare({isRunning: true});
    const open = async () => {
      await renderScreen(LiveSessionScreen, {backend, params});
      return screen.findByPlaceholderText('Type here...');
    };
    let field = await open();
    const sendText = async (text: string) => {
      fireEvent.changeText(field, text);
      await press('Send');
    };
    await sendText('First');
    await screen.findByText('First');
    dropResponse('sendLiveSessionMessage');
    backend.faults.add({match: 'LiveSession_SendMessage', delay: 300, times: 1});
    backend.faults.add({match: 'LiveSessionChatHistoryQuery', message: 'Overloaded', times: 1});
    await sendText('Second');
    // Edits the input while "Second" is on its way, then clears it again, so there is room for the
    // text to come back.
    fireEvent.changeText(field, 'x');
    fireEvent.changeText(field, '');
    await waitFor(() => expect(field).toHaveDisplayValue('Second'));
    // "Second" has already been delivered, so this must not send it as another message.
    await press('Send');
    await sendText('Third');
    await screen.findByText('Third');

    const message = holdMutation('sendLiveSessionMessage');
    await sendText('Fourth');
    // Makes sure that the request is under way before the screen goes.
    await waitFor(() => expect(message.isHeld).toBe(true));
    screen.unmount();
    field = await open();
    await screen.findByText('Third');
    // The request belongs to the unmounted screen, but its message has to appear on the new one,
    // with nothing left in the input.
    message.release();
    await screen.findByText('Fourth');
    expect(field).toHaveDisplayValue('');
    expect(live.chat.map(({text}) => text)).toEqual(['First', 'Second', 'Third', 'Fourth']);
  });

  it('updates the banner when the session starts, and opens the session on a slow network', async () => {
    const {backend, live} = prepare();
    live.scheduledAt = new Date().toISOString();
    // Has to be in place before rendering, so that the widget's subscription is recorded.
    const listen = jest.spyOn(notifications, 'onReceived');
    await renderScreen(LiveSessionWidget, {backend, leadsTo: ['LiveSessionScreen']});
    await screen.findByText(/Join my Live session today/);
    live.startAt = new Date().toISOString();
    // Hands the event to each recorded listener, as if a notification had arrived. startAt is set
    // first, so that a reload finds the session running.
    act(() => listen.mock.calls.forEach(([listener]) => listener({type: 'liveSessionStarting'})));
    const banner = await screen.findByText(/Tap to join/);
    // Loading the session now takes four seconds. The tap has to open it all the same.
    backend.faults.add({match: 'LiveSession', delay: 4000, times: 1});
    await userEvent.press(banner);
    expect(await screen.findByText(/^LiveSessionScreen/)).toBeVisible();
  });

  it('shows that the session was cancelled when its banner is tapped', async () => {
    const {backend, live} = prepare();
    live.scheduledAt = new Date().toISOString();
    await renderScreen(LiveSessionWidget, {backend, leadsTo: ['LiveSessionScreen']});
    const banner = await screen.findByText(/Join my Live session today/);
    // Cancelled only after the banner is on screen, so the tap is what reveals it.
    backend.store().liveSessions.length = 0;
    await userEvent.press(banner);
    await screen.findByText('Live session unavailable');
    expect(screen.queryByText(/^LiveSessionScreen/)).toBeNull();
  });

  it('keeps a dismissed banner hidden, but shows the one of the next session', async () => {
    const {backend, live} = prepare();
    const show = () => renderScreen(LiveSessionWidget, {backend});
    await show();
    await press('Close');
    await waitFor(() => expect(screen.queryByText(live.name!)).toBeNull());
    screen.unmount();

    // The same stored session with another id counts as a different one. Dismissing the earlier
    // banner must not hide it.
    Object.assign(live, {id: 'the next', name: 'Next month'});
    await show();
    expect(await screen.findByText('Next month')).toBeVisible();
  });
});
