import {
  type BottomTabHeaderProps,
  type BottomTabNavigationOptions,
  type BottomTabNavigationProp,
  createBottomTabNavigator,
} from '@react-navigation/bottom-tabs';
import type {RouteProp} from '@react-navigation/native';
import {type ReactNode, useEffect} from 'react';
import {StyleSheet, type ViewStyle} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {ErrorBoundary, ErrorScreen} from '@/shared/errors';
import {StatusBar} from '@/shared/screen';
import {Text, useTheme, XStack, YStack} from '@/ui';

import type {AppRoutes} from '../StackNavigator';
import {TabBar} from './TabBar';

const Tab = createBottomTabNavigator<AppRoutes>();

interface NavigatorProps {
  children: ReactNode;
}

/** The tabs of a signed-in user. Pass stable `options`, without inline functions: a tab only re-renders if one of them changes. */
export const Tabs = {
  Navigator: ({children}: NavigatorProps) => (
    <Tab.Navigator tabBar={renderTabBar} screenOptions={getSceneOptions} screenLayout={screenLayout}>
      {children}
    </Tab.Navigator>
  ),
  Screen: Tab.Screen,
};

/** Shows the tab's title in a large header, with `headerRight` next to it. */
export const topHeader: BottomTabNavigationOptions = {
  headerShown: true,
  header: ({options: {title = '', headerRight}}: BottomTabHeaderProps) => (
    <NavigationTopHeader title={title} Button={headerRight?.({canGoBack: false})} />
  ),
};

interface NavigationTopHeaderProps {
  title: string;
  Button?: ReactNode;
}

function NavigationTopHeader({title, Button}: NavigationTopHeaderProps) {
  const {top} = useSafeAreaInsets();
  const {size} = useTheme();
  return (
    <>
      <StatusBar style="dark" />
      <YStack bg="$surfaceSecondary" pt={top + size.$16.val} px="$16">
        <XStack mih={56} pt="$8" pb="$16" ai="center" jc="space-between" gap="$8">
          <Text variant="title1" fs={1} accessibilityRole="header">
            {title}
          </Text>
          {Button}
        </XStack>
      </YStack>
    </>
  );
}

const renderTabBar: typeof TabBar = props => <TabBar {...props} />;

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

/** Not `isFocused()`: it is false while a screen covers the tabs, and the current tab must be ready when that screen closes. */
function getSceneOptions({route, navigation}: Scene): BottomTabNavigationOptions {
  const {routes, index} = navigation.getState();
  return {headerShown: false, sceneStyle: routes[index]?.key === route.key ? styles.scene : styles.hiddenScene};
}

interface Preloadable {
  preload: () => Promise<unknown>;
}

/** Lets the first tab render and request its data first. */
const PRELOAD_DELAY_MS = 500;

/** Loads the other tabs' code while the user looks at the first one. */
export function usePreloadedTabs(otherTabs: readonly Preloadable[]) {
  useEffect(() => {
    const timer = setTimeout(() => {
      for (const {preload} of otherTabs) void preload();
    }, PRELOAD_DELAY_MS);
    return () => clearTimeout(timer);
  }, [otherTabs]);
}

const scene: ViewStyle = {backgroundColor: 'white'};
const styles = StyleSheet.create({
  scene,
  // For the browser, where hidden tabs stay in the page: excludes them from keyboard focus, but keeps their layout.
  hiddenScene: {...scene, contentVisibility: 'hidden'} as ViewStyle,
});
