import {useNavigation} from '@react-navigation/native';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import type {Lead} from '@/shared/leads';

const WITHOUT_OFFER: (string | null)[] = ['OfferSent', 'Lost', 'Won'];

/** Null where the lead has an offer already, or needs none any more. */
export function useLeadActions(lead: Lead) {
  const {trackEvent} = useAnalyticsTracker();
  const navigation = useNavigation();
  if (WITHOUT_OFFER.includes(lead.state)) return {navigateToCreateOfferScreen: null};
  const navigateToCreateOfferScreen = () => {
    navigation.navigate('LeadCreateOfferScreen', {lead});
    trackEvent({feature: 'Leads', action: 'CreateOfferStarted', pageOrScreen: 'LeadScreen'});
  };
  return {navigateToCreateOfferScreen};
}
