import {useApolloClient} from '@apollo/client/react';

import {
  LeadCreateOffer_StateDocument,
  LeadCreateOfferMutationDocument,
  LeadScreenQueryDocument,
} from '@/api/operations/leads/Lead.generated';
import {type CreateUpdateClientProductOfferForLeadInput, LeadState} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {askServer} from '@/core/graphql/askServer';
import {useMobileTranslation} from '@/i18n';
import {useSaveAndClose} from '@/shared/form';
import {type Lead, offerOf} from '@/shared/leads';
import {Toast} from '@/ui';

/** A colleague was quicker: the lead would read of two prices. */
class HasOfferError extends Error {}

/** Sends the offer, once, and closes the wizard. */
export function useLeadCreateOfferMutation({id, profile}: Lead) {
  const {t} = useMobileTranslation();
  const client = useApolloClient();
  const {trackEvent} = useAnalyticsTracker();
  const {isSaving, saveAndClose} = useSaveAndClose({
    module: 'LeadCreateOfferScreen',
    changes: [LeadScreenQueryDocument],
    failureTitle: error =>
      t(error instanceof HasOfferError ? 'leads.payment.has_offer_already' : 'common.error_occured'),
    sharedAs: offerOf(id),
  });

  const createLeadOffer = (input: CreateUpdateClientProductOfferForLeadInput) => {
    const send = () =>
      client.mutate({
        mutation: LeadCreateOfferMutationDocument,
        variables: {input, coachId: profile?.coach?.id ?? ''},
      });
    const sendFirst = async () => {
      const {lead} = (await askServer(client, LeadCreateOffer_StateDocument, {leadId: id})) ?? {};
      if (lead?.state === LeadState.OfferSent || lead?.state === LeadState.Won) throw new HasOfferError();
      return send();
    };
    return saveAndClose(sendFirst, {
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
        Toast.show({status: 'success', title: t('leads.payment.send_offer_success')});
        trackEvent({feature: 'Leads', action: 'CreateOfferCompleted', pageOrScreen: 'LeadScreen'});
      },
    });
  };
  return {isSending: isSaving, createLeadOffer};
}
