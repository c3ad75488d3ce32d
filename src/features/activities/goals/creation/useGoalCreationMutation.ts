import {useApolloClient} from '@apollo/client/react';

import {SelectedGoalsDocument, TrackingGoalCreateTestDocument} from '@/api/operations/goals/TrackingGoals.generated';
import {Frequency, type TrackingGoalCreateInput} from '@/api/schemaTypes.generated';
import {queryUncached} from '@/core/graphql/queryUncached';
import {useDateInterval} from '@/shared/periods';

/** The target is in metres, seconds, kilocalories or steps. `profileId` is only set when editing. */
type NewGoal = Omit<TrackingGoalCreateInput, 'start'>;

/**
 * Replaces the client's goal of the same type, starting today. An edited weekly goal starts with the current week, to
 * keep its progress.
 */
export function useGoalCreationMutation() {
  const client = useApolloClient();
  const {dayInterval, weekInterval} = useDateInterval();
  return {
    createOrEditGoal: (goal: NewGoal) => {
      const {from: start} = goal.profileId && goal.frequency === Frequency.Weekly ? weekInterval : dayInterval;
      return client.mutate({mutation: TrackingGoalCreateTestDocument, variables: {input: {start, ...goal}}});
    },
    /** Checks if the server has the goal, after a lost response. */
    hasGoal: async ({type, target, displayUnit, frequency}: NewGoal) => {
      const data = await queryUncached(client, SelectedGoalsDocument, {});
      return Boolean(
        data?.me?.profile?.trackingGoalsCoach?.some(
          goal =>
            goal.type === type &&
            goal.target === target &&
            goal.displayUnit === displayUnit &&
            goal.frequency === frequency,
        ),
      );
    },
  };
}
