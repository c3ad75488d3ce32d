/*
 * Shows the form that creates, edits or displays one step log, depending on the route params. The
 * text typed by the client passes through the zod schema, which turns it into a number, and then
 * through useSaveItem, which gets a create and an update mutation and a way to look up the saved
 * log in the history. A draft of the input is shared between the form, the saving and the discard
 * dialog. Deleting lives in its own hook below, and saving and deleting block each other.
 */
import {useApolloClient} from '@apollo/client/react';
import {zodResolver} from '@hookform/resolvers/zod';
import {isSameSecond} from 'date-fns';
import {useMemo, useState} from 'react';
import {useForm} from 'react-hook-form';
import {z} from 'zod';

import {
  StepsOverviewLogsHistoryScreen_TrackingStepLogsDocument as HistoryDocument,
  TrackingStepLogArchiveDocument,
  TrackingStepLogCreateDocument,
  TrackingStepLogUpdateDocument,
} from '@/api/operations/activities/Steps.generated';
import {TrackingActivitySource} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {lacksId, queryUncached} from '@/core/graphql/queryUncached';
import {useNow} from '@/core/react/today';
import {useMobileTranslation} from '@/i18n';
import {useDefaultToToday} from '@/shared/dates';
import {formDraftRecord, FormPage, useDeleteInHeader, useFocusOnOpen, useFormDraft, useSaveItem} from '@/shared/form';
import {useConfirmDiscard, useParams} from '@/shared/navigation';
import {getDayInterval} from '@/shared/periods';
import {trackingQueries} from '@/shared/tracking';
import {Alert, Form, Toast} from '@/ui';

import {getActivitySourceText} from './getActivitySourceText';
import {getStepLogSchema} from './stepLogSchema';

/**
 * Without params the screen opens an empty form for a new log. An editLogId turns it into an edit
 * form, which the other values prefill.
 */
export interface LogStepsParams {
  editLogId?: string;
  count?: number;
  trackedAt?: string;
  source?: TrackingActivitySource;
}

/**
 * Coercion turns a date that was serialised as text back into a Date. The steps stay a string,
 * because a draft can hold input that isn't a valid number yet.
 */
const unsavedSteps = formDraftRecord<{date: Date; steps: string}>('LOG_STEPS', {
  date: z.coerce.date(),
  steps: z.string(),
});

export function LogStepsScreen() {
  const {t} = useMobileTranslation();
  const {editLogId, count, trackedAt, source} = useParams('LogStepsScreen') ?? {};
  // A missing source counts as manual, which covers new logs. A log from another source gets
  // disabled fields, no submit label and no delete button.
  const isEditable = !source || source === TrackingActivitySource.Manual;
  // The unit as used after a number, which can differ from the lowercase title.
  const unit = t('activity_overview.value_steps', {value: ''}).trim();
  const {trackEvent} = useAnalyticsTracker();
  const client = useApolloClient();
  const now = useNow();
  // Kept in state so that a new log has the same default date on every render.
  const [openedAt] = useState(() => new Date());

  const schema = useMemo(() => getStepLogSchema(t), [t]);
  // Compares the count with undefined instead of testing its truthiness, so that a count of 0
  // would appear as "0" and not as an empty field.
  const form = useForm({
    resolver: zodResolver(schema),
    mode: 'onBlur',
    defaultValues: {date: trackedAt ? new Date(trackedAt) : openedAt, steps: count === undefined ? '' : String(count)},
  });

  useDefaultToToday(form, {name: 'date', isNew: !trackedAt});
  const draft = useFormDraft(form, unsavedSteps(editLogId), {isExisting: Boolean(editLogId), restoreUnchanged: true});
  useFocusOnOpen(form.setFocus, isEditable && 'steps');

  const {isSaving, save} = useSaveItem({
    module: 'submitManualSteps',
    failureTitle: t('common.unknown_error'),
    changes: trackingQueries,
    draft,
    id: editLogId,
    create: (log: {count: number; trackedAt: string}) =>
      client.mutate({
        mutation: TrackingStepLogCreateDocument,
        variables: {input: {...log, source: TrackingActivitySource.Manual}},
      }),
    // An update sends the id and the full values, so repeating it gives the same result and it may
    // be retried. Creating has no such flag, since a repeat could add a second log.
    update: (id, log) =>
      client.mutate({
        mutation: TrackingStepLogUpdateDocument,
        variables: {input: {...log, id}},
        context: {canRetry: true},
      }),
    query: HistoryDocument,
    variables: ({trackedAt}) => getDayInterval(trackedAt),
    items: ({me}) => me?.profile?.trackingStepHistory,
    // Milliseconds are ignored: 08:00:00.250 and 08:00:00.900 match if the counts are equal. A log
    // without a date falls back to 1970, so it doesn't match a current one.
    isSame: (one, log) => one.count === log.count && isSameSecond(one.trackedAt ?? 0, log.trackedAt),
    isUnique: true,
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
  // The resolver has already parsed the text, so steps is a number here and can be sent as the
  // count.
  const submit = form.handleSubmit(({date, steps}) => save({count: steps, trackedAt: date.toISOString()}));
  // No id is passed for a new log, for a read-only one or during saving, so a log can't be deleted
  // while its update is under way.
  const isDeleting = useDeleteButton(isEditable && !isSaving ? editLogId : undefined, trackedAt);
  // The form is still dirty while it is being saved or deleted. Without the two flags, leaving the
  // screen at that point would ask whether to discard the changes.
  useConfirmDiscard(form.formState.isDirty && !isSaving && !isDeleting, {onDiscard: draft.clear});

  return (
    <Form methods={form}>
      <FormPage
        submitLabel={isEditable ? t(editLogId ? 'common.save' : 'integration.add') : undefined}
        loading={isSaving}
        disabled={isDeleting}
        onSubmit={() => void submit()}
      >
        {!isEditable && (
          <Alert text={t('activity_overview.non_editable_integration_log', {source: getActivitySourceText(source)})} />
        )}
        <Form.DatePicker
          name="date"
          label={t('integration.date')}
          startAdornment=""
          required
          maximumDate={now}
          isDisabled={!isEditable || isSaving}
        />
        <Form.Input
          name="steps"
          label={t('integration.steps')}
          required
          inputMode="numeric"
          endAdornment={unit}
          isDisabled={!isEditable || isSaving}
          onSubmitEditing={() => void submit()}
        />
      </FormPage>
    </Form>
  );
}

function useDeleteButton(logId: string | undefined, trackedAt: string | undefined) {
  const {t} = useMobileTranslation();
  const client = useApolloClient();
  return useDeleteInHeader(logId, {
    module: 'deleteSteps',
    confirmation: {
      title: t('activity_overview.delete_step_log_title'),
      description: t('activity_overview.delete_step_log_confirmation'),
    },
    send: ({id}) => client.mutate({mutation: TrackingStepLogArchiveDocument, variables: {id}}),
    // Finds out from the server whether the log is gone, bypassing the cache, which could still
    // contain it. The history is queried by day, so without trackedAt there is nothing to look up
    // and the deletion counts as unconfirmed.
    isDeleted: async ({id}) => {
      if (!trackedAt) return false;
      const data = await queryUncached(client, HistoryDocument, getDayInterval(trackedAt));
      return lacksId(data?.me?.profile?.trackingStepHistory, id);
    },
    deletedTitle: t('activity_overview.log_deleted'),
    failureTitle: t('common.unknown_error'),
    changes: trackingQueries,
  });
}
