import {addDevMenuItem} from '@/platform/devMenu';

/** The actions of the development menu. The modules that implement them replace these defaults. */
export const devMenuHandlers = {
  toggleComponentCatalogue: () => console.warn('The component catalogue is not available yet'),
  toggleCoachClient: () => console.warn('TOGGLE COACH CLIENT NOT REGISTERED'),
  resetGraphQLCache: () => console.warn('No cache to reset: sign in first'),
};

addDevMenuItem('Toggle component catalogue', () => devMenuHandlers.toggleComponentCatalogue());
addDevMenuItem('Toggle coach/client', () => devMenuHandlers.toggleCoachClient());
addDevMenuItem('Reset GraphQL cache', () => devMenuHandlers.resetGraphQLCache());
