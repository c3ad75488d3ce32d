/*
 * Tests the native live video against a fake engine. `mockPublishing` records what the engine
 * would be sending, and `mockHandler` holds the registered callbacks, so a test can play the
 * service's events itself. The module remembers the current instance between tests, which is why
 * each test releases its last one.
 */
import {createLiveVideo} from './liveVideo';

/**
 * Starts with both on, so the first test can prove that creating a broadcaster turns them off.
 */
const mockPublishing = {sound: true, picture: true};
let mockHandler: Record<string, (...args: unknown[]) => void> = {};
const mockEngine = {
  registerEventHandler: (handler: typeof mockHandler) => {
    mockHandler = handler;
  },
  unregisterEventHandler: jest.fn(),
  initialize: () => 0,
  enableVideo: () => 0,
  startPreview: () => 0,
  stopPreview: () => 0,
  leaveChannel: () => 0,
  release: jest.fn(),
  // Simulates that setting a profile turns sound and video on again.
  setChannelProfile: () => Object.assign(mockPublishing, {sound: true, picture: true}),
  muteLocalAudioStream: (isMuted: boolean) => Object.assign(mockPublishing, {sound: !isMuted}),
  muteLocalVideoStream: (isMuted: boolean) => Object.assign(mockPublishing, {picture: !isMuted}),
  joinChannel: jest.fn(() => 0),
};
jest.mock('react-native-agora', () => {
  // Each enum member evaluates to its own name, so the tests can pass "ConnectionStateFailed" as a
  // state.
  const anyValue = new Proxy({}, {get: (_, name) => name});
  return {
    createAgoraRtcEngine: () => mockEngine,
    AudienceLatencyLevelType: anyValue,
    ChannelProfileType: anyValue,
    ClientRoleType: anyValue,
    ConnectionStateType: anyValue,
    LocalVideoStreamState: anyValue,
  };
});

const onEvent = jest.fn();
const open = () => createLiveVideo({appId: 'key', role: 'broadcaster', onCamera: () => {}, onEvent});
const channel = {token: 'token', channelName: 'channel', uid: 0};

it('joins the channel with the microphone still off', async () => {
  const video = await open();
  expect(mockPublishing).toEqual({sound: false, picture: false});
  video.setPublishing({sound: false, picture: true});
  const joined = video.join(channel);
  // `join` runs synchronously up to this call, so it can be checked before the promise settles.
  expect(mockEngine.joinChannel).toHaveBeenCalledTimes(1);
  expect(mockPublishing).toEqual({sound: false, picture: true});
  mockHandler.onJoinChannelSuccess!();
  await joined;
  video.release();
});

it('rejects if joining fails, and a released instance doesn’t affect the current one', async () => {
  const first = await open();
  // Negative codes mean failure. This applies to one call only, and later ones return 0 again.
  mockEngine.joinChannel.mockReturnValueOnce(-17);
  await expect(first.join(channel)).rejects.toThrow('-17');
  const second = await open();
  // Opening the second instance has already released the first, and that call must not count
  // below.
  mockEngine.release.mockClear();
  first.release();
  first.setPublishing({sound: true, picture: true});
  expect(mockEngine.release).not.toHaveBeenCalled();
  expect(mockPublishing).toEqual({sound: false, picture: false});
  second.release();
  expect(mockEngine.release).toHaveBeenCalledTimes(1);
});

it('emits channelLost if the connection fails after joining, but rejects if it fails while joining', async () => {
  const video = await open();
  const fail = () => mockHandler.onConnectionStateChanged!({}, 'ConnectionStateFailed');
  const failedJoin = video.join(channel);
  // No success event has come yet, so this failure belongs to the pending `join` and isn't
  // reported as an event.
  fail();
  await expect(failedJoin).rejects.toThrow();
  expect(onEvent).not.toHaveBeenCalled();
  const joined = video.join(channel);
  mockHandler.onJoinChannelSuccess!();
  await joined;
  fail();
  // The second failure must add no event, because the first one already ended the joined state.
  fail();
  expect(onEvent.mock.calls).toEqual([[{type: 'channelLost'}]]);
  video.release();
});
