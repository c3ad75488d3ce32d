/*
 * Draws the bottom tab bar and switches between tabs. `TabBar` reads the navigator's state and
 * gives each route's `Tab` only the values it needs, so that memoization can work. A press first
 * emits `tabPress`, and only then, if the tab is not focused and no listener prevented it,
 * dispatches the navigation to the tab navigator. The bar also reports its height to the
 * navigator.
 */
import {BottomTabBarHeightCallbackContext, type BottomTabBarProps} from '@react-navigation/bottom-tabs';
import {CommonActions, NavigationProvider} from '@react-navigation/native';
import {memo, useContext, useLayoutEffect} from 'react';
import {Pressable, StyleSheet, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {IS_IOS} from '@/platform/target';
import {SilentErrorBoundary} from '@/shared/errors';
import {Stack, Text} from '@/ui';

/** Without the safe area at the bottom. */
const HEIGHT = IS_IOS ? 50 : 65;
const ICON_SIZE = 25;

/** Replaces React Navigation's tab bar, which re-renders all tabs on each tap. This one only re-renders the two that change. */
export function TabBar({state, descriptors, navigation}: BottomTabBarProps) {
  const {bottom, left, right} = useSafeAreaInsets();
  // On iOS with a bottom inset of 34, the bar is 50 + 34 = 84 high, and the lower 34 are padding.
  const height = HEIGHT + bottom;
  const reportHeight = useContext(BottomTabBarHeightCallbackContext);
  // A custom bar has to report its height itself, or `useBottomTabBarHeight` would not follow it.
  // The layout effect does so before the screen is painted.
  useLayoutEffect(() => reportHeight?.(height), [reportHeight, height]);
  return (
    <Stack
      height={height}
      pb={bottom}
      bg="$white"
      px={Math.max(left, right)}
      borderTopWidth={StyleSheet.hairlineWidth}
      borderColor="$borderSecondary"
    >
      <View role="tablist" style={styles.tabs}>
        {state.routes.map((route, index) => {
          // Pass single values on to `Tab`, not `state` or the whole descriptor: those objects
          // change on a tab switch and would render every tab again.
          const {options, navigation: ownNavigation} = descriptors[route.key]!;
          return (
            <Tab
              key={route.key}
              route={route}
              isFocused={index === state.index}
              label={options.title ?? route.name}
              icon={options.tabBarIcon}
              testID={options.tabBarButtonTestID}
              bar={navigation}
              barKey={state.key}
              navigation={ownNavigation}
            />
          );
        })}
      </View>
    </Stack>
  );
}

interface TabProps {
  route: BottomTabBarProps['state']['routes'][number];
  isFocused: boolean;
  label: string;
  icon: BottomTabBarProps['descriptors'][string]['options']['tabBarIcon'];
  testID?: string;
  bar: BottomTabBarProps['navigation'];
  barKey: string;
  /** The tab's own navigation object, for icons that use navigation hooks. */
  navigation: BottomTabBarProps['descriptors'][string]['navigation'];
}

/**
 * Going from the first tab to the third changes `isFocused` for these two only. The others are
 * skipped as long as their remaining props keep their identity; an inline `tabBarIcon` would be a
 * new function each time.
 */
const Tab = memo(({route, isFocused, label, icon: Icon, testID, bar, barKey, navigation}: TabProps) => {
  const press = () => {
    // A tap on the focused tab sends true for both and navigates nowhere: scrolling up or popping
    // is left to the listeners of the event.
    const behavior = {scrollToTop: isFocused, popToTop: isFocused};
    const event = bar.emit({type: 'tabPress', target: route.key, canPreventDefault: true, data: {behavior}});
    if (isFocused || event.defaultPrevented) return;
    // The target makes this tab navigator handle the action, not a navigator nested in the current
    // tab that might know a route of the same name.
    bar.dispatch({...CommonActions.navigate(route.name, route.params), target: barKey});
  };
  const color = isFocused ? '$textPrimary' : '$textSecondary';
  return (
    <NavigationProvider route={route} navigation={navigation}>
      <Pressable
        style={styles.tab}
        // VoiceOver ignores the role "tab".
        role={IS_IOS ? 'button' : 'tab'}
        aria-selected={isFocused}
        testID={testID}
        onPress={press}
      >
        <View style={styles.icon}>
          <SilentErrorBoundary module="TabIcon">
            {Icon && <Icon focused={isFocused} size={ICON_SIZE} color={color} />}
          </SilentErrorBoundary>
        </View>
        <Text variant="micro" color={color} pt="$4" ta="center" numberOfLines={1} maxFontSizeMultiplier={1.3}>
          {label}
        </Text>
      </Pressable>
    </NavigationProvider>
  );
});
// The function inside `memo` is anonymous, so React's tools and warnings would have no name to
// show.
Tab.displayName = 'Tab';

const styles = StyleSheet.create({
  tabs: {flex: 1, flexDirection: 'row', paddingTop: 12},
  // No bottom padding, or the label would be cut off.
  tab: {flex: 1, alignItems: 'center', paddingTop: 5},
  icon: {height: 28, minWidth: 31, alignItems: 'center', justifyContent: 'center'},
});
