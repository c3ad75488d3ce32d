import {createContext, type ReactNode, useContext} from 'react';

import type {Lead} from '@/shared/leads';

import {useLeadCreateOfferForm} from './useLeadCreateOfferForm';
import {useLeadCreateOfferMutation} from './useLeadCreateOfferMutation';
import {useLeadCreateOfferStepper} from './useLeadCreateOfferStepper';

interface LeadCreateOfferScreenContextValue {
  stepper: ReturnType<typeof useLeadCreateOfferStepper>;
  forms: ReturnType<typeof useLeadCreateOfferForm>;
  /** Outlives the last step: who goes back after a lost answer and sends again must not send twice. */
  sending: ReturnType<typeof useLeadCreateOfferMutation>;
}

const LeadCreateOfferScreenContext = createContext<LeadCreateOfferScreenContextValue | null>(null);

interface LeadCreateOfferScreenProviderProps {
  lead: Lead;
  amountOfSteps: number;
  children: ReactNode;
}

/** Holds what is entered on every step. */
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
