/*
 * Lists recently logged foods, optionally narrowed to ingredient sources. useRecentFoods delivers
 * foods, paging and loading state, which FoodList turns into rows, a skeleton, an error or the
 * empty state given here. A row passes its food up through handleAddNewFood.
 */
import {useCallback} from 'react';

import type {LogFoodScreenRecentsListItem_FoodDiaryEntryFragment as RecentFood} from '@/api/operations/food-diary/LogFood.generated';
import {FoodDiaryFoodSource} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';

import type {AddFood} from '../../foods/pickedFood';
import {FoodList} from './FoodList';
import {FoodSelectorEmptyState} from './FoodSelectorEmptyState';
import {LogFoodScreenRecentsListItem} from './LogFoodScreenRecentsListItem';
import {useRecentFoods} from './useRecentFoods';

interface FoodSelectorRecentsProps {
  collapseSheet: () => void;
  handleAddNewFood: AddFood;
  onlyIngredients: boolean;
}

const INGREDIENT_SOURCES = [
  FoodDiaryFoodSource.QuickAdd,
  FoodDiaryFoodSource.VexiaIngredient,
  FoodDiaryFoodSource.OpenFoodFactsFood,
];

export function FoodSelectorRecents({collapseSheet, handleAddNewFood, onlyIngredients}: FoodSelectorRecentsProps) {
  const {t} = useMobileTranslation({keyPrefix: 'food_diary'});
  // Undefined sets no source filter, so meals are listed too.
  const recents = useRecentFoods(onlyIngredients ? INGREDIENT_SOURCES : undefined);
  // A stable function spares the list from rendering its rows again whenever this component
  // renders.
  const renderItem = useCallback(
    ({item}: {item: RecentFood}) => <LogFoodScreenRecentsListItem entry={item} handleAddNewFood={handleAddNewFood} />,
    [handleAddNewFood],
  );

  return (
    <FoodList
      {...recents}
      renderItem={renderItem}
      collapseSheet={collapseSheet}
      module="FoodSelectorRecents"
      emptyState={<FoodSelectorEmptyState title={t('recents_emtpy_title')} subtitle={t('recents_emtpy_subtitle')} />}
    />
  );
}
