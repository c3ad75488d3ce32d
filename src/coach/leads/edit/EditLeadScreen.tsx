import {useApolloClient} from '@apollo/client/react';

import {EditLeadScreen_StateDocument, UpdateLeadInfoMutationDocument} from '@/api/operations/leads/Lead.generated';
import {useConst} from '@/core/react/useConst';
import {useMobileTranslation} from '@/i18n';
import {FormPage, useSaveAndClose} from '@/shared/form';
import {getDefaultValuesFromLead, type LeadInfo, useLeadInfoForm} from '@/shared/leads';
import {useDiscardQuestion, useParams} from '@/shared/navigation';
import {Toast} from '@/ui';

/** Corrects a lead's name and contact details. */
export function EditLeadScreen() {
  const {lead} = useParams('EditLeadScreen');
  const {t} = useMobileTranslation();
  const client = useApolloClient();
  const defaultValues = useConst(() => getDefaultValuesFromLead(lead));
  const {formMethods, isFormValid, formToRender} = useLeadInfoForm(
    defaultValues,
    lead.profile?.coach?.supportedLocales,
  );
  const {isSaving, isSaved, saveAndClose} = useSaveAndClose({module: 'EditLeadScreen'});
  useDiscardQuestion(formMethods.formState.isDirty && !isSaved);

  const send = async (input: LeadInfo) => {
    // It goes along unchanged, and a colleague may have changed it since the screen was opened.
    const {data} = await client.query({
      query: EditLeadScreen_StateDocument,
      variables: {leadId: lead.id},
      fetchPolicy: 'no-cache',
      errorPolicy: 'none',
    });
    return client.mutate({
      mutation: UpdateLeadInfoMutationDocument,
      variables: {input: {...input, state: data?.lead?.state ?? lead.state}},
      context: {isRepeatable: true},
    });
  };
  const submit = formMethods.handleSubmit(input =>
    saveAndClose(() => send(input), {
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
