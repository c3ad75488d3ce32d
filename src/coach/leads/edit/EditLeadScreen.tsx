/*
 * Lets a coach correct a lead's details in a form whose unsaved input is kept as a draft per lead.
 * A save doesn't simply send the form: it first reads the stored lead, merges the entered values
 * with it, and then sends the result. For that merge the screen remembers the lead it opened with
 * and the inputs it has already sent.
 */
import {useApolloClient} from '@apollo/client/react';

import {LeadScreenQueryDocument, UpdateLeadInfoMutationDocument} from '@/api/operations/leads/Lead.generated';
import {queryUncached} from '@/core/graphql/queryUncached';
import {useConst} from '@/core/react/useConst';
import {useMobileTranslation} from '@/i18n';
import {FormPage, useFormDraft, useSaveAndClose} from '@/shared/form';
import {
  enqueueLeadChange,
  getDefaultValuesFromLead,
  type LeadInfo,
  leadInfoRecord,
  mergeCorrections,
  useLeadInfoForm,
} from '@/shared/leads';
import {useConfirmDiscard, useParams} from '@/shared/navigation';
import {Toast} from '@/ui';

const unsavedLeadInfo = leadInfoRecord('LEAD_INFO');

export function EditLeadScreen() {
  const {lead} = useParams('EditLeadScreen');
  const {t} = useMobileTranslation();
  const client = useApolloClient();
  // Stays the lead of the first render even if the params change, so the merge compares with what
  // the form was filled from.
  const initialLead = useConst(() => lead);
  // One array for the life of the screen, changed in place. It isn't state because nothing is
  // drawn from it.
  const sent = useConst((): LeadInfo[] => []);
  const {formMethods, isFormValid, formToRender} = useLeadInfoForm(
    useConst(() => getDefaultValuesFromLead(lead)),
    lead.profile?.coach?.supportedLocales,
  );
  const draft = useFormDraft(formMethods, unsavedLeadInfo(lead.id), {isExisting: true});
  const {isSaving, save} = useSaveAndClose({module: 'EditLeadScreen', itemKey: lead.id, draft});
  // Stops asking once a save is running, since the form is still dirty when the screen closes
  // after it.
  useConfirmDiscard(formMethods.formState.isDirty && !isSaving, {onDiscard: draft.clear});

  const send = async (input: LeadInfo) => {
    // Read uncached, to merge with what the server holds now. If the answer has no lead, the one
    // from the params is used.
    const stored = (await queryUncached(client, LeadScreenQueryDocument, {id: lead.id}))?.lead ?? lead;
    const {profile} = mergeCorrections({entered: input, initialLead, sent, stored});
    // Recorded before the request, so an input whose request failed is still known to the next
    // merge. The mutation sends the stored status, so that saving the details doesn't bring back
    // an older one.
    sent.push(input);
    return client.mutate({
      mutation: UpdateLeadInfoMutationDocument,
      variables: {input: {id: lead.id, state: stored.state, profile}},
      context: {canRetry: true},
    });
  };
  const submit = formMethods.handleSubmit(input =>
    save(() => enqueueLeadChange(client, lead.id, () => send(input)), {
      onSaved: () => Toast.show({status: 'success', title: t('leads.edit_lead_success')}),
    }),
  );
  return (
    <FormPage
      colorVariant="positive"
      submitLabel={t('common.save')}
      disabled={!isFormValid}
      loading={isSaving}
      onSubmit={() => void submit()}
    >
      {formToRender}
    </FormPage>
  );
}
