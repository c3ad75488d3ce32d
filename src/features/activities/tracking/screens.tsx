/*
 * Registers the screens of GPS tracking as one group of the app's stack. Each screen gets a getter
 * instead of a component, and the getter's module is loaded with a dynamic import. The hook that
 * reopens an activity runs here too, next to the navigator rather than in one of the screens.
 */
import {useMobileTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';
import {Text} from '@/ui';

import {useReopenActivity} from './useReopenActivity';

/**
 * The path has to stay inside `import()`. A static import of the screen in this module would load
 * it together with the navigator and undo the lazy loading.
 */
const getStartActivityScreen = lazyScreen(
  async () => (await import('./start/StartActivityScreen')).StartActivityScreen,
);
const getLocationPermissionsScreen = lazyScreen(
  async () => (await import('./start/LocationPermissionsScreen')).LocationPermissionsScreen,
);
const getGPSActivityTrackerScreen = lazyScreen(
  async () => (await import('./tracker/GPSActivityTrackerScreen')).GPSActivityTrackerScreen,
);
const getGPSCreateActivityTrackerScreen = lazyScreen(
  async () => (await import('./save/GPSCreateActivityTrackerScreen')).GPSCreateActivityTrackerScreen,
);
const getActivityTrackerMapScreen = lazyScreen(
  async () => (await import('./map/ActivityTrackerMapScreen')).ActivityTrackerMapScreen,
);

/** Headers without a variant use the system font. */
const Title = ({children}: {children: string}) => <Text variant="headline">{children}</Text>;

/**
 * Returns elements instead of being a component, because a navigator accepts only screens, groups
 * and fragments as direct children. The tracker, map and permission screens turn gestures off, so
 * a swipe doesn't close them.
 */
export function useLocationTrackingScreens({Stack}: {Stack: AppStack}) {
  const {t} = useMobileTranslation();
  useReopenActivity();
  return (
    <Stack.Group>
      <Stack.Screen
        name="GPSCreateActivityTrackerScreen"
        getComponent={getGPSCreateActivityTrackerScreen}
        // A failed save can reopen this screen while the screen of another activity is open.
        getId={({params}) => String(params.endedAt)}
        options={{headerShown: false, presentation: 'modal'}}
      />
      <Stack.Screen
        name="StartActivityScreen"
        getComponent={getStartActivityScreen}
        options={{headerShown: false, presentation: 'modal'}}
      />
      <Stack.Screen
        name="GPSActivityTrackerScreen"
        getComponent={getGPSActivityTrackerScreen}
        options={({route}) => ({
          title: t(`activities.${route.params.type}`),
          headerTitle: Title,
          presentation: 'card',
          gestureEnabled: false,
        })}
      />
      <Stack.Screen
        name="ActivityTrackerMapScreen"
        getComponent={getActivityTrackerMapScreen}
        options={{headerShown: false, presentation: 'modal', gestureEnabled: false}}
      />
      <Stack.Screen
        name="LocationPermissionsScreen"
        getComponent={getLocationPermissionsScreen}
        options={{
          title: t('tracker.location_permission_title'),
          headerVariant: 'secondary',
          // Keeps the right side of the header empty.
          headerRight: () => null,
          presentation: 'modal',
          gestureEnabled: false,
        }}
      />
    </Stack.Group>
  );
}
