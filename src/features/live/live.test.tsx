import {StackActions} from '@react-navigation/native';
import {act, fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';
import {addDays} from 'date-fns';

import {navigationRef} from '@/core/navigation';
import type {CreateLiveVideo, LiveVideoOptions} from '@/platform/liveVideo.types';
import {notifications} from '@/platform/notifications';
import {createDemoBackend} from '@demo/backend';
import {chooseDate} from '@testing/chooseDate';
import {dropResponse} from '@testing/dropResponse';
import {holdRequest} from '@testing/holdRequest';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';
import {setAppState} from '@testing/setAppState';

import {ScheduleLiveScreen} from './schedule/ScheduleLiveScreen';
import {LiveSessionScreen} from './session/LiveSessionScreen';
import {LiveSessionWidget} from './widget/LiveSessionWidget';

const mockPhone = {
  tell: undefined as unknown as LiveVideoOptions['onEvent'],
  /** What is in the channel. */
  sends: {sound: false, picture: false},
  isJoined: false,
  isConnected: false,
  joinFails: 0,
};
const phone = mockPhone;

jest.mock('@/platform/liveVideoStub', () => ({
  createLiveVideo: (async ({onCamera, onEvent}) => {
    const nothing = {sound: false, picture: false};
    Object.assign(mockPhone, {tell: onEvent, sends: nothing});
    setTimeout(() => onCamera(true));
    return {
      isConnected: mockPhone.isConnected,
      join: async () => {
        if (mockPhone.joinFails-- > 0) throw new Error('No way into the channel');
        mockPhone.isJoined = true;
      },
      leave: () => undefined,
      setSending: sends => Object.assign(mockPhone, {sends}),
      setHearing: () => undefined,
      switchCamera: () => undefined,
      release: () => Object.assign(mockPhone, {isJoined: false, sends: nothing}),
      Picture: () => null,
    };
  }) satisfies CreateLiveVideo,
}));
jest.mock('@/platform/streamingFetch', () => ({
  streamingFetch: (input: string, init: RequestInit) => globalThis.fetch(input, init),
}));
jest.mock('@/platform/mediaPermissions', () => {
  const permission = {request: async () => ({granted: true})};
  return {cameraPermission: permission, microphonePermission: permission};
});

const coach = 'coach@demo.test';

function prepare({isRunning = false} = {}) {
  const backend = createDemoBackend();
  const live = backend.store().liveSessions[0]!;
  if (isRunning) Object.assign(live, {startAt: new Date().toISOString(), token: 'token', channelName: 'channel'});
  return {backend, live, params: {liveSessionId: live.id}};
}

/** The next question with this mutation stays on the phone until it is let go. */
function holdBack(mutation: string) {
  const ask = globalThis.fetch;
  const held = {isHeld: false, letGo: () => {}};
  globalThis.fetch = async (input, init) => {
    if (!String(init?.body).includes(`${mutation}(`)) return ask(input, init);
    globalThis.fetch = ask;
    await new Promise<void>(resolve => Object.assign(held, {isHeld: true, letGo: resolve}));
    return ask(input, init);
  };
  return held;
}

const isOnAir = () => waitFor(() => expect(phone.isJoined).toBe(true));

beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(console, 'error').mockImplementation();
  Object.assign(phone, {isJoined: false, isConnected: false, joinFails: 0});
});

