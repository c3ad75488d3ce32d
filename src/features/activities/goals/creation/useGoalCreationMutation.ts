import {useApolloClient} from '@apollo/client/react';
import {startOfToday} from 'date-fns';

import {SelectedGoalsDocument, TrackingGoalCreateTestDocument} from '@/api/operations/goals/TrackingGoals.generated';
import type {TrackingGoalCreateInput} from '@/api/schemaTypes.generated';
import {askServer} from '@/core/graphql/askServer';

/** The target is in metres, seconds, kilocalories or steps. */
type NewGoal = Omit<TrackingGoalCreateInput, 'start'>;

/** Stores a goal from today on. It takes the place of the client's current goal of its type. */
export function useGoalCreationMutation() {
  const client = useApolloClient();
  return {
    createOrEditGoal: (goal: NewGoal) => {
      const input = {start: startOfToday().toISOString(), ...goal};
      return client.mutate({mutation: TrackingGoalCreateTestDocument, variables: {input}});
    },
    /** Whether the client has the very goal, for when the answer was lost. */
    hasGoal: async ({type, target, displayUnit, frequency}: NewGoal) => {
      const data = await askServer(client, SelectedGoalsDocument, {});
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
