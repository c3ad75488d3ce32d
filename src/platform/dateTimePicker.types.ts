export type PickerMode = 'date' | 'time' | 'datetime';

export type MinuteInterval = 5 | 10 | 15 | 30;

export interface DateTimeWheelProps {
  value: Date;
  mode: PickerMode;
  minimumDate?: Date;
  maximumDate?: Date;
  /** A language tag, such as "en-US". */
  locale: string;
  accessibilityLabel: string;
  onChange: (date: Date) => void;
}

export interface DateTimeDialogOptions extends Omit<DateTimeWheelProps, 'locale' | 'accessibilityLabel' | 'onChange'> {
  /** The default is the system's setting. */
  is24Hour?: boolean;
  minuteInterval?: MinuteInterval;
  /** Not called if the user dismisses the dialog. */
  onConfirm: (date: Date) => void;
}
