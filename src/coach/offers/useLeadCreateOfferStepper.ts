import {useState} from 'react';

import {ignoreSecondPress} from '@/ui';

export function useLeadCreateOfferStepper(amountOfSteps: number) {
  const [activeStep, setActiveStep] = useState(0);
  const canGoBack = activeStep > 0;
  const onLastStep = activeStep === amountOfSteps - 1;
  const goBack = () => canGoBack && setActiveStep(activeStep - 1);
  const goNext = () => {
    if (onLastStep) return;
    // The next step's button lies on the same place, and the last one sends.
    ignoreSecondPress();
    setActiveStep(activeStep + 1);
  };
  return {activeStep, totalSteps: amountOfSteps, canGoBack, onLastStep, goBack, goNext};
}
