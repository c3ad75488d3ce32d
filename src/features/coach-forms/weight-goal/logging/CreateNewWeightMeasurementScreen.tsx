/*
 * Shows a form with a date and a weight, for a new log or for the one in the params. The id of
 * that log decides what happens next: it goes to the hooks for saving and deleting, and is
 * undefined for a new weight.
 */
import {useNow} from '@/core/react/today';
import {useMobileTranslation} from '@/i18n';
import {FormPage} from '@/shared/form';
import {useParams} from '@/shared/navigation';
import {Form} from '@/ui';

import {useDeleteButton} from './useDeleteButton';
import {useSaveWeight} from './useSaveWeight';
import {useWeightLogForm} from './weightLogForm';

/** Logs a weight by hand, or changes or deletes one that was. */
export function CreateNewWeightMeasurementScreen() {
  const {t} = useMobileTranslation();
  const now = useNow();
  const {weightLog} = useParams('CreateNewWeightMeasurementScreen') ?? {};
  const {form, unitLabel} = useWeightLogForm(weightLog);
  const {isSaving, save} = useSaveWeight(weightLog?.id);
  // No id is passed during a save, so there is nothing to delete until it ends. In return,
  // `isDeleting` disables the submit button.
  const isDeleting = useDeleteButton(isSaving ? undefined : weightLog?.id);
  // `handleSubmit` validates first and hands `save` the values as the schema has transformed them.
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
