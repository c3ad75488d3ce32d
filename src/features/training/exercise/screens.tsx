/*
 * Adds the exercise info screen to a stack as a modal, with its module behind a dynamic import.
 */
import {type AppStack, lazyScreen} from '@/shared/navigation';

const getExerciseInfoScreen = lazyScreen(async () => (await import('./ExerciseInfoScreen')).ExerciseInfoScreen);

export const useExerciseScreens = ({Stack}: {Stack: AppStack}) => (
  <Stack.Screen
    name="ExerciseInfoScreen"
    getComponent={getExerciseInfoScreen}
    options={{headerVariant: 'transparent-close', presentation: 'modal'}}
  />
);
