import {useEffect} from 'react';
import type {FieldValues, Path, UseFormSetFocus} from 'react-hook-form';

import {getFocusedInput} from '@/ui/inputs/getFocusedInput';

/** The menu or sheet that opened the screen keeps the focus until it has closed. */
const MENU_CLOSE_MS = 400;

/** Focuses a field after the screen has opened, unless the user has already tapped another one. */
export function useFocusOnOpen<Values extends FieldValues>(
  setFocus: UseFormSetFocus<Values>,
  field: Path<Values> | false,
) {
  useEffect(() => {
    if (!field) return;
    // An input of the previous screen may still be focused.
    const focusedBefore = getFocusedInput();
    const timer = setTimeout(() => {
      const focused = getFocusedInput();
      if (!focused || focused === focusedBefore) setFocus(field);
    }, MENU_CLOSE_MS);
    return () => clearTimeout(timer);
  }, [setFocus, field]);
}
