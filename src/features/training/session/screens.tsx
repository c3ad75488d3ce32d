/*
 * Registers the session player and its circuit screen in the app's stack, each loaded through a
 * dynamic import when its component is first requested.
 */
import {useCoachFeatures} from '@/core/profile/useProfile';
import {type AppStack, lazyScreen} from '@/shared/navigation';

export const getTrainingSessionScreen = lazyScreen(
  async () => (await import('./TrainingSessionScreen')).TrainingSessionScreen,
);
const getTrainingSessionCircuitScreen = lazyScreen(
  async () => (await import('../circuit/TrainingSessionCircuitScreen')).TrainingSessionCircuitScreen,
);

export function useSessionScreens({Stack}: {Stack: AppStack}) {
  // Without this feature neither route exists in the stack, so callers must not navigate to them.
  const {newTrainingTracker} = useCoachFeatures();
  return (
    newTrainingTracker && (
      <>
        <Stack.Screen
          name="TrainingSessionScreen"
          getComponent={getTrainingSessionScreen}
          options={{headerShown: false, presentation: 'card'}}
        />
        <Stack.Screen
          name="TrainingSessionCircuitScreen"
          getComponent={getTrainingSessionCircuitScreen}
          options={{headerShown: false, presentation: 'modal'}}
        />
      </>
    )
  );
}
