import {useApolloClient} from '@apollo/client/react';
import {zodResolver} from '@hookform/resolvers/zod';
import {isSameDay} from 'date-fns';
import {useForm} from 'react-hook-form';

import {CreateMeasurementDocument, UpdateMeasurementDocument} from '@/api/operations/weight/WeightLogs.generated';
import type {WeightMeasurementInput} from '@/api/schemaTypes.generated';
import {useNow} from '@/core/react/today';
import {useMobileTranslation} from '@/i18n';
import {useTodayInForm} from '@/shared/dates';
import {FormPage, useFocusOnOpen, useSaveItem} from '@/shared/form';
import {useParams} from '@/shared/navigation';
import {Form} from '@/ui';

import {getWeight, getWeightLogs, weightQueries, WeightLogsQuery} from '../weightLogs';
import {useDeleteButton} from './useDeleteButton';
import {useSavedWeight} from './useSavedWeight';
import {useWeightLogForm} from './weightLogForm';

/** The first digit of any weight is too small a number. */
const TYPING_ENDS_IN_MS = 800;

/** Logs a weight by hand, or changes or deletes one that was. */
export function CreateNewWeightMeasurementScreen() {
  const {t} = useMobileTranslation();
  const now = useNow();
  const {weightLog} = useParams('CreateNewWeightMeasurementScreen') ?? {};
  const {schema, defaultValues, unitLabel} = useWeightLogForm(weightLog);
  const form = useForm({resolver: zodResolver(schema), mode: 'all', delayError: TYPING_ENDS_IN_MS, defaultValues});
  useTodayInForm(form, {name: 'date', isNew: !weightLog});
  useFocusOnOpen(form.setFocus, !weightLog && 'weight');

  const client = useApolloClient();
  const {isSaving, save} = useSaveItem({
    module: 'CreateNewWeightMeasurementScreen',
    id: weightLog?.id,
    create: (input: WeightMeasurementInput) => client.mutate({mutation: CreateMeasurementDocument, variables: {input}}),
    update: (id, input) =>
      client.mutate({mutation: UpdateMeasurementDocument, variables: {id, input}, context: {isRepeatable: true}}),
    query: WeightLogsQuery,
    variables: {},
    items: getWeightLogs,
    isSame: (log, {weight, date}) => getWeight(log) === weight && isSameDay(log.measuredAt ?? 0, date),
    changes: weightQueries,
    onSaved: useSavedWeight({isNew: !weightLog}),
  });
  const submit = () => void form.handleSubmit(save)();
  const isDeleting = useDeleteButton(isSaving ? undefined : weightLog?.id);

  return (
    <Form methods={form}>
      <FormPage
        submitLabel={t('common.save')}
        colorVariant="positive"
        loading={isSaving}
        disabled={isDeleting || !form.formState.isValid}
        onSubmit={submit}
      >
        <Form.DatePicker
          name="date"
          label={t('activity_tracker.date')}
          required
          maximumDate={now}
          startAdornment=""
          isDisabled={isSaving}
        />
        <Form.Input
          name="weight"
          label={t('check_in.presentation.weight')}
          required
          inputMode="decimal"
          endAdornment={unitLabel}
          isDisabled={isSaving}
          onSubmitEditing={submit}
        />
      </FormPage>
    </Form>
  );
}
