/*
 * Shows a logged entry as a row. The plus button adds it again as it was logged, while a press on
 * the row opens it to choose another amount; both ways end in handleAddNewFood.
 */
import type {LogFoodScreenRecentsListItem_FoodDiaryEntryFragment as RecentFood} from '@/api/operations/food-diary/LogFood.generated';
import {useMobileTranslation} from '@/i18n';
import {useFoodAmountTranslation} from '@/shared/nutrition';

import {useLoggedFoodOpener} from '../../editor/useLoggedFoodOpener';
import {type AddFood, getLoggedAmount, pickLoggedFood} from '../../foods/pickedFood';
import {FoodRow} from './FoodRow';

interface LogFoodScreenRecentsListItemProps {
  entry: RecentFood;
  handleAddNewFood: AddFood;
}

export function LogFoodScreenRecentsListItem({entry, handleAddNewFood}: LogFoodScreenRecentsListItemProps) {
  const {t} = useMobileTranslation();
  const {translateFoodAmount} = useFoodAmountTranslation();
  const {amount, amountUnit} = getLoggedAmount(entry);
  // onAddFood receives a complete food, but onServingsChosen just a number, from which
  // pickLoggedFood builds the food with the help of the entry.
  const {isOpening, open} = useLoggedFoodOpener(entry, {
    submitButtonText: t('common.add'),
    onAddFood: handleAddNewFood,
    onServingsChosen: servings => handleAddNewFood(...pickLoggedFood(entry, servings)),
  });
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
