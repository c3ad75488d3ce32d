import {useExitConfirmation, useHeaderButton, useParams} from '@/shared/navigation';

import {LeadCreateOfferScreenProvider, useLeadCreateOfferScreenContext} from './LeadCreateOfferScreenContext';
import {LeadCreateOfferScreenStepLeadInfo} from './steps/LeadCreateOfferScreenStepLeadInfo';
import {LeadCreateOfferScreenStepPayment} from './steps/LeadCreateOfferScreenStepPayment';
import {LeadCreateOfferScreenStepPaymentOverview} from './steps/LeadCreateOfferScreenStepPaymentOverview';
import {LeadCreateOfferScreenStepProductDetails} from './steps/LeadCreateOfferScreenStepProductDetails';

const leadCreateOfferSteps = [
  LeadCreateOfferScreenStepLeadInfo,
  LeadCreateOfferScreenStepProductDetails,
  LeadCreateOfferScreenStepPayment,
  LeadCreateOfferScreenStepPaymentOverview,
];

export function LeadCreateOfferScreen() {
  const {lead} = useParams('LeadCreateOfferScreen');
  return (
    <LeadCreateOfferScreenProvider lead={lead} amountOfSteps={leadCreateOfferSteps.length}>
      <LeadCreateOfferScreenNavigation />
      <ActiveStep />
    </LeadCreateOfferScreenProvider>
  );
}

/** A separate component for each step, so a late tap can't press the next step's button. */
function ActiveStep() {
  const {activeStep} = useLeadCreateOfferScreenContext().stepper;
  const Step = leadCreateOfferSteps[activeStep];
  return Step && <Step />;
}

/** The system back button leaves the wizard. It doesn't go back a step. */
function LeadCreateOfferScreenNavigation() {
  const {
    stepper: {canGoBack, goBack, onLastStep},
    forms: {draft},
    sending: {isSending},
  } = useLeadCreateOfferScreenContext();
  // On the last step, only the close button asks for confirmation.
  const {openExitConfirmation} = useExitConfirmation({
    otherAllowedExitConditions: [onLastStep, isSending],
    onConfirm: draft.clear,
  });
  useHeaderButton('left', canGoBack && {icon: 'ChevronLeftIcon', label: 'back', disabled: isSending, onPress: goBack});
  useHeaderButton('right', {icon: 'CloseIcon', label: 'close', disabled: isSending, onPress: openExitConfirmation});
  return null;
}
