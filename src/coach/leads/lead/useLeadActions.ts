/*
 * Provides the action that opens the offer screen for a lead, or null if the lead's state rules it
 * out, so callers can test the function itself to decide about their button.
 */
import {useNavigation} from '@react-navigation/native';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import type {Lead} from '@/shared/leads';

/**
 * The type includes null so that includes accepts a lead without a state, which can get an offer.
 */
const STATES_WITHOUT_NEW_OFFER: (string | null)[] = ['OfferSent', 'Lost', 'Won'];

/** Null if the lead already has an offer or doesn't need one. */
export function useLeadActions(lead: Lead) {
  const {trackEvent} = useAnalyticsTracker();
  const navigation = useNavigation();
  if (STATES_WITHOUT_NEW_OFFER.includes(lead.state)) return {navigateToCreateOfferScreen: null};
  const navigateToCreateOfferScreen = () => {
    navigation.navigate('LeadCreateOfferScreen', {lead});
    trackEvent({feature: 'Leads', action: 'CreateOfferStarted', pageOrScreen: 'LeadScreen'});
  };
  return {navigateToCreateOfferScreen};
}
