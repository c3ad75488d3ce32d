import LottieView from 'lottie-react-native';
import {type ComponentRef, useImperativeHandle, useRef} from 'react';

import type {LottiePlayerProps} from './lottiePlayer.types';

/** A Lottie animation, fitted into the view. It waits for `play`. */
export function LottiePlayer({ref, source, speed = 1, style}: LottiePlayerProps) {
  const view = useRef<ComponentRef<typeof LottieView>>(null);
  useImperativeHandle(ref, () => ({play: () => view.current?.play()}), []);
  return <LottieView ref={view} source={source as never} speed={speed} loop={false} autoPlay={false} style={style} />;
}
