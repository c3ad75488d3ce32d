import type {ApolloCache} from '@apollo/client';

/** Clears cached search results. Visible lists refetch immediately, the others when they are opened. */
export function refreshFoodSearch(cache: ApolloCache) {
  cache.evict({id: 'ROOT_QUERY', fieldName: 'foodDiaryFoodSearch'});
}
