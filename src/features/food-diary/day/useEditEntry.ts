/*
 * Picks, from the type of an entry's metadata, the screen or barcode lookup through which it can
 * be changed, and turns the result into a call of onUpdate. Foods come back through the shared
 * onAddFood callback and meals through a servings callback. Both pass on the entry's own id, so
 * the existing entry is updated.
 */
import {useNavigation} from '@react-navigation/native';

import type {FoodDiaryScreenMeal_FoodDiaryEntryFragment as DiaryEntry} from '@/api/operations/food-diary/FoodDiaryScreen.generated';
import {useMobileTranslation} from '@/i18n';
import {calculateTotalNutrientsFromExistingEntry, getMealParams, getQuickAddValues} from '@/shared/nutrition';

import {useScannedFoodOpener} from '../editor/useBarcodeFood';
import {type AddFood, getLoggedAmount} from '../foods/pickedFood';
import type {UpdateEntry} from './useChangeEntries';

/** `edit` opens the screen on which this kind of food is changed; nothing where there is none. */
export function useEditEntry(entry: DiaryEntry, onUpdate: UpdateEntry) {
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'common'});

  const {id, metadata} = entry;
  const title = entry.name ?? '';
  const logged = getLoggedAmount(entry);
  const submitButtonText = t('save');
  // Renames the picked food's totals to the fields of an update. They already apply to the chosen
  // amount, so nothing is multiplied here.
  const onAddFood: AddFood = ({kcalForAmount: kcal, macrosForAmount: macros}, amountUnit, amount) =>
    onUpdate({id, amount, amountUnit, kcal, macros});
  const scannedFood = useScannedFoodOpener(entry, {submitButtonText, onAddFood});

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
      case 'OpenFoodFactsFoodMetadata': {
        const {barcode} = metadata;
        return barcode ? () => void scannedFood.open(barcode) : undefined;
      }
      case 'QuickAddMetadata':
        return () =>
          navigation.navigate('QuickAddScreen', {
            onAddFood,
            submitButtonText,
            defaultValues: getQuickAddValues(entry),
            isNameLocked: true,
          });
      case 'VexiaMealMetadata': {
        const {mealId} = metadata;
        // The check also narrows the type: the spread below puts the checked mealId over the
        // possibly missing one.
        if (!mealId) return undefined;
        return () =>
          navigation.navigate('MealDetailsScreen', {
            ...getMealParams({...metadata, mealId}),
            defaultValues: {servings: logged.amount},
            submitButtonText,
            // Meals report only a number of servings, so the other values are worked out from the
            // entry itself.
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
  // Undefined when no screen fits, so a caller can tell that the entry can't be edited.
  return {edit: open && edit, isOpening: scannedFood.isOpening};
}
