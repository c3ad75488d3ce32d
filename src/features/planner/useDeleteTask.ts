import type {Reference} from '@apollo/client';
import {useApolloClient} from '@apollo/client/react';
import {endOfDay, startOfDay} from 'date-fns';

import {
  UseDeleteTask_DeleteRecurringTaskDocument,
  UseDeleteTask_DeleteTaskDocument,
} from '@/api/operations/planner/PlannerTask.generated';
import {TodoWidget_TasksDocument} from '@/api/operations/planner/TodoWidget.generated';
import {askServer} from '@/core/graphql/askServer';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {useSave} from '@/shared/form';
import {Dialog} from '@/ui';

interface DeleteOptions {
  id: string;
  time: string;
  /** Runs once the task is gone. */
  onDelete?: () => void;
}

/** `deleteTask` asks first. A repeating task goes with all that follow it. */
export function useDeleteTask(isRecurring = false) {
  const {t} = useMobileTranslation();
  const client = useApolloClient();
  const {cache, mutate} = client;
  const {profileId} = useProfile();
  const {save} = useSave({module: 'useDeleteTask', changes: [TodoWidget_TasksDocument]});

  const send = async (id: string) => {
    const variables = {id};
    const {data} = isRecurring
      ? await mutate({mutation: UseDeleteTask_DeleteRecurringTaskDocument, variables})
      : await mutate({mutation: UseDeleteTask_DeleteTaskDocument, variables});
    if (Object.values(data ?? {}).includes(false)) throw new Error('The server kept the task');
  };
  const isGone = async ({id, time}: DeleteOptions) => {
    const day = {startDate: startOfDay(time).toISOString(), endDate: endOfDay(time).toISOString()};
    const data = await askServer(client, TodoWidget_TasksDocument, day);
    return data?.me?.profile?.plannerTasks?.every(task => task.id !== id) ?? false;
  };
  const takeOffLists = (id: string) =>
    cache.modify({
      id: cache.identify({__typename: 'Profile', id: profileId}),
      fields: {
        plannerTasks: (tasks: readonly Reference[] | null, {readField}) =>
          tasks?.filter(task => readField('id', task) !== id) ?? null,
      },
    });

  const deleteTask = (task: DeleteOptions) => {
    const remove = async () => {
      if (!(await save(() => send(task.id), {hasArrived: () => isGone(task)}))) return;
      takeOffLists(task.id);
      task.onDelete?.();
    };
    const which = isRecurring ? 'delete_tasks' : 'delete_task';
    Dialog.show({
      variant: 'destructive',
      title: t(`planner.${which}_confirmation_title`),
      description: t(`planner.${which}_confirmation_text`),
      submitLabel: t('common.delete'),
      onSubmit: () => void remove(),
      cancelLabel: t('common.cancel'),
    });
  };
  return {deleteTask};
}
