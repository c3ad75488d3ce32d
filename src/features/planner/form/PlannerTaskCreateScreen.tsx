/*
 * Opens the task form for the three modes in the route params and reports each save to analytics.
 * A new task takes its values straight from the params, while editing and duplicating first load
 * the existing task and fill the form from it. Both paths end in `PlannerTaskCreateForm`, which
 * calls back with the saved time.
 */
import {useQuery} from '@apollo/client/react';
import {differenceInCalendarDays} from 'date-fns';

import {PlannerTaskCreateScreen_TaskDocument} from '@/api/operations/planner/PlannerTask.generated';
import type {ClientPlannerTaskCategory} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {NotFoundScreen} from '@/shared/errors';
import {type AppRoutes, useParams} from '@/shared/navigation';
import {QueryContent} from '@/shared/screen';

import {mapMetadataToDetails} from '../taskDetails';
import {PlannerTaskCreateForm} from './PlannerTaskCreateForm';
import {getDefaultTime, getTaskValues} from './taskForm';

type Params = AppRoutes['PlannerTaskCreateScreen'];

/** Creates, edits or duplicates a task. */
export function PlannerTaskCreateScreen() {
  const params = useParams('PlannerTaskCreateScreen');
  return params.mode === 'create' ? <NewTask {...params} /> : <ExistingTask {...params} />;
}

function NewTask({category, title, details, selectedDate, onTaskCreated}: Extract<Params, {mode: 'create'}>) {
  const trackSaved = useTrackSaved('TaskCreated', category);
  // Computed anew on each call. The form gets the function itself only if no day was selected, so
  // a selected day stays as it was.
  const getTime = () => getDefaultTime(selectedDate);
  const onSubmit = (time: Date) => {
    trackSaved(time);
    onTaskCreated?.();
  };
  return (
    <PlannerTaskCreateForm
      mode="create"
      category={category}
      details={details}
      defaultValues={{title: title ?? '', time: getTime()}}
      getTime={selectedDate ? undefined : getTime}
      onSubmit={onSubmit}
    />
  );
}

function ExistingTask({mode, clientPlannerTaskId}: Exclude<Params, {mode: 'create'}>) {
  const query = useQuery(PlannerTaskCreateScreen_TaskDocument, {variables: {id: clientPlannerTaskId}});
  const isEdit = mode === 'edit';
  // A duplicate counts as 'TaskCreated'. The category is undefined until the query has data, but
  // the form that calls `trackSaved` is rendered only after that.
  const trackSaved = useTrackSaved(isEdit ? 'TaskEdited' : 'TaskCreated', query.data?.clientPlannerTask?.category);
  return (
    <QueryContent
      query={query}
      select={({clientPlannerTask}) => clientPlannerTask}
      whenMissing={<NotFoundScreen />}
      module="PlannerTaskCreateScreen"
    >
      {task => (
        <PlannerTaskCreateForm
          {...(isEdit ? {mode, clientPlannerTaskId} : {mode: 'create'})}
          category={task.category}
          details={mapMetadataToDetails(task.metadata)}
          defaultValues={getTaskValues(task, mode)}
          onSubmit={trackSaved}
        />
      )}
    </QueryContent>
  );
}

/**
 * `dueDate` counts calendar days, not 24-hour spans: at 23:40, a task for the coming midnight
 * gives 1. Past days give negative numbers.
 */
function useTrackSaved(action: 'TaskCreated' | 'TaskEdited', category: ClientPlannerTaskCategory | undefined) {
  const {trackEvent} = useAnalyticsTracker();
  return (time: Date) =>
    trackEvent({
      feature: 'Planner',
      action,
      pageOrScreen: 'PlannerTaskCreateScreen',
      category,
      dueDate: differenceInCalendarDays(time, new Date()),
    });
}
