/*
 * Hosts the navigation container with `Root` and reports screen changes to analytics and to the
 * back button. The toast, sheet and dialog containers are siblings of `Root`, so they stay mounted
 * when it swaps its content.
 */
import {DefaultTheme, NavigationContainer} from '@react-navigation/native';
import {useRef} from 'react';
import {StyleSheet} from 'react-native';
import {GestureHandlerRootView} from 'react-native-gesture-handler';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {navigationRef} from '@/core/navigation';
import {backButton} from '@/platform/backButton';
import {StatusBar} from '@/shared/screen';
import {ActionSheet, Dialog, Toast} from '@/ui';

import {Root} from './Root';

const theme = {...DefaultTheme, colors: {...DefaultTheme.colors, background: 'white'}};

/** The browser tab always has the app's name, because many screens have no header title. */
const documentTitle = {enabled: false};

const getCurrentRouteName = () => navigationRef.getCurrentRoute()?.name;

export function RootNavigation() {
  const {trackEvent} = useAnalyticsTracker();
  const lastRouteName = useRef<string>(undefined);

  const onStateChange = () => {
    const screen = getCurrentRouteName();
    // The state also changes when only the parameters do. Going from a chat to the same chat with
    // new parameters sends no event, but going on to a lead sends one.
    if (screen && screen !== lastRouteName.current) trackEvent({feature: 'Screen', action: 'View', screen});
    lastRouteName.current = screen;
    backButton.onNavigationChange(navigationRef);
  };

  return (
    <GestureHandlerRootView style={styles.fill}>
      <NavigationContainer
        ref={navigationRef}
        theme={theme}
        documentTitle={documentTitle}
        onReady={() => {
          // Records the first route without an event, so that a later state change on the same
          // route isn't taken for a new view.
          lastRouteName.current = getCurrentRouteName();
          backButton.onNavigationChange(navigationRef);
        }}
        onStateChange={onStateChange}
      >
        <Root />
        <Toast.Container />
        <ActionSheet.Container />
        <Dialog.Container />
        <StatusBar />
      </NavigationContainer>
    </GestureHandlerRootView>
  );
}

const styles = StyleSheet.create({
  fill: {flex: 1},
});
