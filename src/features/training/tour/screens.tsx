/*
 * Registers the tour's screen in the given stack if the `newTrainingTracker` feature is on. Its
 * code is loaded through a dynamic import, and without the feature the stack gets no such route.
 */
import {useCoachFeatures} from '@/core/profile/useProfile';
import {type AppStack, lazyScreen} from '@/shared/navigation';

const getTrainingSessionGuidedTourScreen = lazyScreen(
  async () => (await import('./TrainingSessionGuidedTourScreen')).TrainingSessionGuidedTourScreen,
);

export function useGuidedTourScreens({Stack}: {Stack: AppStack}) {
  const {newTrainingTracker} = useCoachFeatures();
  return (
    newTrainingTracker && (
      <Stack.Screen
        name="TrainingSessionGuidedTourScreen"
        getComponent={getTrainingSessionGuidedTourScreen}
        options={{headerShown: false, presentation: 'card'}}
      />
    )
  );
}
