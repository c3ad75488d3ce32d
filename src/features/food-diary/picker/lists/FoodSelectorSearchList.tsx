import {type ReactNode, useCallback} from 'react';

import type {LogFoodScreenSearchListItem_FoodDiaryFoodFragment as FoundFood} from '@/api/operations/food-diary/LogFood.generated';
import type {FoodDiaryFoodSearchInputSource} from '@/api/schemaTypes.generated';
import {ErrorScreen} from '@/shared/errors';

import type {AddFood} from '../../foods/pickedFood';
import {FoodList} from './FoodList';
import {FoodSelectorLoadingState} from './FoodSelectorLoadingState';
import {LogFoodScreenSearchListItem} from './LogFoodScreenSearchListItem';
import {useFoodSearch} from './useFoodSearch';

interface FoodSelectorSearchListProps {
  sources: FoodDiaryFoodSearchInputSource[];
  /** Without one, everything that the sources hold. */
  query?: string;
  emptyState: ReactNode;
  collapseSheet: () => void;
  handleAddNewFood: AddFood;
}

export function FoodSelectorSearchList({
  sources,
  query,
  emptyState,
  collapseSheet,
  handleAddNewFood,
}: FoodSelectorSearchListProps) {
  const {result, isLoading, error, refetch, pages} = useFoodSearch(sources, query);
  const foods = result?.found?.foods ?? [];
  const renderItem = useCallback(
    ({item}: {item: FoundFood}) => <LogFoodScreenSearchListItem food={item} handleAddNewFood={handleAddNewFood} />,
    [handleAddNewFood],
  );

  if (foods.length > 0) {
    return (
      <FoodList
        foods={foods}
        query={result?.query}
        renderItem={renderItem}
        pages={pages}
        collapseSheet={collapseSheet}
      />
    );
  }
  if (isLoading) return <FoodSelectorLoadingState />;
  if (error) {
    return (
      <ErrorScreen
        variant="meal"
        error={error}
        module="FoodSelectorSearchList"
        showGoBackButton={false}
        onPressRetry={() => void refetch().catch(() => undefined)}
      />
    );
  }
  return emptyState;
}
