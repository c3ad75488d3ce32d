import type {ReactNode} from 'react';
import type {ControllerRenderProps} from 'react-hook-form';

import {useBoundField} from '@/ui/inputs/useBoundField';

import {FormElementControl, type FormElementControlProps} from './FormElementControl';
import {useIsRequiredSchemaField} from './schema';

export interface FormFieldProps {
  name: string;
  label: string;
  /** Of the frame around the input. */
  _inputField?: Partial<FormElementControlProps>;
}

/** The frame of an input that belongs to a form: it shows whether the field is required and what is wrong with it. */
export function FormField({
  name,
  label,
  _inputField,
  children,
}: FormFieldProps & {children: (field: ControllerRenderProps) => ReactNode}) {
  const {field, errorMessage} = useBoundField({name});
  const isRequired = useIsRequiredSchemaField(name);
  return (
    <FormElementControl label={label} errorMessage={errorMessage} isRequired={isRequired} {..._inputField}>
      {children(field)}
    </FormElementControl>
  );
}
