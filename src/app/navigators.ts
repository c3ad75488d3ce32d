import {TOKEN_ROLE_STORAGE_KEY} from '@/core/storageKeys';
import {UnauthenticatedNavigator} from '@/features/authentication';
import {keyValueStore} from '@/platform/keyValueStore';
import {lazyComponent} from '@/shared/navigation';

// Each user needs one of the two, so each loads by itself.
export const ClientNavigator = lazyComponent(async () => (await import('./ClientNavigator')).ClientNavigator);
export const CoachNavigator = lazyComponent(async () => (await import('./CoachNavigator')).CoachNavigator);

/** Loads the code that will be wanted when the splash ends, going by who used the app last. */
export function preloadNavigator() {
  const lastRole = keyValueStore.get(TOKEN_ROLE_STORAGE_KEY);
  const navigator = !lastRole ? UnauthenticatedNavigator : lastRole === 'Coach' ? CoachNavigator : ClientNavigator;
  void navigator.preload();
}
