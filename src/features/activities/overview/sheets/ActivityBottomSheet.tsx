/*
 * Offers the ways to add an entry for one activity type: record it by GPS, log a workout from a
 * plan, log a past activity or schedule it in the planner. The type decides whether the GPS button
 * appears, and a query decides about the workout button. The other two are shown for each type.
 * Apart from the workout button, a press closes the sheet before its action runs.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import type {Ref} from 'react';

import {ActivityBottomSheet_HasWorkoutsDocument as HAS_WORKOUTS_QUERY} from '@/api/operations/activities/LogActivity.generated';
import {ClientPlannerTaskCategory, TrackingActivityType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {toMidSentence, useLocale, useMobileTranslation} from '@/i18n';
import {AddEntryButton, UncontrolledActionSheet, type UncontrolledActionSheetHandle} from '@/shared/action-sheet';
import {getActivityIconName} from '@/shared/tracking/activityIcons';
import {isGPSTrackingActivity} from '@/shared/tracking/trackableActivities';
import {Icon, YStack} from '@/ui';
import {useCombinedRefs} from '@/ui/inputs/useCombinedRefs';

import {useStartGPSActivity} from '../../tracking/useStartGPSActivity';

interface ActivityBottomSheetProps {
  ref?: Ref<UncontrolledActionSheetHandle>;
  trackingActivityType: TrackingActivityType;
  /**
   * Runs with the sheet still open, so the caller decides when to close it. Without it, pressing
   * the workout button does nothing.
   */
  onLogFitnessWorkoutPress?: () => void;
}

export function ActivityBottomSheet({
  ref,
  trackingActivityType: type,
  onLogFitnessWorkoutPress,
}: ActivityBottomSheetProps) {
  const {t} = useMobileTranslation();
  const locale = useLocale();
  const {trackEvent} = useAnalyticsTracker();
  const navigation = useNavigation();
  const startGPSActivity = useStartGPSActivity();
  const isWorkout = type === TrackingActivityType.FitnessWorkout;
  // Only fitness workouts need this answer, so other types send no request.
  const {data} = useQuery(HAS_WORKOUTS_QUERY, {skip: !isWorkout});
  // Stays falsy while loading, after a failure or if a level of the response is null. The workout
  // button therefore appears only once plans are confirmed.
  const hasWorkouts = isWorkout && data?.me?.profile?.fitnessPackage?.hasWorkoutPlans;

  // The parent expands the sheet through its own ref, while `closeAnd` needs the same handle in
  // here.
  const sheet = useCombinedRefs(ref);
  // Returns a press handler instead of acting at once, so it can be passed to `onPress` directly.
  // Closing comes first, so that the sheet isn't left open over the screen the action navigates
  // to.
  const closeAnd = (action: () => void) => () => {
    sheet.current?.close();
    action();
  };

  // The planner task gets this standalone form as its title, while the button labels use `name`.
  const title = t(`activities.${type}`);
  const name = toMidSentence(title, locale);
  const schedule = () => {
    trackEvent({feature: 'Planner', action: 'TaskFormOpened', pageOrScreen: 'BottomSheet', source: 'activity'});
    navigation.navigate('PlannerTaskCreateScreen', {
      mode: 'create',
      title,
      category: ClientPlannerTaskCategory.Activity,
      details: {trackingActivityType: type},
    });
  };
  return (
    <UncontrolledActionSheet ref={sheet}>
      <YStack gap="$8">
        {isGPSTrackingActivity(type) && (
          <AddEntryButton
            label={t('activities.start_gps_activity', {activityType: name})}
            icon={<Icon name={getActivityIconName(type)} size="$20" />}
            onPress={closeAnd(() => void startGPSActivity({type}))}
          />
        )}
        {hasWorkouts && (
          <AddEntryButton
            label={t('activities.log_fitness_workout')}
            icon={<Icon name={getActivityIconName(type)} />}
            onPress={() => onLogFitnessWorkoutPress?.()}
          />
        )}
        <AddEntryButton
          label={t('activities.log_past_activity', {activityType: name})}
          onPress={closeAnd(() => navigation.navigate('LogActivityScreen', {type}))}
        />
        <AddEntryButton
          label={t('planner.schedule_activity', {activityType: name})}
          icon={<Icon name="ScheduleIcon" />}
          onPress={closeAnd(schedule)}
        />
      </YStack>
    </UncontrolledActionSheet>
  );
}
