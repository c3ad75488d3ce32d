import {useDelay} from '@/core/react/useDelay';

const STEP_TRANSITION_MS = 400;

/**
 * Props for the button of a form with several steps. Ignores taps while the next step appears, because its button is in the same
 * place: a double tap would skip the step. `FormPage` already uses it.
 */
export function useStepGuard(step: number, onPress?: () => void) {
  const isVisible = useDelay(STEP_TRANSITION_MS, step);
  // Not `disabled`: the button would flicker on each step.
  return step > 0 && !isVisible ? ({pointerEvents: 'none'} as const) : ({pointerEvents: 'auto', onPress} as const);
}
