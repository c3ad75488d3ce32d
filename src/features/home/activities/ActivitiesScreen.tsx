/*
 * Lays out the Activities tab: the configured widgets, a hint if there is nothing to show, and a
 * floating button that opens the sheet for adding an entry. The hint depends on a hook that runs
 * queries of its own and combines them with the tab's configured widgets. Its fetch policy lets it
 * use results that are already in the cache.
 */
import {useQuery} from '@apollo/client/react';
import {useRef} from 'react';

import {ActivityListWidget_ActivityListDocument} from '@/api/operations/activities/ActivityOverview.generated';
import {TrainingWidget_SessionsDocument} from '@/api/operations/training/SharedPlans.generated';
import {WorkoutPlanWidget_WorkoutPlansDocument} from '@/api/operations/training/WorkoutPlans.generated';
import {
  ProfileAppNavigationTabName,
  ProfileAppWidgetName,
  ProfileAppWidgetName as Widget,
} from '@/api/schemaTypes.generated';
import {useLessons} from '@/features/lessons';
import {useMobileTranslation} from '@/i18n';
import type {UncontrolledActionSheetHandle} from '@/shared/action-sheet';
import {EmptyState, FloatingActionButton, TabPage} from '@/shared/screen';
import {useRefreshWidgetOnReturn} from '@/shared/widgets';
import {YStack} from '@/ui';

import {AddEntryBottomSheet} from '../add-entry/AddEntryBottomSheet';
import {getWidget} from '../widgets/registry';
import {TabWidgets} from '../widgets/TabWidgets';
import {useTabHasWidget} from '../widgets/useTabHasWidget';

export function ActivitiesScreen() {
  const {t} = useMobileTranslation({keyPrefix: 'activity_tracker'});
  // The sheet is opened through its handle, so no state of this screen changes. It gets no
  // handlers for workouts, tasks or food here, so those rows don't appear.
  const addEntrySheetRef = useRef<UncontrolledActionSheetHandle>(null);
  const {showEmptyState} = useActivitiesScreenEmptyState();
  useRefreshWidgetOnReturn(getWidget(ProfileAppWidgetName.WorkoutPlan));
  return (
    <YStack f={1}>
      <TabPage bg="$surfaceSecondary" contentContainerStyle={{pt: '$16', pb: '$64', gap: '$16'}}>
        <TabWidgets tab={ProfileAppNavigationTabName.Activities} />
        {showEmptyState && (
          <YStack pt="$64">
            <EmptyState
              illustration="ShoesIllustration"
              headline={t('no_activities_yet')}
              subtitle={t('add_or_track_activities')}
            />
          </YStack>
        )}
      </TabPage>
      <FloatingActionButton onPress={() => addEntrySheetRef.current?.expand()} />
      <AddEntryBottomSheet ref={addEntrySheetRef} showCheckinOption={false} />
    </YStack>
  );
}

/**
 * Sends a request only if the cache can't answer the query completely.
 */
const fromCache = {fetchPolicy: 'cache-first'} as const;

/** Whether the tab has nothing to show: no activities, plans or lessons. False until everything has loaded. */
function useActivitiesScreenEmptyState() {
  const hasWidget = useTabHasWidget(ProfileAppNavigationTabName.Activities);
  const {data: shared} = useQuery(TrainingWidget_SessionsDocument, fromCache);
  const {data: own} = useQuery(WorkoutPlanWidget_WorkoutPlansDocument, fromCache);
  const {lessons} = useLessons();
  const {data: activities} = useQuery(ActivityListWidget_ActivityListDocument, fromCache);

  // A single source without data keeps this falsy. Otherwise the empty state could flash up
  // between two responses, or appear after a failed query.
  const isKnown = shared && own && lessons && activities;
  // Tracked activities count in any case, but plans and lessons only if the tab has a widget for
  // them. With two lessons and no lessons widget, the tab still counts as empty. Of the client's
  // own plans, just the first is checked, and it needs a published version.
  const hasSomething =
    activities?.me?.profile?.trackingActivitiesKPIs?.length ||
    (hasWidget(Widget.Training, Widget.TrainingSessions) &&
      shared?.me?.clientPeriod?.product?.details?.sharedWorkoutPlanDetails?.workoutPlans?.length) ||
    (hasWidget(Widget.WorkoutPlan) && own?.me?.profile?.fitnessPackage?.workoutPlans?.[0]?.latestPublishedVersion) ||
    (hasWidget(Widget.PhysicalActivityLessons) && lessons?.length);
  return {showEmptyState: Boolean(isKnown) && !hasSomething};
}
