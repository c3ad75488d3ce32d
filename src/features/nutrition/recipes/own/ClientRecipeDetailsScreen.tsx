/*
 * Loads one of the client's own recipes and displays its photo, macros, ingredients and note. The
 * outer component decides between the recipe, an error and the not-found screen, so the inner ones
 * can rely on a loaded recipe. From there the recipe object is handed on: to the form for editing,
 * to the planner by its name, and to the food diary as one serving.
 */
import {useNavigation} from '@react-navigation/native';
import {useRef, useState} from 'react';

import {ClientPlannerTaskCategory, FoodDiaryFoodSource, type FoodDiaryMealType} from '@/api/schemaTypes.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import type {UncontrolledActionSheetHandle} from '@/shared/action-sheet';
import {NotFoundScreen} from '@/shared/errors';
import {useParams} from '@/shared/navigation';
import {completeMacros, useFoodAmountTranslation} from '@/shared/nutrition';
import {QueryContent, StatusBar} from '@/shared/screen';
import {hasLoadFailed} from '@/shared/widgets';
import {ActionSheet, Button, IconButton, Stack, Text, YStack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';
import {useFooterButtonInset} from '@/ui/inputs/useFooterButtonInset';

import {useLogMeal} from '../../meals/log/useLogMeal';
import {LogMealBottomSheet} from '../../meals/LogMealBottomSheet';
import {MacrosChart} from '../../meals/nutrients/MacrosChart';
import {MealDetailsHeaderImageScrollView} from '../../meals/page/MealDetailsHeaderImageScrollView';
import {MealDetailsNote} from '../../meals/page/MealDetailsNote';
import {MealDetailsTable} from '../../meals/page/MealDetailsTable';
import type {Recipe} from './recipeItems';
import {useRecipeDetails} from './useClientRecipes';
import {useRecipeDeleteMutation} from './useRecipeMutations';

export function ClientRecipeDetailsScreen() {
  const {recipeId} = useParams('ClientRecipeDetailsScreen');
  const query = useRecipeDetails(recipeId);
  // The not-found screen is passed as long as the data holds no recipe. A recipe that `select`
  // withholds because a part of it failed to load is still in the data, so it leads to an error
  // that can be retried and not to "not found".
  return (
    <QueryContent
      errorVariant="meal"
      query={query}
      // Don't display a recipe without its ingredients: editing it would delete them.
      select={({me}) => {
        const recipe = me?.profile?.clientRecipe;
        // The `&&` yields a missing value as soon as either field is null, so the failure of one
        // of them is enough to withhold the recipe.
        return hasLoadFailed(query, recipe?.items && recipe.nutrients) ? undefined : recipe;
      }}
      module="ClientRecipeDetailsScreen"
      whenMissing={query.data?.me?.profile?.clientRecipe ? undefined : <NotFoundScreen />}
    >
      {recipe => <RecipeDetails recipe={recipe} />}
    </QueryContent>
  );
}

/**
 * Expects a recipe whose items and nutrients have loaded. Name, calories, amounts and labels may
 * still be null and fall back to an empty text or 0; the note is left out without a description.
 * The log button appears only for clients with the food diary enabled.
 */
function RecipeDetails({recipe}: {recipe: Recipe}) {
  const {t} = useMobileTranslation({keyPrefix: 'client_recipes'});
  const {translateAmount} = useFoodAmountTranslation();
  const {isFoodDiaryEnabled} = useProfile();
  // Shared between the view around the title, which reports when its display changes, and the
  // scroll view, which gets the value for its header.
  const [headerTextVisible, setHeaderTextVisible] = useState(true);
  const name = recipe.name ?? '';
  const macros = completeMacros(recipe.nutrients);
  // Rounded before it goes into the chart's key, so a change from 240.2 to 240.4 kcal doesn't
  // remount the chart.
  const calories = Math.round(recipe.kcal ?? 0);

  return (
    <YStack f={1} bg="$surfacePrimary">
      <StatusBar style="light" />
      <MealDetailsHeaderImageScrollView
        mealName={name}
        imageSource={recipe.image?.publicPath}
        headerTextVisible={headerTextVisible}
        rightComponent={<HeaderButtons recipe={recipe} />}
      >
        <MealDetailsHeaderImageScrollView.Container>
          <MealDetailsHeaderImageScrollView.TriggeringView onDisplayChange={setHeaderTextVisible}>
            <Text variant="title1" accessibilityRole="header">
              {name}
            </Text>
          </MealDetailsHeaderImageScrollView.TriggeringView>
          {/* The chart calculates the shares only once, so remount it when the values change. */}
          <MacrosChart
            key={JSON.stringify([macros, calories])}
            macros={macros}
            calories={calories}
            showServingsNote={false}
          />
          <Text variant="title2" accessibilityRole="header">
            {t('ingredients')}
          </Text>
          <MealDetailsTable
            rows={(recipe.items ?? []).map(item => ({
              label: item.name ?? '',
              value: translateAmount(item.amount ?? 0, item.unitLabel),
            }))}
          />
          {recipe.description && <MealDetailsNote title={t('note')} description={recipe.description} />}
        </MealDetailsHeaderImageScrollView.Container>
      </MealDetailsHeaderImageScrollView>
      {isFoodDiaryEnabled && <LogButton recipe={recipe} />}
    </YStack>
  );
}

function HeaderButtons({recipe}: {recipe: Recipe}) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const navigation = useNavigation();
  // Archiving is started from the menu, but its progress is displayed on the menu button, which
  // stays on the screen after the menu has closed.
  const {archiveRecipe, isArchiving} = useRecipeDeleteMutation(recipe.id);
  // The form gets the whole recipe as a route parameter and takes its initial values from it. An
  // incomplete recipe must therefore not get this far.
  const openMenu = () =>
    ActionSheet.show({
      actions: [
        {label: t('edit'), onPress: () => navigation.navigate('ClientRecipeFormScreen', {recipe})},
        {label: t('delete'), destructive: true, onPress: archiveRecipe},
      ],
    });
  // Prefills a new planner task of the meal category with the recipe's name. The task gets no
  // reference to the recipe itself.
  const plan = () =>
    navigation.navigate('PlannerTaskCreateScreen', {
      mode: 'create',
      category: ClientPlannerTaskCategory.Meal,
      title: recipe.name,
    });

  return (
    <>
      <IconButton
        variant="contained"
        icon="ScheduleIcon"
        hitSlop={20}
        onPress={plan}
        {...getAccessibilityProps('button', 'schedule')}
      />
      <IconButton
        variant="contained"
        icon="MoreIcon"
        hitSlop={20}
        loading={isArchiving}
        onPress={openMenu}
        {...getAccessibilityProps('button', 'more menu')}
      />
    </>
  );
}

