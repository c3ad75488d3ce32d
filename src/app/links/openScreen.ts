import {CommonActions} from '@react-navigation/native';

import {navigationRef} from '@/core/navigation';

export interface ScreenToOpen {
  name: string;
  params?: object;
  /** The route whose tabs hold the screen. */
  tabs?: 'ClientTabNavigator' | 'CoachTabNavigator';
}

/**
 * Opens a screen from outside, above what the user has open, or brings it to the front when it is open already. A screen that the
 * present user's app doesn't have is left out: the user stays where they are.
 */
export function openScreen({name, params, tabs}: ScreenToOpen) {
  const screens = navigationRef.getRootState();
  if (!screens?.routeNames.includes(tabs ?? name)) return;
  // Which tabs there are is known once they have been drawn.
  const tabNames = screens.routes.find(route => route.name === tabs)?.state?.routeNames;
  if (tabNames && !tabNames.includes(name)) return;
  navigationRef.dispatch(
    tabs
      ? CommonActions.navigate(tabs, {screen: name, params}, {pop: true})
      : // One that is open keeps what it was opened with, unless there is news for it.
        CommonActions.navigate(name, params, {merge: !params}),
  );
}
