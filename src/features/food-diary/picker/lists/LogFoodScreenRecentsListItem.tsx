import {useNavigation} from '@react-navigation/native';

import type {LogFoodScreenRecentsListItem_FoodDiaryEntryFragment as RecentFood} from '@/api/operations/food-diary/LogFood.generated';
import {useMobileTranslation} from '@/i18n';
import {getMealParams, getQuickAddValues, useFoodAmountTranslation} from '@/shared/nutrition';

import {useScannedFoodOpener} from '../../editor/useBarcodeFood';
import {type AddFood, getLoggedAmount, pickLoggedFood} from '../../foods/pickedFood';
import {FoodRow} from './FoodRow';

interface LogFoodScreenRecentsListItemProps {
  entry: RecentFood;
  handleAddNewFood: AddFood;
}

export function LogFoodScreenRecentsListItem({entry, handleAddNewFood}: LogFoodScreenRecentsListItemProps) {
  const {translateFoodAmount} = useFoodAmountTranslation();
  const {amount, amountUnit} = getLoggedAmount(entry);
  const {isOpening, open} = useRecentFoodOpener(entry, handleAddNewFood);
  return (
    <FoodRow
      name={entry.name ?? ''}
      amount={translateFoodAmount(amount, amountUnit, entry.kcal ?? 0)}
      image={entry.image}
      isLoading={isOpening}
      onAdd={() => handleAddNewFood(...pickLoggedFood(entry))}
      onOpen={open}
    />
  );
}

/** The screen on which this kind of food can be changed before it is picked, if there is one. */
function useRecentFoodOpener(entry: RecentFood, handleAddNewFood: AddFood) {
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const scannedFood = useScannedFoodOpener(entry, {submitButtonText: t('add'), onAddFood: handleAddNewFood});
  const {metadata} = entry;
  const title = entry.name ?? '';
  const logged = getLoggedAmount(entry);

  const getOpener = () => {
    switch (metadata?.__typename) {
      case 'VexiaIngredientMetadata': {
        const {id} = metadata;
        return () =>
          navigation.navigate('FoodDetailsScreen', {title, id, amountOverride: logged, onAddFood: handleAddNewFood});
      }
      case 'OpenFoodFactsFoodMetadata': {
        const {barcode} = metadata;
        return barcode ? () => void scannedFood.open(barcode) : undefined;
      }
      case 'QuickAddMetadata':
        return () =>
          navigation.navigate('QuickAddScreen', {onAddFood: handleAddNewFood, defaultValues: getQuickAddValues(entry)});
      case 'VexiaMealMetadata': {
        const {mealId} = metadata;
        if (!mealId) return undefined;
        const meal = getMealParams({...metadata, mealId});
        const onAddFood = (servings: number) => handleAddNewFood(...pickLoggedFood(entry, servings));
        const defaultValues = {servings: logged.amount};
        return () => navigation.navigate('MealDetailsScreen', {...meal, defaultValues, onAddFood});
      }
      default:
        return undefined;
    }
  };
  return {isOpening: scannedFood.isOpening, open: getOpener()};
}
