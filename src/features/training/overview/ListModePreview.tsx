/*
 * Draws a looping preview of a list that scrolls up while cards get checked, then scrolls on and
 * returns. Two shared values drive it: offset moves the whole column, and checkedCount tells the
 * cards how many of them are checked. The count changes in the completion callbacks of the scroll
 * steps, so a card is checked just when its step has ended.
 */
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
/** The second to fourth cards are checked during the animation. */
const CHECKED_CARDS = 3;
/**
 * The column is 8 × 20 + 7 × 8 = 216 high and centred in its frame, so this offset pushes it down
 * from the centre and leaves room above the first card.
 */
const INITIAL_OFFSET = 70;

export function ListModePreview({isSelected}: {isSelected: boolean}) {
  const offset = useSharedValue(INITIAL_OFFSET);
  const checkedCount = useSharedValue(0);

  useEffect(() => {
    const scrollTo = (to: number, duration: number, nextCheckedCount?: number) =>
      withTiming(to, {duration}, isFinished => {
        'worklet';
        // A cancelled animation also runs its callback, with isFinished false. Without this check,
        // deselecting in the middle of a step could still change the count. The last step of the
        // loop passes no count, as the step before it has already reset it to 0.
        if (isFinished && nextCheckedCount !== undefined) checkedCount.set(nextCheckedCount);
      });
    offset.set(
      isSelected
        ? withRepeat(
            withSequence(
              withDelay(200, scrollTo(60, 1000, 1)),
              scrollTo(45, 800, 2),
              withDelay(200, scrollTo(30, 800, 3)),
              withDelay(200, scrollTo(-60, 1000, 0)),
              scrollTo(INITIAL_OFFSET, 1000),
            ),
            -1,
          )
        : scrollTo(INITIAL_OFFSET, 1000, 0),
    );
  }, [isSelected, offset, checkedCount]);

  const style = useAnimatedStyle(() => ({transform: [{translateY: offset.get()}]}));
  return (
    <View style={styles.frame}>
      <Animated.View style={[styles.column, style]}>
        {Array.from({length: CARDS}, (_, index) => (
          <ListSlide key={index} position={index} checkedCount={checkedCount} />
        ))}
      </Animated.View>
    </View>
  );
}

interface ListSlideProps {
  position: number;
  checkedCount: SharedValue<number>;
}

function ListSlide({position, checkedCount}: ListSlideProps) {
  const {surfacePrimary, surfaceSecondary, textSecondary} = useColors();
  const cardStyle = useAnimatedStyle(() => ({
    backgroundColor: isChecked(position, checkedCount.get()) ? surfaceSecondary : surfacePrimary,
  }));
  // The mark grows or shrinks over 200 ms, while the card's background switches at once.
  const markStyle = useAnimatedStyle(() => ({
    transform: [{scale: withTiming(isChecked(position, checkedCount.get()) ? 0.7 : 0, {duration: 200})}],
  }));
  return (
    <Animated.View style={[styles.card, cardStyle]}>
      <Animated.View style={markStyle}>
        <CheckMarkSvg fill={textSecondary} />
      </Animated.View>
    </Animated.View>
  );
}

/**
 * The first card, at position 0, is never checked. With a count of 2, positions 1 and 2 are. The
 * animated styles call this on the UI thread, so it has to be a worklet.
 */
function isChecked(position: number, checkedCount: number) {
  'worklet';
  return position > 0 && position <= Math.min(checkedCount, CHECKED_CARDS);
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
