export type PickerMode = 'date' | 'time' | 'datetime';

export type MinuteInterval = 5 | 10 | 15 | 30;

export interface DateTimeWheelProps {
  value: Date;
  mode: PickerMode;
  minimumDate?: Date;
  maximumDate?: Date;
  /** A language tag. */
  locale: string;
  accessibilityLabel: string;
  onChange: (date: Date) => void;
}

export interface DateTimeDialogOptions extends Omit<DateTimeWheelProps, 'locale' | 'accessibilityLabel' | 'onChange'> {
  /** The system's habit where not given. */
  is24Hour?: boolean;
  /** Between the minutes that can be picked: any where not given. */
  minuteInterval?: MinuteInterval;
  /** Called when the user confirms. A dismissed dialog reports nothing. */
  onConfirm: (date: Date) => void;
}
