/*
 * Connects the input controls to React Hook Form. `Form` puts the form's methods into a context,
 * and the bound controls look up their field there by `name`, then pass its value and change
 * handler to the plain control. They are attached to `Form` as properties, so a screen needs a
 * single import.
 */
import {createContext, type ReactNode, useContext, useMemo} from 'react';
import type {FieldValues, UseControllerProps, UseFormReturn} from 'react-hook-form';

import {Select, type SelectProps} from '../controls/Select';
import {Switch, type SwitchProps} from '../controls/Switch';
import {DatePicker, type DatePickerProps} from './DatePicker';
import {dateToDuration, durationToDate, type DurationUnit} from './durations';
import {Input, type InputProps} from './Input';
import {useBoundField} from './useBoundField';

interface FormContextValue {
  /**
   * Outside a `Form` this is an empty object, so `control` is undefined there.
   */
  methods: UseFormReturn;
}

/** For custom controls that bind to the surrounding form. */
export const FormContext = createContext<FormContextValue>({methods: {} as UseFormReturn});

interface FormProps<Values extends FieldValues, Context, Output> {
  methods: UseFormReturn<Values, Context, Output>;
  children: ReactNode;
}

/** Provides the form to the controls inside, which bind to it by `name`. */
export function Form<Values extends FieldValues, Context, Output>({
  methods,
  children,
}: FormProps<Values, Context, Output>) {
  // The context can't be generic, so the type of the values is lost here.
  const value = useMemo(() => ({methods: methods as unknown as UseFormReturn}), [methods]);
  // The memoized value keeps its identity while `methods` does, so a render of `Form` alone
  // doesn't update the context's consumers.
  return <FormContext value={value}>{children}</FormContext>;
}

/**
 * Props the control normally requires, such as `onChange`, become optional because the form
 * supplies them.
 */
type Bound<Props> = Pick<UseControllerProps, 'name' | 'rules'> & Partial<Props>;

function useField({name, rules}: Bound<object>) {
  const {control} = useContext(FormContext).methods;
  return useBoundField({name, rules, control});
}

/**
 * Null and undefined become an empty string, and a number 5 is displayed as "5", but typing stores
 * text. `props` come last, so a passed `onChangeText` replaces the form's handler.
 */
function FormInput({name, rules, ...props}: Bound<InputProps>) {
  const {field, errorMessage} = useField({name, rules});
  return (
    <Input
      ref={field.ref}
      value={String(field.value ?? '')}
      onChangeText={field.onChange}
      onBlur={field.onBlur}
      errorMessage={errorMessage}
      {...props}
    />
  );
}

function FormDatePicker({name, rules, ...props}: Bound<DatePickerProps>) {
  const {field, errorMessage} = useField({name, rules});
  return <DatePicker value={field.value} onChange={field.onChange} errorMessage={errorMessage} {...props} />;
}

function FormDurationPicker({
  name,
  rules,
  valueUnit = 's',
  ...props
}: Bound<DatePickerProps> & {valueUnit?: DurationUnit}) {
  const {field, errorMessage} = useField({name, rules});
  // The form holds a number, the picker a `Date`: 90 with the unit `min` is displayed as 1 hour 30
  // minutes. Testing the type instead of truthiness keeps 0 a real duration rather than an empty
  // field.
  return (
    <DatePicker
      mode="countdown"
      value={typeof field.value === 'number' ? durationToDate(field.value, valueUnit) : null}
      onChange={date => field.onChange(dateToDuration(date, valueUnit))}
      errorMessage={errorMessage}
      {...props}
    />
  );
}

/**
 * `options` is added back as required, since the form can't supply it.
 */
function FormSelect<Value>({
  name,
  rules,
  onChange,
  ...props
}: Bound<SelectProps<Value>> & Pick<SelectProps<Value>, 'options'>) {
  const {field, errorMessage} = useField({name, rules});
  return (
    <Select
      value={field.value}
      errorMessage={errorMessage}
      {...props}
      onChange={value => {
        // Here the caller's handler is an addition, not a replacement. It runs before the form
        // stores the new value.
        onChange?.(value);
        field.onChange(value);
      }}
    />
  );
}

/**
 * Takes no error message from the field, unlike the other bound controls.
 */
function FormSwitch({name, rules, ...props}: Bound<SwitchProps>) {
  const {field} = useField({name, rules});
  return <Switch checked={field.value} onCheckedChange={field.onChange} {...props} />;
}

Form.Props = FormContext;
Form.Input = FormInput;
Form.DatePicker = FormDatePicker;
Form.DurationPicker = FormDurationPicker;
Form.Select = FormSelect;
Form.Switch = FormSwitch;
