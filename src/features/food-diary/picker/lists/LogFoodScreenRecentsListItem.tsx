import {useNavigation} from '@react-navigation/native';
import {useRef, useState} from 'react';

import type {LogFoodScreenRecentsListItem_FoodDiaryEntryFragment as RecentFood} from '@/api/operations/food-diary/LogFood.generated';
import {useMobileTranslation} from '@/i18n';
import {useFoodAmountTranslation} from '@/shared/nutrition';

import {getScannedFoodEditorParams} from '../../editor/scannedFoodEditor';
import {useBarcodeFood} from '../../editor/useBarcodeFood';
import {type AddFood, getLoggedAmount, pickLoggedFood} from '../../foods/pickedFood';
import {getQuickAddValues} from '../../foods/quickAdd';
import {FoodRow} from './FoodRow';
import {getMealParams} from './mealParams';

interface LogFoodScreenRecentsListItemProps {
  entry: RecentFood;
  handleAddNewFood: AddFood;
}

export function LogFoodScreenRecentsListItem({entry, handleAddNewFood}: LogFoodScreenRecentsListItemProps) {
  const {translateFoodAmount} = useFoodAmountTranslation();
  const {amount, amountUnit} = getLoggedAmount(entry);
  const {isLoading, open} = useRecentFoodOpener(entry, handleAddNewFood);
  return (
    <FoodRow
      name={entry.name ?? ''}
      amount={translateFoodAmount(amount, amountUnit, entry.kcal ?? 0)}
      image={entry.image}
      isLoading={isLoading}
      onAdd={() => handleAddNewFood(...pickLoggedFood(entry))}
      onOpen={open}
    />
  );
}

/** The screen on which this kind of food can be changed before it is picked, if there is one. */
function useRecentFoodOpener(entry: RecentFood, handleAddNewFood: AddFood) {
  const navigation = useNavigation();
  const scannedFood = useScannedFoodOpener(entry, handleAddNewFood);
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
        const meal = getMealParams(metadata);
        const onAddFood = (servings: number) => handleAddNewFood(...pickLoggedFood(entry, servings));
        const defaultValues = {servings: logged.amount};
        return meal && (() => navigation.navigate('MealDetailsScreen', {...meal, defaultValues, onAddFood}));
      }
      default:
        return undefined;
    }
  };
  return {isLoading: scannedFood.isLoading, open: getOpener()};
}

/** Looks a scanned product up again. When there is none any more, nothing opens. */
function useScannedFoodOpener(entry: RecentFood, handleAddNewFood: AddFood) {
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {fetchFood} = useBarcodeFood();
  const isUnderWay = useRef(false);
  // The list uses its rows for other entries while it scrolls.
  const [awaited, setAwaited] = useState<string>();

  const open = async (barcode: string) => {
    if (isUnderWay.current) return;
    isUnderWay.current = true;
    setAwaited(entry.id);
    const food = await fetchFood(barcode);
    isUnderWay.current = false;
    setAwaited(undefined);
    // The user may have gone on.
    if (!food || !navigation.isFocused()) return;
    const options = {
      title: entry.name ?? food.name,
      submitButtonText: t('add'),
      logged: getLoggedAmount(entry),
      onAddFood: handleAddNewFood,
    };
    navigation.navigate('IngredientEditorScreen', getScannedFoodEditorParams(food, options));
  };
  return {isLoading: awaited === entry.id, open};
}
