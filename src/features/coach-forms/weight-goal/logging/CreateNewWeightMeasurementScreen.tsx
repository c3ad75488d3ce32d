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
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {askServer} from '@/core/graphql/askServer';
import {useMobileTranslation} from '@/i18n';
import {useConfirmationDialog} from '@/shared/confirmation';
import {FormDatePicker, FormNumberInput, FormProviderWithSchema, useFocusOnOpen, useSaveAndClose} from '@/shared/form';
import {useHeaderButton, useParams} from '@/shared/navigation';
import {KeyboardAvoidingScrollView} from '@/shared/screen';
import {FooterButton, Toast, YStack} from '@/ui';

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
  const {isSaving, saveAndClose} = useSaveAndClose({
    module: 'CreateNewWeightMeasurementScreen',
    changes: weightQueries,
  });
  const [openedAt] = useState(() => new Date());

  const {schema, defaultValues} = useMemo(() => {
    const stored = weightLog && {weight: getWeight(weightLog), shown: toOwnUnit(getWeight(weightLog))};
    return {
      schema: getWeightLogSchema(t, {
        // What is shown is rounded: converted back it would be another weight.
        toKilograms: typed => (typed === stored?.shown ? stored.weight : toKilograms(typed)),
        format: kilograms => `${toOwnUnit(kilograms)} ${unitLabel}`,
      }),
      defaultValues: {
        date: weightLog?.measuredAt ? new Date(weightLog.measuredAt) : openedAt,
        weight: stored ? String(stored.shown) : '',
      },
    };
  }, [openedAt, t, toKilograms, toOwnUnit, unitLabel, weightLog]);
  const form = useForm({resolver: zodResolver(schema), mode: 'all', delayError: TYPING_ENDS_IN_MS, defaultValues});

  useFocusOnOpen(form.setFocus, !weightLog && 'weight');

  const loadLogs = async () => getWeightLogs(await askServer(client, WeightLogsQuery, {})) ?? [];

  const submit = form.handleSubmit(({date, weight}) => {
    const isDateUntouched = weightLog && date.getTime() === defaultValues.date.getTime();
    const input = {weight, date: (isDateUntouched ? date : getMeasuredAt(date, new Date())).toISOString()};
    const send = () =>
      weightLog
        ? mutate({
            mutation: UpdateMeasurementDocument,
            variables: {id: weightLog.id, input},
            context: {isRepeatable: true},
          })
        : mutate({mutation: CreateMeasurementDocument, variables: {input}});
    const hasArrived = async () =>
      (await loadLogs()).some(log => getWeight(log) === weight && log.measuredAt && isSameDay(log.measuredAt, date));
    return saveAndClose(send, {
      hasArrived: weightLog ? undefined : hasArrived,
      onSaved: () => {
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
  });

  useDeleteButton(weightLog && !isSaving ? weightLog.id : undefined, id =>
    saveAndClose(() => mutate({mutation: DeleteMeasurementDocument, variables: {id}}), {
      hasArrived: async () => !(await loadLogs()).some(log => log.id === id),
      onSaved: () => Toast.show({status: 'success', title: t('weight_goal.weight_update_status.delete_success')}),
    }),
  );

  return (
    <FormProviderWithSchema methods={form} schema={schema}>
      <YStack f={1} bg="$surfacePrimary">
        <KeyboardAvoidingScrollView keyboardShouldPersistTaps="handled" showsVerticalScrollIndicator={false}>
          <YStack p="$16" gap="$16">
            <FormDatePicker
              name="date"
              label={t('activity_tracker.date')}
              maximumDate={openedAt}
              isDisabled={isSaving}
            />
            <FormNumberInput
              name="weight"
              label={t('check_in.presentation.weight')}
              unit={unitLabel}
              allowDecimal
              isDisabled={isSaving}
              onSubmitEditing={() => void submit()}
            />
          </YStack>
        </KeyboardAvoidingScrollView>
        <FooterButton
          text={t('common.save')}
          colorVariant="positive"
          disabled={!form.formState.isValid}
          loading={isSaving}
          onPress={() => void submit()}
        />
      </YStack>
    </FormProviderWithSchema>
  );
}

/** In the header of a log that exists. */
function useDeleteButton(logId: string | undefined, onDelete: (id: string) => Promise<void>) {
  const {t} = useMobileTranslation();
  const {showConfirmationDialog} = useConfirmationDialog();

  const askToDelete = (id: string) =>
    showConfirmationDialog({
      headerText: t('weight_goal.weight_delete_confirmation.title'),
      bodyText: t('weight_goal.weight_delete_confirmation.description'),
      confirmButtonText: t('common.delete'),
      confirmButtonProps: {colorScheme: 'error', _text: {color: 'text.onPrimary'}},
      cancelButtonText: t('common.cancel'),
      onConfirm: () => void onDelete(id),
    });

  useHeaderButton(
    'left',
    logId !== undefined && {
      icon: 'TrashIcon',
      label: t('common.delete'),
      onPress: () => askToDelete(logId),
    },
  );
}
