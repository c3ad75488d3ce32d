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

/** The phone has one engine for all: a screen that closes late must not take it from the next one. */
let current: LiveVideo | undefined;

const refuseFailure = (code: number, step: string) => {
  if (code < 0) throw new Error(`The live video service refused to ${step}: ${code}`);
};

export const createLiveVideo: CreateLiveVideo = async ({appId, role, onCamera, onEvent}) => {
  current?.release();
  const isBroadcaster = role === 'broadcaster';
  const profile = ChannelProfileType.ChannelProfileLiveBroadcasting;
  const engine = createAgoraRtcEngine();
  let sending = {sound: false, picture: false};
  let joining: {resolve: () => void; reject: (error: Error) => void} | undefined;
  let isInside = false;

  const handler: IRtcEngineEventHandler = {
    onJoinChannelSuccess: () => {
      isInside = true;
      joining?.resolve();
    },
    onConnectionStateChanged: (_connection, state) => {
      if (state === ConnectionStateType.ConnectionStateConnected) onEvent({type: 'connection', isThere: true});
      if (state !== ConnectionStateType.ConnectionStateFailed) return;
      joining?.reject(new Error('No way into the channel'));
      if (isInside) onEvent({type: 'channelLost'});
      isInside = false;
    },
    onConnectionLost: () => onEvent({type: 'connection', isThere: false}),
    onUserJoined: (_connection, uid) => onEvent({type: 'joined', uid}),
    onUserOffline: (_connection, uid) => onEvent({type: 'left', uid}),
    onUserMuteVideo: (_connection, uid, isMuted) => onEvent({type: 'picture', uid, isOn: !isMuted}),
    onLocalVideoStateChanged: (_source, state) => {
      if (state === LocalVideoStreamState.LocalVideoStreamStateFailed) onCamera(false);
      if (state === LocalVideoStreamState.LocalVideoStreamStateCapturing) onCamera(true);
    },
  };

  const applySending = () => {
    engine.muteLocalAudioStream(!sending.sound);
    engine.muteLocalVideoStream(!sending.picture);
  };

  const video: LiveVideo = {
    isConnected: true,
    join: async ({token, channelName, uid}) => {
      engine.setChannelProfile(profile);
      // The profile may bring back what was switched off.
      if (isBroadcaster) applySending();
      const options = isBroadcaster
        ? {clientRoleType: ClientRoleType.ClientRoleBroadcaster}
        : {
            clientRoleType: ClientRoleType.ClientRoleAudience,
            audienceLatencyLevel: AudienceLatencyLevelType.AudienceLatencyLevelLowLatency,
          };
      const joined = new Promise<void>((resolve, reject) => {
        joining = {resolve, reject};
      });
      refuseFailure(engine.joinChannel(token, channelName, uid, options), 'join');
      await joined;
    },
    leave: () => {
      joining = undefined;
      isInside = false;
      if (current === video) engine.leaveChannel();
    },
    setSending: wanted => {
      sending = wanted;
      if (current === video) applySending();
    },
    setHearing: isHearing => {
      if (current === video) engine.muteAllRemoteAudioStreams(!isHearing);
    },
    switchCamera: () => void engine.switchCamera(),
    release: () => {
      if (current !== video) return;
      current = undefined;
      engine.unregisterEventHandler(handler);
      engine.leaveChannel();
      engine.stopPreview();
      engine.release();
    },
    Picture: ({uid}) => <RtcSurfaceView canvas={{uid}} style={StyleSheet.absoluteFill} />,
  };
  current = video;
  try {
    engine.registerEventHandler(handler);
    refuseFailure(engine.initialize({appId, channelProfile: profile}), 'start');
    engine.enableVideo();
    if (isBroadcaster) {
      applySending();
      refuseFailure(engine.startPreview(), 'show the camera');
    }
  } catch (error) {
    video.release();
    throw error;
  }
  return video;
};
