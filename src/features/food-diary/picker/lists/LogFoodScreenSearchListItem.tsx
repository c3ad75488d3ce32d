/*
 * Shows a found food as a row with its serving and calories. The plus button adds the food at
 * once; a press on the row opens a details screen chosen by the type of the metadata, with a
 * callback that leads to handleAddNewFood.
 */
import {useNavigation} from '@react-navigation/native';

import type {LogFoodScreenSearchListItem_FoodDiaryFoodFragment as FoundFood} from '@/api/operations/food-diary/LogFood.generated';
import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {getMealParams} from '@/shared/nutrition';

import {type AddFood, getServing, pickFoundFood, pickFoundMeal} from '../../foods/pickedFood';
import {FoodRow} from './FoodRow';

interface LogFoodScreenSearchListItemProps {
  food: FoundFood;
  handleAddNewFood: AddFood;
}

export function LogFoodScreenSearchListItem({food, handleAddNewFood}: LogFoodScreenSearchListItemProps) {
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'food_diary'});
  const {metadata} = food;

  // Returns undefined for other foods, whose rows then have no press action.
  const getOpener = () => {
    if (metadata?.__typename === 'VexiaIngredientMetadata') {
      const {id} = metadata;
      return () => navigation.navigate('FoodDetailsScreen', {title: food.name ?? '', id, onAddFood: handleAddNewFood});
    }
    if (metadata?.__typename === 'VexiaMealMetadata' && metadata.mealId) {
      // Repeats mealId because the check above narrows that property, not the type of the whole
      // metadata object.
      const meal = getMealParams({...metadata, mealId: metadata.mealId});
      const onAddFood = (servings: number) => handleAddNewFood(...pickFoundMeal(food, servings));
      return () => navigation.navigate('MealDetailsScreen', {...meal, onAddFood});
    }
    return undefined;
  };

  const serving = getServing(food);
  const grams = food.gramsPerServing
    ? ` (${formatLocaleNumber(food.gramsPerServing, {maximumFractionDigits: 1})} g)`
    : '';
  // A serving of 30 grams reads "1 serving (30 g)". A food without a serving reads "100 g" and
  // takes kcalPer100g.
  const amount = serving ? `${serving.servingSize}${grams}` : '100 g';
  const kcal = t('kcal', {count: Math.round(serving?.kcal ?? food.kcalPer100g ?? 0)});
  return (
    <FoodRow
      name={food.name ?? ''}
      amount={`${amount} - ${kcal}`}
      image={food.image}
      onAdd={() => handleAddNewFood(...pickFoundFood(food))}
      onOpen={getOpener()}
    />
  );
}
