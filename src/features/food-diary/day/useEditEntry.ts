import {StackActions, useNavigation} from '@react-navigation/native';
import {useRef, useState} from 'react';

import type {FoodDiaryScreenMeal_FoodDiaryEntryFragment as DiaryEntry} from '@/api/operations/food-diary/FoodDiaryScreen.generated';
import {useIsOpen} from '@/core/react/useIsOpen';
import {useMobileTranslation} from '@/i18n';
import {calculateTotalNutrientsFromExistingEntry} from '@/shared/nutrition';

import {getScannedFoodEditorParams} from '../editor/scannedFoodEditor';
import {useBarcodeFood} from '../editor/useBarcodeFood';
import {type AddFood, getLoggedAmount} from '../foods/pickedFood';
import {getQuickAddValues} from '../foods/quickAdd';
import type {UpdateEntry} from './useChangeEntries';

/** `edit` opens the screen on which this kind of food is changed; nothing where there is none. */
export function useEditEntry(entry: DiaryEntry, onUpdate: UpdateEntry) {
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {isLookingUp, lookUp} = useLookUp();

  const {id, metadata} = entry;
  const title = entry.name ?? '';
  const logged = getLoggedAmount(entry);
  const submitButtonText = t('save');
  const onAddFood: AddFood = ({kcalForAmount: kcal, macrosForAmount: macros}, amountUnit, amount) =>
    onUpdate({id, amount, amountUnit, kcal, macros});

  const getScreen = () => {
    switch (metadata?.__typename) {
      case 'VexiaIngredientMetadata':
        return () =>
          navigation.navigate('FoodDetailsScreen', {
            title,
            id: metadata.id,
            submitButtonText,
            amountOverride: logged,
            onAddFood,
          });
      case 'OpenFoodFactsFoodMetadata':
        return () =>
          void lookUp(metadata.barcode, food => {
            const editor = getScannedFoodEditorParams(food, {submitButtonText, onAddFood, logged, title});
            // Another entry's editor may have opened meanwhile. `navigate` would hand it this food.
            navigation.dispatch(StackActions.push('IngredientEditorScreen', editor));
          });
      case 'QuickAddMetadata':
        return () =>
          navigation.navigate('QuickAddScreen', {
            onAddFood,
            submitButtonText,
            defaultValues: getQuickAddValues(entry),
            isNameLocked: true,
          });
      case 'VexiaMealMetadata': {
        const {mealId, mealGroupId, mealPlanId} = metadata;
        if (!mealId) return undefined;
        return () =>
          navigation.navigate('MealDetailsScreen', {
            mealId,
            ...(mealGroupId && mealPlanId && {mealGroupId, mealPlanId}),
            defaultValues: {servings: logged.amount},
            submitButtonText,
            onAddFood: servings => onUpdate({id, ...calculateTotalNutrientsFromExistingEntry(entry, servings)}),
          });
      }
      default:
        return undefined;
    }
  };

  const open = getScreen();
  const edit = () => {
    // The second of two quick presses, maybe on another row
    if (navigation.isFocused()) open?.();
  };
  return {edit: open && edit, isOpening: isLookingUp};
}

type ScannedFood = NonNullable<Awaited<ReturnType<ReturnType<typeof useBarcodeFood>['fetchFood']>>>;

/** Looks a packaged food up, once at a time. Without a result, or when its row has gone, nothing happens. */
function useLookUp() {
  const {fetchFood} = useBarcodeFood();
  const [isLookingUp, setIsLookingUp] = useState(false);
  const isUnderWay = useRef(false);
  const isOpen = useIsOpen();

  const lookUp = async (barcode: string | null, onFound: (food: ScannedFood) => void) => {
    if (!barcode || isUnderWay.current) return;
    isUnderWay.current = true;
    setIsLookingUp(true);
    const food = await fetchFood(barcode);
    isUnderWay.current = false;
    setIsLookingUp(false);
    if (food && isOpen()) onFound(food);
  };
  return {isLookingUp, lookUp};
}
