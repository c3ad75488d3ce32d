/*
 * Holds the state of the offer wizard above its steps, so that moving between steps, which mounts
 * and unmounts them, loses neither input nor a running request. The provider creates the step
 * counter, the forms and the mutation once per screen, and the steps reach all three through the
 * hook. The forms come before the mutation because it takes their draft.
 */
import {createContext, type ReactNode, useContext, useState} from 'react';

import type {Lead} from '@/shared/leads';

import {useLeadCreateOfferForm} from './useLeadCreateOfferForm';
import {useLeadCreateOfferMutation} from './useLeadCreateOfferMutation';

interface LeadCreateOfferScreenContextValue {
  stepper: ReturnType<typeof useLeadCreateOfferStepper>;
  forms: ReturnType<typeof useLeadCreateOfferForm>;
  /**
   * Kept outside the last step: if the response is lost and the coach goes back and sends again, the lead must not get two
   * offers.
   */
  sending: ReturnType<typeof useLeadCreateOfferMutation>;
}

const LeadCreateOfferScreenContext = createContext<LeadCreateOfferScreenContextValue | null>(null);

interface LeadCreateOfferScreenProviderProps {
  lead: Lead;
  amountOfSteps: number;
  children: ReactNode;
}

export function LeadCreateOfferScreenProvider({lead, amountOfSteps, children}: LeadCreateOfferScreenProviderProps) {
  const stepper = useLeadCreateOfferStepper(amountOfSteps);
  const forms = useLeadCreateOfferForm(lead);
  const sending = useLeadCreateOfferMutation(lead, forms.draft);
  return <LeadCreateOfferScreenContext value={{stepper, forms, sending}}>{children}</LeadCreateOfferScreenContext>;
}

export function useLeadCreateOfferScreenContext() {
  const context = useContext(LeadCreateOfferScreenContext);
  if (!context) throw new Error('useLeadCreateOfferScreenContext must be used within a LeadCreateOfferScreenProvider');
  return context;
}

/**
 * Keeps the step between 0 and `amountOfSteps - 1`: with 4 steps, `goNext` does nothing at 3. Both
 * functions use the step of their render, so two calls before the next render move one step, not
 * two.
 */
function useLeadCreateOfferStepper(amountOfSteps: number) {
  const [activeStep, setActiveStep] = useState(0);
  const canGoBack = activeStep > 0;
  const onLastStep = activeStep === amountOfSteps - 1;
  const goBack = () => canGoBack && setActiveStep(activeStep - 1);
  const goNext = () => !onLastStep && setActiveStep(activeStep + 1);
  return {activeStep, totalSteps: amountOfSteps, canGoBack, onLastStep, goBack, goNext};
}
