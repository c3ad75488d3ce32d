import {NetworkStatus, type WatchQueryFetchPolicy} from '@apollo/client';
import {useQuery} from '@apollo/client/react';
import {subDays} from 'date-fns';

import {UseStreakLogicDocument, type UseStreakLogicQuery} from '@/api/operations/goals/Streaks.generated';
import {useToday} from '@/core/react/today';

type Profile = NonNullable<NonNullable<UseStreakLogicQuery['me']>['profile']>;
export type StreakGoal = NonNullable<Profile['trackingGoalsWithLogs']>[number];
export type Streak = NonNullable<StreakGoal['streak']>;

/** A streak that can freeze needs the seven days before today. */
const DAYS = 7;

const noGoals: StreakGoal[] = [];

/** The client's current goals with their latest logs and their streaks; undefined until there is an answer. */
export function useStreakGoals(fetchPolicy?: WatchQueryFetchPolicy) {
  const since = subDays(useToday(), DAYS).toISOString();
  const {data, networkStatus} = useQuery(UseStreakLogicDocument, {variables: {since}, fetchPolicy});
  return {
    goals: data && (data.me?.profile?.trackingGoalsWithLogs ?? noGoals),
    /** Something has changed, and the server has yet to say what that means for the goals. */
    isAskedAgain: networkStatus < NetworkStatus.ready,
  };
}
