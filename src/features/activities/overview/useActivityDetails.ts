/*
 * Loads the figures, goals and history of one activity type for a date range, and reports which
 * parts can be relied on. A response may be partial, so failures are checked per value instead of
 * once for the whole query. The results feed separate flags for completions, for days and for the
 * screen as a whole.
 */
import {useQuery} from '@apollo/client/react';
import {useMemo} from 'react';

import {ActivityOverviewActivityScreen_ActivityDetailsDocument} from '@/api/operations/activities/ActivityOverview.generated';
import {TrackingActivityType, TrackingGoalType} from '@/api/schemaTypes.generated';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useRefreshOnReturn} from '@/shared/navigation';
import type {DateRange} from '@/shared/periods';
import {hasFieldFailed, hasLoadFailed} from '@/shared/widgets';

import {getGoalsOfType} from './overviewGoals';
import {withZeros} from './stats/stats';

/**
 * Typed as strings so that activity types can be looked up in it. The goal is only requested for
 * activities that are also goal types.
 */
const GOAL_TYPES = new Set<string>(Object.values(TrackingGoalType));

export function useActivityDetails(activityType: TrackingActivityType, [from, to]: DateRange) {
  const query = useQuery(ActivityOverviewActivityScreen_ActivityDetailsDocument, {
    variables: {
      from: from.toISOString(),
      to: to.toISOString(),
      type: activityType,
      includeGoal: GOAL_TYPES.has(activityType),
    },
  });
  const {data, loading, refetch} = query;
  // A failed refetch rejects, but the failure flags are derived from the query, so the rejection
  // can be dropped here.
  const refresh = useLatestCallback(() => void refetch().catch(() => undefined));
  useRefreshOnReturn(refresh);

  const {trackingActivitiesKPIs, trackingGoalsWithLogs, trackingActivityHistory} = data?.me?.profile ?? {};
  const hasFailed = (value: unknown) => hasFieldFailed(query, value);
  const sums = trackingActivitiesKPIs?.[0];
  // Nulls are replaced by 0 only if a null doesn't count as failed in this response. Otherwise
  // they are kept, because the checks on `values` below have to find them.
  const isComplete = !hasFailed(null);
  const KPIs = useMemo(() => (sums && isComplete ? withZeros(sums) : sums), [sums, isComplete]);
  // Flattens the daily values for checking, so two days give four entries.
  const amounts = (KPIs?.aggregatedLogs ?? []).flatMap(day => [day.distanceInMeters, day.durationInSeconds]);
  const values = [...Object.values(KPIs ?? {}), ...amounts];
  const history = useMemo(
    () => trackingActivityHistory?.filter(({type}) => type === activityType),
    [trackingActivityHistory, activityType],
  );
  // Other activities have no completion, so their list is empty and `isCompletionLoaded` is true
  // for them.
  const completions =
    activityType === TrackingActivityType.FitnessWorkout
      ? (history ?? []).map(({workoutActivity}) => workoutActivity?.completionPct)
      : [];
  return {
    KPIs,
    goals: useMemo(() => getGoalsOfType(trackingGoalsWithLogs, activityType), [trackingGoalsWithLogs, activityType]),
    /** Undefined until loaded. */
    history,
    isCompletionLoaded: !completions.some(hasFailed),
    areDaysLoaded:
      Boolean(trackingActivitiesKPIs) && !(KPIs && hasFailed(KPIs.aggregatedLogs)) && !amounts.some(hasFailed),
    isLoading: loading && !data,
    hasFailed:
      hasLoadFailed(query, trackingActivitiesKPIs) ||
      hasLoadFailed(query, trackingActivityHistory) ||
      [...values, ...completions].some(hasFailed),
    refresh,
  };
}
