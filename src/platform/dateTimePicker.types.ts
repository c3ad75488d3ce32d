export type PickerMode = 'date' | 'time' | 'datetime';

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
  /** Called when the user confirms. A dismissed dialog reports nothing. */
  onConfirm: (date: Date) => void;
}
