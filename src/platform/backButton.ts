import type {NavigationContainerRef} from '@react-navigation/native';
import {BackHandler} from 'react-native';

import type {BackTaker} from './backButton.types';

/** The phone's back button: the navigators, and what lies in a window of its own, listen to it themselves. */
export const backButton = {
  /** Call it whenever the screens have changed. */
  follow: (_navigation: NavigationContainerRef<ReactNavigation.RootParamList>) => undefined,
  /** Gives the button to something that lies over a screen, until the returned function is called. */
  take({isInFront, onBack}: BackTaker): () => void {
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      if (!isInFront()) return false;
      onBack();
      return true;
    });
    return () => subscription.remove();
  },
};
