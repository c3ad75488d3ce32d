import type {ApolloCache} from '@apollo/client';

/** Takes a client's suggestions off the screen: one was used, or they were dismissed. */
export const clearChatAISuggestionsCache = (cache: ApolloCache, profileId: string) =>
  cache.modify({
    id: cache.identify({__typename: 'Profile', id: profileId}),
    fields: {chatAISuggestions: () => []},
  });
