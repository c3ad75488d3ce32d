/*
 * Keeps the zero-based step of a wizard within its bounds: with 3 steps, goNext stops at 2 and
 * goBack at 0.
 */
import {useState} from 'react';

export function useLeadCreateOfferStepper(amountOfSteps: number) {
  const [activeStep, setActiveStep] = useState(0);
  const canGoBack = activeStep > 0;
  const onLastStep = activeStep === amountOfSteps - 1;
  const goBack = () => canGoBack && setActiveStep(activeStep - 1);
  const goNext = () => !onLastStep && setActiveStep(activeStep + 1);
  return {activeStep, totalSteps: amountOfSteps, canGoBack, onLastStep, goBack, goNext};
}
