/*
 * Shows the browser's own date or time input and converts between its text and a `Date`. `inputs`
 * pairs each mode with an input type and the pattern of its text, which also formats the limits.
 * There is no dialog, so `openDateTimeDialog` is undefined.
 */
import {format, isValid, parseISO} from 'date-fns';

import type {DateTimeDialogOptions, DateTimeWheelProps} from './dateTimePicker.types';

export const openDateTimeDialog: ((options: DateTimeDialogOptions) => void) | undefined = undefined;

const inputs = {
  date: {type: 'date', pattern: 'yyyy-MM-dd'},
  time: {type: 'time', pattern: 'HH:mm'},
  datetime: {type: 'datetime-local', pattern: "yyyy-MM-dd'T'HH:mm"},
};

export function DateTimeWheel({
  value,
  mode,
  minimumDate,
  maximumDate,
  locale,
  accessibilityLabel,
  onChange,
}: DateTimeWheelProps) {
  const {type, pattern} = inputs[mode];
  const formatDate = (date?: Date) => date && format(date, pattern);
  // A time input returns no day, so the day comes from `value`: "09:30" becomes "2027-01-31T09:30"
  // if `value` is on that day. Without an offset, `parseISO` reads it as local time.
  const parseDate = (text: string) =>
    parseISO(mode === 'time' && text ? `${format(value, inputs.date.pattern)}T${text}` : text);
  return (
    <input
      type={type}
      lang={locale}
      aria-label={accessibilityLabel}
      // Uncontrolled, so that the user can type an incomplete date.
      defaultValue={formatDate(value)}
      min={mode === 'time' ? undefined : formatDate(minimumDate)}
      max={mode === 'time' ? undefined : formatDate(maximumDate)}
      onChange={event => {
        const date = parseDate(event.target.value);
        // A cleared or incomplete input has an empty text, which gives an invalid date. The parent
        // then keeps its last date.
        if (isValid(date)) onChange(date);
      }}
      style={{
        boxSizing: 'border-box',
        width: '100%',
        height: 48,
        padding: '0 16px',
        border: '1px solid #D2D5D5',
        borderRadius: 16,
        background: 'white',
        font: '16px Inter-Regular',
      }}
    />
  );
}
