import {useQuery} from '@apollo/client/react';

import {ActivityListWidget_ActivityListDocument} from '@/api/operations/activities/ActivityOverview.generated';
import {UseLessons_LessonsQueryDocument} from '@/api/operations/lessons/Lessons.generated';
import {TrainingWidget_SessionsDocument} from '@/api/operations/training/SharedPlans.generated';
import {WorkoutPlanWidget_WorkoutPlansDocument} from '@/api/operations/training/WorkoutPlans.generated';

const fromCache = {fetchPolicy: 'cache-first'} as const;

/** Whether the client has neither plans nor lessons nor activities. Nothing is claimed before that is known. */
export function useActivitiesScreenEmptyState() {
  const {data: shared} = useQuery(TrainingWidget_SessionsDocument, fromCache);
  const {data: own} = useQuery(WorkoutPlanWidget_WorkoutPlansDocument, fromCache);
  const {data: lessons} = useQuery(UseLessons_LessonsQueryDocument, fromCache);
  const {data: activities} = useQuery(ActivityListWidget_ActivityListDocument, fromCache);

  const isKnown = shared && own && lessons && activities;
  const hasSomething =
    shared?.me?.clientPeriod?.product?.details?.sharedWorkoutPlanDetails?.workoutPlans?.length ||
    own?.me?.profile?.fitnessPackage?.workoutPlans?.[0]?.latestPublishedVersion ||
    lessons?.me?.profile?.lessons?.length ||
    activities?.me?.profile?.trackingActivitiesKPIs?.length;
  return {showEmptyState: Boolean(isKnown) && !hasSomething};
}
