import {type ComponentProps, type Ref, useState} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';

import type {PlaybackStatus} from '@/platform/playback.types';
import type {VideoHandle} from '@/platform/videoView.types';
import type {VideoPlayIcon} from '@/ui/illustrations/VideoPlayIcon';

import {getIsMediaSupportedByChromecast} from './cast/castableAddresses';
import {useCast} from './cast/useCast';
import {VideoPlayerCast} from './cast/VideoPlayerCast';
import {MobileVideoPlayer} from './MobileVideoPlayer';
import {usePlayableUrl} from './usePlayableUrl';
import {VideoPoster} from './VideoPoster';
import {videoStyles} from './videoStyles';

interface VideoPlayerProps {
  /** Holds the video while it is open, to pause it; empty while the poster shows. */
  ref?: Ref<VideoHandle>;
  src: string;
  posterSrc?: string;
  posterResizeMode?: 'cover' | 'contain';
  /** Plays in the platform's full-screen player; closing it ends the video. */
  playInFullscreen?: boolean;
  /** Starts without the poster. */
  shouldPlay?: boolean;
  showPosterGradient?: boolean;
  _playIcon?: ComponentProps<typeof VideoPlayIcon>;
  /** Shown on the poster. */
  durationInMs?: number;
  onPressPlay?: () => void;
  onLongPress?: () => void;
  onPlaybackStatusUpdate?: (status: PlaybackStatus) => void;
  style?: StyleProp<ViewStyle>;
}

/** A video inside a screen: its poster, and once that was pressed the video, here, in full screen or on a television. */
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
  const {address, attempt, renew} = usePlayableUrl(src);
  const {isCastConnected} = useCast();
  const [isPlaying, setIsPlaying] = useState(shouldPlay);

  if (isPlaying) {
    return (
      <MobileVideoPlayer
        key={attempt}
        videoRef={ref}
        src={address}
        posterSrc={posterSrc}
        playInFullscreen={playInFullscreen}
        onFinishPlaying={() => setIsPlaying(false)}
        onPlaybackStatusUpdate={onPlaybackStatusUpdate}
        onRetry={renew}
        style={style}
      />
    );
  }
  if (!playInFullscreen && isCastConnected && getIsMediaSupportedByChromecast(address)) {
    return (
      <VideoPlayerCast
        src={address}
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
      src={address}
      posterSrc={posterSrc}
      style={style}
      onPress={() => {
        setIsPlaying(true);
        onPressPlay?.();
      }}
    />
  );
}
