import type {NavigationContainerRef} from '@react-navigation/native';
import {BackHandler} from 'react-native';

import type {BackListener} from './backButton.types';

/** Android's back button. Navigators and native modals handle it themselves. */
export const backButton = {
  /** Only needed in the browser. */
  onNavigationChange: (_navigation: NavigationContainerRef<ReactNavigation.RootParamList>) => undefined,
  /** For overlays. Returns a function that unsubscribes. */
  addListener({isInFront, onBack}: BackListener): () => void {
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      if (!isInFront()) return false;
      onBack();
      return true;
    });
    return () => subscription.remove();
  },
};
