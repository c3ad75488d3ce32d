import {useApolloClient} from '@apollo/client/react';
import {NavigationRouteContext, useNavigation} from '@react-navigation/native';
import {useContext, useState} from 'react';

import {
  UseSetTaskCompletion_SetCompletionDocument,
  type UseSetTaskCompletion_TaskFragment,
} from '@/api/operations/planner/TaskCompletion.generated';
import {ClientPlannerTaskCategory, TrackingActivityType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {useSave} from '@/shared/form';
import {taskCompletionQueue} from '@/shared/tracking';

import {getTaskActivityType} from '../PlannerTaskIcon';
import {startCompletedAnimation} from './startCompletedAnimation';
import {type CompletedTask, useMealLogging} from './useMealLogging';

interface SetCompletionOptions {
  id: string;
  /** False marks the task as not completed. */
  value: boolean;
  /** The task's activity has been saved. If completing fails, it's retried later. */
  isLogged?: boolean;
  /** For a meal, runs after the user has decided whether to log it. */
  onCompleted?: () => void;
}

interface ToggleOptions {
  task: UseSetTaskCompletion_TaskFragment & {time: string};
  /** Runs after the change is saved. Forms for logging an activity close on their own. */
  navigateAfterComplete?: () => void;
}

/** The screen must render `FoodDiaryBottomSheets` once. */
export function useSetTaskCompletion() {
  const {t} = useMobileTranslation({keyPrefix: 'planner'});
  const {mutate} = useApolloClient();
  const navigation = useNavigation();
  const pageOrScreen = useContext(NavigationRouteContext)?.name;
  const {trackEvent} = useAnalyticsTracker();
  const {isFoodDiaryEnabled} = useProfile();
  const {offerMealLogging, FoodDiaryBottomSheets} = useMealLogging();
  const {save} = useSave({module: 'useSetTaskCompletion', failureTitle: t('unable_to_update_task_status')});
  const [pendingValue, setPendingValue] = useState<boolean>();

  const send = async ({id, value}: SetCompletionOptions) => {
    setPendingValue(value);
    try {
      const {data} = await mutate({
        mutation: UseSetTaskCompletion_SetCompletionDocument,
        variables: {input: {id, isCompleted: value}},
        context: {canRetry: true},
      });
      taskCompletionQueue.remove(id);
      return data?.clientPlannerTaskSetCompletion?.clientPlannerTask;
    } finally {
      setPendingValue(undefined);
    }
  };

  const setTaskCompletion = (options: SetCompletionOptions) => {
    let task: CompletedTask | null | undefined;
    const onSaved = () => {
      const {onCompleted} = options;
      const isMeal = task?.category === ClientPlannerTaskCategory.Meal;
      if (isFoodDiaryEnabled && isMeal && task?.completedAt) offerMealLogging(task, onCompleted);
      else onCompleted?.();
    };
    const {id, isLogged} = options;
    const sendOnce = () => send(options);
    return save(async () => (task = await (isLogged ? taskCompletionQueue.completeWith(id, sendOnce) : sendOnce())), {
      onSaved,
      retryAfterLeave: !isLogged,
    });
  };

  /**
   * For a screen that has just saved the activity. Throws on errors, so that the screen can retry only this step. If
   * the user leaves instead, it's retried later.
   */
  const completeLoggedTask = async (id: string, onCompleted: () => void) => {
    await taskCompletionQueue.completeWith(id, () => send({id, value: true}));
    onCompleted();
  };

  const toggle = ({task: {id, completedAt}, navigateAfterComplete}: ToggleOptions) => {
    void setTaskCompletion({id, value: !completedAt, onCompleted: navigateAfterComplete});
    trackEvent({feature: 'Planner', action: completedAt ? 'TaskUncompleted' : 'TaskCompleted', pageOrScreen});
  };
  const handleToggleCompletion = (options: ToggleOptions) => {
    const {task, navigateAfterComplete} = options;
    const type = getTaskActivityType(task);
    if (task.completedAt || !type) return toggle(options);

    const handleSkipOrSave = () =>
      completeLoggedTask(task.id, () => {
        trackEvent({feature: 'Planner', action: 'TaskCompleted', pageOrScreen});
        navigateAfterComplete?.();
        if (task.category === ClientPlannerTaskCategory.Activity) startCompletedAnimation();
      });
    navigation.navigate('LogActivityScreen', {
      type,
      customActivityName: type === TrackingActivityType.Custom ? task.title : undefined,
      plannedAt: task.time,
      onSkip: handleSkipOrSave,
      onSave: handleSkipOrSave,
    });
  };

  return {
    setTaskCompletion,
    completeLoggedTask,
    handleToggleCompletion,
    /** The new state while the request is pending. */
    pendingValue,
    FoodDiaryBottomSheets,
  };
}
