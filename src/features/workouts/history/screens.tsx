/*
 * Registers the history list and the page of a single session with the navigator passed in. Each
 * component sits behind a dynamic import, so its module is loaded when the getter's function runs
 * and not along with this one.
 */
import {useCoachFeatures} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';

const getHistoryScreen = lazyScreen(async () => (await import('./list/WorkoutHistoryScreen')).WorkoutHistoryScreen);
const getSessionScreen = lazyScreen(
  async () => (await import('./session/WorkoutHistorySessionScreen')).WorkoutHistorySessionScreen,
);

export function useWorkoutHistoryScreens({Stack}: {Stack: AppStack}) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts.progress_history'});
  // The new session layout puts its title and menu button into the navigator's header, so that
  // header is shown for it. The old layout brings its own top bar, and a second one would appear
  // above it.
  const {newTrainingTracker} = useCoachFeatures();
  return (
    <>
      <Stack.Screen
        name="WorkoutHistoryScreen"
        getComponent={getHistoryScreen}
        options={{
          title: t('title'),
          headerVariant: 'secondary',
          presentation: 'card',
          animation: 'slide_from_right',
          // The way back leads to the first screen. A swipe from the edge would take this one alone.
          gestureEnabled: false,
        }}
      />
      <Stack.Screen
        name="WorkoutHistorySessionScreen"
        getComponent={getSessionScreen}
        options={{
          title: '',
          headerVariant: 'secondary',
          headerShown: newTrainingTracker,
          presentation: 'card',
          animation: 'slide_from_right',
        }}
      />
    </>
  );
}
