import {
  type BottomTabHeaderProps,
  type BottomTabNavigationOptions,
  type BottomTabNavigationProp,
  createBottomTabNavigator,
} from '@react-navigation/bottom-tabs';
import type {RouteProp} from '@react-navigation/native';
import {type ReactNode, useEffect} from 'react';
import {StyleSheet, type ViewStyle} from 'react-native';

import {ErrorBoundary, ErrorScreen} from '@/shared/errors';

import {NavigationTopHeader} from '../NavigationTopHeader';
import type {AppRoutes} from '../StackNavigator';
import {TabBar} from './TabBar';

const Tab = createBottomTabNavigator<AppRoutes>();

interface NavigatorProps {
  children: ReactNode;
}

/**
 * The tabs of a signed-in user. Options are compared one by one, and a tab whose options stay the same isn't drawn when another
 * is pressed: give texts and components from outside, not functions made anew.
 */
export const Tabs = {
  Navigator: ({children}: NavigatorProps) => (
    <Tab.Navigator tabBar={drawTabBar} screenOptions={getSceneOptions} screenLayout={screenLayout}>
      {children}
    </Tab.Navigator>
  ),
  Screen: Tab.Screen,
};

/** For a tab that shows its title in large letters; `headerRight` goes to the right end. */
export const topHeader: BottomTabNavigationOptions = {
  headerShown: true,
  header: ({options: {title = '', headerRight}}: BottomTabHeaderProps) => (
    <NavigationTopHeader title={title} Button={headerRight?.({canGoBack: false})} />
  ),
};

const drawTabBar: typeof TabBar = props => <TabBar {...props} />;

interface ScreenLayoutProps {
  route: {name: string};
  children: ReactNode;
}

/** The user can still open the other tabs when one fails to render. */
const screenLayout = ({route, children}: ScreenLayoutProps) => (
  <ErrorBoundary
    autoRetry
    tags={{module: route.name}}
    fallback={(retry, exceptionId) => (
      <ErrorScreen exceptionId={exceptionId} showGoBackButton={false} onPressRetry={retry} />
    )}
  >
    {children}
  </ErrorBoundary>
);

interface Scene {
  route: RouteProp<AppRoutes>;
  navigation: BottomTabNavigationProp<AppRoutes>;
}

/** `isFocused()` would also ask whether a screen lies over the tabs, and the one in front must be there when it goes. */
function getSceneOptions({route, navigation}: Scene): BottomTabNavigationOptions {
  const {routes, index} = navigation.getState();
  return {headerShown: false, sceneStyle: routes[index]?.key === route.key ? styles.scene : styles.sceneBehind};
}

interface Preloadable {
  preload: () => Promise<unknown>;
}

/** Leaves the first tab the time to draw and to ask for its data. */
const OTHER_TABS_AFTER_MS = 500;

/** Loads the other tabs' code while the user looks at the first one. */
export function usePreloadedTabs(otherTabs: readonly Preloadable[]) {
  useEffect(() => {
    const timer = setTimeout(() => {
      for (const {preload} of otherTabs) void preload();
    }, OTHER_TABS_AFTER_MS);
    return () => clearTimeout(timer);
  }, [otherTabs]);
}

const scene: ViewStyle = {backgroundColor: 'white'};
const styles = StyleSheet.create({
  scene,
  // Tabs stay alive. In a browser this keeps the keyboard out of those that don't show, and their layout ready for the way back; a
  // phone takes them off the screen itself.
  sceneBehind: {...scene, contentVisibility: 'hidden'} as ViewStyle,
});
