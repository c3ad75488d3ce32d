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
  isCovering = false,
  style,
}: LottiePlayerProps) {
  const box = useRef<HTMLDivElement>(null);
  const animation = useRef<AnimationItem>(null);
  useImperativeHandle(ref, () => ({
    play: () => animation.current?.goToAndPlay(0),
    reset: () => animation.current?.goToAndStop(0),
  }));

  useEffect(() => {
    const loaded = lottie.loadAnimation({
      container: box.current!,
      // The player changes what it is given.
      animationData: structuredClone(source),
      loop: isLooping,
      autoplay: autoPlay,
      rendererSettings: {preserveAspectRatio: `xMidYMid ${isCovering ? 'slice' : 'meet'}`},
    });
    loaded.setSpeed(speed);
    animation.current = loaded;
    return () => loaded.destroy();
    // oxlint-disable-next-line react/exhaustive-deps -- only the source changes while it is shown
  }, [source]);

  return (
    <View style={lottiePlayerStyle(source, style)}>
      <div ref={box} style={{position: 'absolute', inset: 0}} />
    </View>
  );
}
