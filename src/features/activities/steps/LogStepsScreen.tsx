import {useApolloClient} from '@apollo/client/react';
import {zodResolver} from '@hookform/resolvers/zod';
import {useNavigation} from '@react-navigation/native';
import {useMemo, useState} from 'react';
import {useForm} from 'react-hook-form';

import {
  StepsOverviewLogsHistoryScreen_TrackingStepLogsDocument as HistoryDocument,
  TrackingStepLogArchiveDocument,
  TrackingStepLogCreateDocument,
  TrackingStepLogUpdateDocument,
} from '@/api/operations/activities/Steps.generated';
import {TrackingActivitySource} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {askServer} from '@/core/graphql/askServer';
import {useMobileTranslation} from '@/i18n';
import {useConfirmationDialog} from '@/shared/confirmation';
import {
  FormDatePicker,
  FormNumberInput,
  FormProviderWithSchema,
  useFocusOnOpen,
  useSave,
  useSaveAndClose,
} from '@/shared/form';
import {useHeaderButton, useParams} from '@/shared/navigation';
import {KeyboardAvoidingScrollView} from '@/shared/screen';
import {trackingQueries} from '@/shared/tracking';
import {Alert, FooterButton, Toast, YStack} from '@/ui';

import {getActivitySourceText} from './activitySource';
import {getStepLogSchema} from './stepLogSchema';

export interface LogStepsParams {
  editLogId?: string;
  count?: number;
  trackedAt?: string;
  source?: TrackingActivitySource;
}

/** Logs steps by hand. A log that a service has imported is only shown. */
export function LogStepsScreen() {
  const {t} = useMobileTranslation();
  const {editLogId, count, trackedAt, source} = useParams('LogStepsScreen') ?? {};
  const isEditable = !source || source === TrackingActivitySource.Manual;
  // As it stands after a number, which isn't in every language the title in small letters.
  const unit = t('activity_overview.value_steps', {value: ''}).trim();
  const {trackEvent} = useAnalyticsTracker();
  const client = useApolloClient();
  const {isSaving, saveAndClose} = useSaveAndClose({
    module: 'submitManualSteps',
    failureTitle: t('common.unknown_error'),
    changes: trackingQueries,
  });
  const [openedAt] = useState(() => new Date());
  useDeleteButton(isEditable ? editLogId : undefined);

  const schema = useMemo(() => getStepLogSchema(t), [t]);
  const form = useForm({
    resolver: zodResolver(schema),
    mode: 'onBlur',
    defaultValues: {date: trackedAt ? new Date(trackedAt) : openedAt, steps: count === undefined ? '' : String(count)},
  });

  useFocusOnOpen(form.setFocus, isEditable && 'steps');

  const submit = form.handleSubmit(({date, steps}) => {
    const log = {count: steps, trackedAt: date.toISOString()};
    const send = async () => {
      await (editLogId
        ? client.mutate({mutation: TrackingStepLogUpdateDocument, variables: {input: {...log, id: editLogId}}})
        : client.mutate({
            mutation: TrackingStepLogCreateDocument,
            variables: {input: {...log, source: TrackingActivitySource.Manual}},
          }));
    };
    const hasArrived = async () => {
      const data = await askServer(client, HistoryDocument, {from: log.trackedAt, to: log.trackedAt});
      return Boolean(data?.me?.profile?.trackingStepHistory?.some(({count}) => count === steps));
    };
    return saveAndClose(send, {
      hasArrived: editLogId ? undefined : hasArrived,
      onSaved: () => {
        trackEvent({
          feature: 'ManualTracking',
          action: editLogId ? 'LoggingEdited' : 'LoggingSubmitted',
          pageOrScreen: 'LogStepsScreen',
          activityType: 'steps',
        });
        Toast.show({status: 'success', title: t('integration.steps_saved')});
      },
    });
  });

  return (
    <FormProviderWithSchema methods={form} schema={schema}>
      <YStack f={1} bg="$surfacePrimary">
        <KeyboardAvoidingScrollView keyboardShouldPersistTaps="handled">
          <YStack p="$16" gap="$16">
            {!isEditable && (
              <Alert
                text={t('activity_overview.non_editable_integration_log', {source: getActivitySourceText(source)})}
              />
            )}
            <FormDatePicker
              name="date"
              label={t('integration.date')}
              maximumDate={openedAt}
              isDisabled={!isEditable || isSaving}
            />
            <FormNumberInput
              name="steps"
              label={t('integration.steps')}
              unit={unit}
              isDisabled={!isEditable || isSaving}
              onSubmitEditing={() => void submit()}
            />
          </YStack>
        </KeyboardAvoidingScrollView>
        {isEditable && (
          <FooterButton
            text={editLogId ? t('common.save') : t('integration.add')}
            loading={isSaving}
            onPress={() => void submit()}
          />
        )}
      </YStack>
    </FormProviderWithSchema>
  );
}

/** In the header of a log that the client may change. */
function useDeleteButton(logId: string | undefined) {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const {mutate} = useApolloClient();
  const {save} = useSave({module: 'deleteSteps', failureTitle: t('common.unknown_error'), changes: trackingQueries});
  const {showConfirmationDialog} = useConfirmationDialog();

  const archive = async (id: string) => {
    navigation.goBack();
    if (await save(() => mutate({mutation: TrackingStepLogArchiveDocument, variables: {id}}))) {
      Toast.show({status: 'info', title: t('activity_overview.log_deleted')});
    }
  };
  const askToDelete = (id: string) =>
    showConfirmationDialog({
      headerText: t('activity_overview.delete_step_log_title'),
      bodyText: t('activity_overview.delete_step_log_confirmation'),
      confirmButtonText: t('common.delete'),
      confirmButtonProps: {colorScheme: 'red'},
      onConfirm: () => void archive(id),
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
