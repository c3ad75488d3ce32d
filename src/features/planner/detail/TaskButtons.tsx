/*
 * Chooses the main action for a task by what the task holds. The checks run in order: completed,
 * training session, activity, and then plain completion for whatever is left. Sessions and
 * activities are finished on other screens, which call back through `onSave`; closing, tracking
 * and celebrating wait there until the completion is saved.
 */
import {useNavigation} from '@react-navigation/native';

import {TrackingActivityType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useStartGPSActivity} from '@/features/activities/tracking/useStartGPSActivity';
import {toMidSentence, useLocale, useMobileTranslation} from '@/i18n';
import {isGPSTrackingActivity} from '@/shared/tracking/trackableActivities';
import {Button, YStack} from '@/ui';
import {useFooterButtonInset} from '@/ui/inputs/useFooterButtonInset';

import {startCompletedAnimation} from '../completion/startCompletedAnimation';
import type {useSetTaskCompletion} from '../completion/useSetTaskCompletion';
import type {PlannerTask} from './PlannerTaskDetailScreen';
import {useCloseTask} from './useCloseTask';

interface TaskButtonsProps {
  task: PlannerTask;
  /**
   * Comes from the screen, since a second hook would have its own pending state and its own food
   * diary sheet, which nobody renders.
   */
  completion: ReturnType<typeof useSetTaskCompletion>;
}

export function TaskButtons(props: TaskButtonsProps) {
  const bottom = useFooterButtonInset();
  return (
    <YStack p="$16" pb={bottom} gap="$16">
      <CategoryButtons {...props} />
    </YStack>
  );
}

function CategoryButtons({task, completion}: TaskButtonsProps) {
  const {id, title, time, category, completedAt, metadata} = task;
  const {setTaskCompletion, completeLoggedTask, pendingValue} = completion;
  const {t} = useMobileTranslation();
  const locale = useLocale();
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const startGPSActivity = useStartGPSActivity();
  const {close, showToday} = useCloseTask();
  const trackCompleted = () =>
    trackEvent({feature: 'Planner', action: 'TaskCompleted', pageOrScreen: 'PlannerTaskDetailsScreen', category});

  // Must stay below the hooks. Returning before them would change their number as soon as the task
  // is completed, which React doesn't allow.
  if (completedAt) return <Button text={t('common.completed')} disabled />;

  const session = metadata.__typename === 'ClientPlannerTaskTrainingMetadata' ? metadata.workoutSession : null;
  // A session without a plan version can't be opened. It fails the activity check as well and ends
  // at the plain button at the bottom.
  if (session?.workoutPlanVersionId) {
    const {id: sessionId, workoutPlanVersionId} = session;
    // The player closes itself.
    const celebrate = () => {
      close();
      trackCompleted();
      startCompletedAnimation();
    };
    const onSave = () => void setTaskCompletion({id, value: true, isLogged: true, onCompleted: celebrate});
    return (
      <Button
        text={t('workouts.start_session')}
        onPress={() =>
          navigation.navigate('TrainingSessionOverviewScreen', {sessionId, workoutPlanVersionId, taskId: id, onSave})
        }
      />
    );
  }

  if (metadata.__typename === 'ClientPlannerTaskActivityMetadata' && metadata.trackingActivityType) {
    const type = metadata.trackingActivityType;
    const activityType = toMidSentence(t(`activities.${type}`), locale);
    const celebrate = () => {
      showToday();
      trackCompleted();
      startCompletedAnimation();
    };
    // Returns the promise, so the screen that saved the activity learns when completing fails. The
    // handler for sessions drops it and leaves errors to `setTaskCompletion`.
    const onSave = () => completeLoggedTask(id, celebrate);
    // A custom activity is named by the task's title. For other types the name stays undefined.
    const customActivityName = type === TrackingActivityType.Custom ? title : undefined;
    // If the type can be tracked by GPS, there are two buttons and logging is the secondary one.
    // Otherwise logging stands alone as the primary one.
    return (
      <>
        {isGPSTrackingActivity(type) && (
          <Button
            text={t('activities.start_gps_activity', {activityType})}
            onPress={() => void startGPSActivity({type, taskId: id, onSave})}
          />
        )}
        <Button
          colorVariant={isGPSTrackingActivity(type) ? 'secondary' : 'primary'}
          text={t('activities.log_past_activity', {activityType})}
          onPress={() =>
            navigation.navigate('LogActivityScreen', {
              type,
              customActivityName,
              plannedAt: time,
              onSave,
            })
          }
        />
      </>
    );
  }

  const complete = () => {
    // `close` waits for the save and, for a meal with the food diary enabled, also for the answer
    // to the logging offer. The event below waits for neither.
    void setTaskCompletion({id, value: true, onCompleted: close});
    trackCompleted();
  };
  // Compared with undefined because false is a pending value too.
  return <Button text={t('common.mark_as_completed')} loading={pendingValue !== undefined} onPress={complete} />;
}
