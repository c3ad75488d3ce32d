/*
 * Switches between a poster, the local player and a cast view for one video. Pressing play sets a
 * flag that mounts the player, and the end of playback clears it, which leads back to the poster
 * or, with a suitable device connected, to the cast view. All three get their URL from
 * usePlayableUrl, which also supplies the means to retry.
 */
import {type ComponentProps, type Ref, useState} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';

import type {PlaybackStatus} from '@/platform/playback.types';
import type {VideoHandle} from '@/platform/videoView.types';
import type {VideoPlayIcon} from '@/ui/illustrations/VideoPlayIcon';

import {getIsMediaSupportedByChromecast} from './cast/castableUrls';
import {useCast} from './cast/useCast';
import {VideoPlayerCast} from './cast/VideoPlayerCast';
import {MobileVideoPlayer} from './MobileVideoPlayer';
import {usePlayableUrl} from './usePlayableUrl';
import {VideoPoster} from './VideoPoster';
import {videoStyles} from './videoStyles';

interface VideoPlayerProps {
  /** Null while the poster is displayed. */
  ref?: Ref<VideoHandle>;
  src: string;
  posterSrc?: string;
  posterResizeMode?: 'cover' | 'contain';
  /** Uses the native full-screen player. Closing it ends playback. */
  playInFullscreen?: boolean;
  /** Skips the poster. */
  shouldPlay?: boolean;
  showPosterGradient?: boolean;
  _playIcon?: ComponentProps<typeof VideoPlayIcon>;
  durationInMs?: number;
  onPressPlay?: () => void;
  onLongPress?: () => void;
  onPlaybackStatusUpdate?: (status: PlaybackStatus) => void;
  style?: StyleProp<ViewStyle>;
}

/** Shows a poster until the user presses play. Plays inline, in full screen or on a cast device. */
export function VideoPlayer({
  ref,
  src,
  posterSrc,
  playInFullscreen = false,
  shouldPlay = false,
  onPressPlay,
  onPlaybackStatusUpdate,
  style,
  ...poster
}: VideoPlayerProps) {
  // attempt serves as the player's key. When it changes, React drops the failed instance together
  // with its failure flag and mounts a fresh one.
  const {url, attempt, renew} = usePlayableUrl(src);
  const {isCastConnected} = useCast();
  // shouldPlay is only the initial value, so changing the prop later has no effect.
  const [isPlaying, setIsPlaying] = useState(shouldPlay);

  // Checked before the cast connection, so a device that connects during playback doesn't unmount
  // the player. Casting needs its position and handle.
  if (isPlaying) {
    return (
      <MobileVideoPlayer
        key={attempt}
        videoRef={ref}
        src={url}
        posterSrc={posterSrc}
        playInFullscreen={playInFullscreen}
        onFinishPlaying={() => setIsPlaying(false)}
        onPlaybackStatusUpdate={onPlaybackStatusUpdate}
        onRetry={renew}
        style={style}
      />
    );
  }
  // No local player exists in this branch, so casting starts at 0.
  if (!playInFullscreen && isCastConnected && getIsMediaSupportedByChromecast(url)) {
    return (
      <VideoPlayerCast
        src={url}
        posterSrc={posterSrc}
        showCastButton
        showCastControlsButton
        style={[videoStyles.video, style]}
      />
    );
  }
  return (
    <VideoPoster
      {...poster}
      src={url}
      posterSrc={posterSrc}
      style={style}
      onPress={() => {
        setIsPlaying(true);
        onPressPlay?.();
      }}
    />
  );
}
