/*
 * Shows the tasks of the widget's selected day on a card and lets the user add one. The day
 * becomes the query's variables, so another day means another query result. A failed load replaces
 * the whole widget, a missing list shows a skeleton row, and an empty list shows a row that
 * invites the user to create a task. That row and the header button open the same bottom sheet,
 * which is rendered next to the card.
 */
import {useQuery} from '@apollo/client/react';

import {TodoWidget_TasksDocument} from '@/api/operations/planner/TodoWidget.generated';
import {useMobileTranslation} from '@/i18n';
import {useRefreshOnReturn} from '@/shared/navigation';
import {useWidgetDate} from '@/shared/periods';
import {WidgetHeader, WidgetHeaderButton} from '@/shared/screen';
import {FailedWidget, getLoadedList, hasLoadFailed} from '@/shared/widgets';
import {Avatar, Card, ListItem} from '@/ui';

import {getDayRange} from '../getDayRange';
import {useTodayScreenClientPlannerTaskBottomSheet} from '../useTodayScreenClientPlannerTaskBottomSheet';
import {TodoWidgetListItem} from './TodoWidgetListItem';

export function TodoWidget() {
  const {t} = useMobileTranslation();
  const {openClientPlannerTaskBottomSheet, ClientPlannerTaskBottomSheet} = useTodayScreenClientPlannerTaskBottomSheet();
  // The date hook is called inside the arguments but still runs on each render, as hooks must.
  const query = useQuery(TodoWidget_TasksDocument, {variables: getDayRange(useWidgetDate())});
  useRefreshOnReturn(query.refetch);

  const plannerTasks = query.data?.me?.profile?.plannerTasks;
  // This return has to stay below the hooks, or their number would change between a failed and a
  // successful render.
  if (hasLoadFailed(query, plannerTasks)) return <FailedWidget header={t('today.things_todo')} query={query} />;
  // No list and an empty list mean different things below: without a list the skeleton shows, with
  // length 0 the invitation. The header button needs at least one task, so it never appears
  // together with the invitation.
  const tasks = getLoadedList(query, plannerTasks);
  return (
    <WidgetHeader
      header={t('today.things_todo')}
      mx="$16"
      rightElement={
        Boolean(tasks?.length) && (
          <WidgetHeaderButton text={t('today.add_task')} onPress={openClientPlannerTaskBottomSheet} />
        )
      }
    >
      <Card p={0}>
        {!tasks && <ListItem.Loading isFirstItem isLastItem endSkeleton="checkbox" />}
        {tasks?.length === 0 && (
          <ListItem
            size="fit"
            showDivider={false}
            borderRadius="$16"
            startComponent={<Avatar icon={<Avatar.Icon name="PlusIcon" />} />}
            title={t('planner.no_scheduled_tasks')}
            subtitle={t('planner.press_to_create_new')}
            onPress={openClientPlannerTaskBottomSheet}
          />
        )}
        {tasks?.map((task, index) => (
          <TodoWidgetListItem
            key={task.id}
            task={task}
            isFirstItem={index === 0}
            isLastItem={index === tasks.length - 1}
          />
        ))}
      </Card>
      {ClientPlannerTaskBottomSheet}
    </WidgetHeader>
  );
}
