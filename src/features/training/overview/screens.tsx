/*
 * Adds the session overview to the app's stack, and the tracker settings if the coach has the new
 * player. Each screen's module is imported dynamically through `lazyScreen`, so it isn't loaded
 * along with this one. The overview has its own back button, which reports that the session was
 * closed before it goes back.
 */
import {useNavigation} from '@react-navigation/native';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';
import {IconButton} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';

const getTrainingSessionOverviewScreen = lazyScreen(
  async () => (await import('./TrainingSessionOverviewScreen')).TrainingSessionOverviewScreen,
);
const getTrainingTrackerSettingsScreen = lazyScreen(
  async () => (await import('./TrainingTrackerSettingsScreen')).TrainingTrackerSettingsScreen,
);

/** The overview is for all clients, as it opens either player. The settings are only for the new one. */
export function useSessionOverviewScreens({Stack}: {Stack: AppStack}) {
  // This is a hook that returns a fragment, because a navigator accepts only screens, groups and
  // fragments as direct children; a wrapping component would be rejected.
  const {t} = useMobileTranslation();
  const {newTrainingTracker} = useCoachFeatures();
  return (
    <>
      <Stack.Screen
        name="TrainingSessionOverviewScreen"
        getComponent={getTrainingSessionOverviewScreen}
        options={{
          title: t('workouts.session_title'),
          headerVariant: 'secondary',
          presentation: 'card',
          animation: 'slide_from_right',
          // The button calls hooks, so it is rendered as a component of its own.
          headerLeft: () => <LeaveOverviewButton />,
        }}
      />
      {newTrainingTracker && (
        <Stack.Screen
          name="TrainingTrackerSettingsScreen"
          getComponent={getTrainingTrackerSettingsScreen}
          options={{
            title: t('training_tracker_settings.training_settings'),
            headerVariant: 'primary',
            presentation: 'card',
          }}
        />
      )}
    </>
  );
}

function LeaveOverviewButton() {
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const leave = () => {
    trackEvent({
      feature: 'WorkoutPlan',
      action: 'WorkoutSessionClosed',
      pageOrScreen: 'WorkoutSessionOverviewPage',
    });
    navigation.goBack();
  };
  return <IconButton icon="ChevronLeftIcon" ml="$8" onPress={leave} {...getAccessibilityProps('button', 'back')} />;
}
