import {skipToken, useQuery} from '@apollo/client/react';
import {useState} from 'react';

import {FoodSelectorSearchList_SearchDocument} from '@/api/operations/food-diary/LogFood.generated';

import {getSearchInput} from './lists/useFoodSearch';
import type {FoodSelectorTab} from './useFoodSelectorScreenTabs';

/** Whether a search has found something there. Its list asks; nothing is known until then. */
function useHasFound(tab: FoodSelectorTab | undefined, query: string) {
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
 * Which of a search's two lists shows: the one chosen last, at first the first. Where it has found nothing, the other one
 * takes its place if that has, unless the user has chosen for this very search.
 */
export function useActiveSearchTab([first, second]: FoodSelectorTab[], query: string) {
  const places: (string | undefined)[] = [first?.place, second?.place];
  const found = [useHasFound(first, query), useHasFound(second, query)];
  const [chosen, setChosen] = useState<{place?: string; query: string}>();
  const [shown, setShown] = useState<string>();

  const preferred = chosen && chosen.place === second?.place ? 1 : 0;
  const other = 1 - preferred;
  // While the answers come in, nothing moves.
  const isKnown = found[preferred] || !found.includes(undefined);
  let next = isKnown ? places[!found[preferred] && found[other] ? other : preferred] : shown;
  if (chosen?.query === query) next = chosen.place;
  if (next !== shown) setShown(next);

  return {searchedPlace: next, chooseSearchedPlace: (place?: string) => setChosen({place, query})};
}
