/*
 * Shows either the component gallery or the app itself. The opened path decides at the start, and
 * a handler for the developer menu can switch later. The app nests storage, login, safe area and
 * further providers around the navigation, so the inner ones can use what the outer ones offer.
 */
import {lazy, Suspense, useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {initialWindowMetrics, SafeAreaProvider} from 'react-native-safe-area-context';

import {devMenuHandlers} from '@/core/devMenuHandlers';
import {LoginProvider} from '@/core/login/LoginProvider';
import {StorageContextManager} from '@/core/storage/StorageContext';
import {translationsReady} from '@/i18n';
import {backgroundTasks} from '@/platform/backgroundTasks';
import {loadFonts} from '@/platform/fonts';
import {OPENED_PATH} from '@/platform/target';
import {SilentErrorBoundary} from '@/shared/errors';
import {AnimatedBackdrop} from '@/ui/overlays/AnimatedBackdrop';

import {preloadNavigator} from './navigators';
import {useNotificationChannelsInitializer} from './notifications/useNotificationChannelsInitializer';
import {Providers} from './Providers';
import {RootNavigation} from './RootNavigation';
import {UpdateLogs} from './UpdateLogs';

// Decided at build time, so that app releases don't contain the gallery.
const Gallery =
  __DEV__ || process.env.EXPO_OS === 'web'
    ? lazy(async () => {
        // The gallery is rendered without the app's providers, so it waits here for fonts and
        // translations. `lazy` needs a `default` export, hence the wrapping of the named one.
        await Promise.all([loadFonts(), translationsReady]);
        return {default: (await import('@/ui/gallery/Gallery')).Gallery};
      })
    : null;

export function App() {
  const [isGalleryOpen, setIsGalleryOpen] = useState(OPENED_PATH === '/gallery');
  useEffect(() => {
    // The handler is registered once, so it must derive the new state from the current one instead
    // of a captured value.
    devMenuHandlers.toggleComponentCatalogue = () => setIsGalleryOpen(isOpen => !isOpen);
  }, []);

  // Where `Gallery` is null, the state has no effect. Switching unmounts the other side, so the
  // app starts afresh when the gallery closes.
  if (Gallery && isGalleryOpen) {
    return (
      <Suspense fallback={null}>
        <Gallery />
      </Suspense>
    );
  }
  return <Vexia />;
}

/**
 * A component of its own, so that its hooks and effects don't run while the gallery is open.
 */
function Vexia() {
  useNotificationChannelsInitializer();
  useEffect(() => {
    preloadNavigator();
    // Tasks of an earlier run that was killed. They are registered again when needed.
    backgroundTasks.unregisterAll().catch(() => undefined);
  }, []);
  return (
    <StorageContextManager>
      <LoginProvider>
        <SafeAreaProvider initialMetrics={initialWindowMetrics}>
          <View testID="ROOT_VIEW" style={styles.root}>
            <Providers>
              <RootNavigation />
              <SilentErrorBoundary module="AnimatedBackdrop">
                <AnimatedBackdrop.Container />
              </SilentErrorBoundary>
              <UpdateLogs />
            </Providers>
          </View>
        </SafeAreaProvider>
      </LoginProvider>
    </StorageContextManager>
  );
}

const styles = StyleSheet.create({
  root: {flex: 1, backgroundColor: 'white'},
});
