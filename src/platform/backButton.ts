import type {NavigationContainerRef} from '@react-navigation/native';

/** The phone's back button: the navigators listen to it themselves. */
export const backButton = {
  /** Call it whenever the screens have changed. */
  follow: (_navigation: NavigationContainerRef<ReactNavigation.RootParamList>) => undefined,
};
