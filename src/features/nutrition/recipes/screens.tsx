/*
 * Registers the recipe screens in the app's navigation stack, with their titles, headers and
 * transitions. Each screen's module sits behind a dynamic import, so evaluating this module
 * doesn't load the screens themselves. The hook reads translations and theme on render and returns
 * one group, whose options apply wherever a screen sets none of its own.
 */
import {useMobileTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';
import {useTheme} from '@/ui';

/**
 * The getters are created once, outside the hook, so getComponent receives the same function on
 * every render.
 */
const getCalorieIntakeScreen = lazyScreen(
  async () => (await import('./calorie-intake/CalorieIntakeScreen')).CalorieIntakeScreen,
);
const getClientRecipeDetailsScreen = lazyScreen(
  async () => (await import('./own/ClientRecipeDetailsScreen')).ClientRecipeDetailsScreen,
);
const getClientRecipeFormScreen = lazyScreen(
  async () => (await import('./own/ClientRecipeFormScreen')).ClientRecipeFormScreen,
);
const getClientRecipesScreen = lazyScreen(async () => (await import('./own/ClientRecipesScreen')).ClientRecipesScreen);
const getCreateRecipeAddIngredientsScreen = lazyScreen(
  async () => (await import('./own/CreateRecipeAddIngredientsScreen')).CreateRecipeAddIngredientsScreen,
);
const getMealsFavoritesScreen = lazyScreen(
  async () => (await import('./favorites/MealsFavoritesScreen')).MealsFavoritesScreen,
);
const getRecipeBookScreen = lazyScreen(async () => (await import('./book/RecipeBookScreen')).RecipeBookScreen);

/**
 * This is a hook that returns elements and not a component, because React Navigation accepts only
 * screens, groups and fragments as a navigator's children. Call it while rendering the navigator
 * and place the result inside; wrapped in a component of its own, the group would be rejected.
 */
export function useRecipeBookScreens({Stack}: {Stack: AppStack}) {
  const {t} = useMobileTranslation();
  const {surfaceSecondary} = useTheme().color;
  // The header has the same background as the page.
  const pageHeader = {
    headerVariant: 'secondary',
    headerStyle: {backgroundColor: surfaceSecondary.val},
    headerShadowVisible: false,
    animation: 'slide_from_right',
  } as const;
  // Screens open as cards unless they say otherwise: the form's own options win and make it a
  // modal. Its title depends on the route, where a recipe in the params means editing and missing
  // params mean creating.
  return (
    <Stack.Group screenOptions={{presentation: 'card'}}>
      <Stack.Screen
        name="RecipeBookScreen"
        getComponent={getRecipeBookScreen}
        options={{...pageHeader, title: t('recipe_book.recipe_book')}}
      />
      <Stack.Screen
        name="MealsFavoritesScreen"
        getComponent={getMealsFavoritesScreen}
        options={{...pageHeader, title: t('dynamic_meal_plans.favorite_meals_screen.favorite_meals')}}
      />
      <Stack.Screen
        name="ClientRecipesScreen"
        getComponent={getClientRecipesScreen}
        options={{...pageHeader, title: t('client_recipes.title')}}
      />
      <Stack.Screen
        name="ClientRecipeDetailsScreen"
        getComponent={getClientRecipeDetailsScreen}
        options={{headerShown: false, animation: 'slide_from_right'}}
      />
      <Stack.Screen
        name="ClientRecipeFormScreen"
        getComponent={getClientRecipeFormScreen}
        options={({route}) => ({
          presentation: 'modal',
          headerVariant: 'primary',
          title: t(route.params?.recipe ? 'client_recipes.edit' : 'client_recipes.create'),
        })}
      />
      <Stack.Screen
        name="CreateRecipeAddIngredientsScreen"
        getComponent={getCreateRecipeAddIngredientsScreen}
        options={{headerShown: false, animation: 'slide_from_right'}}
      />
      <Stack.Screen
        name="CalorieIntakeScreen"
        getComponent={getCalorieIntakeScreen}
        options={{headerVariant: 'primary', title: t('nutrition.calorie_intake.title')}}
      />
    </Stack.Group>
  );
}
