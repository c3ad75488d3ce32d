/*
 * Logs a new weight, or edits or deletes an existing one. The `weightLog` in the route's params
 * decides which: it fills the form, and its id goes to both the save hook and the delete button.
 * Without it there is no id, so there is nothing to delete.
 */
import {useApolloClient} from '@apollo/client/react';

import {DeleteMeasurementDocument} from '@/api/operations/weight/WeightLogs.generated';
import {lacksId, queryUncached} from '@/core/graphql/queryUncached';
import {useNow} from '@/core/react/today';
import {useMobileTranslation} from '@/i18n';
import {FormPage, useDeleteInHeader} from '@/shared/form';
import {useParams} from '@/shared/navigation';
import {Form} from '@/ui';

import {getWeightLogs, WeightLogsQuery, weightQueries} from '../weightLogs';
import {useSaveWeight} from './useSaveWeight';
import {useWeightLogForm} from './weightLogForm';

export function CreateNewWeightMeasurementScreen() {
  const {t} = useMobileTranslation();
  // Also the latest date that the picker accepts, so a weight can't be dated in the future.
  const now = useNow();
  const {weightLog} = useParams('CreateNewWeightMeasurementScreen') ?? {};
  const {form, unitLabel} = useWeightLogForm(weightLog);
  const {isSaving, save} = useSaveWeight(weightLog?.id);
  // During a save the delete hook gets no id, just as for a new weight. Conversely, a running
  // deletion disables the submit button.
  const isDeleting = useDeleteButton(isSaving ? undefined : weightLog?.id);
  // Shared by the page's button and the keyboard's submit key, so both validate before saving.
  const submit = () => void form.handleSubmit(save)();
  return (
    <Form methods={form}>
      <FormPage
        submitLabel={t('common.save')}
        colorVariant="positive"
        loading={isSaving}
        disabled={isDeleting || !form.formState.isValid}
        onSubmit={submit}
      >
        <Form.DatePicker name="date" label={t('activity_tracker.date')} required maximumDate={now} startAdornment="" />
        <Form.Input
          name="weight"
          label={t('check_in.presentation.weight')}
          required
          inputMode="decimal"
          endAdornment={unitLabel}
          onSubmitEditing={submit}
        />
      </FormPage>
    </Form>
  );
}

/** Adds a delete button to the header. Returns whether the weight is being deleted. */
function useDeleteButton(logId: string | undefined) {
  const {t} = useMobileTranslation();
  const client = useApolloClient();
  return useDeleteInHeader(logId, {
    module: 'CreateNewWeightMeasurementScreen',
    confirmation: {
      title: t('weight_goal.weight_delete_confirmation.title'),
      description: t('weight_goal.weight_delete_confirmation.description'),
    },
    send: ({id}) => client.mutate({mutation: DeleteMeasurementDocument, variables: {id}}),
    // Reads the logs again past the cache, which could still list the deleted weight, and checks
    // that the id is gone.
    isDeleted: async ({id}) => lacksId(getWeightLogs(await queryUncached(client, WeightLogsQuery, {})), id),
    deletedTitle: t('weight_goal.weight_update_status.delete_success'),
    changes: weightQueries,
  });
}
