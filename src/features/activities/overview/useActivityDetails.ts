import {useQuery} from '@apollo/client/react';
import {useMemo} from 'react';

import {ActivityOverviewActivityScreen_ActivityDetailsDocument} from '@/api/operations/activities/ActivityOverview.generated';
import {type TrackingActivityType, TrackingGoalType} from '@/api/schemaTypes.generated';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useRefreshOnReturn} from '@/shared/navigation';
import type {DateRange} from '@/shared/periods';

import {getGoalsOfType} from './goalsOfType';

const GOAL_TYPES = new Set<string>(Object.values(TrackingGoalType));

/** One kind of activity in a period, as the server adds it up. */
export function useActivityDetails(activityType: TrackingActivityType, [from, to]: DateRange) {
  const {data, loading, error, refetch} = useQuery(ActivityOverviewActivityScreen_ActivityDetailsDocument, {
    variables: {
      from: from.toISOString(),
      to: to.toISOString(),
      type: activityType,
      includeGoal: GOAL_TYPES.has(activityType),
    },
  });
  const refresh = useLatestCallback(() => void refetch().catch(() => undefined));
  useRefreshOnReturn(refresh);

  const {trackingActivitiesKPIs, trackingGoalsWithLogs, trackingActivityHistory} = data?.me?.profile ?? {};
  return {
    KPIs: trackingActivitiesKPIs?.[0],
    goals: useMemo(() => getGoalsOfType(trackingGoalsWithLogs, activityType), [trackingGoalsWithLogs, activityType]),
    /** Nothing while it is unknown. */
    history: useMemo(
      () => trackingActivityHistory?.filter(({type}) => type === activityType),
      [trackingActivityHistory, activityType],
    ),
    isKnown: Boolean(trackingActivitiesKPIs),
    isLoading: loading && !data,
    hasFailed: Boolean(error) && !(trackingActivitiesKPIs && trackingActivityHistory),
    refresh,
  };
}
