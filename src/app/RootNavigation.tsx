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

/** A browser's page keeps the app's name: many screens have their title in their content, and the header none. */
const documentTitle = {enabled: false};

const currentRouteName = () => navigationRef.getCurrentRoute()?.name;

/** The one navigation container, and over its screens what any code can raise. */
export function RootNavigation() {
  const {trackEvent} = useAnalyticsTracker();
  const lastRouteName = useRef<string>(undefined);

  const onStateChange = () => {
    const screen = currentRouteName();
    if (screen && screen !== lastRouteName.current) trackEvent({feature: 'Screen', action: 'View', screen});
    lastRouteName.current = screen;
    backButton.follow(navigationRef);
  };

  return (
    <GestureHandlerRootView style={styles.fill}>
      <NavigationContainer
        ref={navigationRef}
        theme={theme}
        documentTitle={documentTitle}
        onReady={() => {
          lastRouteName.current = currentRouteName();
          backButton.follow(navigationRef);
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
