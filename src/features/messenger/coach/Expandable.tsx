/*
 * Reveals or hides its children by animating the height of a clipping window around them. The
 * content reports its own height, which becomes the target while expanded; collapsed, the target
 * is 0.
 */
import {type ReactNode, useState} from 'react';
import {type LayoutChangeEvent, StyleSheet, View} from 'react-native';
import Animated, {useAnimatedStyle, useDerivedValue, withSpring, withTiming} from 'react-native-reanimated';

interface ExpandableProps {
  isExpanded: boolean;
  children: ReactNode;
}

const SPRING = {mass: 0.3};

/** Animates to the height of its content. While collapsed, the content stays mounted for measuring but is inert. */
export function Expandable({isExpanded, children}: ExpandableProps) {
  const [contentHeight, setContentHeight] = useState(0);
  const height = useDerivedValue(() => (isExpanded ? withSpring(contentHeight, SPRING) : withTiming(0)));
  // A spring swings past its target, so near a content height of 0 it could turn negative without
  // this clamp.
  const style = useAnimatedStyle(() => ({height: Math.max(0, height.get())}));
  return (
    <Animated.View style={[styles.window, style]}>
      <View
        style={styles.content}
        aria-hidden={!isExpanded}
        {...{inert: !isExpanded}}
        onLayout={({nativeEvent}: LayoutChangeEvent) => setContentHeight(nativeEvent.layout.height)}
      >
        {children}
      </View>
    </Animated.View>
  );
}

/**
 * Being absolute, the content keeps its natural height even when the window is 0 high.
 */
const styles = StyleSheet.create({
  window: {overflow: 'hidden'},
  content: {position: 'absolute', top: 0, left: 0, right: 0},
});
