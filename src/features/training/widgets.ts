import {TrainingWidget_SessionsDocument} from '@/api/operations/training/SharedPlans.generated';
import {WorkoutPlanWidget_WorkoutPlansDocument} from '@/api/operations/training/WorkoutPlans.generated';
import {lazyWidget} from '@/shared/widgets';

// Prefetched without an image size, because the activities screen reads these queries from the cache to check whether
// the client has any plans.

export const WorkoutPlanWidget = lazyWidget(
  async () => (await import('./plans/widgets/WorkoutPlanWidget')).WorkoutPlanWidget,
  {fetch: ({query}) => query({query: WorkoutPlanWidget_WorkoutPlansDocument})},
);

export const TrainingWidget = lazyWidget(async () => (await import('./plans/widgets/TrainingWidget')).TrainingWidget, {
  fetch: ({query}) => query({query: TrainingWidget_SessionsDocument}),
  height: 264,
});

export const SharedWorkoutsWidget = lazyWidget(
  async () => (await import('./plans/widgets/SharedWorkoutsWidget')).SharedWorkoutsWidget,
  {height: 264},
);
