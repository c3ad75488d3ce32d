import {useController} from 'react-hook-form';

import {FormElementControl, type FormElementControlProps} from './FormElementControl';
import {NumberInput, type NumberInputProps} from './NumberInput';
import {useIsRequiredSchemaField} from './schema';

interface FormNumberInputProps extends NumberInputProps {
  name: string;
  label: string;
  /** Of the frame around the input. */
  _inputField?: Partial<FormElementControlProps>;
}

/** A number in a form. The form holds it as text: see `numberField`. */
export function FormNumberInput({name, label, _inputField, ...props}: FormNumberInputProps) {
  const {field, fieldState} = useController({name});
  const isRequired = useIsRequiredSchemaField(name);
  return (
    <FormElementControl label={label} errorMessage={fieldState.error?.message} isRequired={isRequired} {..._inputField}>
      <NumberInput ref={field.ref} value={field.value} onChange={field.onChange} onBlur={field.onBlur} {...props} />
    </FormElementControl>
  );
}
