/*
 * Holds the position in a form and derives from it what the form's navigation needs: the current
 * block, the progress, and whether going back is possible. Sections are flattened into steps, and
 * `activeStep` indexes that list. Loading and completion are set from outside, and both block
 * going back.
 */
import {useMemo, useState} from 'react';

import type {CoachFormStepper} from '../model/CoachFormContext';
import type {FormAnswers, FormSection} from '../model/form.types';

import {validateBlock} from './blockSchema';
import {determineWeightedProgress, getSteps} from './formProgress';

interface StepperOptions {
  sections: readonly FormSection[];
  formData: FormAnswers;
  /** Step at which to resume an interrupted form, counted from 0. */
  firstStep?: number;
}

export function useCoachFormStepper({sections, formData, firstStep = 0}: StepperOptions): CoachFormStepper {
  const [completed, setCompleted] = useState(false);
  const [loading, setLoading] = useState(false);

  const steps = useMemo(() => getSteps(sections), [sections]);
  // A draft may point past the end if the form has become shorter: with 5 steps, 9 becomes 4.
  // Without steps it is 0, and `block` is undefined.
  const [activeStep, setActiveStep] = useState(Math.min(firstStep, Math.max(steps.length - 1, 0)));
  const block = steps[activeStep];
  const progress = useMemo(() => determineWeightedProgress({currentBlock: block, sections}), [block, sections]);
  const canGoBack = activeStep > 0 && !completed && !loading;
  const onLastStep = activeStep === steps.length - 1;

  return {
    block,
    currentSection: block?.section,
    sections,
    totalSteps: steps.length,
    activeStep,
    canGoBack,
    onLastStep,
    progress,
    completed,
    loading,
    isStepValid: useMemo(() => (block ? validateBlock(block, formData).isValid : false), [block, formData]),
    goNext: () => {
      // Doesn't check `isStepValid`, so the caller has to.
      if (!onLastStep) setActiveStep(activeStep + 1);
    },
    goBack: () => {
      if (canGoBack) setActiveStep(activeStep - 1);
    },
    setLoading,
    markCoachFormAsCompleted: () => setCompleted(true),
  };
}
