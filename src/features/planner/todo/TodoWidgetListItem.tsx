import {useNavigation} from '@react-navigation/native';
import {addMinutes} from 'date-fns';
import {memo, useState} from 'react';

import type {TodoWidgetListItem_ClientPlannerTaskFragment} from '@/api/operations/planner/TodoWidget.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useNavigationScreen} from '@/core/analytics/useNavigationScreen';
import {useFormatDate} from '@/shared/formatting';
import {Checkbox, ListItem} from '@/ui';
import {isDeepEqual} from '@/ui/rows/isDeepEqual';

import {useSetTaskCompletion} from '../completion/useSetTaskCompletion';
import {PlannerTaskIcon} from '../PlannerTaskIcon';
import {TaskMenu} from '../TaskMenu';

interface TodoWidgetListItemProps {
  task: TodoWidgetListItem_ClientPlannerTaskFragment;
  isFirstItem: boolean;
  isLastItem: boolean;
}

const CLOCK = {format: 'time'} as const;

function TodoWidgetListItemNoMemo({task, isFirstItem, isLastItem}: TodoWidgetListItemProps) {
  const {id, title, time, durationMinutes, completedAt} = task;
  const navigation = useNavigation();
  const {formatDate} = useFormatDate(CLOCK);
  const {trackEvent} = useAnalyticsTracker();
  const {pageOrScreen} = useNavigationScreen();
  const {handleToggleCompletion, pendingValue, FoodDiaryBottomSheets} = useSetTaskCompletion();
  const [isMenuOpen, setIsMenuOpen] = useState(false);
  const isDone = pendingValue ?? Boolean(completedAt);

  const open = () => {
    trackEvent({feature: 'Planner', action: 'TaskDetailsOpened', pageOrScreen});
    navigation.navigate('PlannerTaskDetailScreen', {clientPlannerTaskId: id});
  };
  const toggle = () => handleToggleCompletion({task});
  return (
    <>
      <ListItem
        title={title}
        subtitle={`${formatDate(time)} - ${formatDate(addMinutes(time, durationMinutes))}`}
        startComponent={<PlannerTaskIcon task={task} />}
        endComponent={<Checkbox checkState={isDone} onChange={toggle} />}
        backgroundColor={isDone ? '$alertBackgroundSuccess' : '$surfacePrimary'}
        isFirstItem={isFirstItem}
        isLastItem={isLastItem}
        onPress={open}
        onLongPress={() => setIsMenuOpen(true)}
        // Or a browser would make the end of the long press a click beside the menu, which closes it.
        onTouchEnd={event => isMenuOpen && event.preventDefault()}
        // The box is a control of its own.
        accessibilityRole={undefined}
      />
      <TaskMenu
        task={task}
        show={isMenuOpen}
        onClose={() => setIsMenuOpen(false)}
        onToggle={toggle}
        pageOrScreen={pageOrScreen}
      />
      {FoodDiaryBottomSheets}
    </>
  );
}

/** A planned task with its tick. A long press opens its menu. */
export const TodoWidgetListItem = memo(TodoWidgetListItemNoMemo, isDeepEqual);
