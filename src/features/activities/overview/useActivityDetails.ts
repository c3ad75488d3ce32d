import {useQuery} from '@apollo/client/react';
import {useFocusEffect} from '@react-navigation/native';
import {useCallback, useMemo, useRef} from 'react';

import {ActivityOverviewActivityScreen_ActivityDetailsDocument} from '@/api/operations/activities/ActivityOverview.generated';
import {type TrackingActivityType, TrackingGoalType} from '@/api/schemaTypes.generated';
import {useLatestCallback} from '@/core/react/useLatestCallback';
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
    history: useMemo(
      () => (trackingActivityHistory ?? []).filter(({type}) => type === activityType),
      [trackingActivityHistory, activityType],
    ),
    isKnown: Boolean(data),
    isLoading: loading && !data,
    hasFailed: Boolean(error) && !data,
    refresh,
  };
}

/** What was done on another screen shows here, also where that screen told nobody. */
function useRefreshOnReturn(refresh: () => void) {
  const wasShown = useRef(false);
  useFocusEffect(
    useCallback(() => {
      if (wasShown.current) refresh();
      wasShown.current = true;
    }, [refresh]),
  );
}
