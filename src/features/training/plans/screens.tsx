/*
 * Registers the plan screens with the app's stack. Each screen sits behind a dynamic import, so
 * its module isn't loaded together with this one. Both hooks return elements and are meant to be
 * called, not rendered, because a navigator accepts only screens, groups and fragments as
 * children. A shared plan's title comes from its route parameters, so callers must pass it. The
 * screen of a client's own plan hides the header and uses the plan's id as its route id, which
 * keeps different plans apart.
 */
import {useMobileTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';

const getTrainingScreen = lazyScreen(async () => (await import('./TrainingScreen')).TrainingScreen);
const getSharedWorkoutPlanSessionsScreen = lazyScreen(
  async () => (await import('./SharedWorkoutPlanSessionsScreen')).SharedWorkoutPlanSessionsScreen,
);
const getWorkoutSessionListScreen = lazyScreen(
  async () => (await import('./WorkoutSessionListScreen')).WorkoutSessionListScreen,
);

/** Plans that all clients of the product share. */
export function useSharedWorkoutPlanScreens({Stack}: {Stack: AppStack}) {
  const {t} = useMobileTranslation();
  return (
    <>
      <Stack.Screen
        name="TrainingScreen"
        getComponent={getTrainingScreen}
        options={{title: t('training.label'), headerVariant: 'primary', presentation: 'card'}}
      />
      <Stack.Screen
        name="SharedWorkoutPlanSessionsScreen"
        getComponent={getSharedWorkoutPlanSessionsScreen}
        options={({route}) => ({
          title: route.params.sharedWorkoutPlanTitle,
          headerVariant: 'secondary',
          presentation: 'card',
          animation: 'slide_from_right',
        })}
      />
    </>
  );
}

/** Plans that the coach wrote for this client. */
export const useWorkoutPlanScreens = ({Stack}: {Stack: AppStack}) => (
  <Stack.Screen
    name="WorkoutSessionListScreen"
    getComponent={getWorkoutSessionListScreen}
    getId={({params}) => params.workoutPlanId}
    options={{headerShown: false, presentation: 'card', animation: 'slide_from_right'}}
  />
);
