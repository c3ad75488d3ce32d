import {useController} from 'react-hook-form';

import {DatePicker, type DatePickerProps} from './DatePicker';
import {FormElementControl, type FormElementControlProps} from './FormElementControl';
import {useIsRequiredSchemaField} from './schema';

interface FormDatePickerProps extends DatePickerProps {
  name: string;
  label: string;
  /** Of the frame around the field. */
  _inputField?: Partial<FormElementControlProps>;
}

/** A date in a form. */
export function FormDatePicker({name, label, _inputField, ...props}: FormDatePickerProps) {
  const {field, fieldState} = useController({name});
  const isRequired = useIsRequiredSchemaField(name);
  const change = (date: Date) => {
    field.onChange(date);
    // A form may validate when a field is left, and this one never has the focus.
    field.onBlur();
  };
  return (
    <FormElementControl label={label} errorMessage={fieldState.error?.message} isRequired={isRequired} {..._inputField}>
      <DatePicker date={field.value} onChangeDate={change} {...props} />
    </FormElementControl>
  );
}
