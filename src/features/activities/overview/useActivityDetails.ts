import {useQuery} from '@apollo/client/react';
import {useMemo} from 'react';

import {ActivityOverviewActivityScreen_ActivityDetailsDocument} from '@/api/operations/activities/ActivityOverview.generated';
import {TrackingActivityType, TrackingGoalType} from '@/api/schemaTypes.generated';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useRefreshOnReturn} from '@/shared/navigation';
import type {DateRange} from '@/shared/periods';
import {hasFieldFailed, hasLoadFailed} from '@/shared/widgets';

import {getGoalsOfType} from './goalsOfType';
import {withZeros} from './stats/stats';

const GOAL_TYPES = new Set<string>(Object.values(TrackingGoalType));

/** One kind of activity in a period, as the server adds it up. */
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
  const refresh = useLatestCallback(() => void refetch().catch(() => undefined));
  useRefreshOnReturn(refresh);

  const {trackingActivitiesKPIs, trackingGoalsWithLogs, trackingActivityHistory} = data?.me?.profile ?? {};
  const hasFailed = (figure: unknown) => hasFieldFailed(query, figure);
  const sums = trackingActivitiesKPIs?.[0];
  const isWhole = !hasFailed(null);
  const KPIs = useMemo(() => (sums && isWhole ? withZeros(sums) : sums), [sums, isWhole]);
  const amounts = (KPIs?.aggregatedLogs ?? []).flatMap(day => [day.distanceInMeters, day.durationInSeconds]);
  const figures = [...Object.values(KPIs ?? {}), ...amounts];
  const history = useMemo(
    () => trackingActivityHistory?.filter(({type}) => type === activityType),
    [trackingActivityHistory, activityType],
  );
  const completions =
    activityType === TrackingActivityType.FitnessWorkout
      ? (history ?? []).map(({workoutActivity}) => workoutActivity?.completionPct)
      : [];
  return {
    KPIs,
    goals: useMemo(() => getGoalsOfType(trackingGoalsWithLogs, activityType), [trackingGoalsWithLogs, activityType]),
    /** Nothing while it is unknown. */
    history,
    /** How much was done of each workout. */
    isCompletionKnown: !completions.some(hasFailed),
    /** Of the period's days. */
    isKnown: Boolean(trackingActivitiesKPIs) && !(KPIs && hasFailed(KPIs.aggregatedLogs)) && !amounts.some(hasFailed),
    isLoading: loading && !data,
    hasFailed:
      hasLoadFailed(query, trackingActivitiesKPIs) ||
      hasLoadFailed(query, trackingActivityHistory) ||
      [...figures, ...completions].some(hasFailed),
    refresh,
  };
}
