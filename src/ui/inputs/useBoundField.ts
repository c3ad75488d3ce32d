import {useCallback, useRef} from 'react';
import {useController, type UseControllerProps} from 'react-hook-form';

/**
 * Binds a field to the form. Leaving a field that was focused automatically doesn't count as a visit, so an empty one
 * isn't reported as required yet.
 */
export function useBoundField(props: UseControllerProps) {
  const {field, fieldState} = useController(props);
  const {ref, value, onBlur} = field;
  const isFocusedByApp = useRef(false);
  const bind = useCallback(
    (element: {focus?: () => void} | null) => {
      const focus = () => {
        isFocusedByApp.current = true;
        element?.focus?.();
      };
      ref(element && {focus});
    },
    [ref],
  );
  const leave = () => {
    if (value || !isFocusedByApp.current) onBlur();
  };
  return {field: {...field, ref: bind, onBlur: leave}, errorMessage: fieldState.error?.message};
}
