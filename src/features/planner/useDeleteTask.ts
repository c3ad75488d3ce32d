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

interface DeleteOptions {
  id: string;
  /** Runs once the task is gone. */
  onDelete?: () => void;
}

/** `deleteTask` asks first. A repeating task goes with all that follow it. */
export function useDeleteTask(isRecurring = false) {
  const {t} = useMobileTranslation();
  const {cache, mutate} = useApolloClient();
  const {profileId} = useProfile();
  // Asked again because an answer may be lost while the task is gone.
  const {save} = useSave({module: 'useDeleteTask', changes: [TodoWidget_TasksDocument]});

  const send = async (id: string) => {
    const variables = {id};
    const {data} = isRecurring
      ? await mutate({mutation: UseDeleteTask_DeleteRecurringTaskDocument, variables})
      : await mutate({mutation: UseDeleteTask_DeleteTaskDocument, variables});
    if (Object.values(data ?? {}).includes(false)) throw new Error('The server kept the task');
  };
  const takeOffLists = (id: string) =>
    cache.modify({
      id: cache.identify({__typename: 'Profile', id: profileId}),
      fields: {
        plannerTasks: (tasks: readonly Reference[] | null, {readField}) =>
          tasks?.filter(task => readField('id', task) !== id) ?? null,
      },
    });

  const deleteTask = ({id, onDelete}: DeleteOptions) => {
    const remove = async () => {
      if (!(await save(() => send(id)))) return;
      takeOffLists(id);
      onDelete?.();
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
