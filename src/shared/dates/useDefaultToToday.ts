import {useEffect, useRef} from 'react';
import type {DefaultValues, FieldPath, FieldPathValue, FieldValues, UseFormReturn} from 'react-hook-form';

import {useToday} from '@/core/react/today';

interface DefaultToTodayOptions<Values extends FieldValues> {
  name: FieldPath<Values> & keyof Values;
  /** False for a stored item, whose date must not change. */
  isNew: boolean;
  /** A plan keeps following today until the user picks a day, even once other fields are edited. */
  isPlan?: boolean;
  /** Default: now. */
  getDate?: () => Date;
}

/**
 * Moves a new form's default date to today after midnight, until the user picks a date or (except for plans) edits the
 * form.
 */
export function useDefaultToToday<Values extends FieldValues, Context, Output>(
  {
    formState: {isDirty, defaultValues},
    getValues,
    resetDefaultValues,
    setValue,
  }: UseFormReturn<Values, Context, Output>,
  {name, isNew, isPlan = false, getDate = () => new Date()}: DefaultToTodayOptions<Values>,
) {
  const today = useToday();
  const defaultDay = useRef(today);
  useEffect(() => {
    const isPicked = Number(getValues(name)) !== Number(defaultValues?.[name]);
    if (!isNew || defaultDay.current === today || isPicked || (isDirty && !isPlan)) return;
    defaultDay.current = today;
    const date = getDate();
    // Reset the default too, so that the form doesn't count as edited.
    resetDefaultValues({...defaultValues, [name]: date} as DefaultValues<Values>, {keepDirty: true, keepIsValid: true});
    setValue(name, date as FieldPathValue<Values, typeof name>);
    // oxlint-disable-next-line react/exhaustive-deps -- only a new day or an edit may change the date
  }, [today, isDirty]);
}
