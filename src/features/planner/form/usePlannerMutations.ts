/*
 * Provides the two GraphQL mutations that create and update a planner task. Creation resolves to
 * the new id, or undefined if the response holds none, and only the update carries the `canRetry`
 * flag in its request context.
 */
import {useApolloClient} from '@apollo/client/react';

import {TaskCreateDocument, TaskUpdateDocument} from '@/api/operations/planner/PlannerTask.generated';
import type {ClientPlannerTaskCreateInput, ClientPlannerTaskUpdateInput} from '@/api/schemaTypes.generated';

/** What the task form sends. */
export function usePlannerMutations() {
  const client = useApolloClient();
  return {
    /** Gives the new task's id. */
    saveTask: async (input: ClientPlannerTaskCreateInput) => {
      const {data} = await client.mutate({mutation: TaskCreateDocument, variables: {input}});
      return data?.clientPlannerTaskCreate?.clientPlannerTask?.id;
    },
    updateTask: (input: ClientPlannerTaskUpdateInput) =>
      client.mutate({mutation: TaskUpdateDocument, variables: {input}, context: {canRetry: true}}),
  };
}
