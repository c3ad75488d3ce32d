import {useColors, useVuiConfig} from '../theme/VexiaThemeProvider';
import {durationToDate} from './durations';
import type {InputProps} from './Input';
import {PickerField} from './PickerField';
import {type DateTimePickerOptions, useDateTimePicker} from './useDateTimePicker';

export interface DatePickerProps
  extends
    Pick<InputProps, 'label' | 'required' | 'errorMessage' | 'endAdornment' | 'endAdornmentAsValue' | 'isDisabled'>,
    Partial<
      Pick<
        DateTimePickerOptions,
        'mode' | 'minimumDate' | 'maximumDate' | 'minuteInterval' | 'customCancelButtonIOSProps'
      >
    > {
  value?: Date | null;
  /** Called when the user confirms the picker, and only then. */
  onChange: (date: Date) => void;
  /** Lets the user take the value back, where there may be none. */
  onClear?: () => void;
  /** What a screen reader calls that: "Clear", unless there is a better word. */
  clearLabel?: string;
  /** Before the date: "When", unless it says better what is asked for. It names a field without a label. */
  startAdornment?: InputProps['startAdornment'];
  /** Where the picker starts while there is no value. Where not given: now, or a duration of nothing. */
  defaultValue?: Date;
  formatValue?: (value: Date | null | undefined) => string;
  _input?: Partial<InputProps>;
}

/** A field for a date, a time, both, or a duration, which opens a picker. */
export function DatePicker({
  value,
  onChange,
  onClear,
  mode = 'date',
  defaultValue,
  minimumDate,
  maximumDate,
  minuteInterval,
  customCancelButtonIOSProps,
  startAdornment,
  endAdornmentAsValue = true,
  formatValue,
  _input,
  ...field
}: DatePickerProps) {
  const {textTertiary} = useColors();
  const {formatDate, t} = useVuiConfig().datePicker;
  const prompt = t(`select_${mode}`);
  const picker = useDateTimePicker({
    mode,
    minimumDate,
    maximumDate,
    minuteInterval,
    customCancelButtonIOSProps,
    title: field.label ?? prompt,
    onConfirm: onChange,
  });
  return (
    <>
      <PickerField
        {...field}
        startAdornment={startAdornment ?? (mode === 'countdown' ? undefined : t('when'))}
        endAdornmentAsValue={endAdornmentAsValue}
        value={formatValue ? formatValue(value) : value ? formatDate(value, mode) : prompt}
        onClear={value ? onClear : undefined}
        color={value ? undefined : textTertiary}
        onOpen={() =>
          picker.open(value ?? defaultValue ?? (mode === 'countdown' ? durationToDate(0, 's') : new Date()))
        }
        {..._input}
      />
      {picker.sheet}
    </>
  );
}
