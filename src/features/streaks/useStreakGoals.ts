import {NetworkStatus, type WatchQueryFetchPolicy} from '@apollo/client';
import {useQuery} from '@apollo/client/react';
import {subDays} from 'date-fns';

import {UseStreakLogicDocument, type UseStreakLogicQuery} from '@/api/operations/goals/Streaks.generated';
import {useToday} from '@/core/react/today';

type Profile = NonNullable<NonNullable<UseStreakLogicQuery['me']>['profile']>;
export type StreakGoal = NonNullable<Profile['trackingGoalsWithLogs']>[number];
export type Streak = NonNullable<StreakGoal['streak']>;

/** `getCanFreeze` needs seven days of logs. */
const DAYS = 7;

const noGoals: StreakGoal[] = [];

/** `goals` is undefined until loaded. */
export function useStreakGoals(fetchPolicy?: WatchQueryFetchPolicy) {
  const since = subDays(useToday(), DAYS).toISOString();
  const {data, networkStatus} = useQuery(UseStreakLogicDocument, {variables: {since}, fetchPolicy});
  return {
    goals: data && (data.me?.profile?.trackingGoalsWithLogs ?? noGoals),
    /** The goals may be outdated until the refetch has finished. */
    isRefetching: networkStatus < NetworkStatus.ready,
  };
}
