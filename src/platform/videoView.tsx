import {useEventListener} from 'expo';
import {VideoView as NativeVideoView, useVideoPlayer, type VideoPlayer} from 'expo-video';
import {useCallback, useEffect, useImperativeHandle, useRef, useState} from 'react';
import {AppState, Image, StyleSheet, View} from 'react-native';

import type {PlaybackStatus} from './playback.types';
import type {VideoViewProps} from './videoView.types';

interface FullscreenView {
  enterFullscreen: () => Promise<void>;
  exitFullscreen: () => Promise<void>;
}

const toMillis = (seconds: number) => Math.round(seconds * 1000);

/** Pass `currentTime` if it is known: reading it from the player briefly blocks the JavaScript thread. */
function toStatus(player: VideoPlayer, currentTime = player.currentTime, didJustFinish = false): PlaybackStatus {
  const {duration, playbackRate, playing, status} = player;
  // Don't check for "idle": on Android, a finished video is idle although it is still loaded.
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
  // Without the cache, looping videos are downloaded again for every loop.
  const source = {uri, useCaching: isLooping && uri.startsWith('http')};
  const player = useVideoPlayer(source, created => {
    // By default, a video with sound stops the music of other apps.
    created.audioMixingMode = 'duckOthers';
    created.currentTime = initialPositionMillis / 1000;
  });

  useEffect(() => {
    Object.assign(player, {loop: isLooping, muted: isMuted});
  }, [player, isLooping, isMuted]);

  const shouldResume = useRef(false);
  const play = useCallback(() => {
    shouldResume.current = true;
    player.play();
  }, [player]);
  const pause = useCallback(() => {
    shouldResume.current = false;
    player.pause();
  }, [player]);
  useEffect(() => {
    if (shouldPlay) play();
    else pause();
  }, [shouldPlay, play, pause]);
  // The system pauses videos in the background. Resume them, unless the native controls let the user do that.
  useEffect(() => {
    if (hasControls) return;
    const subscription = AppState.addEventListener('change', state => {
      if (state === 'active' && shouldResume.current) player.play();
    });
    return () => subscription.remove();
  }, [player, hasControls]);

  const report = (currentTime?: number) => onStatus?.(toStatus(player, currentTime));
  useEventListener(player, 'timeUpdate', ({currentTime}) => report(currentTime));
  useEventListener(player, 'playingChange', ({isPlaying}) => {
    // Otherwise, `timeUpdate` would also fire while the video is paused.
    Object.assign(player, {timeUpdateEventInterval: isPlaying ? statusIntervalMillis / 1000 : 0});
    report();
  });
  useEventListener(player, 'playToEnd', () => {
    if (!isLooping) onStatus?.(toStatus(player, player.duration, true));
  });
  // A notification sound lowers the volume, and the player doesn't restore it.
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
      getStatus: () => toStatus(player),
      load: newUri => player.replaceAsync(newUri),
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
        // The default surface ignores rounded corners and opacity.
        surfaceType="textureView"
        onFirstFrameRender={() => {
          setHasFrame(true);
          onLoad?.();
        }}
        onFullscreenEnter={() => onFullscreenChange?.(true)}
        onFullscreenExit={() => onFullscreenChange?.(false)}
        style={styles.video}
      />
      {posterUri && !hasFrame && (
        <Image source={{uri: posterUri}} resizeMode={contentFit} style={StyleSheet.absoluteFill} />
      )}
    </View>
  );
}

// In the browser, a video needs an explicit width and height to fill its container.
const styles = StyleSheet.create({video: {position: 'absolute', width: '100%', height: '100%'}});
