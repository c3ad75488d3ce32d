import {useApolloClient} from '@apollo/client/react';
import {zodResolver} from '@hookform/resolvers/zod';
import {isSameDay, isToday} from 'date-fns';
import {useMemo, useState} from 'react';
import {useForm} from 'react-hook-form';

import {
  CreateMeasurementDocument,
  DeleteMeasurementDocument,
  UpdateMeasurementDocument,
} from '@/api/operations/weight/WeightLogs.generated';
import type {WeightMeasurementInput} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {askServer} from '@/core/graphql/askServer';
import {useNow} from '@/core/react/today';
import {useMobileTranslation, writeNumber} from '@/i18n';
import {useTodayInForm} from '@/shared/dates';
import {
  FormDatePicker,
  FormNumberInput,
  FormPage,
  FormProviderWithSchema,
  useDelete,
  useFocusOnOpen,
  useSaveItem,
} from '@/shared/form';
import {useHeaderButton, useParams} from '@/shared/navigation';
import {Toast} from '@/ui';

import {useOwnWeightUnit} from '../useOwnWeightUnit';
import {showCurrentWeight} from '../useWeightGoal';
import {getWeight, getWeightLogs, type WeightLog, weightQueries, WeightLogsQuery} from '../weightLogs';
import {getMeasuredAt, getWeightLogSchema} from './weightLogForm';

/** The first digit of any weight is too small a number. */
const TYPING_ENDS_IN_MS = 800;

export interface WeightMeasurementParams {
  /** The one to change. */
  weightLog?: WeightLog;
}

/** Logs a weight by hand, or changes or deletes one that was. */
export function CreateNewWeightMeasurementScreen() {
  const {t} = useMobileTranslation();
  const {weightLog} = useParams('CreateNewWeightMeasurementScreen') ?? {};
  const {trackEvent} = useAnalyticsTracker();
  const client = useApolloClient();
  const {mutate} = client;
  const {toOwnUnit, toKilograms, unitLabel} = useOwnWeightUnit();
  const now = useNow();
  // To the millisecond: of two weights in one minute the later one counts.
  const [openedAt] = useState(() => new Date());

  const {schema, defaultValues} = useMemo(() => {
    const stored = weightLog && {weight: getWeight(weightLog), shown: toOwnUnit(getWeight(weightLog))};
    return {
      schema: getWeightLogSchema(t, {
        // What is shown is rounded: converted back it would be another weight.
        toKilograms: typed => (typed === stored?.shown ? stored.weight : toKilograms(typed)),
        format: kilograms => `${writeNumber(toOwnUnit(kilograms))} ${unitLabel}`,
      }),
      defaultValues: {
        date: weightLog?.measuredAt ? new Date(weightLog.measuredAt) : openedAt,
        weight: stored ? writeNumber(stored.shown, {isGrouped: false}) : '',
      },
    };
  }, [openedAt, t, toKilograms, toOwnUnit, unitLabel, weightLog]);
  const form = useForm({resolver: zodResolver(schema), mode: 'all', delayError: TYPING_ENDS_IN_MS, defaultValues});

  useTodayInForm(form, {name: 'date', isNew: !weightLog});
  useFocusOnOpen(form.setFocus, !weightLog && 'weight');

  const {isSaving, save} = useSaveItem({
    module: 'CreateNewWeightMeasurementScreen',
    changes: weightQueries,
    id: weightLog?.id,
    create: (input: WeightMeasurementInput) => mutate({mutation: CreateMeasurementDocument, variables: {input}}),
    update: (id, input) =>
      mutate({mutation: UpdateMeasurementDocument, variables: {id, input}, context: {isRepeatable: true}}),
    query: WeightLogsQuery,
    variables: {},
    items: getWeightLogs,
    isSame: (log, {weight, date}) =>
      getWeight(log) === weight && log.measuredAt !== null && isSameDay(log.measuredAt, date),
    onSaved: ({weight, date}) => {
      if (!weightLog && isToday(date)) showCurrentWeight(client.cache, weight);
      trackEvent({
        feature: 'MeasurementTracking',
        action: weightLog ? 'LoggingEdited' : 'LoggingSubmitted',
        pageOrScreen: 'CreateNewWeightMeasurementScreen',
        source: 'SaveButton',
        trackingWeight: 'true',
      });
      Toast.show({
        status: 'success',
        title: t(`weight_goal.weight_update_status.${weightLog ? 'update_success' : 'create_success'}`),
      });
    },
  });
  const submit = form.handleSubmit(({date, weight}) => {
    const isDateUntouched = weightLog && date.getTime() === defaultValues.date.getTime();
    return save({weight, date: (isDateUntouched ? date : getMeasuredAt(date, new Date())).toISOString()});
  });

  const isDeleting = useDeleteButton(isSaving ? undefined : weightLog?.id);

  return (
    <FormProviderWithSchema methods={form} schema={schema}>
      <FormPage
        submitLabel={t('common.save')}
        colorVariant="positive"
        loading={isSaving}
        disabled={isDeleting || !form.formState.isValid}
        onSubmit={() => void submit()}
      >
        <FormDatePicker name="date" label={t('activity_tracker.date')} maximumDate={now} isDisabled={isSaving} />
        <FormNumberInput
          name="weight"
          label={t('check_in.presentation.weight')}
          unit={unitLabel}
          allowDecimal
          isDisabled={isSaving}
          onSubmitEditing={() => void submit()}
        />
      </FormPage>
    </FormProviderWithSchema>
  );
}

/** In the header of a log that exists. */
function useDeleteButton(logId: string | undefined) {
  const {t} = useMobileTranslation();
  const client = useApolloClient();
  const {isDeleting, remove} = useDelete({
    module: 'CreateNewWeightMeasurementScreen',
    question: {
      title: t('weight_goal.weight_delete_confirmation.title'),
      description: t('weight_goal.weight_delete_confirmation.description'),
    },
    send: ({id}) => client.mutate({mutation: DeleteMeasurementDocument, variables: {id}}),
    isGone: async ({id}) =>
      getWeightLogs(await askServer(client, WeightLogsQuery, {}))?.every(log => log.id !== id) ?? false,
    deletedTitle: t('weight_goal.weight_update_status.delete_success'),
    changes: weightQueries,
    closesWith: logId,
  });
  useHeaderButton(
    'left',
    logId !== undefined &&
      !isDeleting && {
        icon: 'TrashIcon',
        label: t('common.delete'),
        onPress: () => remove({id: logId}),
      },
  );
  return isDeleting;
}
