/*
 * Registers goal creation as a modal screen without a title, and imports its code through
 * `lazyScreen` instead of together with this module.
 */
import {type AppStack, lazyScreen} from '@/shared/navigation';

const getGoalCreationScreen = lazyScreen(
  async () => (await import('./creation/GoalCreationScreen')).GoalCreationScreen,
);

export function useTrackingGoalsScreens({Stack}: {Stack: AppStack}) {
  return (
    <Stack.Screen
      name="GoalCreationScreen"
      getComponent={getGoalCreationScreen}
      options={{title: '', headerVariant: 'secondary', presentation: 'modal', headerShadowVisible: false}}
    />
  );
}
