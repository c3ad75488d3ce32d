/*
 * Searches foods page by page and bridges the gap while a new query loads. A response is used as
 * soon as it has data; until then the last remembered result is returned, but not beyond the
 * skeleton delay. Further pages start at the cursor that came with the previous one.
 */
import {NetworkStatus} from '@apollo/client';
import {useQuery} from '@apollo/client/react';
import {useState} from 'react';

import {
  FoodSelectorSearchList_SearchDocument,
  type FoodSelectorSearchList_SearchQuery,
} from '@/api/operations/food-diary/LogFood.generated';
import type {FoodDiaryFoodSearchInputSource} from '@/api/schemaTypes.generated';
import {useDelay} from '@/core/react/useDelay';
import {usePages} from '@/shared/screen';

import {SKELETON_DELAY_MS} from './FoodSelectorLoadingState';

const PAGE_SIZE = 20;

export const getSearchInput = (sources: FoodDiaryFoodSearchInputSource[], query: string | undefined) => ({
  query,
  sources,
  limit: PAGE_SIZE,
});

interface Result {
  query: string | undefined;
  found: FoodSelectorSearchList_SearchQuery['foodDiaryFoodSearch'];
}

/** Keeps the previous results until the next ones arrive, unless that takes long. */
export function useFoodSearch(sources: FoodDiaryFoodSearchInputSource[], query: string | undefined) {
  const input = getSearchInput(sources, query);
  const response = useQuery(FoodSelectorSearchList_SearchDocument, {
    variables: {input},
    fetchPolicy: 'cache-first',
    notifyOnNetworkStatusChange: true,
  });
  const {data, error, networkStatus, refetch} = response;
  const found = data?.foodDiaryFoodSearch;
  const [last, setLast] = useState<Result>();
  // Set during render, so React repeats the render at once; the identity check ends that after one
  // round.
  if (found && last?.found !== found) setLast({query, found});

  // Statuses below ready are the loading ones. A failed request has a higher status, so it ends
  // the loading.
  const isLoading = !found && networkStatus < NetworkStatus.ready;
  const isSlow = useDelay(SKELETON_DELAY_MS, isLoading);
  const pages = usePages(response, {
    items: ({foodDiaryFoodSearch}) => foodDiaryFoodSearch?.foods,
    next: (_, {foodDiaryFoodSearch}) =>
      foodDiaryFoodSearch?.hasMore && {input: {...input, offset: foodDiaryFoodSearch.cursor}},
  });
  // Once the delay is over and nothing was found yet, the result is undefined and the list can
  // show its skeleton.
  return {
    result: isLoading && !isSlow ? last : found && {query, found},
    isLoading,
    error,
    refetch,
    pages,
  };
}
