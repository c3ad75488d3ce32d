/*
 * Draws a single diary entry and connects it to the editor that fits it. A tap goes to
 * useLoggedFoodOpener, which calls back with either a food and its amount or a number of servings.
 * Both become one update with the id of the entry, which is handed to the caller, as is the
 * deletion.
 */
import {ActivityIndicator} from 'react-native';

import type {FoodDiaryScreenMeal_FoodDiaryEntryFragment as DiaryEntry} from '@/api/operations/food-diary/FoodDiaryScreen.generated';
import {useMobileTranslation} from '@/i18n';
import {calculateTotalNutrientsFromExistingEntry, useFoodAmountTranslation} from '@/shared/nutrition';
import {ListItem} from '@/ui';

import {useLoggedFoodOpener} from '../editor/useLoggedFoodOpener';
import {FoodAvatar} from '../picker/lists/FoodAvatar';
import type {UpdateEntry} from './useChangeEntries';

interface FoodDiaryEntryRowProps {
  entry: DiaryEntry;
  isLast: boolean;
  onUpdate: UpdateEntry;
  onDelete: () => void;
}

/** Tap to change the amount, swipe left to delete. */
export function FoodDiaryEntryRow({entry, isLast, onUpdate, onDelete}: FoodDiaryEntryRowProps) {
  const {t} = useMobileTranslation();
  const {translateFoodAmount} = useFoodAmountTranslation();
  const {id, name, image, amount, amountUnit} = entry;
  const {open, isOpening} = useLoggedFoodOpener(entry, {
    submitButtonText: t('common.save'),
    // The nutrients are already those of the chosen amount, so they must not be multiplied again.
    onAddFood: (food, unit, changed) =>
      onUpdate({id, amount: changed, amountUnit: unit, kcal: food.kcalForAmount, macros: food.macrosForAmount}),
    // Only the servings are known here, so the nutrients are scaled from the entry's own.
    onServingsChosen: servings => onUpdate({id, ...calculateTotalNutrientsFromExistingEntry(entry, servings)}),
    isNameLocked: true,
  });
  // Unknown calories count as 0. An entry with no amount, or an amount of 0, shows its calories
  // alone.
  const kcal = entry.kcal ?? 0;
  return (
    <ListItem
      title={name ?? ''}
      subtitle={
        amount && amountUnit
          ? translateFoodAmount(amount, amountUnit, kcal)
          : t('food_diary.kcal', {count: Math.round(kcal)})
      }
      startComponent={<FoodAvatar image={image} />}
      endComponent={isOpening && <ActivityIndicator />}
      isLastItem={isLast}
      onPress={open}
      onDelete={onDelete}
    />
  );
}
