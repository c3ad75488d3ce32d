import {useNavigation} from '@react-navigation/native';
import {addMinutes} from 'date-fns';
import {memo} from 'react';

import type {TodoWidgetListItem_ClientPlannerTaskFragment} from '@/api/operations/planner/TodoWidget.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useNavigationScreen} from '@/core/analytics/useNavigationScreen';
import {useFormatDate} from '@/shared/formatting';
import {HoldItem} from '@/shared/hold-menu';
import {Checkbox, Icon, ListItem} from '@/ui';
import {isDeepEqual} from '@/ui/rows/isDeepEqual';

import {useSetTaskCompletion} from '../completion/useSetTaskCompletion';
import {PlannerTaskIcon} from '../PlannerTaskIcon';
import {useTaskActions} from '../useTaskActions';

interface TodoWidgetListItemProps {
  task: TodoWidgetListItem_ClientPlannerTaskFragment;
  isFirstItem: boolean;
  isLastItem: boolean;
}

/**
 * Kept outside the component so that the hook receives the same object on every render.
 */
const TIME_FORMAT = {format: 'time'} as const;

function TodoWidgetListItemNoMemo({task, isFirstItem, isLastItem}: TodoWidgetListItemProps) {
  const {id, title, time, durationMinutes, completedAt} = task;
  const navigation = useNavigation();
  const {formatDate} = useFormatDate(TIME_FORMAT);
  const {trackEvent} = useAnalyticsTracker();
  const {pageOrScreen} = useNavigationScreen();
  const {handleToggleCompletion, pendingValue, FoodDiaryBottomSheets} = useSetTaskCompletion();
  // A pending value wins over the stored one, even when it is false: with completedAt set and
  // false pending, the row already shows as not done. Only null or undefined falls back to
  // completedAt.
  const isDone = pendingValue ?? Boolean(completedAt);

  const open = () => {
    trackEvent({feature: 'Planner', action: 'TaskDetailsOpened', pageOrScreen});
    navigation.navigate('PlannerTaskDetailScreen', {clientPlannerTaskId: id});
  };
  const toggle = () => handleToggleCompletion({task});
  // The rest spread carries onPress and isDestructive over unchanged. Only the label is renamed to
  // text and the icon name turned into a render function. Without isOwnScreen, the labels stay the
  // short ones and deleting closes no screen.
  const items = useTaskActions({task, onToggle: toggle, pageOrScreen}).map(({icon, label, ...action}) => ({
    ...action,
    text: label,
    icon: () => <Icon name={icon} size={20} color={action.isDestructive ? '$textError' : undefined} />,
  }));
  // The end time is calculated from the duration: 45 minutes from 09:30 end at 10:15. The bottom
  // sheets stay outside HoldItem, so they aren't part of the held content.
  return (
    <>
      <HoldItem items={items}>
        <ListItem
          title={title}
          subtitle={`${formatDate(time)} - ${formatDate(addMinutes(time, durationMinutes))}`}
          startComponent={<PlannerTaskIcon task={task} />}
          endComponent={<Checkbox checkState={isDone} onChange={toggle} />}
          backgroundColor={isDone ? '$alertBackgroundSuccess' : '$surfacePrimary'}
          isFirstItem={isFirstItem}
          isLastItem={isLastItem}
          onPress={open}
          hasEndControl
        />
      </HoldItem>
      {FoodDiaryBottomSheets}
    </>
  );
}

/** A long press opens the menu. */
export const TodoWidgetListItem = memo(TodoWidgetListItemNoMemo, isDeepEqual);
