/*
 * Runs a live session on the native Agora engine and translates its callbacks into the app's
 * events. `createLiveVideo` releases the previous instance, starts the engine and, for a
 * broadcaster, the camera preview. `join` then waits for a callback to settle it. The instances
 * share the engine, so most methods first check that theirs is still `current`.
 */
import {StyleSheet} from 'react-native';
import {
  AudienceLatencyLevelType,
  ChannelProfileType,
  ClientRoleType,
  ConnectionStateType,
  createAgoraRtcEngine,
  type IRtcEngineEventHandler,
  LocalVideoStreamState,
  RtcSurfaceView,
} from 'react-native-agora';

import type {CreateLiveVideo, LiveVideo} from './liveVideo.types';

/** There is only one native engine. A screen that unmounts late must not release the next screen's engine. */
let current: LiveVideo | undefined;

/**
 * The engine reports errors as negative numbers instead of throwing: -17 from joining becomes
 * "failed to join: -17".
 */
const assertOk = (code: number, step: string) => {
  if (code < 0) throw new Error(`The live video service failed to ${step}: ${code}`);
};

export const createLiveVideo: CreateLiveVideo = async ({appId, role, onCamera, onEvent}) => {
  current?.release();
  const isBroadcaster = role === 'broadcaster';
  const profile = ChannelProfileType.ChannelProfileLiveBroadcasting;
  const engine = createAgoraRtcEngine();
  let publishing = {sound: false, picture: false};
  // The callbacks of the latest `join`. They may stay after it has settled, because settling a
  // promise again has no effect.
  let joining: {resolve: () => void; reject: (error: Error) => void} | undefined;
  let hasJoined = false;

  const handler: IRtcEngineEventHandler = {
    onJoinChannelSuccess: () => {
      hasJoined = true;
      joining?.resolve();
    },
    onConnectionStateChanged: (_connection, state) => {
      if (state === ConnectionStateType.ConnectionStateConnected) onEvent({type: 'connection', isConnected: true});
      if (state !== ConnectionStateType.ConnectionStateFailed) return;
      // Before joining, this makes `join` fail. Afterwards it does nothing, and `channelLost`
      // reports the failure instead.
      joining?.reject(new Error('Could not join the channel'));
      if (hasJoined) onEvent({type: 'channelLost'});
      // Limits `channelLost` to once per successful join.
      hasJoined = false;
    },
    onConnectionLost: () => onEvent({type: 'connection', isConnected: false}),
    onUserJoined: (_connection, uid) => onEvent({type: 'joined', uid}),
    onUserOffline: (_connection, uid) => onEvent({type: 'left', uid}),
    onUserMuteVideo: (_connection, uid, isMuted) => onEvent({type: 'picture', uid, isOn: !isMuted}),
    onLocalVideoStateChanged: (_source, state) => {
      if (state === LocalVideoStreamState.LocalVideoStreamStateFailed) onCamera(false);
      if (state === LocalVideoStreamState.LocalVideoStreamStateCapturing) onCamera(true);
    },
  };

  const applyPublishing = () => {
    engine.muteLocalAudioStream(!publishing.sound);
    engine.muteLocalVideoStream(!publishing.picture);
  };

  const video: LiveVideo = {
    isConnected: true,
    join: async ({token, channelName, uid}) => {
      engine.setChannelProfile(profile);
      // Setting the profile may turn sound and video on again.
      if (isBroadcaster) applyPublishing();
      const options = isBroadcaster
        ? {clientRoleType: ClientRoleType.ClientRoleBroadcaster}
        : {
            clientRoleType: ClientRoleType.ClientRoleAudience,
            audienceLatencyLevel: AudienceLatencyLevelType.AudienceLatencyLevelLowLatency,
          };
      // Created before `joinChannel`, so that `joining` is already set when the engine's callbacks
      // arrive.
      const joined = new Promise<void>((resolve, reject) => {
        joining = {resolve, reject};
      });
      assertOk(engine.joinChannel(token, channelName, uid, options), 'join');
      await joined;
    },
    leave: () => {
      // A pending `join` then stays unsettled, so code that awaits it doesn't continue.
      joining = undefined;
      hasJoined = false;
      if (current === video) engine.leaveChannel();
    },
    setPublishing: next => {
      // Kept even before joining, because `join` applies it again after setting the profile.
      publishing = next;
      if (current === video) applyPublishing();
    },
    setAudioEnabled: isEnabled => {
      if (current === video) engine.muteAllRemoteAudioStreams(!isEnabled);
    },
    switchCamera: () => void engine.switchCamera(),
    release: () => {
      // Makes repeated calls harmless, as well as calls on an instance that has been replaced.
      if (current !== video) return;
      current = undefined;
      // Comes before leaving, so that ending the session sends no more events to the screen.
      engine.unregisterEventHandler(handler);
      engine.leaveChannel();
      engine.stopPreview();
      engine.release();
    },
    Video: ({uid}) => <RtcSurfaceView canvas={{uid}} style={StyleSheet.absoluteFill} />,
  };
  // Must precede the steps that can fail, because `release` in the `catch` does nothing for an
  // instance that isn't current.
  current = video;
  try {
    engine.registerEventHandler(handler);
    assertOk(engine.initialize({appId, channelProfile: profile}), 'start');
    engine.enableVideo();
    if (isBroadcaster) {
      // Mutes both before the preview starts, as nothing may be sent until `setPublishing` allows
      // it.
      applyPublishing();
      assertOk(engine.startPreview(), 'show the camera');
    }
  } catch (error) {
    video.release();
    throw error;
  }
  return video;
};
