/*
 * Renders a Lottie animation through the native view. Props set how it plays, while `ref` exposes
 * only `play` and `reset`, forwarded to that view.
 */
import LottieView from 'lottie-react-native';
import {type ComponentRef, useImperativeHandle, useRef} from 'react';

import type {LottiePlayerProps} from './lottiePlayer.types';
import {lottiePlayerStyle} from './lottiePlayerStyle';

export function LottiePlayer({
  ref,
  source,
  speed = 1,
  isLooping = false,
  autoPlay = false,
  coversContainer = false,
  style,
}: LottiePlayerProps) {
  const view = useRef<ComponentRef<typeof LottieView>>(null);
  // The view is looked up at each call, so the handle can stay the same, and a call without a
  // mounted view does nothing.
  useImperativeHandle(ref, () => ({play: () => view.current?.play(), reset: () => view.current?.reset()}), []);
  return (
    <LottieView
      ref={view}
      source={source as never}
      speed={speed}
      loop={isLooping}
      autoPlay={autoPlay}
      resizeMode={coversContainer ? 'cover' : 'contain'}
      style={lottiePlayerStyle(source, style)}
    />
  );
}
