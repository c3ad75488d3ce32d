import {useEffect, useRef} from 'react';
import type {DefaultValues, FieldPath, FieldPathValue, FieldValues, UseFormReturn} from 'react-hook-form';

import {useToday} from '@/core/react/today';

interface DateOfToday<Values extends FieldValues> {
  name: FieldPath<Values> & keyof Values;
  /** False for what is stored already: its day stays. */
  isNew: boolean;
  /** What the field begins with; the present moment if not given. */
  getDate?: () => Date;
}

/** Begins a form's date anew when another day does, unless the user has picked one. */
export function useTodayInForm<Values extends FieldValues, Context, Output>(
  {formState, getValues, resetDefaultValues, setValue}: UseFormReturn<Values, Context, Output>,
  {name, isNew, getDate = () => new Date()}: DateOfToday<Values>,
) {
  const today = useToday();
  const begun = useRef({today, date: getValues(name) as Date});
  useEffect(() => {
    if (!isNew || begun.current.today === today) return;
    const isUntouched = Number(getValues(name)) === Number(begun.current.date);
    begun.current = {today, date: isUntouched ? getDate() : begun.current.date};
    if (!isUntouched) return;
    const {date} = begun.current;
    // The form now begins with it: nobody has changed anything, and there is nothing to keep or to ask about.
    const defaultValues = {...formState.defaultValues, [name]: date} as DefaultValues<Values>;
    resetDefaultValues(defaultValues, {keepDirty: true, keepIsValid: true});
    setValue(name, date as FieldPathValue<Values, typeof name>);
    // oxlint-disable-next-line react/exhaustive-deps -- once for each day
  }, [today]);
}
