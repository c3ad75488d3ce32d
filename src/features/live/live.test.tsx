import {act, screen, userEvent, waitFor} from '@testing-library/react-native';
import {AppState} from 'react-native';

import type {CreateLiveVideo, LiveVideoEvents} from '@/platform/liveVideo.types';
import {createDemoBackend} from '@demo/backend';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import {LiveSessionScreen} from './session/LiveSessionScreen';
import {LiveSessionWidget} from './widget/LiveSessionWidget';

const mockPhone = {
  events: undefined as unknown as LiveVideoEvents,
  /** What is in the channel. */
  sends: {sound: false, picture: false},
  isJoined: false,
  isConnected: false,
  joinFails: 0,
};
const phone = mockPhone;

jest.mock('@/platform/liveVideoStandIn', () => ({
  createLiveVideo: (async ({events}) => {
    const nothing = {sound: false, picture: false};
    Object.assign(mockPhone, {events, sends: nothing});
    setTimeout(() => events.onCamera(true));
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
      playSound: () => undefined,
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

/** The app goes to the background, or comes back. */
const moveApp = (listen: jest.SpiedFunction<typeof AppState.addEventListener>, state: 'background' | 'active') =>
  act(() => listen.mock.calls.forEach(([, listener]) => (listener as (state: string) => void)(state)));

const isOnAir = () => waitFor(() => expect(phone.isJoined).toBe(true));

beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(console, 'error').mockImplementation();
  Object.assign(phone, {isJoined: false, isConnected: false, joinFails: 0});
});

describe('the coach', () => {
  it('sends nothing that is switched off, and nothing from the background', async () => {
    const {backend, live, params} = prepare();
    const listen = jest.spyOn(AppState, 'addEventListener');
    await renderScreen(LiveSessionScreen, {backend, params, account: coach});
    await userEvent.press(await screen.findByRole('switch', {name: 'Microphone'}));
    await press('Start Live');
    await isOnAir();
    expect(live.startAt).toBeTruthy();
    expect(phone.sends).toEqual({sound: false, picture: true});
    moveApp(listen, 'background');
    expect(phone.sends).toEqual({sound: false, picture: false});
    moveApp(listen, 'active');
    expect(phone.sends).toEqual({sound: false, picture: true});
  });

  it('starts once though the answer gets lost, and can start again after a failure', async () => {
    const {backend, live, params} = prepare();
    await renderScreen(LiveSessionScreen, {backend, params, account: coach});
    backend.faults.add({match: 'StartLiveSession', message: 'broken', times: 1});
    await press('Start Live');
    expect(await screen.findByText(/An error occurred/)).toBeVisible();
    expect(live.startAt).toBeNull();

    const ask = globalThis.fetch;
    let starts = 0;
    globalThis.fetch = async (input, init) => {
      const answer = await ask(input, init);
      if (!String(init?.body).includes('startLiveSession(')) return answer;
      starts++;
      throw new TypeError('Network request failed');
    };
    await press('Start Live');
    await isOnAir();
    expect(starts).toBe(1);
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
});

describe('a client', () => {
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
    await waitFor(() => expect(arrive).toHaveBeenCalledTimes(1), {timeout: 3000});
    await waitFor(() => expect(live.joined.size).toBe(0));
    expect(phone.isJoined).toBe(false);
  });

  it('hears after some seconds that the coach is away, until the picture comes', async () => {
    const {backend, params} = prepare({isRunning: true});
    phone.isConnected = true;
    await renderScreen(LiveSessionScreen, {backend, params});
    await isOnAir();
    expect(await screen.findByText('Live session is currently disconnected', {}, {timeout: 7000})).toBeVisible();
    act(() => phone.events.onBroadcasterJoined(7));
    expect(screen.queryByText('Live session is currently disconnected')).toBeNull();
    act(() => phone.events.onBroadcasterPicture(false));
    expect(screen.getByText('The coach has turned off the camera')).toBeVisible();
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
