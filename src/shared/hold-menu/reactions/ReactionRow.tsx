/*
 * Shows the reaction buttons of an open menu and passes the pressed emoji to `onReaction`. Opening
 * springs the width from 0 to full while the row fades in; closing sets both to 0 at once, without
 * animation. The position comes from `getMenuLayout`, which calculates with the same size
 * constants.
 */
import {useEffect} from 'react';
import {Pressable, StyleSheet} from 'react-native';
import Animated, {useAnimatedStyle, useSharedValue, withSpring, withTiming} from 'react-native-reanimated';

import {type MenuLayout, REACTIONS_HEIGHT, REACTIONS_WIDTH} from '../getMenuLayout';
import {SHIFT_SPRING} from '../timing';
import {REACTION_LIST} from './emojiDrawings';
import {LottieReaction} from './LottieReaction';

interface ReactionRowProps {
  /**
   * While undefined, the row gets no `left` or `top`.
   */
  position: MenuLayout['reactions'] | undefined;
  /**
   * Also mounts and unmounts the emoji. They pop only on mount, so this replays the pop at each
   * opening.
   */
  isOpen: boolean;
  onReaction: (emoji: string) => void;
}

export function ReactionRow({position, isOpen, onReaction}: ReactionRowProps) {
  const width = useSharedValue(0);
  const opacity = useSharedValue(0);
  useEffect(() => {
    width.set(isOpen ? withSpring(REACTIONS_WIDTH, SHIFT_SPRING) : 0);
    opacity.set(isOpen ? withTiming(1, {duration: 100}) : 0);
  }, [isOpen, width, opacity]);
  const style = useAnimatedStyle(() => ({width: width.get(), opacity: opacity.get()}));
  return (
    <Animated.View style={[styles.row, position && {left: position.x, top: position.y}, style]}>
      {REACTION_LIST.map((emoji, index) => (
        <Pressable
          key={emoji}
          accessibilityRole="button"
          accessibilityLabel={emoji}
          onPress={() => onReaction(emoji)}
          style={({pressed}) => [styles.emoji, pressed && styles.pressed]}
        >
          {isOpen && <LottieReaction emoji={emoji} animationMode="menu" index={index} size={24} />}
        </Pressable>
      ))}
    </Animated.View>
  );
}

/**
 * The buttons don't shrink, so they keep their size while the centred row widens and `overflow`
 * clips both ends. Six buttons of 40 with margins of 2 take 264 of the 275.
 */
const styles = StyleSheet.create({
  row: {
    position: 'absolute',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    height: REACTIONS_HEIGHT,
    borderRadius: 50,
    backgroundColor: 'white',
    overflow: 'hidden',
    // Separates the row from nearly white message bubbles.
    boxShadow: '0 2px 8px rgba(0, 0, 0, 0.15)',
  },
  emoji: {width: 40, height: 40, margin: 2, flexShrink: 0, alignItems: 'center', justifyContent: 'center'},
  pressed: {opacity: 0.4},
});
