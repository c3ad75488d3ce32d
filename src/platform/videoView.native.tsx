/*
 * Shows a video with the player of `expo-video` and translates between its seconds and the
 * milliseconds of the props. Props flow to the player through effects, player events flow back as
 * `PlaybackStatus`, and the ref's handle controls the same player directly. A poster covers the
 * video until the first frame has rendered.
 */
import {useEventListener} from 'expo';
import {useVideoPlayer, VideoView as NativeVideoView, type VideoPlayer} from 'expo-video';
import {useEffect, useImperativeHandle, useRef, useState} from 'react';
import {Image, StyleSheet, View} from 'react-native';

import type {PlaybackStatus} from './playback.types';
import type {VideoViewProps} from './videoView.types';

const toMillis = (seconds: number) => Math.round(seconds * 1000);

/**
 * Builds a status from the player's current values. `didJustFinish` comes from the caller, because
 * the player has no such property, and it forces `isPlaying` to false. A buffered position of zero
 * or less counts as unknown.
 */
function statusOf(player: VideoPlayer, didJustFinish = false): PlaybackStatus {
  const {bufferedPosition, currentTime, duration, playbackRate, playing, status} = player;
  // Without a positive duration, positions would mean nothing to a progress bar, so such a video
  // counts as not loaded.
  if (status === 'error' || status === 'idle' || duration <= 0) return {isLoaded: false};
  return {
    isLoaded: true,
    isPlaying: playing && !didJustFinish,
    isBuffering: status === 'loading',
    didJustFinish,
    positionMillis: toMillis(currentTime),
    durationMillis: toMillis(duration),
    playableDurationMillis: bufferedPosition > 0 ? toMillis(bufferedPosition) : undefined,
    rate: playbackRate,
  };
}

/** A video with the platform's player. */
export function VideoView({
  ref,
  uri,
  posterUri,
  contentFit = 'contain',
  shouldPlay = false,
  isLooping = false,
  isMuted = false,
  initialPositionMillis = 0,
  hasControls = false,
  statusIntervalMillis = 250,
  onLoad,
  onError,
  onStatus,
  onFullscreenChange,
  style,
}: VideoViewProps) {
  const view = useRef<NativeVideoView>(null);
  // Never returns to false, so the poster doesn't reappear when `load` or a new `uri` replaces the
  // video.
  const [hasFrame, setHasFrame] = useState(false);
  // The setup function runs once for each player, and a changed `uri` creates a new player. Later
  // changes to the interval or the initial position have no effect on an existing one.
  const player = useVideoPlayer(uri, created => {
    // The player expects seconds: the default of 250 ms becomes 0.25.
    created.timeUpdateEventInterval = statusIntervalMillis / 1000;
    created.currentTime = initialPositionMillis / 1000;
  });

  // Kept out of the setup function, so that changed props also reach a player that already exists.
  useEffect(() => {
    Object.assign(player, {loop: isLooping, muted: isMuted});
  }, [player, isLooping, isMuted]);
  // Also runs for a new player, which thereby takes over the current `shouldPlay`. Calls to the
  // handle's `play` and `pause` don't change the prop, so they last until it changes.
  useEffect(() => {
    if (shouldPlay) player.play();
    else player.pause();
  }, [player, shouldPlay]);

  const report = () => onStatus?.(statusOf(player));
  useEventListener(player, 'timeUpdate', report);
  useEventListener(player, 'playingChange', report);
  useEventListener(player, 'playToEnd', () => onStatus?.(statusOf(player, true)));
  // Errors go to `onError` alone. Listeners of `onStatus` get no report for them.
  useEventListener(player, 'statusChange', ({status, error}) => {
    if (status === 'error') onError?.(new Error(error?.message ?? 'The video cannot be played'));
    else report();
  });
  useEventListener(player, 'sourceLoad', () => onLoad?.());

  // Rebuilt with the player. Otherwise the handle would go on controlling a released one.
  useImperativeHandle(
    ref,
    () => ({
      play: () => player.play(),
      pause: () => player.pause(),
      setPosition: millis => {
        player.currentTime = millis / 1000;
      },
      getStatus: () => statusOf(player),
      load: address => player.replaceAsync(address),
      // Empties the player but keeps it, so that `load` can fill it again.
      unload: () => player.replaceAsync(null),
      // Resolves without doing anything while no view is mounted.
      presentFullscreen: async () => view.current?.enterFullscreen(),
      dismissFullscreen: async () => view.current?.exitFullscreen(),
    }),
    [player],
  );

  return (
    <View style={style}>
      <NativeVideoView
        ref={view}
        player={player}
        contentFit={contentFit}
        nativeControls={hasControls}
        // The default lies in a window of its own, which knows neither round corners nor fades.
        surfaceType="textureView"
        onFirstFrameRender={() => setHasFrame(true)}
        onFullscreenEnter={() => onFullscreenChange?.(true)}
        onFullscreenExit={() => onFullscreenChange?.(false)}
        style={StyleSheet.absoluteFill}
      />
      {posterUri && !hasFrame && (
        <Image source={{uri: posterUri}} resizeMode={contentFit} style={StyleSheet.absoluteFill} />
      )}
    </View>
  );
}
