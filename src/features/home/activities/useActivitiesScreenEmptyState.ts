/*
 * Decides whether the Activities tab should show its empty state. Three cached queries and the
 * lessons provide the content, and the tab's configured widgets determine which of it counts.
 */
import {useQuery} from '@apollo/client/react';

import {ActivityListWidget_ActivityListDocument} from '@/api/operations/activities/ActivityOverview.generated';
import {TrainingWidget_SessionsDocument} from '@/api/operations/training/SharedPlans.generated';
import {WorkoutPlanWidget_WorkoutPlansDocument} from '@/api/operations/training/WorkoutPlans.generated';
import {ProfileAppNavigationTabName, ProfileAppWidgetName as Widget} from '@/api/schemaTypes.generated';
import {useLessons} from '@/features/lessons';

import {useTabHasWidget} from '../widgets/useTabHasWidget';

const fromCache = {fetchPolicy: 'cache-first'} as const;

/** Whether the client has no activities, and none of the plans and lessons that the tab would show. Nothing is claimed before that is known. */
export function useActivitiesScreenEmptyState() {
  // Content without a matching widget would be invisible, so the conditions below ask this first.
  const tabShows = useTabHasWidget(ProfileAppNavigationTabName.Activities);
  const {data: shared} = useQuery(TrainingWidget_SessionsDocument, fromCache);
  const {data: own} = useQuery(WorkoutPlanWidget_WorkoutPlansDocument, fromCache);
  const {lessons} = useLessons();
  const {data: activities} = useQuery(ActivityListWidget_ActivityListDocument, fromCache);

  // An empty list is truthy and counts as loaded, whereas undefined doesn't.
  const isKnown = shared && own && lessons && activities;
  // Holds the first truthy value, not a boolean. With 0 activities and 3 lessons that have a
  // widget, it is 3, and the empty state stays hidden.
  const hasSomething =
    activities?.me?.profile?.trackingActivitiesKPIs?.length ||
    (tabShows(Widget.Training, Widget.TrainingSessions) &&
      shared?.me?.clientPeriod?.product?.details?.sharedWorkoutPlanDetails?.workoutPlans?.length) ||
    (tabShows(Widget.WorkoutPlan) && own?.me?.profile?.fitnessPackage?.workoutPlans?.[0]?.latestPublishedVersion) ||
    (tabShows(Widget.PhysicalActivityLessons) && lessons?.length);
  return {showEmptyState: Boolean(isKnown) && !hasSomething};
}
