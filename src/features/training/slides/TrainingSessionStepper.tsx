import {useMemo, useState} from 'react';
import {type SharedValue, useAnimatedReaction} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {scheduleOnRN} from 'react-native-worklets';

import {Stack, Stepper} from '@/ui';

import {hasExercises} from '../model/slides';
import {getStepperEntries, type SteppedSet} from './stepperEntries';

interface TrainingSessionStepperProps {
  sets: readonly SteppedSet[];
  currentSlide: SharedValue<number>;
}

/** How far the client has come in the session: a bar for each set, over the slides. */
export function TrainingSessionStepper({sets, currentSlide}: TrainingSessionStepperProps) {
  const {top} = useSafeAreaInsets();
  const entries = useMemo(() => getStepperEntries(sets), [sets]);
  const [slide, setSlide] = useState(() => currentSlide.get());
  useAnimatedReaction(
    () => currentSlide.get(),
    (current, previous) => {
      if (current !== previous) scheduleOnRN(setSlide, current);
    },
  );
  const entry = entries[slide];
  // The end slide is no step.
  if (!entry) return null;
  return (
    <Stack pos="absolute" top={top + 4} l={0} right={0} px="$16" pointerEvents="none">
      <Stepper
        inverted
        steps={sets.filter(hasExercises).length}
        currentStep={entry.step}
        currentStepProgress={entry.progress}
      />
    </Stack>
  );
}
