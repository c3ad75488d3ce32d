/*
 * Turns the index of the current slide into a position on a stepper that lies over the top of the
 * screen and lets touches through. There is one entry per slide, so the index selects the step and
 * its fill directly.
 */
import {useMemo} from 'react';
import type {SharedValue} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {Stack, Stepper} from '@/ui';

import {useSharedValueState} from '../model/useSharedValueState';
import {getStepperEntries, type SteppedSet} from './stepperEntries';

interface TrainingSessionStepperProps {
  sets: readonly SteppedSet[];
  currentSlide: SharedValue<number>;
}

/** One bar for each set. */
export function TrainingSessionStepper({sets, currentSlide}: TrainingSessionStepperProps) {
  const {top} = useSafeAreaInsets();
  const entries = useMemo(() => getStepperEntries(sets), [sets]);
  const entry = entries[useSharedValueState(currentSlide)];
  // Steps count up from 1, so the last entry's step is their number.
  const steps = entries.at(-1)?.step ?? 0;
  // Hidden on the end slide, and if there is only one set.
  if (!entry || steps < 2) return null;
  return (
    <Stack pos="absolute" top={top + 4} l={0} right={0} px="$16" pointerEvents="none">
      <Stepper inverted steps={steps} currentStep={entry.step} currentStepProgress={entry.progress} />
    </Stack>
  );
}
