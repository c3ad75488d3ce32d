import AgoraRTC, {
  type IAgoraRTCRemoteUser,
  type ICameraVideoTrack,
  type ILocalTrack,
  type IMicrophoneAudioTrack,
} from 'agora-rtc-sdk-ng';
import {useEffect, useRef} from 'react';
import {StyleSheet, View} from 'react-native';

import type {CreateLiveVideo, LiveVideo} from './liveVideo.types';

/** Low, at the price of more traffic. */
const LOW_LATENCY = 1;
/** The broadcaster's picture is announced apart from the broadcaster. */
const PICTURE_PATIENCE_MS = 2000;

export const createLiveVideo: CreateLiveVideo = async ({appId, role, events}) => {
  const isBroadcaster = role === 'broadcaster';
  const client = AgoraRTC.createClient({mode: 'live', codec: 'vp8'});
  let microphone: IMicrophoneAudioTrack | undefined;
  let camera: ICameraVideoTrack | undefined;
  let broadcaster: IAgoraRTCRemoteUser | undefined;
  let screen: HTMLElement | null = null;
  let facingMode: 'user' | 'environment' = 'user';
  let sending = {sound: false, picture: false};
  let isHearing = true;
  let publishing = Promise.resolve();

  const show = () => {
    const track = isBroadcaster ? camera : broadcaster?.videoTrack;
    if (screen) track?.play(screen, {fit: 'cover', mirror: isBroadcaster && facingMode === 'user'});
  };
  const hear = () => broadcaster?.audioTrack?.setVolume(isHearing ? 100 : 0);

  /** What is off falls silent at once. It is published when it is first on. */
  const applySending = () => {
    const muting = Promise.all([microphone?.setMuted(!sending.sound), camera?.setMuted(!sending.picture)]);
    publishing = publishing
      .catch(() => undefined)
      .then(async () => {
        await muting;
        if (client.connectionState !== 'CONNECTED') return;
        const wanted: (ILocalTrack | undefined)[] = [
          sending.sound ? microphone : undefined,
          sending.picture ? camera : undefined,
        ];
        const missing = wanted.flatMap(track => (track && !client.localTracks.includes(track) ? track : []));
        if (missing.length > 0) await client.publish(missing);
      });
    return publishing;
  };

  client.on('user-joined', user => {
    broadcaster = user;
    events.onBroadcasterJoined(Number(user.uid));
    setTimeout(() => broadcaster === user && events.onBroadcasterPicture(user.hasVideo), PICTURE_PATIENCE_MS);
  });
  client.on('user-left', () => {
    broadcaster = undefined;
    events.onBroadcasterLeft();
  });
  client.on('user-published', async (user, kind) => {
    if (kind === 'datachannel') return;
    await client.subscribe(user, kind);
    broadcaster = user;
    if (kind === 'audio') {
      user.audioTrack?.play();
      hear();
    } else {
      show();
      events.onBroadcasterPicture(true);
    }
  });
  client.on('user-unpublished', (_user, kind) => {
    if (kind === 'video') events.onBroadcasterPicture(false);
  });
  client.on('connection-state-change', state => {
    if (state === 'CONNECTED') events.onConnection(true);
    if (state === 'RECONNECTING') events.onConnection(false);
  });
  AgoraRTC.onAutoplayFailed = events.onSoundRefused;

  function Picture() {
    const place = useRef<View>(null);
    useEffect(() => {
      screen = place.current as unknown as HTMLElement;
      show();
      return () => {
        screen = null;
      };
    }, []);
    return <View ref={place} style={StyleSheet.absoluteFill} />;
  }

  const video: LiveVideo = {
    isConnected: true,
    join: async ({token, channelName, uid}) => {
      await client.setClientRole(isBroadcaster ? 'host' : 'audience', isBroadcaster ? undefined : {level: LOW_LATENCY});
      await client.join(appId, channelName, token, uid || null);
      if (isBroadcaster) await applySending();
    },
    leave: () => void client.leave().catch(() => undefined),
    setSending: wanted => {
      sending = wanted;
      applySending().then(
        () => client.connectionState === 'CONNECTED' && events.onConnection(true),
        () => events.onConnection(false),
      );
    },
    setHearing: wanted => {
      isHearing = wanted;
      hear();
    },
    switchCamera: () => {
      facingMode = facingMode === 'user' ? 'environment' : 'user';
      camera?.setDevice({facingMode}).then(show, () => undefined); // a computer often has one alone
    },
    playSound: () => broadcaster?.audioTrack?.play(),
    release: () => {
      client.removeAllListeners();
      AgoraRTC.onAutoplayFailed = undefined;
      microphone?.close();
      camera?.close();
      microphone = camera = undefined;
      video.leave();
    },
    Picture,
  };
  if (isBroadcaster) {
    [microphone, camera] = await AgoraRTC.createMicrophoneAndCameraTracks(undefined, {facingMode});
    void applySending();
    camera.on('track-ended', () => events.onCamera(false));
    events.onCamera(true);
  }
  return video;
};
