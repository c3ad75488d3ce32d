import type {Reference} from '@apollo/client';
import {useApolloClient} from '@apollo/client/react';

import {
  UseDeleteTask_DeleteRecurringTaskDocument,
  UseDeleteTask_DeleteTaskDocument,
} from '@/api/operations/planner/PlannerTask.generated';
import {TodoWidget_TasksDocument} from '@/api/operations/planner/TodoWidget.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {useSave} from '@/shared/form';
import {Dialog} from '@/ui';

import {askForTasks} from './dayTasks';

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
  const isGone = async ({id, time}: DeleteOptions) =>
    (await askForTasks(client, time))?.every(task => task.id !== id) ?? false;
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
