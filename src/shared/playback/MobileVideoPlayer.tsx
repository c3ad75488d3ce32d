/*
 * Plays one video and coordinates the local player with full screen, casting and failure. Each
 * status goes first to the registration hook, then through the end-of-playback step and last to
 * the caller. A failure swaps the video for a placeholder, and nothing here clears that flag, so
 * recovery needs a new instance. When a connected device can take the video, the cast view covers
 * the local player, which stays mounted so that its position and handle remain available.
 */
import {useFocusEffect} from '@react-navigation/native';
import {transparentize} from 'color2k';
import {type Ref, useCallback, useEffect, useImperativeHandle, useRef, useState} from 'react';
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useDelay} from '@/core/react/useDelay';
import {crashReports} from '@/platform/crashReports';
import type {PlaybackStatus} from '@/platform/playback.types';
import {screenOrientation} from '@/platform/screenOrientation';
import {VideoView} from '@/platform/videoView';
import type {VideoHandle} from '@/platform/videoView.types';
import {StatusBar} from '@/shared/screen';

import {getIsMediaSupportedByChromecast} from './cast/castableUrls';
import {CastButton} from './cast/CastButton';
import {useCast} from './cast/useCast';
import {useCastMedia} from './cast/useCastMedia';
import {VideoPlayerCast} from './cast/VideoPlayerCast';
import {FailedToLoadVideoPlaceholder} from './FailedToLoadVideoPlaceholder';
import {useRegisteredVideo} from './useRegisteredVideo';
import {videoStyles} from './videoStyles';

interface MobileVideoPlayerProps {
  videoRef?: Ref<VideoHandle>;
  src: string;
  posterSrc?: string;
  playInFullscreen: boolean;
  onFinishPlaying: () => void;
  onPlaybackStatusUpdate?: (status: PlaybackStatus) => void;
  /** Retry after a failure. The caller then remounts the player. */
  onRetry: () => Promise<void>;
  style?: StyleProp<ViewStyle>;
}

