import {useApolloClient} from '@apollo/client/react';

import {LeadCreateOfferMutationDocument, LeadScreenQueryDocument} from '@/api/operations/leads/Lead.generated';
import type {CreateUpdateClientProductOfferForLeadInput} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {useSaveAndClose} from '@/shared/form';
import {type Lead, offerOf} from '@/shared/leads';
import {Toast} from '@/ui';

/** Sends the offer, once, and closes the wizard. */
export function useLeadCreateOfferMutation({id, profile}: Lead) {
  const {t} = useMobileTranslation({keyPrefix: 'leads.payment'});
  const client = useApolloClient();
  const {trackEvent} = useAnalyticsTracker();
  const {isSaving, saveAndClose} = useSaveAndClose({
    module: 'LeadCreateOfferScreen',
    changes: [LeadScreenQueryDocument],
    sharedAs: offerOf(id),
  });

  const createLeadOffer = (input: CreateUpdateClientProductOfferForLeadInput) => {
    const send = () =>
      client.mutate({
        mutation: LeadCreateOfferMutationDocument,
        variables: {input, coachId: profile?.coach?.id ?? ''},
      });
    return saveAndClose(send, {
      creates: {
        query: LeadScreenQueryDocument,
        variables: {id},
        // Nothing tells one offer from another but that the lead has one.
        items: ({lead}) => (lead?.state === 'OfferSent' ? [lead] : []),
        isSame: () => true,
        sent: input,
        correct: send,
      },
      onSaved: () => {
        Toast.show({status: 'success', title: t('send_offer_success')});
        trackEvent({feature: 'Leads', action: 'CreateOfferCompleted', pageOrScreen: 'LeadScreen'});
      },
    });
  };
  return {isSending: isSaving, createLeadOffer};
}
