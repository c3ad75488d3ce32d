import {useEffect, useRef} from 'react';
import type {DefaultValues, FieldPath, FieldPathValue, FieldValues, UseFormReturn} from 'react-hook-form';

import {useToday} from '@/core/react/today';

interface DateOfToday<Values extends FieldValues> {
  name: FieldPath<Values> & keyof Values;
  /** False for what is stored already: its day stays. */
  isNew: boolean;
  /** A plan goes on with the calendar until its day is picked, whatever else is entered. */
  isPlan?: boolean;
  /** What the field begins with; the present moment if not given. */
  getDate?: () => Date;
}

/**
 * Begins a form's date anew when another day does, unless the user has picked one. What somebody has done stays on its day once
 * anything of it is entered.
 */
export function useDefaultToToday<Values extends FieldValues, Context, Output>(
  {
    formState: {isDirty, defaultValues},
    getValues,
    resetDefaultValues,
    setValue,
  }: UseFormReturn<Values, Context, Output>,
  {name, isNew, isPlan = false, getDate = () => new Date()}: DateOfToday<Values>,
) {
  const today = useToday();
  const begunOn = useRef(today);
  useEffect(() => {
    const isPicked = Number(getValues(name)) !== Number(defaultValues?.[name]);
    if (!isNew || begunOn.current === today || isPicked || (isDirty && !isPlan)) return;
    begunOn.current = today;
    const date = getDate();
    // The form now begins with it: nobody has changed anything, and there is nothing to keep or to ask about.
    resetDefaultValues({...defaultValues, [name]: date} as DefaultValues<Values>, {keepDirty: true, keepIsValid: true});
    setValue(name, date as FieldPathValue<Values, typeof name>);
    // oxlint-disable-next-line react/exhaustive-deps -- once for each day
  }, [today, isDirty]);
}
