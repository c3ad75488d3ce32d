/*
 * Draws a Lottie animation in the browser with lottie-web. React renders an empty `div`, an effect
 * loads the player into it, and the handle reaches that player through the `animation` ref.
 */
import lottie, {type AnimationItem} from 'lottie-web/build/player/lottie_light';
import {useEffect, useImperativeHandle, useRef} from 'react';
import {View} from 'react-native';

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
  const containerRef = useRef<HTMLDivElement>(null);
  const animation = useRef<AnimationItem>(null);
  useImperativeHandle(ref, () => ({
    play: () => animation.current?.goToAndPlay(0),
    reset: () => animation.current?.goToAndStop(0),
  }));

  // A new `source` destroys the old player before the next one is loaded, so two animations never
  // share the container.
  useEffect(() => {
    const newAnimation = lottie.loadAnimation({
      container: containerRef.current!,
      // Copied because the player mutates it.
      animationData: structuredClone(source),
      loop: isLooping,
      autoplay: autoPlay,
      rendererSettings: {preserveAspectRatio: `xMidYMid ${coversContainer ? 'slice' : 'meet'}`},
    });
    newAnimation.setSpeed(speed);
    animation.current = newAnimation;
    return () => newAnimation.destroy();
    // oxlint-disable-next-line react/exhaustive-deps -- the other options never change
  }, [source]);

  // The `div` is positioned absolutely, so the outer view alone sets the size, by its style or the
  // animation's aspect ratio.
  return (
    <View style={lottiePlayerStyle(source, style)}>
      <div ref={containerRef} style={{position: 'absolute', inset: 0}} />
    </View>
  );
}
