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
import type {useLeadCreateOfferForm} from './useLeadCreateOfferForm';

/** A colleague was quicker: the lead would read of two prices. */
class HasOfferError extends Error {}

/** Sends the offer, once, and closes the wizard. */
export function useLeadCreateOfferMutation(
  lead: Lead,
  {draft, memory}: Pick<ReturnType<typeof useLeadCreateOfferForm>, 'draft' | 'memory'>,
) {
  const opened = useConst(() => lead);
  const {id, profile} = opened;
  const {t} = useMobileTranslation();
  const client = useApolloClient();
  const {trackEvent} = useAnalyticsTracker();
  const {isSaving, saveAndClose} = useSaveAndClose({
    module: 'LeadCreateOfferScreen',
    changes: [LeadScreenQueryDocument],
    failureTitle: error => (error instanceof HasOfferError ? t('leads.payment.has_offer_already') : undefined),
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
      draft,
      creates: {
        query: LeadScreenQueryDocument,
        variables: {id},
        items: ({lead}) => (lead?.state === LeadState.OfferSent ? [lead] : []),
        // A colleague may have made them another one.
        isSame: (stored, {offerDetails}) =>
          [offerDetails.monthlyAmount, undefined, null].includes(stored.profile?.subscription?.monthlyAmount),
        memory,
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
