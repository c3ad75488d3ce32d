/*
 * Shows progress through a number of steps as a row of equally wide segments. Each segment stacks
 * a background and a filled part, whose width comes from comparing the segment's number, counted
 * from 1, with the current step.
 */
import {getAccessibleName} from '../getAccessibilityProps';
import {Stack, XStack} from '../layout/Stack';

interface StepperProps {
  steps: number;
  /** Starts at 1; 0 means not started. */
  currentStep?: number;
  /** From 0 to 1. */
  currentStepProgress?: number;
  /** For dark backgrounds and photos. */
  inverted?: boolean;
  accessibilityLabel?: string;
}

/**
 * Only the current step can be partly filled. With step 2 at 0.5, four segments get 1, 0.5, 0 and
 * 0. At step 0 no segment matches, so the default progress of 1 has no effect.
 */
function getFilledFraction(step: number, currentStep: number, currentStepProgress: number) {
  if (step === currentStep) return currentStepProgress;
  return step < currentStep ? 1 : 0;
}

export function Stepper({
  steps,
  currentStep = 0,
  currentStepProgress = 1,
  inverted = false,
  accessibilityLabel = getAccessibleName('progress'),
}: StepperProps) {
  // `currentStep` may exceed `steps`, which fills all segments, so the value for screen readers is
  // capped to stay within its maximum.
  return (
    <XStack
      accessible
      role="progressbar"
      aria-label={accessibilityLabel}
      aria-valuemin={0}
      aria-valuemax={steps}
      aria-valuenow={Math.min(currentStep, steps)}
      width="100%"
      flexShrink={1}
      gap="$4"
    >
      {Array.from({length: steps}, (_, index) => (
        <Stack key={index} flex={1} height="$4" borderRadius={2} overflow="hidden">
          <Stack
            position="absolute"
            width="100%"
            height="$4"
            opacity={inverted ? 0.5 : 1}
            backgroundColor={inverted ? '$white' : '$progressBackground'}
          />
          <Stack
            width={`${getFilledFraction(index + 1, currentStep, currentStepProgress) * 100}%`}
            height="$4"
            borderRadius={2}
            backgroundColor={inverted ? '$white' : '$progressBackgroundActive'}
          />
        </Stack>
      ))}
    </XStack>
  );
}
