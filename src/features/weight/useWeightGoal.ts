import type {ApolloCache} from '@apollo/client';
import {useApolloClient, useQuery} from '@apollo/client/react';
import {useEffect} from 'react';

import {
  WeightGoalDocument as WEIGHT_GOAL_QUERY,
  WeightGoalCelebrateDocument,
  type WeightGoalFragment,
  type WeightGoalQuery,
} from '@/api/operations/weight/WeightGoal.generated';
import {crashReports} from '@/platform/crashReports';

type WeightGoal = NonNullable<NonNullable<NonNullable<WeightGoalQuery['me']>['profile']>['weightGoal']>;

/** Weights are in kilograms. */
export interface WeightGoalInProgress {
  weightGoal: WeightGoal | null;
  /** The client's first weight. */
  initialWeight: number | null;
}

export {WEIGHT_GOAL_QUERY};

const reportError = (message: string, error: unknown) => crashReports.captureMessage(message, {extra: {error}});

/** Shows the new weight right away. The refetch that follows also tells whether the goal has been reached. */
export const updateCachedWeight = (cache: ApolloCache, kilograms: number) =>
  cache.updateQuery({query: WEIGHT_GOAL_QUERY}, cached => {
    const profile = cached?.me?.profile;
    if (!profile?.weightGoal) return undefined;
    const weightGoal = {...profile.weightGoal, currentWeight: kilograms};
    return {me: {...cached!.me!, profile: {...profile, weightGoal}}};
  });

/** The current weight goal. It's stored in Apollo's cache, so that all screens share it and logging out clears it. */
export function useWeightGoal() {
  const {query, mutate, cache} = useApolloClient();
  // The default error policy keeps the cached data if a refetch fails.
  const weightGoalQuery = useQuery(WEIGHT_GOAL_QUERY);
  const {data, error, loading} = weightGoalQuery;
  const {weightGoal = null, initialWeight = null} = data?.me?.profile ?? {};
  const weightGoalInProgress: WeightGoalInProgress = {weightGoal, initialWeight};

  useEffect(() => {
    if (error) reportError('WeightGoalWidget: WeightGoal query error', error);
  }, [error]);

  const setCachedGoal = (goal: WeightGoalFragment | null | undefined) =>
    cache.updateQuery({query: WEIGHT_GOAL_QUERY}, cached => {
      const profile = cached?.me?.profile;
      if (!profile) return undefined;
      return {me: {...cached.me!, profile: {...profile, weightGoal: goal ? {...goal, nextWeightGoal: null} : null}}};
    });

  /**
   * Fetches a goal by id, because the server may already consider another one current. `refetch` would keep using this
   * id, even after a new goal was set.
   */
  const fetchGoal = async (id?: string) => {
    const answer = await query({query: WEIGHT_GOAL_QUERY, variables: {id}, errorPolicy: 'none'});
    const goal = answer.data?.me?.profile?.weightGoal;
    if (!goal) setCachedGoal(null);
    return goal;
  };

  const celebrateWeightGoal = async (id: string) => {
    try {
      await mutate({mutation: WeightGoalCelebrateDocument, variables: {id}});
    } catch (failure) {
      reportError('WeightGoalWidget: WeightGoalCelebrate mutation error', failure);
    }
  };

  return {
    weightGoalQuery,
    /** False while refetching. */
    weightGoalLoading: loading && !data,
    weightGoalInProgress,
    /** Call this after anything that may have changed the client's weight. */
    refetchWeightGoal: async () => {
      await fetchGoal(weightGoal?.id);
    },
    /** Replaces a completed milestone with the next one. */
    startNextWeightGoal: async () => {
      // After a second press, the next milestone is already displayed.
      if (!weightGoal?.completedAt) return;
      const milestone = await fetchGoal(weightGoal.id);
      setCachedGoal(milestone?.nextWeightGoal);
      void celebrateWeightGoal(weightGoal.id);
    },
    /** Confirms that the client has seen the completed goal. */
    completeWeightGoal: async () => {
      if (!weightGoal) return;
      await celebrateWeightGoal(weightGoal.id);
      await fetchGoal(weightGoal.id);
    },
  };
}
