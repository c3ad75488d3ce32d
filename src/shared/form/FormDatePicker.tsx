/*
 * Binds the date picker to a form field by name.
 */
import {DatePicker, type DatePickerProps} from './DatePicker';
import {FormField, type FormFieldProps} from './FormField';

export const FormDatePicker = ({name, label, _inputField, ...props}: FormFieldProps & DatePickerProps) => (
  <FormField name={name} label={label} _inputField={_inputField}>
    {({ref, value, onChange, onBlur}) => {
      const change = (date: Date) => {
        // The value is set before the blur, so validation on blur sees the new date.
        onChange(date);
        // For forms that validate on blur.
        onBlur();
      };
      return <DatePicker ref={ref} date={value} onChangeDate={change} {...props} />;
    }}
  </FormField>
);
