/*
 * Empties one profile's cached suggestion list without asking the server, so watching queries
 * update.
 */
import type {ApolloCache} from '@apollo/client';

export const clearChatAISuggestionsCache = (cache: ApolloCache, profileId: string) =>
  cache.modify({
    id: cache.identify({__typename: 'Profile', id: profileId}),
    fields: {chatAISuggestions: () => []},
  });
