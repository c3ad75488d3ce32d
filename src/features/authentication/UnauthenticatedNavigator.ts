import {loadOnDemand} from '@/shared/navigation';

/** The whole app for somebody who isn't signed in. Whoever is doesn't load it; `preload()` has it ready in time. */
export const UnauthenticatedNavigator = loadOnDemand(async () => (await import('./SignedOutStack')).SignedOutStack);
