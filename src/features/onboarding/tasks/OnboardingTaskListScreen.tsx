/*
 * Lists the onboarding tasks with their progress, opens a task on press and celebrates the last
 * completion. `getTasks` reduces the response to supported tasks, and `QueryContent` passes them
 * to `TaskList` or shows `NoTasks` if there are none. The completed and total counts feed both the
 * progress circle and `useCelebration`, whose result is spread into `AllTasksDoneSheet`. Row texts
 * and icons come from `TASKS`, keyed by task type.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useEffect, useRef, useState} from 'react';

import {
  OnboardingTaskListScreen_TasksQueryDocument,
  type OnboardingTaskListScreen_TasksQueryQuery,
} from '@/api/operations/onboarding/OnboardingTasks.generated';
import type {OnboardingTaskType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useTimeout} from '@/core/react/useTimeout';
import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {EmptyState, QueryContent} from '@/shared/screen';
import {Avatar, Button, Icon, ListItem, ProgressCircle, ScrollView, Skeleton, Stack, Text, XStack, YStack} from '@/ui';
import {useFooterButtonInset} from '@/ui/inputs/useFooterButtonInset';

import {AllTasksDoneSheet} from './AllTasksDoneSheet';
import {
  countCompletedTasks,
  getSupportedTasks,
  hasCompletedLastTask,
  ONBOARDING_TASK_ORDER,
  sortByTaskCompletion,
  sortTasksInOrder,
  type Task,
} from './onboardingTasks';
import {TASKS} from './taskTable';

export function OnboardingTaskListScreen() {
  // No `no-cache` policy here, unlike for the survey forms: the celebration depends on the tasks
  // changing while the list is mounted.
  const query = useQuery(OnboardingTaskListScreen_TasksQueryDocument);
  return (
    <QueryContent
      query={query}
      select={getTasks}
      skeleton={<TaskListSkeleton />}
      whenMissing={<NoTasks onRetry={query.refetch} />}
      module="OnboardingTaskListScreen"
    >
      {tasks => <TaskList tasks={tasks} />}
    </QueryContent>
  );
}

/** Null if there are no tasks that this app version knows. */
function getTasks({me}: OnboardingTaskListScreen_TasksQueryQuery) {
  const tasks = getSupportedTasks(me?.profile?.onboardingTasks);
  // Null instead of an empty list selects `NoTasks` and keeps `TaskList` from dividing by zero.
  return tasks.length > 0 ? tasks : null;
}

function NoTasks({onRetry}: {onRetry: () => Promise<unknown>}) {
  const {t} = useMobileTranslation();
  const bottom = useFooterButtonInset();
  return (
    <YStack f={1} px="$16" pb={bottom} bg="$surfacePrimary">
      <EmptyState illustration="PlannerIllustration" headline={t('planner.no_tasks_yet')} />
      <Button text={t('common.try_again')} onPress={() => void onRetry().catch(() => undefined)} />
    </YStack>
  );
}

function TaskList({tasks}: {tasks: readonly Task[]}) {
  const {t} = useMobileTranslation({keyPrefix: 'onboarding_tasks.task_list_screen'});
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  // At least 1, thanks to `getTasks`. With 3 of 4 tasks completed, the circle below gets 3 / 4 *
  // 100 = 75.
  const total = tasks.length;
  const completed = countCompletedTasks(tasks);
  const celebration = useCelebration({completed, total});

  // The same task type goes into the event and the route params, so the event names the task that
  // is opened.
  const openTask = (task: OnboardingTaskType) => {
    trackEvent({
      feature: 'OnboardingTasks',
      action: 'TaskScreenOpened',
      pageOrScreen: 'OnboardingTaskListScreen',
      task,
    });
    navigation.navigate('OnboardingTaskScreen', {task});
  };

  return (
    <ScrollView f={1} bg="$surfacePrimary" contentContainerStyle={{pb: '$32'}}>
      <AllTasksDoneSheet {...celebration} />
      <XStack p="$16" gap="$16" ai="center" borderBottomWidth={1} borderColor="$borderPrimary">
        <Text variant="body2" fs={1} f={1}>
          {t('title')}
        </Text>
        <ProgressCircle progress={(completed / total) * 100} size={73} width={6}>
          <XStack ai="baseline">
            <Text variant="subtitle2Bold">{formatLocaleNumber(completed)}</Text>
            <Text variant="caption2" color="$textSecondary">
              /{formatLocaleNumber(total)}
            </Text>
          </XStack>
        </ProgressCircle>
      </XStack>
      {sortByTaskCompletion(sortTasksInOrder(tasks)).map(({task, completedAt}) => (
        <TaskRow key={task} task={task} isCompleted={Boolean(completedAt)} onPress={() => openTask(task)} />
      ))}
    </ScrollView>
  );
}

