import {useNavigation} from '@react-navigation/native';

import type {TodoWidgetListItem_ClientPlannerTaskFragment} from '@/api/operations/planner/TodoWidget.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import type {IconName} from '@/ui';

import {useDeleteTask} from './useDeleteTask';

export interface TaskActionsOptions {
  task: Pick<TodoWidgetListItem_ClientPlannerTaskFragment, 'id' | 'time' | 'completedAt' | 'recurrence'>;
  /** Completes the task or opens it again. */
  onToggle: () => void;
  /** The screen shows this task alone: it closes with it, and has room to say that a change goes for all repeats that follow. */
  isOwnScreen?: boolean;
  /** Where the menu is, for the statistics. */
  pageOrScreen?: string;
}

interface TaskAction {
  icon: IconName;
  label: string;
  onPress: () => void;
  isDestructive?: boolean;
}

/** Everything that can be done with a planned task, in the order of its menus. */
export function useTaskActions({
  task: {id, time, completedAt, recurrence},
  onToggle,
  isOwnScreen = false,
  pageOrScreen,
}: TaskActionsOptions): TaskAction[] {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const {deleteTask} = useDeleteTask({
    isRecurring: Boolean(recurrence),
    closesWith: isOwnScreen ? id : undefined,
  });
  const isForAll = isOwnScreen && recurrence;

  const edit = () => navigation.navigate('PlannerTaskCreateScreen', {mode: 'edit', clientPlannerTaskId: id});
  const duplicate = () => {
    trackEvent({feature: 'Planner', action: 'TaskFormOpened', pageOrScreen, source: 'Duplicate'});
    navigation.navigate('PlannerTaskCreateScreen', {mode: 'duplicate', clientPlannerTaskId: id});
  };
  const remove = () => {
    deleteTask({id, time});
    trackEvent({feature: 'Planner', action: 'TaskDeleted', pageOrScreen});
  };
  const open: TaskAction[] = [
    {icon: 'DoneIcon', label: t('common.mark_as_completed'), onPress: onToggle},
    {icon: 'EditIcon', label: t(isForAll ? 'planner.edit_repeating_task' : 'common.edit'), onPress: edit},
  ];
  const done: TaskAction[] = [{icon: 'UndoneIcon', label: t('common.mark_as_uncompleted'), onPress: onToggle}];
  return [
    ...(completedAt ? done : open),
    {icon: 'CopyIcon', label: t('common.duplicate'), onPress: duplicate},
    {
      icon: 'TrashIcon',
      label: t(isForAll ? 'planner.delete_repeating_task' : 'common.delete'),
      onPress: remove,
      isDestructive: true,
    },
  ];
}
