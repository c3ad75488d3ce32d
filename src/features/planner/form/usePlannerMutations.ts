import {useApolloClient} from '@apollo/client/react';
import {isSameSecond} from 'date-fns';

import {TaskCreateDocument, TaskUpdateDocument} from '@/api/operations/planner/PlannerTask.generated';
import type {ClientPlannerTaskCreateInput, ClientPlannerTaskUpdateInput} from '@/api/schemaTypes.generated';

import {askForTasks} from '../dayTasks';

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
      client.mutate({mutation: TaskUpdateDocument, variables: {input}, context: {isRepeatable: true}}),
    /** Looks on the server for a task that was sent, and gives its id. */
    findTask: async ({time, title}: Pick<ClientPlannerTaskCreateInput, 'time' | 'title'>) => {
      const tasks = await askForTasks(client, time);
      return tasks?.find(task => task.title === title && isSameSecond(task.time, time))?.id;
    },
  };
}
