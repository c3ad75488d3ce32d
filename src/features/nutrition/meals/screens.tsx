/*
 * Registers the meal screens as one group of the app's stack. Their modules are imported within
 * the functions given to `lazyScreen`, so loading this module doesn't load the screens.
 */
import {type AppStack, lazyScreen} from '@/shared/navigation';

const getMealDetailsScreen = lazyScreen(async () => (await import('./details/MealDetailsScreen')).MealDetailsScreen);
const getMealPlanIntroScreen = lazyScreen(
  async () => (await import('./intro/MealPlanIntroScreen')).MealPlanIntroScreen,
);
const getMealRatingScreen = lazyScreen(async () => (await import('./rating/MealRatingScreen')).MealRatingScreen);
const getMealsScreen = lazyScreen(async () => (await import('./MealsScreen')).MealsScreen);

/**
 * `getId` identifies a `MealsScreen` by its meal plan, so different plans are separate entries in
 * the stack. The intro takes its title from the route's name parameter. The rating screen keeps
 * the header, with an empty title, and sets its button and colour itself.
 */
export function useMealPlanScreens({Stack}: {Stack: AppStack}) {
  return (
    <Stack.Group screenOptions={{presentation: 'card'}}>
      <Stack.Screen
        name="MealsScreen"
        getComponent={getMealsScreen}
        getId={({params}) => params.mealPlanId}
        options={{headerShown: false, animation: 'slide_from_right'}}
      />
      <Stack.Screen
        name="MealPlanIntroScreen"
        getComponent={getMealPlanIntroScreen}
        options={({route}) => ({presentation: 'modal', headerVariant: 'secondary', title: route.params.name})}
      />
      <Stack.Screen
        name="MealDetailsScreen"
        getComponent={getMealDetailsScreen}
        options={{headerShown: false, animation: 'slide_from_right'}}
      />
      <Stack.Screen
        name="MealRatingScreen"
        getComponent={getMealRatingScreen}
        options={{title: '', animation: 'slide_from_right'}}
      />
    </Stack.Group>
  );
}
