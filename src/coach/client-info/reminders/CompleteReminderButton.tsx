/*
 * Draws the round tick button of a reminder. It keeps no state of its own: isDone comes from the
 * parent, and a press just calls updateIsDone. The look combines isDone with the pressed state.
 */
import {darken} from 'color2k';
import {Pressable, StyleSheet} from 'react-native';

import {useMessengerTranslation} from '@/i18n';
import {MaterialCommunityIcons} from '@/ui/legacy/LegacyIcon';
import {Colors, Palette} from '@/ui/messenger';

interface CompleteReminderButtonProps {
  /** The reminder's text. */
  name: string;
  isDone: boolean;
  /**
   * Gets no arguments, so the parent must bind it to the right reminder.
   */
  updateIsDone: () => void;
}

export function CompleteReminderButton({name, isDone, updateIsDone}: CompleteReminderButtonProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'reminders'});
  // The label names what a press will do, not the current state. The hit area adds 10 on each
  // side, which makes the 28-wide ring 48 wide to touch. The tick already shows during the press,
  // before isDone changes.
  return (
    <Pressable
      accessibilityRole="button"
      aria-label={`${t(isDone ? 'mark_uncompleted' : 'mark_completed')}, ${name}`}
      hitSlop={10}
      onPress={updateIsDone}
      style={({pressed}) => [
        styles.ring,
        isDone && styles.done,
        pressed && (isDone ? styles.donePressed : styles.pressed),
      ]}
    >
      {({pressed}) =>
        (isDone || pressed) && <MaterialCommunityIcons name="check-bold" size={16} color={Palette.white} />
      }
    </Pressable>
  );
}

/**
 * Using one colour for border and background turns the ring into a solid disc.
 */
const filled = (color: string) => ({borderColor: color, backgroundColor: color});

/**
 * Later entries in the button's style array win, so these fills override the colours of the ring
 * but keep its size.
 */
const styles = StyleSheet.create({
  ring: {
    width: 28,
    height: 28,
    borderRadius: 14,
    borderWidth: 3,
    alignItems: 'center',
    justifyContent: 'center',
    borderColor: Palette.greyIcons,
    backgroundColor: Palette.white,
  },
  pressed: filled(darken(Palette.greyIcons, 0.1)),
  done: filled(Colors.Button.toggled),
  donePressed: filled(darken(Colors.Button.toggled, 0.1)),
});
