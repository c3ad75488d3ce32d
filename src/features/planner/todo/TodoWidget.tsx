import {NetworkStatus} from '@apollo/client';
import {useQuery} from '@apollo/client/react';
import {useCallback, useMemo} from 'react';

import {TodoWidget_TasksDocument} from '@/api/operations/planner/TodoWidget.generated';
import {useMobileTranslation} from '@/i18n';
import {RetryAlert} from '@/shared/errors';
import {useRefreshOnReturn} from '@/shared/navigation';
import {useWidgetDate} from '@/shared/periods';
import {WidgetHeader, WidgetHeaderButton} from '@/shared/screen';
import {Avatar, Card, ListItem} from '@/ui';

import {getDayRange} from '../dayTasks';
import {useTodayScreenClientPlannerTaskBottomSheet} from '../useTodayScreenClientPlannerTaskBottomSheet';
import {TodoWidgetListItem} from './TodoWidgetListItem';

/** What the client has planned for the day that the screen shows. */
export function TodoWidget() {
  const {t} = useMobileTranslation();
  const {openClientPlannerTaskBottomSheet, ClientPlannerTaskBottomSheet} = useTodayScreenClientPlannerTaskBottomSheet();
  const {tasks, isLoading, hasFailed, retry} = useTasks();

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
      {!tasks && hasFailed ? (
        <RetryAlert onRetry={retry} />
      ) : (
        <Card p={0}>
          {isLoading && <ListItem.Loading isFirstItem isLastItem endSkeleton="checkbox" />}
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
      )}
      {ClientPlannerTaskBottomSheet}
    </WidgetHeader>
  );
}

/** The day's tasks, asked for again when the user comes back. What is known stays. */
function useTasks() {
  const day = useWidgetDate();
  const variables = useMemo(() => getDayRange(day), [day]);
  const {data, error, networkStatus, refetch} = useQuery(TodoWidget_TasksDocument, {variables});
  const retry = useCallback(() => void refetch().catch(() => undefined), [refetch]);
  useRefreshOnReturn(retry);

  const profile = data?.me?.profile;
  // A list that has failed alone doesn't say that there is nothing to do.
  const isAnswered = profile && !error && networkStatus === NetworkStatus.ready;
  const tasks = profile?.plannerTasks ?? (isAnswered ? [] : undefined);
  const isLoading = !tasks && networkStatus < NetworkStatus.ready;
  return {tasks, isLoading, hasFailed: Boolean(error) && !isLoading, retry};
}