interface TaskRowProps {
  task: OnboardingTaskType;
  /**
   * True once the task has a `completedAt`. It switches the colours and replaces the subtitle with
   * "completed" in the label for screen readers.
   */
  isCompleted: boolean;
  onPress: () => void;
}

function TaskRow({task, isCompleted, onPress}: TaskRowProps) {
  const {t} = useMobileTranslation();
  // Destructuring would throw for a task without an entry in the table, so the list may only hold
  // supported tasks.
  const {textKey, icon} = TASKS[task];
  const title = t(`onboarding_tasks.tasks.${textKey}.title`);
  const subtitle = t(`onboarding_tasks.tasks.${textKey}.subtitle`);
  return (
    <ListItem
      title={title}
      subtitle={<ListItem.Subtitle numberOfLines={3}>{subtitle}</ListItem.Subtitle>}
      startComponent={
        <Avatar
          bg={isCompleted ? '$textSuccess' : '$surfaceTertiary'}
          disableControlledIcon
          icon={<Icon name={icon} size={24} color={isCompleted ? 'white' : '$textSecondary'} />}
        />
      }
      backgroundColor={isCompleted ? '$alertBackgroundSuccess' : undefined}
      // Screen readers don't convey the background colour.
      aria-label={isCompleted ? `${title}, ${t('common.completed')}` : `${title}, ${subtitle}`}
      onPress={onPress}
    />
  );
}

/**
 * Mirrors the layout of `TaskList`, including the circle size of 73, so that little moves when the
 * data arrives. Change both together. It shows a row for each task in the known order, though the
 * user may have fewer.
 */
const TaskListSkeleton = () => (
  <ScrollView f={1} bg="$surfacePrimary">
    <XStack p="$16" gap="$16" ai="center" borderBottomWidth={1} borderColor="$borderPrimary">
      <Stack f={1}>
        <Skeleton height={60} borderRadius="$8" />
      </Stack>
      <Skeleton size={73} circular />
    </XStack>
    {ONBOARDING_TASK_ORDER.map(task => (
      <ListItem.Loading key={task} />
    ))}
  </ScrollView>
);

/** Time to return from the task and see it turn green. */
const CELEBRATION_DELAY_MS = 500;

/** Opens the celebration if the last task is completed while the list is mounted. */
function useCelebration({completed, total}: {completed: number; total: number}) {
  const [open, setOpen] = useState(false);
  // A ref, because changing it must not cause a render. It is still 0 when the effect first runs,
  // so `hasCompletedLastTask` gets 0 for a newly opened list, however many tasks are already done.
  const previousCount = useRef(0);
  const celebrationTimeout = useTimeout();

  useEffect(() => {
    // Not cleared by re-renders, only on unmount.
    if (hasCompletedLastTask({previousCount: previousCount.current, completed, total}))
      celebrationTimeout.run(() => setOpen(true), CELEBRATION_DELAY_MS);
    // Must follow the comparison, or both counts would be equal. When the last of 4 tasks is
    // completed, the check gets 3 as the previous count and 4 as the current one, and the next run
    // starts from 4.
    previousCount.current = completed;
  }, [completed, total, celebrationTimeout]);

  // Closing only resets the flag. The sheet stays closed until the effect detects another last
  // completion.
  return {open, onClose: () => setOpen(false)};
}
