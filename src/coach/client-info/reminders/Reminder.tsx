/*
 * Renders one row of a reminder list: a completion button, the text with its date below, and one
 * action at the end. The row has no state of its own, so each press hands the same reminder object
 * back to the parent through a callback. Whether the reminder is due decides colour and weight,
 * and a done reminder gets a struck-through style.
 */
import {StyleSheet, View} from 'react-native';

import {useToday} from '@/core/react/today';
import {useMessengerTranslation, useMobileTranslation} from '@/i18n';
import {type FormatDateOptions, useFormatDate} from '@/shared/formatting';
import {IconButton} from '@/ui';
import {B1, B2, Palette} from '@/ui/messenger';

import type {ClientReminder} from './ClientReminders';
import {CompleteReminderButton} from './CompleteReminderButton';
import {getIsDue} from './getIsDue';
import {useIsReminderBeingSaved} from './reminderDraft';

export const dayWithYear: FormatDateOptions = {format: 'date', year: 'numeric'};

interface ReminderProps {
  reminder: ClientReminder;
  /** In the list of completed reminders, where it can be deleted instead of edited. */
  isCompleted: boolean;
  updateIsDone: (reminder: ClientReminder) => void;
  deleteReminder: (reminder: ClientReminder) => void;
  startEditing: (reminder: ClientReminder) => void;
}

export function Reminder({reminder, isCompleted, updateIsDone, deleteReminder, startEditing}: ReminderProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'reminders'});
  const {t: tCommon} = useMobileTranslation({keyPrefix: 'common'});
  const {formatDate} = useFormatDate(dayWithYear);
  const isBeingSaved = useIsReminderBeingSaved(reminder.id);
  const {remindAt} = reminder;
  // An empty text gets the translated placeholder too, which is why this isn't a check for null
  // alone. The result also names the reminder in the button labels.
  const text = reminder.text || t('no_text');
  // Null counts as not done, as it does in getIsDue.
  const isDone = reminder.isDone === true;
  // Done reminders are never due, so the warning colour and the strike-through can't meet in one
  // row.
  const isDue = getIsDue(reminder, useToday());
  // React Native ignores false as a style, so an open reminder needs no empty style object.
  const done = isDone && styles.done;
  return (
    <View style={styles.row}>
      <CompleteReminderButton name={text} isDone={isDone} updateIsDone={() => updateIsDone(reminder)} />
      <View style={styles.texts}>
        <B1
          text={text}
          fontWeight={isDue ? 'semiBold' : 'regular'}
          color={isDue ? Palette.redWarning : Palette.blackText}
          style={done}
        />
        <B2
          text={remindAt && formatDate(remindAt)}
          color={isDue ? Palette.redWarning : Palette.greyText}
          style={done}
        />
      </View>
      {isCompleted ? (
        <IconButton
          icon="TrashIcon"
          aria-label={`${tCommon('delete')}, ${text}`}
          // An edit that arrives after the deletion would create the reminder again.
          disabled={isBeingSaved}
          onPress={() => deleteReminder(reminder)}
        />
      ) : (
        <IconButton
          icon="EditIcon"
          aria-label={`${t('edit_reminder')}, ${text}`}
          onPress={() => startEditing(reminder)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: 12, paddingLeft: 16, paddingRight: 8, paddingVertical: 10},
  texts: {flex: 1, minWidth: 0, gap: 2},
  done: {color: Palette.mediumGreyText, textDecorationLine: 'line-through'},
});
