import {CommonActions} from '@react-navigation/native';

import {navigationRef} from '@/core/navigation';

export interface ScreenToOpen {
  name: string;
  params?: object;
  /** The route whose tabs hold the screen. */
  tabs?: 'ClientTabNavigator' | 'CoachTabNavigator';
}

/**
 * Opens a screen for a link or notification. If it is already open, it moves to the front. Does nothing if the current user has
 * no such screen.
 */
export function openScreen({name, params, tabs}: ScreenToOpen) {
  const screens = navigationRef.getRootState();
  if (!screens?.routeNames.includes(tabs ?? name)) return;
  // The tabs are unknown until they have rendered.
  const tabNames = screens.routes.find(route => route.name === tabs)?.state?.routeNames;
  if (tabNames && !tabNames.includes(name)) return;
  navigationRef.dispatch(
    tabs
      ? CommonActions.navigate(tabs, {screen: name, params}, {pop: true})
      : // Without new parameters, an open screen keeps its own.
        CommonActions.navigate(name, params, {merge: !params}),
  );
}