/** Logs one serving for today, after asking for the meal type. */
function LogButton({recipe}: {recipe: Recipe}) {
  const {t} = useMobileTranslation({keyPrefix: 'client_recipes'});
  // The button only expands the sheet through this ref. Logging starts when a meal type is pressed
  // there, which calls `log`.
  const sheet = useRef<UncontrolledActionSheetHandle>(null);
  const bottom = useFooterButtonInset();
  const {logMeal, isLogging} = useLogMeal();

  const log = (mealType: FoodDiaryMealType) => {
    const {name, kcal, nutrients} = recipe;
    // The button asks `isLogging` for the recipe by its name, so keep the fallback for a missing
    // name the same in both places. Otherwise the button couldn't recognise its own recipe.
    const food = {name: name ?? '', kcal: kcal ?? 0, nutrients, foodSource: FoodDiaryFoodSource.ClientRecipe};
    // The calories and nutrients are those of the whole recipe and the count is 1, so a recipe of
    // 480 kcal is logged as one serving of 480 kcal.
    void logMeal(mealType, {...food, metadata: {}}, 1);
  };

  return (
    <Stack px="$16" pt="$12" pb={bottom}>
      <Button text={t('log')} loading={isLogging(recipe.name ?? '')} onPress={() => sheet.current?.expand()} />
      <LogMealBottomSheet ref={sheet} pageOrScreen="ClientRecipeDetailsScreen" onMealItemPress={log} />
    </Stack>
  );
}
