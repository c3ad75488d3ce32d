import type {ApolloClient} from '@apollo/client';
import {endOfDay, startOfDay} from 'date-fns';

import {TodoWidget_TasksDocument} from '@/api/operations/planner/TodoWidget.generated';
import {askServer} from '@/core/graphql/askServer';

/** A day as the list of things to do asks for it. */
export const getDayRange = (day: Date | string) => ({
  startDate: startOfDay(day).toISOString(),
  endDate: endOfDay(day).toISOString(),
});

/** What the server holds for a day at this moment, for whoever has lost an answer. */
export async function askForTasks(client: ApolloClient, day: Date | string) {
  const data = await askServer(client, TodoWidget_TasksDocument, getDayRange(day));
  return data?.me?.profile?.plannerTasks;
}
