import {useApolloClient} from '@apollo/client/react';

import {SelectedGoalsDocument, TrackingGoalCreateTestDocument} from '@/api/operations/goals/TrackingGoals.generated';
import {Frequency, type TrackingGoalCreateInput} from '@/api/schemaTypes.generated';
import {queryUncached} from '@/core/graphql/queryUncached';
import {useDateInterval} from '@/shared/periods';

/** The target is in metres, seconds, kilocalories or steps. A goal that is changed comes with its `profileId`. */
type NewGoal = Omit<TrackingGoalCreateInput, 'start'>;

/**
 * Stores a goal from today on, in place of the client's current one of its type. A weekly one that is changed counts from this
 * week on, with what was done in it.
 */
export function useGoalCreationMutation() {
  const client = useApolloClient();
  const {dayInterval, weekInterval} = useDateInterval();
  return {
    createOrEditGoal: (goal: NewGoal) => {
      const {from: start} = goal.profileId && goal.frequency === Frequency.Weekly ? weekInterval : dayInterval;
      return client.mutate({mutation: TrackingGoalCreateTestDocument, variables: {input: {start, ...goal}}});
    },
    /** Whether the client has the very goal, for when the answer was lost. */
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
