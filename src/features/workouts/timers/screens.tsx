/*
 * Adds the timed exercise and the rest to a stack as modals without a header, and imports their
 * code only on demand.
 */
import {type AppStack, lazyScreen} from '@/shared/navigation';

const getTimedExerciseScreen = lazyScreen(
  async () => (await import('./ActivityScreenTimedExercise')).ActivityScreenTimedExercise,
);
const getRestScreen = lazyScreen(async () => (await import('./RestAfterExerciseScreen')).RestAfterExerciseScreen);

const options = {headerShown: false, presentation: 'modal', animation: 'slide_from_bottom'} as const;

/**
 * Called as a function, not rendered as a component: a navigator accepts only screens, groups and
 * fragments as children.
 */
export const useWorkoutTimerScreens = ({Stack}: {Stack: AppStack}) => (
  <>
    <Stack.Screen name="TimedExerciseScreen" getComponent={getTimedExerciseScreen} options={options} />
    <Stack.Screen name="RestAfterExerciseScreen" getComponent={getRestScreen} options={options} />
  </>
);
