import {useEventListener} from 'expo';
import {useVideoPlayer, VideoView as NativeVideoView, type VideoPlayer} from 'expo-video';
import {useCallback, useEffect, useImperativeHandle, useRef, useState} from 'react';
import {AppState, Image, StyleSheet, View} from 'react-native';

import type {PlaybackStatus} from './playback.types';
import type {VideoViewProps} from './videoView.types';

interface FullscreenView {
  enterFullscreen: () => Promise<void>;
  exitFullscreen: () => Promise<void>;
}

const toMillis = (seconds: number) => Math.round(seconds * 1000);

/** To ask the player for its time blocks the app's code for a moment. */
function statusOf(player: VideoPlayer, currentTime = player.currentTime, didJustFinish = false): PlaybackStatus {
  const {duration, playbackRate, playing, status} = player;
  // At its end a video is still loaded, though Android calls it idle.
  if (status === 'error' || duration <= 0) return {isLoaded: false};
  return {
    isLoaded: true,
    isPlaying: playing && !didJustFinish,
    isBuffering: status === 'loading',
    didJustFinish,
    positionMillis: toMillis(currentTime),
    durationMillis: toMillis(duration),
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
  const view = useRef<FullscreenView>(null);
  const [hasFrame, setHasFrame] = useState(false);
  // Without the cache each round downloads it anew.
  const source = {uri, useCaching: isLooping && uri.startsWith('http')};
  const player = useVideoPlayer(source, created => {
    // By itself a video with sound ends the music of another app for good.
    created.audioMixingMode = 'duckOthers';
    created.currentTime = initialPositionMillis / 1000;
  });

  useEffect(() => {
    Object.assign(player, {loop: isLooping, muted: isMuted});
  }, [player, isLooping, isMuted]);

  const isWanted = useRef(false);
  const play = useCallback(() => {
    isWanted.current = true;
    player.play();
  }, [player]);
  const pause = useCallback(() => {
    isWanted.current = false;
    player.pause();
  }, [player]);
  useEffect(() => {
    if (shouldPlay) play();
    else pause();
  }, [shouldPlay, play, pause]);
  // The phone pauses it while another app is looked at. Its own controls say so, and ours go by what was asked for.
  useEffect(() => {
    if (hasControls) return;
    const subscription = AppState.addEventListener('change', state => {
      if (state === 'active' && isWanted.current) player.play();
    });
    return () => subscription.remove();
  }, [player, hasControls]);

  const report = (currentTime?: number) => onStatus?.(statusOf(player, currentTime));
  useEventListener(player, 'timeUpdate', ({currentTime}) => report(currentTime));
  useEventListener(player, 'playingChange', ({isPlaying}) => {
    // Its clock would run on in a paused video, and wake the app each time.
    Object.assign(player, {timeUpdateEventInterval: isPlaying ? statusIntervalMillis / 1000 : 0});
    report();
  });
  useEventListener(player, 'playToEnd', () => {
    if (!isLooping) onStatus?.(statusOf(player, player.duration, true));
  });
  // A bell halves it, and nothing raises it again.
  useEventListener(player, 'volumeChange', () => void Object.assign(player, {volume: 1}));
  useEventListener(player, 'statusChange', ({status, error}) => {
    if (status === 'error') onError?.(new Error(error?.message ?? 'The video cannot be played'));
    else report();
  });

  useImperativeHandle(
    ref,
    () => ({
      play,
      pause,
      setPosition: millis => {
        player.currentTime = millis / 1000;
      },
      getStatus: () => statusOf(player),
      load: address => player.replaceAsync(address),
      unload: () => player.replaceAsync(null),
      presentFullscreen: async () => view.current?.enterFullscreen(),
      dismissFullscreen: async () => view.current?.exitFullscreen(),
    }),
    [player, play, pause],
  );

  return (
    <View style={style}>
      <NativeVideoView
        ref={view as never}
        player={player as never}
        contentFit={contentFit}
        nativeControls={hasControls}
        // The default lies in a window of its own, which knows neither round corners nor fades.
        surfaceType="textureView"
        onFirstFrameRender={() => {
          setHasFrame(true);
          onLoad?.();
        }}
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
