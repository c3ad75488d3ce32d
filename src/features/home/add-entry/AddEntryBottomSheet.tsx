/*
 * Shows a bottom sheet with the things a client can record or start, from a check-in to a GPS
 * activity. The parent opens it through the ref, and the props decide which of the optional rows
 * appear. Most rows close the sheet and then navigate, start tracking or call the parent's
 * handler. The workout row leaves the closing to its handler.
 */
import {useNavigation} from '@react-navigation/native';
import type {Ref} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useNavigationScreen} from '@/core/analytics/useNavigationScreen';
import {useProfile} from '@/core/profile/useProfile';
import {useStartGPSActivity} from '@/features/activities/tracking/useStartGPSActivity';
import {useMobileTranslation} from '@/i18n';
import {AddEntryButton, UncontrolledActionSheet, type UncontrolledActionSheetHandle} from '@/shared/action-sheet';
import {getActivityIconName} from '@/shared/tracking/activityIcons';
import {GPS_TRACKING_ACTIVITIES} from '@/shared/tracking/trackableActivities';
import {Icon, Stack, Text} from '@/ui';
import {useCombinedRefs} from '@/ui/inputs/useCombinedRefs';
import {useScreenBottomPadding} from '@/ui/inputs/useScreenBottomPadding';

interface AddEntryBottomSheetProps {
  ref?: Ref<UncontrolledActionSheetHandle>;
  /**
   * Shown unless the parent passes false. The other optional rows are hidden by default.
   */
  showCheckinOption?: boolean;
  /**
   * Decides alone whether the workout row appears, so set it together with
   * onLogFitnessWorkoutPress.
   */
  hasWorkoutPlans?: boolean;
  /** Must open the next sheet, which replaces this one. */
  onLogFitnessWorkoutPress?: () => void;
  /**
   * Called after the sheet has been told to close, so the handler doesn't need to do that.
   */
  onScheduleTaskPress?: () => void;
  /**
   * The row also requires that the food diary is enabled in the client's profile.
   */
  onLogFoodPress?: () => void;
}

/** Rows without a handler are hidden. */
export function AddEntryBottomSheet({
  ref,
  showCheckinOption = true,
  hasWorkoutPlans = false,
  onLogFitnessWorkoutPress,
  onScheduleTaskPress,
  onLogFoodPress,
}: AddEntryBottomSheetProps) {
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const {pageOrScreen} = useNavigationScreen();
  const {isFoodDiaryEnabled} = useProfile();
  const navigation = useNavigation();
  const startGPSActivity = useStartGPSActivity();
  const padding = useScreenBottomPadding();

  // The component needs the handle itself to close the sheet, even if the parent passes no ref.
  const sheet = useCombinedRefs(ref);
  // Returns a press handler instead of running the action. Closing comes first, so that the sheet
  // doesn't stay open over the screen that the action leads to.
  const closeAnd = (action: () => void) => () => {
    sheet.current?.close();
    action();
  };

  // pageOrScreen was read while rendering, so the event names the screen that holds the sheet, not
  // the check-in screen opened next.
  const addCheckIn = () => {
    trackEvent({feature: 'CheckIn', action: 'AddCheckInPressed', pageOrScreen, source: 'BottomSheet'});
    navigation.navigate('CheckInScreen');
  };

  // The GPS rows come from the list of trackable activities, so a new type there needs a
  // translation under "activities" and an icon. Their promise is discarded: the sheet closes
  // without waiting for tracking to start.
  return (
    <UncontrolledActionSheet ref={sheet}>
      <Stack {...padding}>
        {showCheckinOption && (
          <AddEntryButton
            testID="AddMeasurementButton"
            py={10}
            label={t('activities.add_check_in')}
            onPress={closeAnd(addCheckIn)}
          />
        )}
        <Text variant="caption1" m="$8" accessibilityRole="header">
          {t('activities.start_activity')}
        </Text>
        {GPS_TRACKING_ACTIVITIES.map(type => (
          <AddEntryButton
            key={type}
            py={10}
            label={t(`activities.${type}`)}
            icon={<Icon name={getActivityIconName(type)} size="$20" />}
            onPress={closeAnd(() => void startGPSActivity({type}))}
          />
        ))}
        {hasWorkoutPlans && (
          <AddEntryButton
            py={10}
            label={t('activities.log_fitness_workout')}
            icon={<Icon name="FitnessWorkoutIcon" />}
            onPress={() => onLogFitnessWorkoutPress?.()}
          />
        )}
        <AddEntryButton
          py={10}
          label={t('activities.log_other_activity')}
          onPress={closeAnd(() => navigation.navigate('AddActivityScreen'))}
        />
        {onScheduleTaskPress && (
          <AddEntryButton
            py={10}
            label={t('planner.schedule_task')}
            icon={<Icon name="ScheduleIcon" />}
            onPress={closeAnd(onScheduleTaskPress)}
          />
        )}
        {onLogFoodPress && isFoodDiaryEnabled && (
          <AddEntryButton
            py={10}
            label={t('food_diary.log_food')}
            icon={<Icon name="LogFoodIcon" />}
            onPress={closeAnd(onLogFoodPress)}
          />
        )}
      </Stack>
    </UncontrolledActionSheet>
  );
}
