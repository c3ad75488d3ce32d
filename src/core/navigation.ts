import {createNavigationContainerRef} from '@react-navigation/native';

/** The root navigator, for code outside screens. */
export const navigationRef = createNavigationContainerRef();

/** Resolves once the container has a navigator to navigate in, with a screen of this name if one is given. */
export function assureNavigationIsReady(screen?: string) {
  const isThere = () =>
    navigationRef.isReady() && (!screen || navigationRef.getRootState()?.routeNames.includes(screen));
  return new Promise<void>(resolve => {
    if (isThere()) {
      resolve();
      return;
    }
    const unsubscribe = navigationRef.addListener('state', () => {
      if (!isThere()) return;
      unsubscribe();
      resolve();
    });
  });
}
