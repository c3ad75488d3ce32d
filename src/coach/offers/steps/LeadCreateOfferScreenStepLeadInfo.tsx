/*
 * Shows the lead form, which the context supplies ready to render, and blocks the button until it
 * is valid. The last step submits this same form.
 */
import {useMobileTranslation} from '@/i18n';

import {useLeadCreateOfferScreenContext} from '../LeadCreateOfferScreenContext';
import {LeadCreateOfferScreenStep} from './LeadCreateOfferScreenStep';

/** Changes are saved to the lead along with the offer. */
export function LeadCreateOfferScreenStepLeadInfo() {
  const {t} = useMobileTranslation({keyPrefix: 'leads.payment'});
  const {isFormValid, formToRender} = useLeadCreateOfferScreenContext().forms.leadForm;
  return (
    <LeadCreateOfferScreenStep title={t('profile_info_header')} disabled={!isFormValid}>
      {formToRender}
    </LeadCreateOfferScreenStep>
  );
}