describe('the coach', () => {
  it('sends nothing that is switched off, and nothing from the background', async () => {
    const {backend, live, params} = prepare();
    await renderScreen(LiveSessionScreen, {backend, params, account: coach});
    await userEvent.press(await screen.findByRole('switch', {name: 'Microphone'}));
    await press('Start Live');
    await isOnAir();
    expect(live.startAt).toBeTruthy();
    expect(phone.sends).toEqual({sound: false, picture: true});
    setAppState('background');
    expect(phone.sends).toEqual({sound: false, picture: false});
    setAppState('active');
    expect(phone.sends).toEqual({sound: false, picture: true});
  });

  it('hears that a colleague has planned a session meanwhile', async () => {
    const {backend, live} = prepare();
    const params = {coachId: live.coachId!, coachInitials: 'ED'};
    await renderScreen(ScheduleLiveScreen, {backend, params, account: coach});
    fireEvent.changeText(await screen.findByLabelText('Live session name'), 'Ask me anything');
    await press(/^Schedule for/);
    const tomorrow = addDays(new Date(), 1);
    chooseDate(tomorrow);
    chooseDate(tomorrow);
    await press('Confirm');
    expect(await screen.findByText('A Live session is already scheduled')).toBeVisible();
    expect(backend.store().liveSessions.filter(({coachId}) => coachId === live.coachId)).toEqual([live]);
  });

  it('plans one session if the form is reopened during the save, then renames it, though both responses are lost', async () => {
    const {backend, live} = prepare();
    const {liveSessions} = backend.store();
    const {coachId} = live;
    liveSessions.splice(liveSessions.indexOf(live), 1);
    const getPlanned = () => liveSessions.filter(session => session.coachId === coachId);
    const params = {coachId, coachInitials: 'ED'};
    await renderScreen(ScheduleLiveScreen, {backend, params, account: coach, leadsTo: ['Elsewhere']});
    const openForm = (changed: object) =>
      act(() => navigationRef.dispatch(StackActions.push('TestedScreen', {...params, ...changed})));
    const isClosed = () => waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('Elsewhere'));
    act(() => navigationRef.dispatch(StackActions.replace('Elsewhere')));
    openForm({});
    fireEvent.changeText(await screen.findByLabelText('Live session name'), 'Ask me anything');
    await press(/^Schedule for/);
    const tomorrow = addDays(new Date(), 1);
    chooseDate(tomorrow);
    chooseDate(tomorrow);
    dropResponse('createLiveSession');
    const release = holdRequest('createLiveSession');
    await press('Confirm');
    act(() => navigationRef.goBack());
    await isClosed();
    openForm({});
    expect(await screen.findByRole('button', {name: 'Confirm'})).toBeDisabled();
    release();
    await isClosed();
    expect(getPlanned()).toMatchObject([{name: 'Ask me anything'}]);

    openForm({liveSession: getPlanned()[0]});
    fireEvent.changeText(await screen.findByLabelText('Live session name'), 'Ask us anything');
    dropResponse('updateLiveSession');
    await press('Save');
    await isClosed();
    expect(getPlanned()).toMatchObject([{name: 'Ask us anything'}]);
  });

  it('starts once though the answer gets lost, and can start again after a failure', async () => {
    const {backend, live, params} = prepare();
    await renderScreen(LiveSessionScreen, {backend, params, account: coach});
    backend.faults.add({match: 'StartLiveSession', message: 'broken', times: 1});
    await press('Start Live');
    expect(await screen.findByText(/An error occurred/)).toBeVisible();
    expect(live.startAt).toBeNull();

    dropResponse('startLiveSession');
    await press('Start Live');
    await isOnAir();
    const {startAt} = live;
    expect(startAt).toBeTruthy();
    await waitFor(() => expect(screen.queryByRole('button', {name: 'Start Live'})).toBeNull());
    expect(live.startAt).toBe(startAt);
  });

  it('stays after a failed end, silent and dark, and is told', async () => {
    const {backend, live, params} = prepare({isRunning: true});
    await renderScreen(LiveSessionScreen, {backend, params, account: coach});
    await isOnAir();
    backend.faults.add({match: 'EndLiveSession', message: 'broken', times: 1});
    await press('Close');
    await press('End');
    expect(phone.sends).toEqual({sound: false, picture: false});
    expect(await screen.findByText(/An error occurred/)).toBeVisible();
    expect(phone).toMatchObject({isJoined: true, sends: {sound: false, picture: false}});
    await press('Try again');
    await waitFor(() => expect(live.endAt).toBeTruthy());
    await waitFor(() => expect(phone.isJoined).toBe(false));
  });

  it('can go without an end that the server doesn’t take', async () => {
    const {backend, live, params} = prepare({isRunning: true});
    await renderScreen(LiveSessionScreen, {backend, params, account: coach});
    await isOnAir();
    backend.faults.add({match: 'EndLiveSession', message: 'broken'});
    await press('Close');
    await screen.findByRole('button', {name: 'Cancel'});
    await press('End');
    expect(await screen.findByText(/An error occurred/)).toBeVisible();
    await press('Close');
    await press('Go back');
    await waitFor(() => expect(phone.isJoined).toBe(false));
    expect(live.endAt).toBeNull();
  });
});

