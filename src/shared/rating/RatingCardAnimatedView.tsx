/*
 * Springs an icon between its normal size and one and a half times that size whenever `scale`
 * changes. The animation is a transform, so the layout box keeps its width and height and
 * neighbouring icons don't move: a 40-point box is drawn 60 points wide.
 */
import {type ReactNode, useEffect} from 'react';
import {StyleSheet} from 'react-native';
import Animated, {useAnimatedStyle, useSharedValue, withSpring} from 'react-native-reanimated';

const SPRING = {stiffness: 194, damping: 16, mass: 1};

interface RatingCardAnimatedViewProps {
  Icon?: ReactNode;
  /** Whether the icon is enlarged. */
  scale: boolean;
  width?: number;
  height?: number;
}

export function RatingCardAnimatedView({Icon, scale, width = 40, height = 40}: RatingCardAnimatedViewProps) {
  // Starts at 1 even if `scale` is true, so an icon that mounts selected grows into place.
  const size = useSharedValue(1);
  useEffect(() => {
    size.set(withSpring(scale ? 1.5 : 1, SPRING));
  }, [scale, size]);
  const style = useAnimatedStyle(() => ({transform: [{scale: size.get()}]}));
  return <Animated.View style={[styles.holder, {width, height}, style]}>{Icon}</Animated.View>;
}

const styles = StyleSheet.create({holder: {alignItems: 'center', justifyContent: 'center'}});
