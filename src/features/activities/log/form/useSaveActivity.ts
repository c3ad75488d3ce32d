import {useApolloClient} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';

import {ActivityTrackerSummaryScreen_LogUpdateDocument} from '@/api/operations/activities/ActivityLog.generated';
import {LogActivityScreen_LogCreateDocument} from '@/api/operations/activities/LogActivity.generated';
import {
  type TrackingActivityLogCreateInput,
  type TrackingActivityLogUpdateInput,
  TrackingActivitySource,
  type TrackingActivityType,
} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {useAppReview} from '@/shared/celebration';
import {type useFormDraft, useInterrupted, useSave, useSaveAndClose} from '@/shared/form';
import {trackingQueries} from '@/shared/tracking';
import {Toast} from '@/ui';

import {findActivity} from '../findActivity';
import {showOverview} from '../showOverview';
import type {formatFormData} from './activityForm';

type ActivityRecord = ReturnType<typeof formatFormData>;
type Correction = Omit<TrackingActivityLogUpdateInput, 'id'>;
type WhatFollows = () => void | Promise<void>;

interface SaveActivityOptions {
  type: TrackingActivityType;
  /** What was entered, as the phone keeps it. */
  kept: ReturnType<typeof useFormDraft>;
  onSave?: WhatFollows;
}

/** Saves the activity once, and leads on. If only its task can't be completed, the next press repeats that alone. */
export function useSaveActivity({type, kept: {draft, memory, startAnew}, onSave}: SaveActivityOptions) {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const client = useApolloClient();
  const {profileId} = useProfile();
  const {trackEvent} = useAnalyticsTracker();
  const {triggerAppReview} = useAppReview();
  const writing = useSave({module: 'LogActivityScreen', changes: trackingQueries});
  const following = useSaveAndClose({
    module: 'LogActivityScreen.onSave',
    failureTitle: t('planner.unable_to_update_task_status'),
  });

  const goOn = async (whatFollows: WhatFollows) => {
    // Who has left finds the task ticked later.
    const isDone = await following.saveAndClose(async () => whatFollows(), {offersLater: false});
    // The task is what there is to know of now.
    if (!isDone) Toast.hideSuccesses();
  };
  const leadOn = () => {
    const hasOverview = navigation.getState()?.routes.some(({name}) => name === 'ActivityOverviewActivityScreen');
    const close = hasOverview ? undefined : () => navigation.dispatch(showOverview(type));
    return onSave ? goOn(onSave) : following.saveAndClose(async () => undefined, {close});
  };

  const tellSaved = (action: 'LoggingSubmitted' | 'LoggingEdited') => {
    Toast.show({status: 'success', title: t('activity_tracker.activity_saved')});
    trackEvent({feature: 'ManualTracking', action, pageOrScreen: 'LogActivityScreen', activityType: type});
  };
  const update = (id: string, input: Correction) =>
    client.mutate({
      mutation: ActivityTrackerSummaryScreen_LogUpdateDocument,
      variables: {input: {id, ...input}},
      context: {isRepeatable: true},
    });

  // With a task to complete what was entered stays: the next press finds the activity, and goes on.
  const sent = onSave ? undefined : (memory.read()?.sent.at(-1) as TrackingActivityLogCreateInput | undefined);
  const clear = () => {
    startAnew();
    tellSaved('LoggingSubmitted');
  };
  useInterrupted(sent && {...findActivity(profileId, sent), memory}, {
    draft: {...draft, clear},
    isSaving: writing.isSaving,
  });

  /** Writes it unless that is done, then goes on. */
  const save = async (write: () => Promise<boolean>) => {
    if (writing.isSaved || (await write())) await leadOn();
  };
  const createActivityLog = (record: ActivityRecord) => {
    const input = {...record, type, source: TrackingActivitySource.Manual};
    const send = () => client.mutate({mutation: LogActivityScreen_LogCreateDocument, variables: {input}});
    const onSaved = () => {
      tellSaved('LoggingSubmitted');
      void triggerAppReview();
    };
    const creates = {...findActivity(profileId, input), memory, correct: ({id}: {id: string}) => update(id, record)};
    return save(() => writing.save(send, {creates, draft, onSaved}));
  };
  const editActivityLog = (correction: Correction, id: string) =>
    save(() => writing.save(() => update(id, correction), {draft, onSaved: () => tellSaved('LoggingEdited')}));

  return {
    isSaving: writing.isSaving || following.isSaving,
    isSaved: writing.isSaved,
    /** There is nothing left to lose: it is saved, or the client has said that they log nothing. */
    isSettled: writing.isSaved || following.isSaved,
    createActivityLog,
    editActivityLog,
    skip: (onSkip: WhatFollows) => {
      draft.clear();
      void goOn(onSkip);
    },
  };
}