describe('a client', () => {
  it('comes back at once, though the server still hears nothing of their leaving', async () => {
    const {backend, params} = prepare({isRunning: true});
    await renderScreen(LiveSessionScreen, {backend, params});
    await isOnAir();
    const leaving = holdBack('leaveLiveSession');
    await press('Close');
    await waitFor(() => expect(leaving.isHeld).toBe(true));
    expect(phone.isJoined).toBe(false);
    act(() => navigationRef.dispatch(StackActions.push('TestedScreen', params)));
    await isOnAir();
    leaving.letGo();
  });

  it('is told that the session for which they wait was cancelled', async () => {
    const {backend, live, params} = prepare();
    live.scheduledAt = new Date().toISOString();
    await renderScreen(LiveSessionScreen, {backend, params});
    expect(await screen.findByText('Live session starting soon')).toBeVisible();
    backend.store().liveSessions.length = 0;
    setAppState('active');
    expect(await screen.findByText('Live session unavailable')).toBeVisible();
  });

  it('joins anew when the channel is lost, and by a press when it is lost again at once', async () => {
    const {backend, params} = prepare({isRunning: true});
    phone.isConnected = true;
    await renderScreen(LiveSessionScreen, {backend, params});
    await isOnAir();
    const lose = () => {
      phone.isJoined = false;
      act(() => phone.tell({type: 'channelLost'}));
    };
    const now = Date.now;
    const clock = jest.spyOn(Date, 'now').mockImplementation(() => now() + 120_000);
    lose();
    await isOnAir();
    expect(await screen.findByPlaceholderText('Type here...')).toBeVisible();
    lose();
    clock.mockRestore();
    await press('Join');
    await isOnAir();
  });

  it('gets in with another try, and is counted once', async () => {
    const {backend, live, params} = prepare({isRunning: true});
    phone.joinFails = 1;
    await renderScreen(LiveSessionScreen, {backend, params});
    await press('Join');
    expect(await screen.findByPlaceholderText('Type here...')).toBeVisible();
    await waitFor(() => expect(live.joined.size).toBe(1));
  });

  it('is out before the answer, and the server hears of it after', async () => {
    const {backend, live, params} = prepare({isRunning: true});
    backend.faults.add({match: 'JoinLiveSession', delay: 1000, times: 1});
    await renderScreen(LiveSessionScreen, {backend, params});
    await screen.findByText(/^00:0/);
    const arrive = jest.spyOn(live.joined, 'add');
    await press('Close');
    expect(arrive).not.toHaveBeenCalled();
    await waitFor(() => expect(arrive).toHaveBeenCalledTimes(1));
    await waitFor(() => expect(live.joined.size).toBe(0));
    expect(phone.isJoined).toBe(false);
  });

  it('hears after some seconds that the coach is away, until the picture comes', async () => {
    const {backend, params} = prepare({isRunning: true});
    phone.isConnected = true;
    await renderScreen(LiveSessionScreen, {backend, params});
    await isOnAir();
    expect(await screen.findByText('Live session is currently disconnected')).toBeVisible();
    act(() => phone.tell({type: 'joined', uid: 7}));
    expect(screen.queryByText('Live session is currently disconnected')).toBeNull();
    act(() => phone.tell({type: 'picture', uid: 7, isOn: false}));
    expect(screen.getByText('The coach has turned off the camera')).toBeVisible();
  });

  it('says a thing once, though an answer gets lost, and gets back what never arrived', async () => {
    const {backend, live, params} = prepare({isRunning: true});
    const said = () => live.chat.map(({text}) => text);
    const open = async () => {
      await renderScreen(LiveSessionScreen, {backend, params});
      return screen.findByPlaceholderText('Type here...');
    };
    let field = await open();
    const say = async (text: string) => {
      fireEvent.changeText(field, text);
      await press('Send');
    };
    await say('Hello');
    await waitFor(() => expect(said()).toEqual(['Hello']));

    // The same again is another message, and its answer gets lost.
    await screen.findByText('Hello');
    dropResponse('sendLiveSessionMessage');
    await say('Hello');
    await waitFor(() => expect(screen.getAllByText('Hello')).toHaveLength(2));
    expect(said()).toEqual(['Hello', 'Hello']);

    // Nobody knows what has become of it. The next visit looks.
    dropResponse('sendLiveSessionMessage');
    backend.faults.add({match: 'LiveSessionChatHistoryQuery', message: 'Overloaded', times: 1});
    await say('Can you hear me?');
    await waitFor(() => expect(field).toHaveDisplayValue('Can you hear me?'));
    screen.unmount();
    field = await open();
    await waitFor(() => expect(field).toHaveDisplayValue(''));
    await waitFor(() => expect(screen.getAllByText('Can you hear me?')).toHaveLength(1));
    expect(said()).toEqual(['Hello', 'Hello', 'Can you hear me?']);
  });

  it('says the first of two quick messages once, though only the second was heard to arrive', async () => {
    const {backend, live, params} = prepare({isRunning: true});
    await renderScreen(LiveSessionScreen, {backend, params});
    const field = await screen.findByPlaceholderText('Type here...');
    const say = async (text: string) => {
      fireEvent.changeText(field, text);
      await press('Send');
    };
    await say('Hello');
    await screen.findByText('Hello');

    dropResponse('sendLiveSessionMessage');
    backend.faults.add({match: 'LiveSession_SendMessage', delay: 300, times: 1});
    backend.faults.add({match: 'LiveSessionChatHistoryQuery', message: 'Overloaded', times: 1});
    await say('First');
    await say('Second');
    await screen.findByText('Second');
    expect(field).toHaveDisplayValue('First');
    await press('Send');
    await say('Third');
    await screen.findByText('Third');
    expect(live.chat.map(({text}) => text)).toEqual(['Hello', 'First', 'Second', 'Third']);
  });

  it('gets back what has failed one by one, in its order, and never mixed with the next', async () => {
    const {backend, live, params} = prepare({isRunning: true});
    const said = () => live.chat.map(({text}) => text);
    await renderScreen(LiveSessionScreen, {backend, params});
    const field = await screen.findByPlaceholderText('Type here...');
    const say = async (text: string) => {
      fireEvent.changeText(field, text);
      await press('Send');
    };
    backend.faults.add({match: 'LiveSession_SendMessage', message: 'broken', times: 2});
    await say('First');
    await say('Second');
    await waitFor(() => expect(backend.faults.list).toHaveLength(0));
    await waitFor(() => expect(field).toHaveDisplayValue('First'));
    await press('Send');
    await waitFor(() => expect(field).toHaveDisplayValue('Second'));
    await press('Send');
    await screen.findByText('Second');
    expect(said()).toEqual(['First', 'Second']);

    // This one arrives, but nobody can tell.
    dropResponse('sendLiveSessionMessage');
    backend.faults.add({match: 'LiveSession_SendMessage', delay: 300, times: 1});
    backend.faults.add({match: 'LiveSessionChatHistoryQuery', message: 'Overloaded', times: 1});
    await say('Third');
    fireEvent.changeText(field, 'Fourth');
    await waitFor(() => expect(backend.faults.list).toHaveLength(0));
    await screen.findByText(/An error occurred/);
    expect(field).toHaveDisplayValue('Fourth');
    await press('Send');
    await waitFor(() => expect(field).toHaveDisplayValue('Third'));
    await press('Send');
    await screen.findByText('Fourth');
    await waitFor(() => expect(field).toHaveDisplayValue(''));
    expect(said()).toEqual(['First', 'Second', 'Third', 'Fourth']);
  });

  it('sends nothing twice that hangs, though something else is typed and deleted, or the field goes meanwhile', async () => {
    const {backend, live, params} = prepare({isRunning: true});
    const open = async () => {
      await renderScreen(LiveSessionScreen, {backend, params});
      return screen.findByPlaceholderText('Type here...');
    };
    let field = await open();
    const say = async (text: string) => {
      fireEvent.changeText(field, text);
      await press('Send');
    };
    await say('First');
    await screen.findByText('First');
    dropResponse('sendLiveSessionMessage');
    backend.faults.add({match: 'LiveSession_SendMessage', delay: 300, times: 1});
    backend.faults.add({match: 'LiveSessionChatHistoryQuery', message: 'Overloaded', times: 1});
    await say('Second');
    fireEvent.changeText(field, 'x');
    fireEvent.changeText(field, '');
    await waitFor(() => expect(field).toHaveDisplayValue('Second'));
    await press('Send');
    await say('Third');
    await screen.findByText('Third');

    const message = holdBack('sendLiveSessionMessage');
    await say('Fourth');
    await waitFor(() => expect(message.isHeld).toBe(true));
    screen.unmount();
    field = await open();
    await screen.findByText('Third');
    message.letGo();
    await screen.findByText('Fourth');
    expect(field).toHaveDisplayValue('');
    expect(live.chat.map(({text}) => text)).toEqual(['First', 'Second', 'Third', 'Fourth']);
  });

  it('hears of the start where the banner stands, and gets in on a slow line, too', async () => {
    const {backend, live} = prepare();
    live.scheduledAt = new Date().toISOString();
    const listen = jest.spyOn(notifications, 'onReceived');
    await renderScreen(LiveSessionWidget, {backend, leadsTo: ['LiveSessionScreen']});
    await screen.findByText(/Join my Live session today/);
    live.startAt = new Date().toISOString();
    act(() => listen.mock.calls.forEach(([listener]) => listener({type: 'liveSessionStarting'})));
    const banner = await screen.findByText(/Tap to join/);
    backend.faults.add({match: 'LiveSession', delay: 4000, times: 1});
    await userEvent.press(banner);
    expect(await screen.findByText(/^LiveSessionScreen/)).toBeVisible();
  });

  it('is told at the banner that the session was cancelled', async () => {
    const {backend, live} = prepare();
    live.scheduledAt = new Date().toISOString();
    await renderScreen(LiveSessionWidget, {backend, leadsTo: ['LiveSessionScreen']});
    const banner = await screen.findByText(/Join my Live session today/);
    backend.store().liveSessions.length = 0;
    await userEvent.press(banner);
    await screen.findByText('Live session unavailable');
    expect(screen.queryByText(/^LiveSessionScreen/)).toBeNull();
  });

  it('closes the banner of a later session for good, and sees that of the next one', async () => {
    const {backend, live} = prepare();
    const show = () => renderScreen(LiveSessionWidget, {backend});
    await show();
    await press('Close');
    await waitFor(() => expect(screen.queryByText(live.name!)).toBeNull());
    screen.unmount();

    Object.assign(live, {id: 'the next', name: 'Next month'});
    await show();
    expect(await screen.findByText('Next month')).toBeVisible();
  });
});
