/*
 * Starts logging a meal in three steps: the button opens a sheet with the meal types, the choice
 * opens a second meal screen in adding mode, and that screen's callback logs the entered servings.
 */
import {StackActions, useNavigation} from '@react-navigation/native';
import {useRef} from 'react';

import type {MealDetailsScreen_MealFragment} from '@/api/operations/nutrition/MealDetails.generated';
import {FoodDiaryFoodSource, type FoodDiaryMealType} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import type {UncontrolledActionSheetHandle} from '@/shared/action-sheet';
import {getMealParams, type MealLink} from '@/shared/nutrition';
import {Button} from '@/ui';

import {useLogMeal} from '../log/useLogMeal';
import {LogMealBottomSheet} from '../LogMealBottomSheet';

interface MealDetailsScreenLogMealButtonProps extends Omit<MealLink, 'mealId'> {
  meal: Pick<MealDetailsScreen_MealFragment, 'id' | 'name' | 'nutrients'>;
  /** For one serving. */
  mealKcal: number;
}

/** Logs the meal for today, after asking for the meal type and the number of servings. */
export function MealDetailsScreenLogMealButton({
  meal,
  mealGroupId,
  mealPlanId,
  mealKcal,
}: MealDetailsScreenLogMealButtonProps) {
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'food_diary'});
  const sheet = useRef<UncontrolledActionSheetHandle>(null);
  // The loading state is looked up by the food's name, so the button passes the same name that is
  // logged.
  const {logMeal, isLogging} = useLogMeal();

  const mealLink = getMealParams({mealId: meal.id, mealGroupId, mealPlanId});
  // The energy is for one serving. The number of servings goes to `logMeal` separately.
  const food = {
    name: meal.name ?? '',
    kcal: mealKcal,
    nutrients: meal.nutrients,
    foodSource: FoodDiaryFoodSource.VexiaMeal,
    metadata: mealLink,
  };
  // `push` is needed because this is already a `MealDetailsScreen`: `navigate` could reuse it and
  // turn it into the servings form. The callback keeps the chosen meal type, so the new screen
  // just has to report the servings.
  const askForServings = (mealType: FoodDiaryMealType) => {
    const onAddFood = (servings: number) => void logMeal(mealType, food, servings);
    navigation.dispatch(StackActions.push('MealDetailsScreen', {...mealLink, onAddFood}));
  };

  return (
    <>
      <Button text={t('add_to_food_diary')} loading={isLogging(food.name)} onPress={() => sheet.current?.expand()} />
      <LogMealBottomSheet ref={sheet} pageOrScreen="MealDetailsScreen" onMealItemPress={askForServings} />
    </>
  );
}
