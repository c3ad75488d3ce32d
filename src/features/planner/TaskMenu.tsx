/*
 * Renders the action sheet for one planned task. Completing and reopening are left to the caller
 * through `onToggle`, editing and duplicating open the same form screen in different modes, and
 * deleting goes through `useDeleteTask`. One helper builds the items and gives them the same press
 * behaviour.
 */
import {useNavigation} from '@react-navigation/native';

import type {TodoWidgetListItem_ClientPlannerTaskFragment} from '@/api/operations/planner/TodoWidget.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {ActionSheet} from '@/shared/action-sheet';
import {Icon, type IconName} from '@/ui';

import {useDeleteTask} from './useDeleteTask';

interface TaskMenuProps {
  task: Pick<TodoWidgetListItem_ClientPlannerTaskFragment, 'id' | 'time' | 'completedAt' | 'recurrence'>;
  show: boolean;
  onClose: () => void;
  /** Completes the task or opens it again. */
  onToggle: () => void;
  /** The screen shows this task alone. */
  closesWithTask?: boolean;
  /** Says that a change to a repeating task goes for all that follow. */
  namesRepeats?: boolean;
  /** Where the menu is, for the statistics. */
  pageOrScreen?: string;
}

/** Everything that can be done with a planned task. */
export function TaskMenu({
  task: {id, time, completedAt, recurrence},
  show,
  onClose,
  onToggle,
  closesWithTask = false,
  namesRepeats = false,
  pageOrScreen,
}: TaskMenuProps) {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const {deleteTask} = useDeleteTask({
    isRecurring: Boolean(recurrence),
    closesWith: closesWithTask ? id : undefined,
  });
  // Affects only the labels. Deleting treats the task as recurring whenever `recurrence` is set,
  // even if `namesRepeats` is off.
  const isForAll = namesRepeats && recurrence;

  const edit = () => navigation.navigate('PlannerTaskCreateScreen', {mode: 'edit', clientPlannerTaskId: id});
  const duplicate = () => {
    // `source` sets this apart from the form for a new task, which sends the same event without
    // it.
    trackEvent({feature: 'Planner', action: 'TaskFormOpened', pageOrScreen, source: 'Duplicate'});
    navigation.navigate('PlannerTaskCreateScreen', {mode: 'duplicate', clientPlannerTaskId: id});
  };
  const remove = () => {
    deleteTask({id, time});
    // Sent without waiting for a result, so it counts the choice in the menu, not a finished
    // deletion.
    trackEvent({feature: 'Planner', action: 'TaskDeleted', pageOrScreen});
  };

  const item = (icon: IconName, label: string, action: () => void, color?: '$textError') => (
    <ActionSheet.Item
      icon={<Icon name={icon} size={20} color={color} />}
      label={label}
      onPress={() => {
        // Close first, so that the menu isn't left open over the form that edit or duplicate
        // navigates to.
        onClose();
        action();
      }}
    />
  );
  // A completed task offers reopening in place of both completing and editing, so it has to be
  // reopened before this menu lets the user edit it.
  return (
    <ActionSheet show={show} onClose={onClose}>
      {completedAt ? (
        item('UndoneIcon', t('common.mark_as_uncompleted'), onToggle)
      ) : (
        <>
          {item('DoneIcon', t('common.mark_as_completed'), onToggle)}
          {item('EditIcon', t(isForAll ? 'planner.edit_repeating_task' : 'common.edit'), edit)}
        </>
      )}
      {item('CopyIcon', t('common.duplicate'), duplicate)}
      {item('TrashIcon', t(isForAll ? 'planner.delete_repeating_task' : 'common.delete'), remove, '$textError')}
    </ActionSheet>
  );
}
