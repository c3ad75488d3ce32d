import {useApolloClient} from '@apollo/client/react';

import {UpdateLeadInfoMutationDocument} from '@/api/operations/leads/Lead.generated';
import {useConst} from '@/core/react/useConst';
import {useMobileTranslation} from '@/i18n';
import {FormPage, useSaveAndClose} from '@/shared/form';
import {getDefaultValuesFromLead, useLeadInfoForm} from '@/shared/leads';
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

  const submit = formMethods.handleSubmit(input =>
    saveAndClose(
      () =>
        client.mutate({
          mutation: UpdateLeadInfoMutationDocument,
          // Without the state, which may have changed since the screen was opened.
          variables: {input},
          context: {isRepeatable: true},
        }),
      {onSaved: () => Toast.show({status: 'success', title: t('leads.edit_lead_success')})},
    ),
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
