/*
 * Draws the keypad button in the footer of the set dialog. It holds no state: the parent passes
 * `isPressed` and changes it in `onPress`.
 */
import {Pressable, StyleSheet} from 'react-native';

import {useMobileTranslation} from '@/i18n';
import {insets} from '@/shared/media';
import {createIcon} from '@/ui/icons/createIcon';
import {useCoachTheme} from '@/ui/legacy';
import {Palette} from '@/ui/messenger';

const key = (cx: number, cy: number) => ({cx, cy, r: 1.75});
/**
 * Ten keys: three rows of three at y = 4, 9.33 and 14.67, and a single one centred below at y =
 * 20, which keeps the row distance of 5.33.
 */
const KeypadIcon = createIcon(24, ...[4, 9.33, 14.67].flatMap(y => [6, 12, 18].map(x => key(x, y))), key(12, 20));

interface NumpadElementProps {
  onPress: () => void;
  isPressed: boolean;
}

/** Switches between the wheels and the keyboard. */
export function NumpadElement({onPress, isPressed}: NumpadElementProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  // The highlight colour marks the keyboard as active.
  const {primaryHighlight} = useCoachTheme().colors;
  return (
    <Pressable
      accessibilityRole="switch"
      aria-checked={isPressed}
      aria-label={t('enter_reps_and_weight')}
      hitSlop={insets(10)}
      style={styles.button}
      onPress={onPress}
    >
      <KeypadIcon size={24} color={isPressed ? primaryHighlight : Palette.blackText} />
    </Pressable>
  );
}

const styles = StyleSheet.create({button: {marginLeft: 4}});
