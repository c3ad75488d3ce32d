/*
 * Plays a video story and reports its progress and end. The status events of the player drive
 * everything: they go to the playback registry, move the bar, and call `onEnd` when the video
 * finishes. After a failure the player is unmounted, and a retry sets the state back to loading
 * and renews the URL.
 */
import {useEffect, useRef} from 'react';
import {StyleSheet} from 'react-native';
import {Easing, ReduceMotion, withTiming} from 'react-native-reanimated';

import {onRetryTriggered} from '@/core/retryTrigger';
import type {PlaybackStatus} from '@/platform/playback.types';
import {VideoView} from '@/platform/videoView';
import type {VideoHandle} from '@/platform/videoView.types';
import {usePlayableUrl, useRegisteredVideo} from '@/shared/playback';

import {MediaState, useMediaState} from './MediaState';
import type {StoryMediaProps} from './StoryImage';

const STATUS_EVERY_MS = 250;
/**
 * Each animation lasts as long as the gap between two status events, so the bar glides instead of
 * jumping. In a video of 10 s, one event moves it by 0.025.
 */
const progressTiming = {duration: STATUS_EVERY_MS, easing: Easing.linear, reduceMotion: ReduceMotion.Never};

export function StoryVideo({story, isCurrent, isPlaying, progress, onShown, onEnd}: StoryMediaProps) {
  const video = useRef<VideoHandle>(null);
  const {url, attempt, renew} = usePlayableUrl(story.uri);
  const {state, setState} = useMediaState({uri: story.uri, isCurrent, onShown});

  // Looks up the player when called, as it is mounted later and can be replaced by a retry.
  const report = useRegisteredVideo({pause: () => video.current?.pause()});
  // Restart the video when the user returns to it.
  useEffect(() => {
    if (!isCurrent) return;
    progress?.set(0);
    video.current?.setPosition(0);
  }, [isCurrent, progress]);
  // Has no dependency list, so it subscribes anew after each render and the callback uses the
  // current `renew`. It listens only after a failure, and not without a URL, where a retry
  // couldn't help.
  useEffect(() => {
    if (state !== 'failed' || !story.uri) return;
    return onRetryTriggered(() => {
      setState('loading');
      void renew();
    });
  });

  const handleStatus = (status: PlaybackStatus) => {
    report(status);
    // A preloaded video is still reported above, but must not move the bar or skip the current
    // story.
    if (!status.isLoaded || !isCurrent) return;
    // The duration can be missing or 0, and dividing by it would give the bar an invalid value.
    if (status.didJustFinish) onEnd();
    else if (status.durationMillis)
      progress?.set(withTiming(status.positionMillis / status.durationMillis, progressTiming));
  };

  return (
    <>
      {Boolean(story.uri) && state !== 'failed' && (
        <VideoView
          key={attempt}
          ref={video}
          uri={url}
          posterUri={story.thumbnailUri || undefined}
          // Same as in the editor.
          contentFit="cover"
          shouldPlay={isPlaying}
          statusIntervalMillis={STATUS_EVERY_MS}
          onLoad={() => setState('shown')}
          onError={() => setState('failed')}
          onStatus={handleStatus}
          style={StyleSheet.absoluteFill}
        />
      )}
      <MediaState state={state} />
    </>
  );
}
