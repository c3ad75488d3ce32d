/*
 * Deletes a planner task, or a series, by supplying the shared useDelete with the planner's texts,
 * requests and cache update. The id selects what to delete, and the time selects the day whose
 * list is queried to see whether the task is gone. After a deletion, the task is taken out of the
 * cached lists of the profile.
 */
import type {Reference} from '@apollo/client';
import {useApolloClient} from '@apollo/client/react';

import {
  UseDeleteTask_DeleteRecurringTaskDocument,
  UseDeleteTask_DeleteTaskDocument,
} from '@/api/operations/planner/PlannerTask.generated';
import {TodoWidget_TasksDocument} from '@/api/operations/planner/TodoWidget.generated';
import {lacksId, queryUncached} from '@/core/graphql/queryUncached';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {useDelete} from '@/shared/form';

import {getDayRange} from './getDayRange';

interface DeleteOptions {
  /** Also deletes all following tasks of the series. */
  isRecurring: boolean;
  /** Id of the task whose screen closes after deleting. */
  screenItemId?: string;
}

export function useDeleteTask({isRecurring, screenItemId}: DeleteOptions) {
  const {t} = useMobileTranslation({keyPrefix: 'planner'});
  const client = useApolloClient();
  const {cache} = client;
  const {profileId} = useProfile();
  // Prefix of both confirmation texts: a recurring task gives delete_tasks_confirmation_title, a
  // single one delete_task_confirmation_title.
  const textKey = isRecurring ? 'delete_tasks' : 'delete_task';

  const {remove} = useDelete<{id: string; time: string}>({
    module: 'useDeleteTask',
    confirmation: {title: t(`${textKey}_confirmation_title`), description: t(`${textKey}_confirmation_text`)},
    send: ({id}) =>
      isRecurring
        ? client.mutate({mutation: UseDeleteTask_DeleteRecurringTaskDocument, variables: {id}})
        : client.mutate({mutation: UseDeleteTask_DeleteTaskDocument, variables: {id}}),
    // Reads the task's own day past the cache, since a cached list could still contain the deleted
    // task.
    isDeleted: async ({id, time}) => {
      const data = await queryUncached(client, TodoWidget_TasksDocument, getDayRange(time));
      return lacksId(data?.me?.profile?.plannerTasks, id);
    },
    // Apollo runs the modifier for each cached plannerTasks list, whatever its date range. The
    // entries are references, so their id has to be read with readField. A null list stays null.
    // Only this id is filtered out, not the other tasks of a series.
    onDeleted: ({id}) =>
      cache.modify({
        id: cache.identify({__typename: 'Profile', id: profileId}),
        fields: {
          plannerTasks: (tasks: readonly Reference[] | null, {readField}) =>
            tasks?.filter(task => readField('id', task) !== id) ?? null,
        },
      }),
    changes: [TodoWidget_TasksDocument],
    screenItemId,
  });
  return {deleteTask: remove};
}
