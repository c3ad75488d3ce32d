/*
 * Sends or plays live video in the browser with one Agora client per instance. A broadcaster's
 * microphone and camera are opened once, then muted, unmuted and published as `sending` changes.
 * For the audience, the client's events lead to subscriptions, after which `show` and `hear` apply
 * the current screen and volume to the new tracks. `isInside` tells a lost channel from one left
 * on purpose.
 */
import AgoraRTC, {type ICameraVideoTrack, type ILocalTrack, type IMicrophoneAudioTrack} from 'agora-rtc-sdk-ng';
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
  let screen: {place: HTMLElement; uid: number} | undefined;
  let facingMode: 'user' | 'environment' = 'user';
  let sending = {sound: false, picture: false};
  let isHearing = true;
  let publishing = Promise.resolve();
  let leaving = Promise.resolve();
  let isInside = false;

  // Runs when the view mounts, when a picture arrives and after a camera switch. View and track
  // can come in either order, and until both exist this does nothing.
  const show = () => {
    if (!screen) return;
    const {place, uid} = screen;
    const track = isBroadcaster ? camera : client.remoteUsers.find(user => Number(user.uid) === uid)?.videoTrack;
    // Only the broadcaster's front camera is mirrored, as people expect of their own image.
    track?.play(place, {fit: 'cover', mirror: isBroadcaster && facingMode === 'user'});
  };
  // The volume belongs to a track, so this has to run again for each new one.
  const hear = () => client.remoteUsers.forEach(({audioTrack}) => audioTrack?.setVolume(isHearing ? 100 : 0));
  const lose = () => {
    if (isInside) events.onChannelLost();
    // Reports a loss once per join. `leave` clears the flag first, so the disconnection it causes
    // isn't reported.
    isInside = false;
  };

  /** What is off falls silent at once. It is published when it is first on. */
  const applySending = () => {
    // Starts outside the queue, so the microphone falls silent without waiting for an earlier
    // publication.
    const muting = Promise.all([microphone?.setMuted(!sending.sound), camera?.setMuted(!sending.picture)]);
    publishing = publishing
      .catch(() => undefined)
      .then(async () => {
        await muting;
        // Nothing can be published before joining. `join` calls this again once it is connected.
        if (client.connectionState !== 'CONNECTED') return;
        // Reads `sending` when its turn comes, so the latest choice wins over the one that queued
        // it.
        const wanted: (ILocalTrack | undefined)[] = [
          sending.sound ? microphone : undefined,
          sending.picture ? camera : undefined,
        ];
        // Published tracks only needed unmuting. If sound is already sent and the picture is
        // turned on, only the camera is published.
        const missing = wanted.flatMap(track => (track && !client.localTracks.includes(track) ? track : []));
        if (missing.length > 0) await client.publish(missing);
      });
    return publishing;
  };

  client.on('user-joined', user => {
    const uid = Number(user.uid);
    events.onBroadcasterJoined(uid);
    // `hasVideo` is read after the wait. It also reports a camera that is off, for which no
    // publication would arrive.
    setTimeout(() => events.onBroadcasterPicture(uid, user.hasVideo), PICTURE_PATIENCE_MS);
  });
  client.on('user-left', ({uid}) => events.onBroadcasterLeft(Number(uid)));
  client.on('user-published', async (user, kind) => {
    if (kind === 'datachannel') return;
    try {
      // The user's track exists only after subscribing, so playing it has to wait for this.
      await client.subscribe(user, kind);
    } catch {
      // Who has left or switched it off meanwhile sends nothing that could be had.
      const isSent = client.remoteUsers.includes(user) && (kind === 'audio' ? user.hasAudio : user.hasVideo);
      if (isSent) lose();
      return;
    }
    if (kind === 'audio') {
      user.audioTrack?.play();
      hear();
    } else {
      show();
      events.onBroadcasterPicture(Number(user.uid), true);
    }
  });
  client.on('user-unpublished', ({uid}, kind) => {
    if (kind === 'video') events.onBroadcasterPicture(Number(uid), false);
  });
  client.on('connection-state-change', state => {
    if (state === 'CONNECTED') events.onConnection(true);
    if (state === 'RECONNECTING') events.onConnection(false);
    if (state === 'DISCONNECTED') lose();
  });
  // Belongs to the whole SDK and not to this client, so `release` has to reset it.
  AgoraRTC.onAutoplayFailed = events.onSoundRefused;

  function Picture({uid}: {uid: number}) {
    const place = useRef<View>(null);
    useEffect(() => {
      // On the web, the ref of a `View` is its DOM element, which the player needs.
      screen = {place: place.current as unknown as HTMLElement, uid};
      show();
      return () => {
        screen = undefined;
      };
    }, [uid]);
    // The key gives each user a new element, so nothing of the previous player remains in it.
    return <View key={uid} ref={place} style={StyleSheet.absoluteFill} />;
  }

  const video: LiveVideo = {
    isConnected: true,
    join: async ({token, channelName, uid}) => {
      // The client can't join again while it is still leaving.
      await leaving;
      await client.setClientRole(isBroadcaster ? 'host' : 'audience', isBroadcaster ? undefined : {level: LOW_LATENCY});
      // With null instead of 0, the service assigns an id.
      await client.join(appId, channelName, token, uid || null);
      isInside = true;
      if (isBroadcaster) await applySending();
    },
    leave: () => {
      isInside = false;
      leaving = client.leave().catch(() => undefined);
    },
    setSending: wanted => {
      sending = wanted;
      // Before joining, this succeeds without publishing anything, hence the check before
      // reporting a connection.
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
    playSound: () => client.remoteUsers.forEach(({audioTrack}) => audioTrack?.play()),
    release: () => {
      // Comes first, so that leaving triggers no more events.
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
    // The browser asks for access here. If it is refused, no instance is created.
    [microphone, camera] = await AgoraRTC.createMicrophoneAndCameraTracks(undefined, {facingMode});
    // Mutes both tracks at once, since `sending` starts with both off. Nothing is published yet.
    void applySending();
    // Happens when the browser ends the track, for example because the camera was unplugged.
    camera.on('track-ended', () => events.onCamera(false));
    events.onCamera(true);
  }
  return video;
};
