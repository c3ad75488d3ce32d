/*
 * Shows what a planner task points to: a meal card, a training card or nothing. It first checks
 * the query against the field that this kind of task should have, so a partly failed response
 * gives a retry button in place of the card.
 */
import {useNavigation} from '@react-navigation/native';

import {MealCard} from '@/features/nutrition';
import {WorkoutSessionCard} from '@/features/training/plans/WorkoutSessionCard';
import {isNotFound, RetryAlert} from '@/shared/errors';
import {getMealParams} from '@/shared/nutrition';
import {hasLoadFailed, type WidgetQuery} from '@/shared/widgets';

import type {PlannerTask} from './PlannerTaskDetailScreen';

interface LinkedItemProps extends Pick<PlannerTask, 'metadata'> {
  query: WidgetQuery;
}

/** The task's meal or training session, with a retry button if only this part failed to load. */
export function LinkedItem({metadata, query}: LinkedItemProps) {
  const navigation = useNavigation();
  // Trying again can't bring back an item that doesn't exist. A not-found error therefore falls
  // through, and with the item null nothing is rendered.
  if (hasLoadFailed(query, getLinkedItem(metadata)) && !isNotFound(query.error))
    return <RetryAlert onRetry={query.refetch} />;
  if (metadata.__typename === 'ClientPlannerTaskMealMetadata' && metadata.meal) {
    const {meal, mealGroupId, mealPlanId} = metadata;
    return (
      <MealCard
        meal={meal}
        onPress={mealId => navigation.navigate('MealDetailsScreen', getMealParams({mealId, mealGroupId, mealPlanId}))}
      />
    );
  }
  if (metadata.__typename === 'ClientPlannerTaskTrainingMetadata' && metadata.workoutSession) {
    const {workoutSession} = metadata;
    const {id: sessionId, workoutPlanVersionId} = workoutSession;
    // The overview needs the plan version too. For a session without one, a press does nothing.
    const open = () =>
      workoutPlanVersionId && navigation.navigate('TrainingSessionOverviewScreen', {sessionId, workoutPlanVersionId});
    return <WorkoutSessionCard session={workoutSession} onPress={open} />;
  }
  return null;
}

/**
 * Picks the value whose absence means that something is missing. Other kinds of metadata link to
 * nothing, so the object itself is returned and counts as present.
 */
function getLinkedItem(metadata: PlannerTask['metadata']) {
  switch (metadata.__typename) {
    case 'ClientPlannerTaskMealMetadata':
      return metadata.meal;
    case 'ClientPlannerTaskTrainingMetadata':
      return metadata.workoutSession;
    case 'ClientPlannerTaskActivityMetadata':
      return metadata.trackingActivityType;
    default:
      return metadata;
  }
}
