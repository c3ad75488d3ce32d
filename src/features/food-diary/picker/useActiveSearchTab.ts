import {skipToken, useQuery} from '@apollo/client/react';
import {useState} from 'react';

import {FoodSelectorSearchList_SearchDocument} from '@/api/operations/food-diary/LogFood.generated';

import {getSearchInput} from './lists/useFoodSearch';
import type {FoodSelectorTab} from './useFoodSelectorScreenTabs';

/** Undefined until the tab's list has loaded the results. */
function useHasResults(tab: FoodSelectorTab | undefined, query: string) {
  const {data} = useQuery(
    FoodSelectorSearchList_SearchDocument,
    tab && tab.sources !== 'recents'
      ? {variables: {input: getSearchInput(tab.sources, query)}, fetchPolicy: 'cache-only'}
      : skipToken,
  );
  const foods = data?.foodDiaryFoodSearch?.foods;
  return foods && foods.length > 0;
}

/**
 * Selects one of the two search tabs: the one that the user chose last, or the first. If it has no results but the other one
 * does, the other one is selected, unless the user has chosen a tab for this search text.
 */
export function useActiveSearchTab([first, second]: FoodSelectorTab[], query: string) {
  const tabIds: (string | undefined)[] = [first?.id, second?.id];
  const hasResults = [useHasResults(first, query), useHasResults(second, query)];
  const [chosenTab, setChosenTab] = useState<{id?: string; query: string}>();
  const [displayedId, setDisplayedId] = useState<string>();

  const preferred = chosenTab && chosenTab.id === second?.id ? 1 : 0;
  const other = 1 - preferred;
  // Don't switch tabs while results are loading.
  const isLoaded = hasResults[preferred] || !hasResults.includes(undefined);
  let next = isLoaded ? tabIds[!hasResults[preferred] && hasResults[other] ? other : preferred] : displayedId;
  if (chosenTab?.query === query) next = chosenTab.id;
  if (next !== displayedId) setDisplayedId(next);

  return {selectedSearchTab: next, selectSearchTab: (id?: string) => setChosenTab({id, query})};
}
