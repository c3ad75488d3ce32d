/*
 * Shows an image story and ends it after a fixed time on screen. Loading sets the state that
 * `useMediaState` holds, and the display timer runs only while the image is both loaded and
 * playing. The timer drives two things in step: the `progress` value behind the bar, and a timeout
 * that calls `onEnd`.
 */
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
  /** False while only preloaded. */
  isCurrent: boolean;
  isPlaying: boolean;
  /** From 0 to 1. Undefined while preloaded. */
  progress?: SharedValue<number>;
  onShown: () => void;
  onEnd: () => void;
}

const IMAGE_DURATION_MS = 5000;

export function StoryImage({
  story: {uri, thumbnailUri},
  isCurrent,
  isPlaying,
  progress,
  onShown,
  onEnd,
}: StoryMediaProps) {
  const {state, setState} = useMediaState({uri, isCurrent, onShown});
  // An image that fails to load doesn't start the timer, so its message stays until the user moves
  // on.
  useDisplayTimer({isCurrent, isRunning: isPlaying && state === 'shown', progress, onEnd});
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

interface DisplayTimer {
  isCurrent: boolean;
  isRunning: boolean;
  progress?: SharedValue<number>;
  onEnd: () => void;
}

/**
 * Calls `onEnd` when the image has been visible long enough. Pauses while the user holds it, and restarts when the user
 * returns to it.
 */
function useDisplayTimer({isCurrent, isRunning, progress, onEnd}: DisplayTimer) {
  // Time shown before the last pause. A ref suffices, because changing it needn't render anything.
  const passedMs = useRef(0);
  const end = useLatestCallback(onEnd);
  // Must stay above the timer's effect. Effects run in order, so when a loaded image becomes
  // current, the time is reset before the timer reads it.
  useEffect(() => {
    if (!isCurrent) return;
    passedMs.current = 0;
    progress?.set(0);
  }, [isCurrent, progress]);
  useEffect(() => {
    if (!isRunning || !progress) return;
    // Backdates the start by the time already shown. If the user holds the image after 2000 ms,
    // the next run lasts 3000 ms, and another pause 1000 ms into it stores 3000, not 1000.
    const startedAt = Date.now() - passedMs.current;
    const duration = IMAGE_DURATION_MS - passedMs.current;
    // The bar shows the remaining time, so animate it even with reduced motion.
    progress.set(withTiming(1, {duration, easing: Easing.linear, reduceMotion: ReduceMotion.Never}));
    const timer = setTimeout(end, duration);
    // Also runs on a pause. It stops the bar where it is and saves the time passed for the next
    // run.
    return () => {
      clearTimeout(timer);
      cancelAnimation(progress);
      passedMs.current = Date.now() - startedAt;
    };
  }, [isRunning, progress, end]);
}