/** Video with native controls. Pauses when the user leaves the screen. */
export function MobileVideoPlayer({
  videoRef,
  src,
  posterSrc,
  playInFullscreen,
  onFinishPlaying,
  onPlaybackStatusUpdate,
  onRetry,
  style,
}: MobileVideoPlayerProps) {
  const video = useRef<VideoHandle>(null);
  // Starts true and is only ever set to false, so after a pause from code a rerender doesn't ask
  // the video to play again.
  const [shouldPlay, setShouldPlay] = useState(true);
  const [isFullscreen, setIsFullscreen] = useState(false);
  const [hasFailed, setHasFailed] = useState(false);

  const pauseVideo = useCallback(() => {
    video.current?.pause();
    setShouldPlay(false);
  }, []);
  // The effect does nothing on focus and returns pauseVideo as its cleanup, which runs on blur and
  // on unmount. pauseVideo needs a stable identity, or a rerender would run the cleanup and pause
  // the video.
  useFocusEffect(useCallback(() => pauseVideo, [pauseVideo]));
  const report = useRegisteredVideo({pause: pauseVideo});
  // Without a dependency list this runs after every render, so the caller's ref follows the inner
  // one when the placeholder replaces the video.
  useImperativeHandle(videoRef, () => video.current!);

  const {isCastConnected} = useCast();
  const {isMediaCastable, requestAutoCastMedia} = useCastMedia({src, posterSrc, videoRef: video, pauseVideo});
  const {shouldShowCastButton, onTouchVideoPlayer} = useShouldShowCastButton();
  // With playInFullscreen the local player is used even while a device is connected.
  const isCastViewShown = isMediaCastable && !playInFullscreen;
  const isCastButtonShown =
    !hasFailed && !playInFullscreen && !isCastConnected && shouldShowCastButton && getIsMediaSupportedByChromecast(src);

  // The full-screen player can also close without an event: on unmount, or if the video fails.
  useEffect(() => {
    // No cleanup is registered while inline, so mounting a player leaves the orientation alone.
    if (!isFullscreen) return;
    screenOrientation.unlock();
    return screenOrientation.lockToPortrait;
  }, [isFullscreen]);
  const changeFullscreen = (isShown: boolean) => {
    setIsFullscreen(isShown);
    // With playInFullscreen there is no inline playback to return to, so closing counts as
    // finishing. Otherwise only the flag changes.
    if (!isShown && playInFullscreen) onFinishPlaying();
  };

  const finish = async () => {
    video.current?.pause();
    screenOrientation.lockToPortrait();
    // A rejected dismissal is only logged, so that the caller still learns that playback is over.
    try {
      await video.current?.dismissFullscreen();
    } catch (error) {
      console.warn('Failed to dismiss fullscreen player', error);
    }
    // If the dismissal is also reported as a full-screen change, changeFullscreen has already
    // called this with playInFullscreen. The callback must therefore tolerate a second call.
    onFinishPlaying();
  };

  const handleStatus = async (status: PlaybackStatus) => {
    report(status);
    // For the last status, onFinishPlaying runs before onPlaybackStatusUpdate, because finish is
    // awaited first.
    if (status.isLoaded && status.didJustFinish) await finish();
    onPlaybackStatusUpdate?.(status);
  };

  return (
    <View onTouchEnd={onTouchVideoPlayer} style={[videoStyles.video, style]}>
      {hasFailed ? (
        <FailedToLoadVideoPlaceholder src={src} onRetry={onRetry} />
      ) : (
        <VideoView
          ref={video}
          uri={src}
          posterUri={posterSrc}
          shouldPlay={shouldPlay && !isCastViewShown}
          hasControls
          onLoad={() => {
            if (playInFullscreen) video.current?.presentFullscreen().catch((error: unknown) => console.warn(error));
          }}
          onError={error => {
            crashReports.captureException(error, {tags: {module: 'VideoPlayer'}, level: 'warning'});
            setHasFailed(true);
            // Triggers the effect cleanup that locks the orientation, and removes the black status
            // bar.
            setIsFullscreen(false);
          }}
          onFullscreenChange={changeFullscreen}
          onStatus={status => void handleStatus(status)}
          style={StyleSheet.absoluteFill}
        />
      )}
      {isFullscreen && <StatusBar style="light" backgroundColor="black" />}
      {isCastButtonShown && <OpenCastButton onTouch={requestAutoCastMedia} />}
      {isCastViewShown && (
        <VideoPlayerCast
          src={src}
          posterSrc={posterSrc}
          videoRef={video}
          pauseVideo={pauseVideo}
          style={StyleSheet.absoluteFill}
          showCastButton
          showCastControlsButton
        />
      )}
    </View>
  );
}

const HIDE_CAST_BUTTON_AFTER_MS = 3000;

/**
 * Counts touches instead of keeping a flag, so each touch gives useDelay a new value (1, 2, 3),
 * even while the button is still visible.
 */
function useShouldShowCastButton() {
  const [touchCount, setTouchCount] = useState(1);
  const hasTimedOut = useDelay(HIDE_CAST_BUTTON_AFTER_MS, touchCount);
  return {shouldShowCastButton: !hasTimedOut, onTouchVideoPlayer: () => setTouchCount(count => count + 1)};
}

/** Starts casting as soon as a device is connected. */
function OpenCastButton({onTouch}: {onTouch: () => void}) {
  const {trackEvent} = useAnalyticsTracker();
  const {showCastDialog} = useCast();
  const open = () => {
    // The request comes before the dialog, so it is already pending when the user picks a device.
    onTouch();
    trackEvent({feature: 'Chromecast', action: 'ConnectionListOpened', pageOrScreen: 'Shared'});
    showCastDialog();
  };
  return (
    <CastButton
      position="absolute"
      top={0}
      right={0}
      width={36}
      height={30}
      backgroundColor="$black"
      tintColor={transparentize('white', 0.15)}
      onTouchEnd={open}
    />
  );
}
