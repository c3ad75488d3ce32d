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

import {getDayRange} from './dayRange';

interface DeleteOptions {
  /** It goes with all that follow it. */
  isRecurring: boolean;
  /** Of the task whose screen closes with it. */
  closesWith?: string;
}

/** `deleteTask` asks first. */
export function useDeleteTask({isRecurring, closesWith}: DeleteOptions) {
  const {t} = useMobileTranslation({keyPrefix: 'planner'});
  const client = useApolloClient();
  const {cache} = client;
  const {profileId} = useProfile();
  const which = isRecurring ? 'delete_tasks' : 'delete_task';

  const {remove} = useDelete<{id: string; time: string}>({
    module: 'useDeleteTask',
    question: {title: t(`${which}_confirmation_title`), description: t(`${which}_confirmation_text`)},
    send: ({id}) =>
      isRecurring
        ? client.mutate({mutation: UseDeleteTask_DeleteRecurringTaskDocument, variables: {id}})
        : client.mutate({mutation: UseDeleteTask_DeleteTaskDocument, variables: {id}}),
    isGone: async ({id, time}) => {
      const data = await queryUncached(client, TodoWidget_TasksDocument, getDayRange(time));
      return lacksId(data?.me?.profile?.plannerTasks, id);
    },
    onDeleted: ({id}) =>
      cache.modify({
        id: cache.identify({__typename: 'Profile', id: profileId}),
        fields: {
          plannerTasks: (tasks: readonly Reference[] | null, {readField}) =>
            tasks?.filter(task => readField('id', task) !== id) ?? null,
        },
      }),
    changes: [TodoWidget_TasksDocument],
    closesWith,
  });
  return {deleteTask: remove};
}
