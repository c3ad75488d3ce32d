import DateTimePicker, {DateTimePickerAndroid} from '@react-native-community/datetimepicker';

import type {DateTimeDialogOptions, DateTimeWheelProps} from './dateTimePicker.types';
import {IS_ANDROID} from './target';

function openDialog({mode, value, onConfirm, ...options}: DateTimeDialogOptions) {
  // Android asks for a date and a time one after the other.
  const isDateFirst = mode === 'datetime';
  DateTimePickerAndroid.open({
    ...options,
    // Its clock face knows no intervals.
    display: options.minuteInterval ? 'spinner' : undefined,
    mode: isDateFirst ? 'date' : mode,
    value,
    onValueChange: (_, date) =>
      isDateFirst ? openDialog({...options, mode: 'time', value: date, onConfirm}) : onConfirm(date),
    onDismiss: () => undefined,
  });
}

/** The system's own dialog, where it has one. Elsewhere the kit shows a `DateTimeWheel` in a sheet. */
export const openDateTimeDialog = IS_ANDROID ? openDialog : undefined;

export function DateTimeWheel({onChange, ...props}: DateTimeWheelProps) {
  return (
    <DateTimePicker {...props} display="spinner" themeVariant="light" onValueChange={(_, date) => onChange(date)} />
  );
}
