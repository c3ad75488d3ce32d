import {useCallback, useRef} from 'react';
import {useController, type UseControllerProps} from 'react-hook-form';

/**
 * A form's field by its name. One that the app itself has focused, and nobody has filled, hasn't been left: whoever opens the
 * date first isn't told that it is required.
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
