/*
 * Sends an offer for a lead, either as a new one or as an update. Both ways wait in
 * enqueueLeadChange under the lead's id, then fetch the stored lead and merge the entered lead
 * data with it before the mutation. Only creating checks the stored state first and stops if there
 * is an offer already.
 */
import {useApolloClient} from '@apollo/client/react';

import {
  LeadCreateOffer_StoredDocument,
  LeadCreateOfferMutationDocument,
  LeadScreenQueryDocument,
} from '@/api/operations/leads/Lead.generated';
import {LeadState} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {queryUncached} from '@/core/graphql/queryUncached';
import {useConst} from '@/core/react/useConst';
import {useMobileTranslation} from '@/i18n';
import {type PersistedDraft, useSaveItem} from '@/shared/form';
import {enqueueLeadChange, type Lead, mergeCorrections} from '@/shared/leads';
import {Toast} from '@/ui';

import {getOfferInput, type Offer} from './offer';

/** A colleague has already made an offer. The lead must not get two prices. */
class HasOfferError extends Error {}

export function useLeadCreateOfferMutation(lead: Lead, draft: PersistedDraft) {
  // Keeps the lead of the first render. If the prop changes while the wizard is open, the id and
  // the initial values for mergeCorrections stay the same.
  const initialLead = useConst(() => lead);
  const {id, profile} = initialLead;
  const {t} = useMobileTranslation();
  const client = useApolloClient();
  const {trackEvent} = useAnalyticsTracker();

  // If the server returns no lead, the initial one takes its place, also for the state check
  // below.
  const fetchLead = async () =>
    (await queryUncached(client, LeadCreateOffer_StoredDocument, {leadId: id}))?.lead ?? initialLead;
  const send = (offer: Offer, stored: Awaited<ReturnType<typeof fetchLead>>) =>
    client.mutate({
      mutation: LeadCreateOfferMutationDocument,
      variables: {
        input: getOfferInput({...offer, lead: mergeCorrections({entered: offer.lead, initialLead, stored})}),
        coachId: profile?.coach?.id ?? '',
      },
    });
  const {isSaving, save} = useSaveItem({
    module: 'LeadCreateOfferScreen',
    // Undefined leaves the title of other errors to useSaveItem.
    failureTitle: error => (error instanceof HasOfferError ? t('leads.payment.has_offer_already') : undefined),
    draft,
    create: (offer: Offer) =>
      enqueueLeadChange(client, id, async () => {
        // Fetched inside the queued change, so the state is as recent as possible when it is
        // checked. Fetching before enqueueing could miss an offer made while waiting.
        const stored = await fetchLead();
        if (stored.state === LeadState.OfferSent || stored.state === LeadState.Won) throw new HasOfferError();
        return send(offer, stored);
      }),
    // Skips the state check, because here an existing offer is expected.
    update: (_, offer) => enqueueLeadChange(client, id, async () => send(offer, await fetchLead())),
    query: LeadScreenQueryDocument,
    variables: {id},
    // A lead in another state doesn't count as a saved offer, so the list is empty then.
    items: ({lead}) => (lead?.state === LeadState.OfferSent ? [lead] : []),
    // A colleague may have sent a different offer.
    isSame: (stored, {payment}) =>
      [payment.monthlyAmount, undefined, null].includes(stored.profile?.subscription?.monthlyAmount),
    onSaved: () => {
      Toast.show({status: 'success', title: t('leads.payment.send_offer_success')});
      trackEvent({feature: 'Leads', action: 'CreateOfferCompleted', pageOrScreen: 'LeadScreen'});
    },
  });
  return {isSending: isSaving, createLeadOffer: save};
}
