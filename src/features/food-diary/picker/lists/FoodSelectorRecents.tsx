import {useCallback} from 'react';

import type {LogFoodScreenRecentsListItem_FoodDiaryEntryFragment as RecentFood} from '@/api/operations/food-diary/LogFood.generated';
import {FoodDiaryFoodSource} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {ErrorScreen} from '@/shared/errors';

import type {AddFood} from '../../foods/pickedFood';
import {FoodList} from './FoodList';
import {FoodSelectorEmptyState} from './FoodSelectorEmptyState';
import {FoodSelectorLoadingState} from './FoodSelectorLoadingState';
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
  const {recentFoods, loading, error, pages, refetch} = useRecentFoods(
    onlyIngredients ? INGREDIENT_SOURCES : undefined,
  );
  const renderItem = useCallback(
    ({item}: {item: RecentFood}) => <LogFoodScreenRecentsListItem entry={item} handleAddNewFood={handleAddNewFood} />,
    [handleAddNewFood],
  );

  if (recentFoods.length > 0) {
    return <FoodList foods={recentFoods} renderItem={renderItem} pages={pages} collapseSheet={collapseSheet} />;
  }
  if (loading) return <FoodSelectorLoadingState />;
  if (error) {
    return (
      <ErrorScreen
        variant="meal"
        error={error}
        module="FoodSelectorRecents"
        showGoBackButton={false}
        onPressRetry={() => void refetch().catch(() => undefined)}
      />
    );
  }
  return <FoodSelectorEmptyState title={t('recents_emtpy_title')} subtitle={t('recents_emtpy_subtitle')} />;
}
