/*
 * Registers the NPS survey and the health assessment as modal screens, each loaded through a
 * dynamic import.
 */
import {type AppStack, lazyScreen} from '@/shared/navigation';

const getNpsSurveyScreen = lazyScreen(async () => (await import('./NpsSurveyScreen')).NpsSurveyScreen);
const getHealthAssessmentFormScreen = lazyScreen(
  async () => (await import('./HealthAssessmentFormScreen')).HealthAssessmentFormScreen,
);

/**
 * Uses no hooks itself, but has the same signature as the other screen functions that
 * `useOnboardingAndSurveyScreens` combines.
 */
export const useNpsSurveyScreens = ({Stack}: {Stack: AppStack}) => (
  <Stack.Screen name="NpsSurveyScreen" getComponent={getNpsSurveyScreen} options={{title: '', presentation: 'modal'}} />
);

export const useHealthAssessmentScreens = ({Stack}: {Stack: AppStack}) => (
  <Stack.Screen
    name="HealthAssessmentFormScreen"
    getComponent={getHealthAssessmentFormScreen}
    options={{title: '', presentation: 'modal'}}
  />
);
