import type {ApolloCache} from '@apollo/client';

/** The food search keeps what it has found. Lists that are open ask again at once, all others when they are next shown. */
export function refreshFoodSearch(cache: ApolloCache) {
  cache.evict({id: 'ROOT_QUERY', fieldName: 'foodDiaryFoodSearch'});
}
