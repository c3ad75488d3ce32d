import {createNavigationContainerRef} from '@react-navigation/native';

/** For navigation from outside components. */
export const navigationRef = createNavigationContainerRef();

/** Resolves once the root navigator is mounted and, if `screen` is given, has a screen of that name. */
export function assureNavigationIsReady(screen?: string) {
  const isReady = () =>
    navigationRef.isReady() && (!screen || navigationRef.getRootState()?.routeNames.includes(screen));
  return new Promise<void>(resolve => {
    if (isReady()) {
      resolve();
      return;
    }
    const unsubscribe = navigationRef.addListener('state', () => {
      if (!isReady()) return;
      unsubscribe();
      resolve();
    });
  });
}
