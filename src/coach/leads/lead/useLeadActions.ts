import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import type {Lead} from '@/shared/leads';
import {useLaterScreen} from '@/shared/navigation';

const WITHOUT_OFFER: (string | null)[] = ['OfferSent', 'Lost', 'Won'];

/** Null where the lead has an offer already, or needs none any more. */
export function useLeadActions(lead: Lead) {
  const {trackEvent} = useAnalyticsTracker();
  const openWizard = useLaterScreen('LeadCreateOfferScreen');
  if (!openWizard || WITHOUT_OFFER.includes(lead.state)) return {navigateToCreateOfferScreen: null};
  const navigateToCreateOfferScreen = () => {
    openWizard({lead});
    trackEvent({feature: 'Leads', action: 'CreateOfferStarted', pageOrScreen: 'LeadScreen'});
  };
  return {navigateToCreateOfferScreen};
}
