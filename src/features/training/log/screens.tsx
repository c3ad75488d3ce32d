/*
 * Registers the feedback and history screens of a logged training session in the app's navigator.
 * The caller hands in its stack and places the returned elements inside it, and a feature flag
 * decides whether the routes exist at all.
 */
import {useCoachFeatures} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';

/**
 * Defined at module level, so the getter stays the same between renders. The import runs inside
 * the callback and thus not at startup.
 */
const getTrainingSessionFeedbackScreen = lazyScreen(
  async () => (await import('./TrainingSessionFeedbackScreen')).TrainingSessionFeedbackScreen,
);
const getTrainingSessionHistoryScreen = lazyScreen(
  async () => (await import('./TrainingSessionHistoryScreen')).TrainingSessionHistoryScreen,
);

export function useSessionLogScreens({Stack}: {Stack: AppStack}) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {newTrainingTracker} = useCoachFeatures();
  // When the flag is off, its falsy value is returned and no route is registered.
  return (
    newTrainingTracker && (
      <>
        <Stack.Screen
          name="TrainingSessionFeedbackScreen"
          getComponent={getTrainingSessionFeedbackScreen}
          options={{title: t('session_feedback'), headerVariant: 'secondary', presentation: 'card'}}
        />
        <Stack.Screen
          name="TrainingSessionHistoryScreen"
          getComponent={getTrainingSessionHistoryScreen}
          options={{title: '', headerVariant: 'secondary', presentation: 'card', animation: 'slide_from_right'}}
        />
      </>
    )
  );
}
