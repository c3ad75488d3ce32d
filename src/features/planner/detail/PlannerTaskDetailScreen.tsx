/*
 * Loads one task by the id in the route params and lays out its details, main button and menu. The
 * query is passed down beside the task, because the linked item needs it for its own error and
 * retry. One completion hook serves both the menu and the buttons, so a meal completed from either
 * one uses the same food diary sheet, rendered once at the bottom.
 */
import {useQuery} from '@apollo/client/react';
import {useState} from 'react';

import {
  PlannerTaskDetailScreen_TaskDocument,
  type PlannerTaskDetailScreen_TaskQuery,
} from '@/api/operations/planner/PlannerTask.generated';
import {ActionSheet} from '@/shared/action-sheet';
import {NotFoundScreen} from '@/shared/errors';
import {useHeaderButton, useParams} from '@/shared/navigation';
import {QueryContent} from '@/shared/screen';
import type {WidgetQuery} from '@/shared/widgets';
import {Icon, ScrollView, YStack} from '@/ui';

import {useSetTaskCompletion} from '../completion/useSetTaskCompletion';
import {type TaskActionsOptions, useTaskActions} from '../useTaskActions';
import {LinkedItem} from './LinkedItem';
import {TaskButtons} from './TaskButtons';
import {TaskInfo} from './TaskInfo';
import {useCloseTask} from './useCloseTask';

export type PlannerTask = NonNullable<PlannerTaskDetailScreen_TaskQuery['clientPlannerTask']>;

export function PlannerTaskDetailScreen() {
  const {clientPlannerTaskId: id} = useParams('PlannerTaskDetailScreen');
  const query = useQuery(PlannerTaskDetailScreen_TaskDocument, {variables: {id}});
  return (
    <QueryContent
      query={query}
      select={({clientPlannerTask}) => clientPlannerTask}
      whenMissing={<NotFoundScreen />}
      module="PlannerTaskDetailScreen"
    >
      {task => <TaskDetails task={task} query={query} />}
    </QueryContent>
  );
}

interface TaskDetailsProps {
  task: PlannerTask;
  query: WidgetQuery;
}

/**
 * A component of its own, so that its hooks start only once there's a task to show.
 */
function TaskDetails({task, query}: TaskDetailsProps) {
  const completion = useSetTaskCompletion();
  const {close} = useCloseTask();
  const [isMenuOpen, setIsMenuOpen] = useState(false);
  useHeaderButton('right', {icon: 'MoreIcon', label: 'more menu', onPress: () => setIsMenuOpen(true)});

  // Only completing closes the screen. Reopening a completed task passes undefined, so the user
  // stays here.
  const toggle = () =>
    completion.handleToggleCompletion({task, navigateAfterComplete: task.completedAt ? undefined : close});
  return (
    <YStack f={1} bg="$surfacePrimary">
      <ScrollView f={1} contentContainerStyle={{p: '$16', gap: '$16'}}>
        <TaskInfo task={task}>
          <LinkedItem metadata={task.metadata} query={query} />
        </TaskInfo>
      </ScrollView>
      <TaskButtons task={task} completion={completion} />
      <TaskMenu
        task={task}
        show={isMenuOpen}
        onClose={() => setIsMenuOpen(false)}
        onToggle={toggle}
        isOwnScreen
        pageOrScreen="PlannerTaskDetailsScreen"
      />
      {completion.FoodDiaryBottomSheets}
    </YStack>
  );
}

interface TaskMenuProps extends TaskActionsOptions {
  show: boolean;
  onClose: () => void;
}

/**
 * Not the `TaskMenu` of the parent folder: this one gets its items from `useTaskActions`, which
 * receives all props except `show` and `onClose`.
 */
function TaskMenu({show, onClose, ...options}: TaskMenuProps) {
  // The icon name is also the React key below, so no two actions in the list may share an icon.
  const actions = useTaskActions(options);
  return (
    <ActionSheet show={show} onClose={onClose}>
      {actions.map(({icon, label, onPress, isDestructive}) => (
        <ActionSheet.Item
          key={icon}
          icon={<Icon name={icon} size={20} color={isDestructive ? '$textError' : undefined} />}
          label={label}
          onPress={() => {
            // The menu closes before the action runs, so it isn't left open if the action leads to
            // another screen.
            onClose();
            onPress();
          }}
        />
      ))}
    </ActionSheet>
  );
}
