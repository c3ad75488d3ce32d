import {useEffect} from 'react';
import {StyleSheet} from 'react-native';
import Animated, {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated';

import {Text} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';

import {TopBar, type TopBarProps} from './TopBar';

const TITLE_OFFSET = 60;

interface AnimatedTopBarProps extends Omit<TopBarProps, 'title'> {
  title: string;
  /** Whether the screen's own title is visible, which hides the one in the bar. */
  titleVisible: boolean;
}

/** A top bar whose title slides in when the screen's own title scrolls out of view. */
export function AnimatedTopBar({title, titleVisible, ...props}: AnimatedTopBarProps) {
  const hidden = useSharedValue(1);
  useEffect(() => {
    hidden.set(withTiming(titleVisible ? 1 : 0, {duration: titleVisible ? 100 : 300}));
  }, [hidden, titleVisible]);
  const titleStyle = useAnimatedStyle(() => ({
    opacity: 1 - hidden.get(),
    transform: [{translateY: TITLE_OFFSET * hidden.get()}],
  }));
  return (
    <TopBar
      {...props}
      title={
        <Animated.View style={[styles.title, titleStyle]} pointerEvents="none" aria-hidden={titleVisible}>
          <Text
            variant="title2"
            numberOfLines={1}
            ta="center"
            ml="$8"
            color={props.withHeaderImage ? '$white' : '$coachTextOnPrimary'}
            {...getAccessibilityProps('header')}
          >
            {title}
          </Text>
        </Animated.View>
      }
    />
  );
}

const styles = StyleSheet.create({title: {flex: 1}});
