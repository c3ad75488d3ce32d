import {FormField, type FormFieldProps} from './FormField';
import {NumberInput, type NumberInputProps} from './NumberInput';

/** The form's value is text. Parse it with `numberField`. */
export const FormNumberInput = ({name, label, _inputField, ...props}: FormFieldProps & NumberInputProps) => (
  <FormField name={name} label={label} _inputField={_inputField}>
    {({ref, value, onChange, onBlur}) => (
      <NumberInput ref={ref} value={value} onChange={onChange} onBlur={onBlur} {...props} />
    )}
  </FormField>
);
