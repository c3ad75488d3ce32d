import DateTimePicker, {DateTimePickerAndroid} from '@react-native-community/datetimepicker';

import type {DateTimeDialogOptions, DateTimeWheelProps} from './dateTimePicker.types';
import {IS_ANDROID} from './target';

function openDialog({mode, value, onConfirm, ...options}: DateTimeDialogOptions) {
  // Android has no combined dialog, so it asks for the date first and then for the time.
  const isDateFirst = mode === 'datetime';
  DateTimePickerAndroid.open({
    ...options,
    // The clock dialog doesn't support minute intervals.
    display: options.minuteInterval ? 'spinner' : undefined,
    mode: isDateFirst ? 'date' : mode,
    value,
    onValueChange: (_, date) =>
      isDateFirst ? openDialog({...options, mode: 'time', value: date, onConfirm}) : onConfirm(date),
    onDismiss: () => undefined,
  });
}

/** Only Android has a native dialog. On other platforms, the UI kit shows a `DateTimeWheel` in a sheet. */
export const openDateTimeDialog = IS_ANDROID ? openDialog : undefined;

export function DateTimeWheel({onChange, ...props}: DateTimeWheelProps) {
  return (
    <DateTimePicker {...props} display="spinner" themeVariant="light" onValueChange={(_, date) => onChange(date)} />
  );
}
