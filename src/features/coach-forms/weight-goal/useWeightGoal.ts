import type {ApolloCache} from '@apollo/client';
import {useApolloClient, useQuery} from '@apollo/client/react';
import {useEffect} from 'react';

import {
  WeightGoalCelebrateDocument,
  WeightGoalDocument as WEIGHT_GOAL_QUERY,
  type WeightGoalFragment,
  type WeightGoalQuery,
} from '@/api/operations/weight/WeightGoal.generated';
import {crashReports} from '@/platform/crashReports';

type WeightGoal = NonNullable<NonNullable<NonNullable<WeightGoalQuery['me']>['profile']>['weightGoal']>;

/** Weights are in kilograms. */
export interface WeightGoalInProgress {
  weightGoal: WeightGoal | null;
  /** What the client weighed at first. */
  initialWeight: number | null;
}

export {WEIGHT_GOAL_QUERY};

const report = (message: string, error: unknown) => crashReports.captureMessage(message, {extra: {error}});

/** Shows what the client weighs now. The server's answer follows, and says whether that has reached the goal. */
export const showCurrentWeight = (cache: ApolloCache, kilograms: number) =>
  cache.updateQuery({query: WEIGHT_GOAL_QUERY}, shown => {
    const profile = shown?.me?.profile;
    if (!profile?.weightGoal) return undefined;
    const weightGoal = {...profile.weightGoal, currentWeight: kilograms};
    return {me: {...shown!.me!, profile: {...profile, weightGoal}}};
  });

/**
 * The weight goal in progress, and what moves it on. It stands in the cache of the login, as the answer to the query without an
 * id: what one screen changes there changes for all of them, and the next login starts without it.
 */
export function useWeightGoal() {
  const {query, mutate, cache} = useApolloClient();
  // "none" keeps what is known beside an error.
  const weightGoalQuery = useQuery(WEIGHT_GOAL_QUERY);
  const {data, error, loading} = weightGoalQuery;
  const {weightGoal = null, initialWeight = null} = data?.me?.profile ?? {};
  const weightGoalInProgress: WeightGoalInProgress = {weightGoal, initialWeight};

  useEffect(() => {
    if (error) report('WeightGoalWidget: WeightGoal query error', error);
  }, [error]);

  /** Puts another goal in the place of the one in progress. */
  const show = (goal: WeightGoalFragment | null | undefined) =>
    cache.updateQuery({query: WEIGHT_GOAL_QUERY}, shown => {
      const profile = shown?.me?.profile;
      if (!profile) return undefined;
      return {me: {...shown.me!, profile: {...profile, weightGoal: goal ? {...goal, nextWeightGoal: null} : null}}};
    });

  /**
   * Brings a goal anew, by its id: the server may count another one as in progress by now. Never by `refetch`, which would ask
   * for this id from then on, also after a new goal.
   */
  const renew = async (id?: string) => {
    const answer = await query({query: WEIGHT_GOAL_QUERY, variables: {id}, errorPolicy: 'none'});
    const goal = answer.data?.me?.profile?.weightGoal;
    if (!goal) show(null);
    return goal;
  };

  const celebrateWeightGoal = async (id: string) => {
    try {
      await mutate({mutation: WeightGoalCelebrateDocument, variables: {id}});
    } catch (failure) {
      report('WeightGoalWidget: WeightGoalCelebrate mutation error', failure);
    }
  };

  return {
    weightGoalQuery,
    /** While nothing is known yet. */
    weightGoalLoading: loading && !data,
    weightGoalInProgress,
    /** After whatever may have changed the client's weight. */
    refetchWeightGoal: async () => {
      await renew(weightGoal?.id);
    },
    /** From a milestone that was reached to the next one. */
    startNextWeightGoal: async () => {
      // A second press finds the next milestone in its place.
      if (!weightGoal?.completedAt) return;
      const milestone = await renew(weightGoal.id);
      show(milestone?.nextWeightGoal);
      void celebrateWeightGoal(weightGoal.id);
    },
    /** Takes note that the last goal was reached. */
    completeWeightGoal: async () => {
      if (!weightGoal) return;
      await celebrateWeightGoal(weightGoal.id);
      await renew(weightGoal.id);
    },
  };
}
