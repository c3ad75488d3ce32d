import {useEffect} from 'react';
import type {FieldValues, Path, UseFormSetFocus} from 'react-hook-form';

import {getFocusedInput} from '@/ui/inputs/getFocusedInput';

/** The menu or sheet that leads to a screen keeps the focus until it has gone. */
const MENU_CLOSES_IN_MS = 400;

/** Puts the cursor into a form's field once its screen has opened, unless another was tapped; without a field, nowhere. */
export function useFocusOnOpen<Values extends FieldValues>(
  setFocus: UseFormSetFocus<Values>,
  field: Path<Values> | false,
) {
  useEffect(() => {
    if (!field) return;
    // The screen behind may keep its own a while.
    const focusedBefore = getFocusedInput();
    const timer = setTimeout(() => {
      const focused = getFocusedInput();
      if (!focused || focused === focusedBefore) setFocus(field);
    }, MENU_CLOSES_IN_MS);
    return () => clearTimeout(timer);
  }, [setFocus, field]);
}
