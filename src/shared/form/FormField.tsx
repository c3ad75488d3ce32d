/*
 * Joins three sources into one labelled field: the form's state, the schema's required fields and
 * the caller's input. The input is a render function, which has to attach the field's value and
 * handlers itself.
 */
import type {ReactNode} from 'react';
import type {ControllerRenderProps} from 'react-hook-form';

import {useBoundField} from '@/ui/inputs/useBoundField';

import {FormElementControl, type FormElementControlProps} from './FormElementControl';
import {useIsRequiredSchemaField} from './FormProviderWithSchema';

export interface FormFieldProps {
  name: string;
  label: string;
  /** Props of the surrounding `FormElementControl`. */
  _inputField?: Partial<FormElementControlProps>;
}

/** Connects an input to the form, with its label and error message. */
export function FormField({
  name,
  label,
  _inputField,
  children,
}: FormFieldProps & {children: (field: ControllerRenderProps) => ReactNode}) {
  const {field, errorMessage} = useBoundField({name});
  // Throws outside `FormProviderWithSchema`, so a plain `FormProvider` isn't enough.
  const isRequired = useIsRequiredSchemaField(name);
  return (
    <FormElementControl label={label} errorMessage={errorMessage} isRequired={isRequired} {..._inputField}>
      {children(field)}
    </FormElementControl>
  );
}
