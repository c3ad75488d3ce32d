/*
 * Lists foods from the given sources, filtered by a query if there is one. useFoodSearch supplies
 * results and paging, and FoodList chooses between rows, skeleton, error and the caller's empty
 * state.
 */
import {type ReactNode, useCallback} from 'react';

import type {LogFoodScreenSearchListItem_FoodDiaryFoodFragment as FoundFood} from '@/api/operations/food-diary/LogFood.generated';
import type {FoodDiaryFoodSearchInputSource} from '@/api/schemaTypes.generated';

import type {AddFood} from '../../foods/pickedFood';
import {FoodList} from './FoodList';
import {LogFoodScreenSearchListItem} from './LogFoodScreenSearchListItem';
import {useFoodSearch} from './useFoodSearch';

interface FoodSelectorSearchListProps {
  sources: FoodDiaryFoodSearchInputSource[];
  /** Omit it to list everything in the sources. */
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
  const {result, ...search} = useFoodSearch(sources, query);
  const renderItem = useCallback(
    ({item}: {item: FoundFood}) => <LogFoodScreenSearchListItem food={item} handleAddNewFood={handleAddNewFood} />,
    [handleAddNewFood],
  );

  // The query comes from the result, not from the prop. While the foods for "ban" are still shown
  // and "bana" is loading, the list keeps its position; it scrolls to the top when the new foods
  // arrive.
  return (
    <FoodList
      {...search}
      foods={result?.found?.foods ?? []}
      query={result?.query}
      renderItem={renderItem}
      collapseSheet={collapseSheet}
      module="FoodSelectorSearchList"
      emptyState={emptyState}
    />
  );
}
