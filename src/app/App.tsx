import {lazy, type ReactNode, Suspense, useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {initialWindowMetrics, SafeAreaProvider} from 'react-native-safe-area-context';

import {devMenuHandlers} from '@/core/devMenuHandlers';
import {LoginProvider} from '@/core/login/LoginProvider';
import {loadFonts} from '@/core/startUpResources';
import {StorageContextManager} from '@/core/storage/StorageContext';
import {textsReady} from '@/i18n';
import {backgroundTasks} from '@/platform/backgroundTasks';
import {OPENED_PATH} from '@/platform/target';
import {QuietBoundary} from '@/shared/errors';
import {AnimatedBackdrop} from '@/ui/overlays/AnimatedBackdrop';

import {preloadNavigator} from './navigators';
import {useNotificationChannelsInitializer} from './notifications/useNotificationChannelsInitializer';
import {Providers} from './Providers';
import {RootNavigation} from './RootNavigation';
import {UpdateLogs} from './UpdateLogs';

// Constants of the build: no phone's release holds a trace of the galleries.
const galleries =
  __DEV__ || process.env.EXPO_OS === 'web'
    ? {
        Kit: lazy(async () => {
          await Promise.all([loadFonts(), textsReady]);
          return {default: (await import('@/ui/gallery/Gallery')).Gallery};
        }),
        Media: lazy(async () => {
          await Promise.all([loadFonts(), textsReady]);
          return {default: (await import('@/shared/media/MediaGalleryPage')).MediaGalleryPage};
        }),
      }
    : null;

export function App() {
  const [isGalleryOpen, setIsGalleryOpen] = useState(OPENED_PATH === '/gallery');
  useEffect(() => {
    devMenuHandlers.toggleComponentCatalogue = () => setIsGalleryOpen(isOpen => !isOpen);
  }, []);

  if (galleries && isGalleryOpen) {
    return (
      <Suspense fallback={null}>
        <galleries.Kit />
      </Suspense>
    );
  }
  if (galleries && OPENED_PATH === '/gallery/media') {
    return (
      <Vexia>
        <Suspense fallback={null}>
          <galleries.Media />
        </Suspense>
      </Vexia>
    );
  }
  return (
    <Vexia>
      <RootNavigation />
    </Vexia>
  );
}

/** What every screen relies on, around the given ones. */
function Vexia({children}: {children: ReactNode}) {
  useNotificationChannelsInitializer();
  useEffect(() => {
    preloadNavigator();
    // Left by a run that was killed. Whoever needs a task registers it again.
    backgroundTasks.unregisterAll().catch(() => undefined);
  }, []);
  return (
    <StorageContextManager>
      <LoginProvider>
        <SafeAreaProvider initialMetrics={initialWindowMetrics}>
          <View testID="ROOT_VIEW" style={styles.root}>
            <Providers>
              {children}
              <QuietBoundary module="AnimatedBackdrop">
                <AnimatedBackdrop.Container />
              </QuietBoundary>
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
