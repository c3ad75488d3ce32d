import {TOKEN_ROLE_STORAGE_KEY} from '@/core/storageKeys';
import {UnauthenticatedNavigator} from '@/features/authentication';
import {keyValueStore} from '@/platform/keyValueStore';
import {lazyComponent} from '@/shared/navigation';

// Loaded on demand, because each user needs only one of them.
export const ClientNavigator = lazyComponent(async () => (await import('./ClientNavigator')).ClientNavigator);
export const CoachNavigator = lazyComponent(async () => (await import('./CoachNavigator')).CoachNavigator);

/** Loads the navigator for the last user's role during the splash screen. */
export function preloadNavigator() {
  const lastRole = keyValueStore.get(TOKEN_ROLE_STORAGE_KEY);
  const navigator = !lastRole ? UnauthenticatedNavigator : lastRole === 'Coach' ? CoachNavigator : ClientNavigator;
  void navigator.preload();
}
