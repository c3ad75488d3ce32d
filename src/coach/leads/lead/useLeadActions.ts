import {useNavigation} from '@react-navigation/native';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useIsBeingSaved} from '@/shared/form';
import {type Lead, offerOf} from '@/shared/leads';

const WITHOUT_OFFER: (string | null)[] = ['OfferSent', 'Lost', 'Won'];

/** Null where the lead has an offer already, or needs none any more. */
export function useLeadActions(lead: Lead) {
  const {trackEvent} = useAnalyticsTracker();
  const navigation = useNavigation();
  const isOnItsWay = useIsBeingSaved(offerOf(lead.id));
  if (isOnItsWay || WITHOUT_OFFER.includes(lead.state)) return {navigateToCreateOfferScreen: null};
  const navigateToCreateOfferScreen = () => {
    navigation.navigate('LeadCreateOfferScreen', {lead});
    trackEvent({feature: 'Leads', action: 'CreateOfferStarted', pageOrScreen: 'LeadScreen'});
  };
  return {navigateToCreateOfferScreen};
}
