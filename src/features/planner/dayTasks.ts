import type {ApolloClient} from '@apollo/client';

import {TodoWidget_TasksDocument} from '@/api/operations/planner/TodoWidget.generated';
import {askServer} from '@/core/graphql/askServer';
import {getDayInterval} from '@/shared/periods';

/** A day as the list of things to do asks for it. */
export function getDayRange(day: Date | string) {
  const {from, to} = getDayInterval(day);
  return {startDate: from, endDate: to};
}

/** What the server holds for a day at this moment, for whoever has lost an answer. */
export async function askForTasks(client: ApolloClient, day: Date | string) {
  const data = await askServer(client, TodoWidget_TasksDocument, getDayRange(day));
  return data?.me?.profile?.plannerTasks;
}
