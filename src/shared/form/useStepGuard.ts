import {useDelay} from '@/core/react/useDelay';

/** As long as a step takes to come in. */
const STEP_COMES_IN_MS = 400;

/**
 * What the button under a form's steps does, `step` being the one on screen, counted from 0. The next step's button lies in the
 * same place: the second press of a nervous finger must neither pass nor send what nobody has seen. `FormPage` has it.
 */
export function useStepGuard(step: number, onPress?: () => void) {
  const isThere = useDelay(STEP_COMES_IN_MS, step);
  // Without the look of a disabled button, which would flicker with each step.
  return step > 0 && !isThere ? ({pointerEvents: 'none'} as const) : ({pointerEvents: 'auto', onPress} as const);
}
