import {DatePicker, type DatePickerProps} from './DatePicker';
import {FormField, type FormFieldProps} from './FormField';

/** A date in a form. */
export const FormDatePicker = ({name, label, _inputField, ...props}: FormFieldProps & DatePickerProps) => (
  <FormField name={name} label={label} _inputField={_inputField}>
    {({ref, value, onChange, onBlur}) => {
      const change = (date: Date) => {
        onChange(date);
        // A form may validate when a field is left, and a picker is left with its choice.
        onBlur();
      };
      return <DatePicker ref={ref} date={value} onChangeDate={change} {...props} />;
    }}
  </FormField>
);
