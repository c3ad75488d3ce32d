import {useEffect, useRef} from 'react';
import {StyleSheet} from 'react-native';
import {cancelAnimation, Easing, ReduceMotion, type SharedValue, withTiming} from 'react-native-reanimated';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {Image} from '@/ui';
import {getCachedAssetUri} from '@/ui/display/assetCache';

import type {Story} from '../storyGroups';
import {MediaState, useMediaState} from './MediaState';

export interface StoryMediaProps {
  story: Story;
  /** On show, not only loaded for the next press. */
  isCurrent: boolean;
  isPlaying: boolean;
  /** From 0 to 1, while it is on show. */
  progress?: SharedValue<number>;
  onShown: () => void;
  onEnd: () => void;
}

const SHOWN_FOR_MS = 5000;

export function StoryPicture({
  story: {uri, thumbnailUri},
  isCurrent,
  isPlaying,
  progress,
  onShown,
  onEnd,
}: StoryMediaProps) {
  const {state, setState} = useMediaState({uri, isCurrent, onShown});
  useShowTime({isCurrent, isRunning: isPlaying && state === 'shown', progress, onEnd});
  return (
    <>
      {Boolean(uri) && (
        <Image
          source={getCachedAssetUri(uri).uri}
          placeholder={thumbnailUri ? {uri: getCachedAssetUri(thumbnailUri).uri} : undefined}
          contentFit="contain"
          placeholderContentFit="contain"
          onLoad={() => setState('shown')}
          onError={() => setState('failed')}
          style={StyleSheet.absoluteFill}
        />
      )}
      <MediaState state={state} />
    </>
  );
}

interface ShowTime {
  isCurrent: boolean;
  isRunning: boolean;
  progress?: SharedValue<number>;
  onEnd: () => void;
}

/** Ends the picture's time on show. It stands still while the picture is held, and begins anew when it comes back. */
function useShowTime({isCurrent, isRunning, progress, onEnd}: ShowTime) {
  const passedMs = useRef(0);
  const end = useLatestCallback(onEnd);
  useEffect(() => {
    if (!isCurrent) return;
    passedMs.current = 0;
    progress?.set(0);
  }, [isCurrent, progress]);
  useEffect(() => {
    if (!isRunning || !progress) return;
    const startedAt = Date.now() - passedMs.current;
    const duration = SHOWN_FOR_MS - passedMs.current;
    // Whoever wants less motion still has to see how long a picture stays.
    progress.set(withTiming(1, {duration, easing: Easing.linear, reduceMotion: ReduceMotion.Never}));
    const timer = setTimeout(end, duration);
    return () => {
      clearTimeout(timer);
      cancelAnimation(progress);
      passedMs.current = Date.now() - startedAt;
    };
  }, [isRunning, progress, end]);
}
