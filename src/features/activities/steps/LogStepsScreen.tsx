import {useApolloClient} from '@apollo/client/react';
import {zodResolver} from '@hookform/resolvers/zod';
import {useNavigation, useRoute} from '@react-navigation/native';
import {useEffect, useEffectEvent, useLayoutEffect, useMemo, useState} from 'react';
import {useForm} from 'react-hook-form';

import {
  TrackingStepLogArchiveDocument,
  TrackingStepLogCreateDocument,
  TrackingStepLogUpdateDocument,
} from '@/api/operations/activities/Steps.generated';
import {TrackingActivitySource} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {useConfirmationDialog} from '@/shared/confirmation';
import {FormDatePicker, FormNumberInput, FormProviderWithSchema} from '@/shared/form';
import {KeyboardAvoidingScrollView} from '@/shared/screen';
import {Alert, FooterButton, IconButton, Toast, YStack} from '@/ui';

import {getActivitySourceText} from './activitySource';
import {refetchSteps} from './refetchSteps';
import {getStepLogSchema} from './stepLogSchema';

/** The menu that leads here keeps the focus until it has gone. */
const MENU_CLOSES_IN_MS = 400;

export interface LogStepsParams {
  editLogId?: string;
  count?: number;
  trackedAt?: string;
  source?: TrackingActivitySource;
}

/** Logs steps by hand. A log that a service has imported is only shown. */
export function LogStepsScreen() {
  const {t} = useMobileTranslation();
  const {editLogId, count, trackedAt, source}: LogStepsParams = useRoute().params ?? {};
  const isEditable = !source || source === TrackingActivitySource.Manual;
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const {mutate} = useApolloClient();
  const [openedAt] = useState(() => new Date());
  useDeleteButton(isEditable ? editLogId : undefined);

  const schema = useMemo(() => getStepLogSchema(t), [t]);
  const form = useForm({
    resolver: zodResolver(schema),
    mode: 'onBlur',
    defaultValues: {date: trackedAt ? new Date(trackedAt) : openedAt, steps: count === undefined ? '' : String(count)},
  });
  const {isSubmitting, isSubmitSuccessful} = form.formState;

  const {setFocus} = form;
  useEffect(() => {
    if (!isEditable) return;
    const timer = setTimeout(() => setFocus('steps'), MENU_CLOSES_IN_MS);
    return () => clearTimeout(timer);
  }, [isEditable, setFocus]);

  const save = form.handleSubmit(async ({date, steps}) => {
    const log = {count: steps, trackedAt: date.toISOString()};
    try {
      await (editLogId
        ? mutate({
            mutation: TrackingStepLogUpdateDocument,
            variables: {input: {...log, id: editLogId}},
            ...refetchSteps,
          })
        : mutate({
            mutation: TrackingStepLogCreateDocument,
            variables: {input: {...log, source: TrackingActivitySource.Manual}},
            ...refetchSteps,
          }));
    } catch (error) {
      Toast.show({status: 'error', title: t('common.unknown_error')});
      crashReports.captureException(error, {tags: {module: 'submitManualSteps'}});
      form.setError('root', {type: 'server'}); // the button can be pressed again
      return;
    }
    trackEvent({
      feature: 'ManualTracking',
      action: editLogId ? 'LoggingEdited' : 'LoggingSubmitted',
      pageOrScreen: 'LogStepsScreen',
      activityType: 'steps',
    });
    Toast.show({status: 'success', title: t('integration.steps_saved')});
    navigation.goBack();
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
              isDisabled={!isEditable || isSubmitting}
            />
            <FormNumberInput
              name="steps"
              label={t('integration.steps')}
              unit={t('integration.steps').toLocaleLowerCase()}
              isDisabled={!isEditable || isSubmitting}
              onSubmitEditing={() => void save()}
            />
          </YStack>
        </KeyboardAvoidingScrollView>
        {isEditable && (
          <FooterButton
            text={editLogId ? t('common.save') : t('integration.add')}
            loading={isSubmitting}
            disabled={isSubmitSuccessful}
            onPress={() => void save()}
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
  const {showConfirmationDialog} = useConfirmationDialog();

  const archive = async (id: string) => {
    navigation.goBack();
    try {
      await mutate({mutation: TrackingStepLogArchiveDocument, variables: {id}, ...refetchSteps});
      Toast.show({status: 'info', title: t('activity_overview.log_deleted')});
    } catch (error) {
      Toast.show({status: 'error', title: t('common.unknown_error')});
      crashReports.captureException(error);
    }
  };
  const askToDelete = useEffectEvent((id: string) =>
    showConfirmationDialog({
      headerText: t('activity_overview.delete_step_log_title'),
      bodyText: t('activity_overview.delete_step_log_confirmation'),
      confirmButtonText: t('common.delete'),
      confirmButtonProps: {colorScheme: 'red'},
      onConfirm: () => void archive(id),
    }),
  );

  useLayoutEffect(() => {
    if (!logId) return;
    navigation.setOptions({
      headerLeft: () => (
        <IconButton icon="TrashIcon" ml="$8" aria-label={t('common.delete')} onPress={() => askToDelete(logId)} />
      ),
    });
  }, [navigation, logId, t]);
}
