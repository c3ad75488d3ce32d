import {createLiveVideo} from './liveVideo';

const mockSent = {sound: true, picture: true};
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
  // The service may start over with a new profile.
  setChannelProfile: () => Object.assign(mockSent, {sound: true, picture: true}),
  muteLocalAudioStream: (isMuted: boolean) => Object.assign(mockSent, {sound: !isMuted}),
  muteLocalVideoStream: (isMuted: boolean) => Object.assign(mockSent, {picture: !isMuted}),
  joinChannel: jest.fn(() => 0),
};
jest.mock('react-native-agora', () => {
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

it('enters the channel with what is off still off', async () => {
  const video = await open();
  expect(mockSent).toEqual({sound: false, picture: false});
  video.setSending({sound: false, picture: true});
  const joined = video.join(channel);
  expect(mockEngine.joinChannel).toHaveBeenCalledTimes(1);
  expect(mockSent).toEqual({sound: false, picture: true});
  mockHandler.onJoinChannelSuccess!();
  await joined;
  video.release();
});

it('fails when the service refuses, and leaves the one engine to the screen that has it now', async () => {
  const first = await open();
  mockEngine.joinChannel.mockReturnValueOnce(-17);
  await expect(first.join(channel)).rejects.toThrow('-17');
  const second = await open();
  mockEngine.release.mockClear();
  first.release();
  first.setSending({sound: true, picture: true});
  expect(mockEngine.release).not.toHaveBeenCalled();
  expect(mockSent).toEqual({sound: false, picture: false});
  second.release();
  expect(mockEngine.release).toHaveBeenCalledTimes(1);
});

it('tells when the service tries no more, but not that it fails to enter: that its caller hears', async () => {
  const video = await open();
  const fail = () => mockHandler.onConnectionStateChanged!({}, 'ConnectionStateFailed');
  const refused = video.join(channel);
  fail();
  await expect(refused).rejects.toThrow();
  expect(onEvent).not.toHaveBeenCalled();
  const joined = video.join(channel);
  mockHandler.onJoinChannelSuccess!();
  await joined;
  fail();
  fail();
  expect(onEvent.mock.calls).toEqual([[{type: 'channelLost'}]]);
  video.release();
});
