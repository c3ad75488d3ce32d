import {useNavigation} from '@react-navigation/native';

import type {FoodDiaryScreenMeal_FoodDiaryEntryFragment as DiaryEntry} from '@/api/operations/food-diary/FoodDiaryScreen.generated';
import {getMealParams, getQuickAddValues} from '@/shared/nutrition';

import {type AddFood, getLoggedAmount} from '../foods/pickedFood';
import {useScannedFoodOpener} from './useBarcodeFood';

interface OpenerOptions {
  submitButtonText: string;
  onAddFood: AddFood;
  /** Replaces `onAddFood` for meals, where only the number of servings can be changed. */
  onServingsChosen: (servings: number) => void;
  isNameLocked?: boolean;
}

/** `open` opens the screen on which the amount of a logged food can be changed. Undefined if there is none. */
export function useLoggedFoodOpener(
  entry: DiaryEntry,
  {submitButtonText, onAddFood, onServingsChosen, isNameLocked}: OpenerOptions,
) {
  const navigation = useNavigation();
  const scannedFood = useScannedFoodOpener(entry, {submitButtonText, onAddFood});
  const {metadata} = entry;
  const title = entry.name ?? '';
  const logged = getLoggedAmount(entry);

  const getOpener = () => {
    switch (metadata?.__typename) {
      case 'VexiaIngredientMetadata': {
        const food = {title, id: metadata.id, amountOverride: logged, submitButtonText, onAddFood};
        return () => navigation.navigate('FoodDetailsScreen', food);
      }
      case 'OpenFoodFactsFoodMetadata': {
        const {barcode} = metadata;
        return barcode ? () => void scannedFood.open(barcode) : undefined;
      }
      case 'QuickAddMetadata': {
        const defaultValues = getQuickAddValues(entry);
        return () => navigation.navigate('QuickAddScreen', {onAddFood, submitButtonText, defaultValues, isNameLocked});
      }
      case 'VexiaMealMetadata': {
        const {mealId} = metadata;
        if (!mealId) return undefined;
        const meal = {...getMealParams({...metadata, mealId}), defaultValues: {servings: logged.amount}};
        return () => navigation.navigate('MealDetailsScreen', {...meal, submitButtonText, onAddFood: onServingsChosen});
      }
      default:
        return undefined;
    }
  };

  const opener = getOpener();
  const open = () => {
    // Ignore the second tap of a double tap, which may hit another row.
    if (navigation.isFocused()) opener?.();
  };
  return {open: opener && open, isOpening: scannedFood.isOpening};
}
