import {impactAsync, ImpactFeedbackStyle} from 'expo-haptics';
import {memo, useEffect, useRef} from 'react';
import Animated, {useAnimatedStyle, useSharedValue, withDelay, withSpring} from 'react-native-reanimated';

import {LottiePlayer} from '@/platform/lottiePlayer';
import type {LottiePlayerHandle} from '@/platform/lottiePlayer.types';

import {getEmojiAnimation} from './getEmojiAnimation';
import {StaticEmoji} from './StaticEmoji';

const POP_AFTER_MS = 50;
const NEXT_AFTER_MS = 20;
const POP = {velocity: 25, damping: 10, stiffness: 100};
const PLAY_AFTER_MS = 250;

interface LottieReactionProps {
  emoji: string;
  /** `menu` and `autoPlay` pop in and play once, `autoPlay` with haptic feedback. `none` is static. */
  animationMode: 'menu' | 'autoPlay' | 'none';
  size: number;
  /** Spring mass of the pop: higher is slower. */
  mass?: number;
  /** Position in a row, to delay each pop a little more than the previous one. */
  index?: number;
}

export const LottieReaction = memo(function LottieReaction({emoji, animationMode, size, ...pop}: LottieReactionProps) {
  const animation = animationMode === 'none' ? undefined : getEmojiAnimation(emoji);
  if (!animation) return <StaticEmoji emoji={emoji} size={size} />;
  return (
    <PoppingEmoji key={emoji} animation={animation} size={size} withHaptic={animationMode === 'autoPlay'} {...pop} />
  );
});

interface PoppingEmojiProps {
  animation: object;
  size: number;
  withHaptic: boolean;
  mass?: number;
  index?: number;
}

function PoppingEmoji({animation, size, withHaptic, mass = 0.3, index = 0}: PoppingEmojiProps) {
  const player = useRef<LottiePlayerHandle>(null);
  const scale = useSharedValue(0);
  useEffect(() => {
    scale.set(withDelay(POP_AFTER_MS + index * NEXT_AFTER_MS, withSpring(1, {...POP, mass})));
    if (withHaptic) void impactAsync(ImpactFeedbackStyle.Medium);
    const timer = setTimeout(() => player.current?.play(), PLAY_AFTER_MS);
    return () => clearTimeout(timer);
    // oxlint-disable-next-line react/exhaustive-deps -- only on mount
  }, []);
  const style = useAnimatedStyle(() => ({transform: [{scale: scale.get()}]}));
  return (
    <Animated.View style={style}>
      <LottiePlayer ref={player} source={animation} style={{width: size, height: size}} />
    </Animated.View>
  );
}
