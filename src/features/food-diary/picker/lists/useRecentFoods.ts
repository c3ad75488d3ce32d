import {type ApolloClient, NetworkStatus} from '@apollo/client';
import {useQuery} from '@apollo/client/react';
import {useMemo} from 'react';

import {
  FoodSelectorRecents_RecentsDocument,
  type FoodSelectorRecents_RecentsQuery,
  type LogFoodScreenRecentsListItem_FoodDiaryEntryFragment as RecentFood,
} from '@/api/operations/food-diary/LogFood.generated';
import type {FoodDiaryFoodSource} from '@/api/schemaTypes.generated';
import {usePages} from '@/shared/screen';

const PAGE_SIZE = 20;

/** Call after deleting an entry: the server replaces it with an earlier entry of the same food, if there is one. */
export const refreshRecentFoods = async (client: ApolloClient) =>
  client
    .query({query: FoodSelectorRecents_RecentsDocument, variables: {input: {limit: PAGE_SIZE, offset: 0}}})
    .catch(() => undefined);

export function useRecentFoods(foodSources?: FoodDiaryFoodSource[]) {
  const query = useQuery(FoodSelectorRecents_RecentsDocument, {
    variables: {input: {limit: PAGE_SIZE, offset: 0, foodSources}},
    fetchPolicy: 'cache-and-network',
    // Otherwise the list would re-render for every page.
    notifyOnNetworkStatusChange: false,
  });
  const {data, previousData, error, networkStatus, refetch} = query;
  // Apollo clears `data` when a request fails.
  const loaded = getRecentsFromResult(data ?? previousData);
  const pages = usePages(query, {
    items: getRecentsFromResult,
    next: ({length}) => length >= PAGE_SIZE && {input: {offset: length, limit: PAGE_SIZE, foodSources}},
    pageSize: PAGE_SIZE,
  });

  return {
    foods: useMemo(() => removeDuplicates(loaded), [loaded]),
    isLoading: networkStatus < NetworkStatus.ready,
    error,
    pages,
    refetch,
  };
}

const NONE: RecentFood[] = [];

const getRecentsFromResult = (result?: Pick<FoodSelectorRecents_RecentsQuery, 'me'>) =>
  result?.me?.profile?.foodDiaryRecents ?? NONE;

/** A food that was logged again is still in the cached list with its earlier entry. Keep the newer one, which comes first. */
function removeDuplicates(foods: RecentFood[]) {
  const seen = new Set<string>();
  return foods.filter(({name, amount, amountUnit, kcal}) => {
    const key = JSON.stringify([name, amount, amountUnit, kcal]);
    return !seen.has(key) && seen.add(key);
  });
}
