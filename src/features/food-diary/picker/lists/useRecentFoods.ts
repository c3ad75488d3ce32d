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

/** What the client has logged lately: what is known at once, then what the server says. */
export function useRecentFoods(foodSources?: FoodDiaryFoodSource[]) {
  const query = useQuery(FoodSelectorRecents_RecentsDocument, {
    variables: {input: {limit: PAGE_SIZE, offset: 0, foodSources}},
    fetchPolicy: 'cache-and-network',
    // Or the list would be drawn anew for every page.
    notifyOnNetworkStatusChange: false,
  });
  const {data, previousData, error, networkStatus, refetch} = query;
  // A failed request takes the data from the result.
  const loaded = getRecentsFromResult(data ?? previousData);
  const pages = usePages(query, {
    items: getRecentsFromResult,
    next: ({length}) => length >= PAGE_SIZE && {input: {offset: length, limit: PAGE_SIZE, foodSources}},
    pageSize: PAGE_SIZE,
  });

  return {
    foods: useMemo(() => leaveOutTwins(loaded), [loaded]),
    isLoading: networkStatus < NetworkStatus.ready,
    error,
    pages,
    refetch,
  };
}

const NONE: RecentFood[] = [];

const getRecentsFromResult = (result?: Pick<FoodSelectorRecents_RecentsQuery, 'me'>) =>
  result?.me?.profile?.foodDiaryRecents ?? NONE;

/** A food that was logged again joins its earlier entry, which the cache still has. The newer one comes first. */
function leaveOutTwins(foods: RecentFood[]) {
  const seen = new Set<string>();
  return foods.filter(({name, amount, amountUnit, kcal}) => {
    const look = JSON.stringify([name, amount, amountUnit, kcal]);
    return !seen.has(look) && seen.add(look);
  });
}
