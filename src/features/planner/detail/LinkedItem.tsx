import {useNavigation} from '@react-navigation/native';

import {MealCard} from '@/features/nutrition';
import {WorkoutSessionCard} from '@/features/training/plans/WorkoutSessionCard';
import {getMealParams} from '@/shared/nutrition';

import type {PlannerTask} from './PlannerTaskDetailScreen';

/** The meal or the training session that the task is about. */
export function LinkedItem({metadata}: Pick<PlannerTask, 'metadata'>) {
  const navigation = useNavigation();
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
    const open = () =>
      workoutPlanVersionId && navigation.navigate('TrainingSessionOverviewScreen', {sessionId, workoutPlanVersionId});
    return <WorkoutSessionCard session={workoutSession} onPress={open} />;
  }
  return null;
}
