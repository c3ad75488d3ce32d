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

/** Makes a lead an offer in four steps: who gets it, what is sold, how it is paid, and a last look. */
export function LeadCreateOfferScreen() {
  const {lead} = useParams('LeadCreateOfferScreen');
  return (
    <LeadCreateOfferScreenProvider lead={lead} amountOfSteps={leadCreateOfferSteps.length}>
      <LeadCreateOfferScreenNavigation />
      <ActiveStep />
    </LeadCreateOfferScreenProvider>
  );
}

/** Each step is a component of its own, with its own button: a press that comes late never does what the next step's would. */
function ActiveStep() {
  const {activeStep} = useLeadCreateOfferScreenContext().stepper;
  const Step = leadCreateOfferSteps[activeStep];
  return Step && <Step />;
}

/** The header's buttons, and the question before the wizard is left. The phone's own button leaves, and changes no step. */
function LeadCreateOfferScreenNavigation() {
  const {
    stepper: {canGoBack, goBack, onLastStep},
    forms: {draft},
    sending: {isSending},
  } = useLeadCreateOfferScreenContext();
  // On the last step only the close button asks.
  const {openExitConfirmation} = useExitConfirmation({
    otherAllowedExitConditions: [onLastStep, isSending],
    onConfirm: draft.clear,
  });
  useHeaderButton('left', canGoBack && {icon: 'ChevronLeftIcon', label: 'back', disabled: isSending, onPress: goBack});
  useHeaderButton('right', {icon: 'CloseIcon', label: 'close', disabled: isSending, onPress: openExitConfirmation});
  return null;
}
