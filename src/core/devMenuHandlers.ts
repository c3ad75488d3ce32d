import {addDevMenuItem} from '@/platform/devMenu';

/** What the items of a development build's menu do. Whoever can do the work puts its function here. */
export const devMenuHandlers = {
  toggleComponentCatalogue: () => console.warn('No component catalogue is registered'),
  toggleCoachClient: () => console.warn('TOGGLE COACH CLIENT NOT REGISTERED'),
  resetGraphQLCache: () => console.warn('No cache to reset: nobody has signed in yet'),
};

addDevMenuItem('Toggle component catalogue', () => devMenuHandlers.toggleComponentCatalogue());
addDevMenuItem('Toggle coach/client', () => devMenuHandlers.toggleCoachClient());
addDevMenuItem('Reset GraphQL cache', () => devMenuHandlers.resetGraphQLCache());
