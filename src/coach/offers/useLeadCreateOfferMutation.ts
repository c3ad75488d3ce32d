import {useApolloClient} from '@apollo/client/react';

import {
  LeadCreateOffer_StoredDocument,
  LeadCreateOfferMutationDocument,
  LeadScreenQueryDocument,
} from '@/api/operations/leads/Lead.generated';
import {LeadState} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {askServer} from '@/core/graphql/askServer';
import {useConst} from '@/core/react/useConst';
import {useMobileTranslation} from '@/i18n';
import {useSaveAndClose} from '@/shared/form';
import {type Lead, mergeCorrections, offerOf} from '@/shared/leads';
import {Toast} from '@/ui';

import {getOfferInput, type Offer} from './offer';

/** A colleague was quicker: the lead would read of two prices. */
class HasOfferError extends Error {}

/** Sends the offer, once, and closes the wizard. */
export function useLeadCreateOfferMutation(lead: Lead) {
  const opened = useConst(() => lead);
  const {id, profile} = opened;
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

  const createLeadOffer = (offer: Offer) => {
    const ask = async () => (await askServer(client, LeadCreateOffer_StoredDocument, {leadId: id}))?.lead ?? opened;
    const send = async (stored: Awaited<ReturnType<typeof ask>>) => {
      const input = getOfferInput({...offer, lead: mergeCorrections({entered: offer.lead, opened, stored})});
      return client.mutate({
        mutation: LeadCreateOfferMutationDocument,
        variables: {input, coachId: profile?.coach?.id ?? ''},
      });
    };
    const sendFirst = async () => {
      const stored = await ask();
      if (stored.state === LeadState.OfferSent || stored.state === LeadState.Won) throw new HasOfferError();
      return send(stored);
    };
    return saveAndClose(sendFirst, {
      creates: {
        query: LeadScreenQueryDocument,
        variables: {id},
        // Nothing tells one offer from another but that the lead has one.
        items: ({lead}) => (lead?.state === LeadState.OfferSent ? [lead] : []),
        isSame: () => true,
        sent: getOfferInput(offer),
        correct: async () => send(await ask()),
      },
      onSaved: () => {
        Toast.show({status: 'success', title: t('leads.payment.send_offer_success')});
        trackEvent({feature: 'Leads', action: 'CreateOfferCompleted', pageOrScreen: 'LeadScreen'});
      },
    });
  };
  return {isSending: isSaving, createLeadOffer};
}
