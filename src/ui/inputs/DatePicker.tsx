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
  /** Called only when the user confirms the picker. */
  onChange: (date: Date) => void;
  /** Adds a button that clears the value. */
  onClear?: () => void;
  /** The clear button's accessibility label. Defaults to "Clear". */
  clearLabel?: string;
  /** Defaults to "When". Also the accessibility label of a field without a `label`. */
  startAdornment?: InputProps['startAdornment'];
  /** Preselected if there is no value. Defaults to now, or to 0 for a duration. */
  defaultValue?: Date;
  formatValue?: (value: Date | null | undefined) => string;
  _input?: Partial<InputProps>;
}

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
