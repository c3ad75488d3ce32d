/*
 * Builds the menu actions for one task: completing or reopening, editing, duplicating and
 * deleting. Completion is left to the caller's onToggle, editing and duplicating open the same
 * form in different modes, and deleting goes through useDeleteTask. The completion state decides
 * which actions come first, and the recurrence decides whether one task or a series is deleted.
 */
import {useNavigation} from '@react-navigation/native';

import type {TodoWidgetListItem_ClientPlannerTaskFragment} from '@/api/operations/planner/TodoWidget.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import type {IconName} from '@/ui';

import {useDeleteTask} from './useDeleteTask';

export interface TaskActionsOptions {
  task: Pick<TodoWidgetListItem_ClientPlannerTaskFragment, 'id' | 'time' | 'completedAt' | 'recurrence'>;
  /** Toggles whether the task is completed. */
  onToggle: () => void;
  /** The task's own screen: it closes after deleting, and its labels say if a change affects the whole series. */
  isOwnScreen?: boolean;
  /** For analytics. */
  pageOrScreen?: string;
}

interface TaskAction {
  icon: IconName;
  label: string;
  onPress: () => void;
  isDestructive?: boolean;
}

export function useTaskActions({
  task: {id, time, completedAt, recurrence},
  onToggle,
  isOwnScreen = false,
  pageOrScreen,
}: TaskActionsOptions): TaskAction[] {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  // Any recurring task is deleted as a series, also from a list. The screen id is passed only from
  // the task's own screen, as a list has no task screen to close.
  const {deleteTask} = useDeleteTask({
    isRecurring: Boolean(recurrence),
    screenItemId: isOwnScreen ? id : undefined,
  });
  // Affects labels only. In a list, a recurring task just says delete, and the confirmation of
  // useDeleteTask then uses the texts for several tasks.
  const affectsSeries = isOwnScreen && recurrence;

  const edit = () => navigation.navigate('PlannerTaskCreateScreen', {mode: 'edit', clientPlannerTaskId: id});
  // The source tells this way of opening the form apart in analytics.
  const duplicate = () => {
    trackEvent({feature: 'Planner', action: 'TaskFormOpened', pageOrScreen, source: 'Duplicate'});
    navigation.navigate('PlannerTaskCreateScreen', {mode: 'duplicate', clientPlannerTaskId: id});
  };
  // The event is tracked right after the call, without waiting for a result.
  const remove = () => {
    deleteTask({id, time});
    trackEvent({feature: 'Planner', action: 'TaskDeleted', pageOrScreen});
  };
  const openActions: TaskAction[] = [
    {icon: 'DoneIcon', label: t('common.mark_as_completed'), onPress: onToggle},
    {icon: 'EditIcon', label: t(affectsSeries ? 'planner.edit_repeating_task' : 'common.edit'), onPress: edit},
  ];
  // A completed task offers no editing; it has to be reopened first to get that action back.
  const completedActions: TaskAction[] = [
    {icon: 'UndoneIcon', label: t('common.mark_as_uncompleted'), onPress: onToggle},
  ];
  return [
    ...(completedAt ? completedActions : openActions),
    {icon: 'CopyIcon', label: t('common.duplicate'), onPress: duplicate},
    {
      icon: 'TrashIcon',
      label: t(affectsSeries ? 'planner.delete_repeating_task' : 'common.delete'),
      onPress: remove,
      isDestructive: true,
    },
  ];
}
