import {createNavigationContainerRef} from '@react-navigation/native';

/** The root navigator, for code outside screens. */
export const navigationRef = createNavigationContainerRef();

/** Resolves once the container has a navigator to navigate in. */
export function assureNavigationIsReady() {
  return new Promise<void>(resolve => {
    if (navigationRef.isReady()) {
      resolve();
      return;
    }
    const unsubscribe = navigationRef.addListener('state', () => {
      if (!navigationRef.isReady()) return;
      unsubscribe();
      resolve();
    });
  });
}
