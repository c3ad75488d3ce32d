import {useEffect} from 'react';
import {StyleSheet, View} from 'react-native';
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

import {CheckMarkSvg} from '@/ui/controls/CheckMarkSvg';
import {useColors} from '@/ui/theme/VexiaThemeProvider';

const CARDS = 8;
/** Only the second to the fourth card are ever ticked. */
const TICKED = 3;
const RESTING_OFFSET = 70;

/** A list that is scrolled through while one card after the other is ticked. */
export function ListModePreview({isSelected}: {isSelected: boolean}) {
  const offset = useSharedValue(RESTING_OFFSET);
  const ticked = useSharedValue(0);

  useEffect(() => {
    const move = (to: number, duration: number, tickedThen?: number) =>
      withTiming(to, {duration}, isFinished => {
        'worklet';
        if (isFinished && tickedThen !== undefined) ticked.set(tickedThen);
      });
    offset.set(
      isSelected
        ? withRepeat(
            withSequence(
              withDelay(200, move(60, 1000, 1)),
              move(45, 800, 2),
              withDelay(200, move(30, 800, 3)),
              withDelay(200, move(-60, 1000, 0)),
              move(RESTING_OFFSET, 1000),
            ),
            -1,
          )
        : move(RESTING_OFFSET, 1000, 0),
    );
  }, [isSelected, offset, ticked]);

  const style = useAnimatedStyle(() => ({transform: [{translateY: offset.get()}]}));
  return (
    <View style={styles.frame}>
      <Animated.View style={[styles.column, style]}>
        {Array.from({length: CARDS}, (_, index) => (
          <ListSlide key={index} place={index} ticked={ticked} />
        ))}
      </Animated.View>
    </View>
  );
}

interface ListSlideProps {
  place: number;
  ticked: SharedValue<number>;
}

function ListSlide({place, ticked}: ListSlideProps) {
  const {surfacePrimary, surfaceSecondary, textSecondary} = useColors();
  const cardStyle = useAnimatedStyle(() => ({
    backgroundColor: isTicked(place, ticked.get()) ? surfaceSecondary : surfacePrimary,
  }));
  const markStyle = useAnimatedStyle(() => ({
    transform: [{scale: withTiming(isTicked(place, ticked.get()) ? 0.7 : 0, {duration: 200})}],
  }));
  return (
    <Animated.View style={[styles.card, cardStyle]}>
      <Animated.View style={markStyle}>
        <CheckMarkSvg fill={textSecondary} />
      </Animated.View>
    </Animated.View>
  );
}

function isTicked(place: number, ticked: number) {
  'worklet';
  return place > 0 && place <= Math.min(ticked, TICKED);
}

const styles = StyleSheet.create({
  frame: {flex: 1, alignItems: 'center', justifyContent: 'center'},
  column: {width: '45%', gap: 8},
  card: {
    height: 20,
    flexShrink: 0,
    alignItems: 'flex-end',
    justifyContent: 'center',
    paddingRight: 6,
    borderRadius: 4,
    boxShadow: '0 1px 3px rgba(0, 0, 0, 0.1)',
  },
});
