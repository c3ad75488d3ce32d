/*
 * Shows the user's position and the chosen activity before a recording starts. A location watch
 * feeds the region, and until its first position arrives there is only a loading indicator and the
 * back button. Pressing start ends the watch and opens the tracker with the same params. If the
 * watch fails, the permission screen takes this screen's place, and it can replace itself with
 * this one again.
 */
import {StackActions, useNavigation} from '@react-navigation/native';
import {notificationAsync, NotificationFeedbackType} from 'expo-haptics';
import {useEffect, useEffectEvent, useMemo, useState} from 'react';
import {useColorScheme} from 'react-native';

import {useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {phoneLocation} from '@/platform/location';
import type {MapRegion} from '@/platform/locationMap.types';
import {useParams} from '@/shared/navigation';
import {CenteredActivityIndicator} from '@/shared/screen';
import {Button, Stack, Text, useTheme, YStack} from '@/ui';
import {useFooterButtonInset} from '@/ui/inputs/useFooterButtonInset';

import {ActivityTrackerHeaderImage} from '../../log/summary/ActivityTrackerHeaderImage';
import {ActivityTrackerBackButton} from '../map/ActivityTrackerBackButton';
import {getRegionAround} from '../map/mapRegion';
import {StartIcon} from '../map/markers';
import {HAS_MAP_STYLE, RouteMap} from '../map/RouteMap';
import {useGPSAnalytics} from '../useGPSAnalytics';

/**
 * Limits for the location watch, in time and in distance.
 */
const UPDATE_INTERVAL = {milliseconds: 5000, metres: 10};

export function StartActivityScreen() {
  const params = useParams('StartActivityScreen');
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const trackGPSEvent = useGPSAnalytics();
  const footerInset = useFooterButtonInset();
  const {region, stopWatching} = useCurrentRegion();

  // The watch has to be stopped explicitly: `navigate` keeps this screen mounted below the
  // tracker, so the cleanup on unmount wouldn't run yet.
  const start = () => {
    stopWatching();
    void notificationAsync(NotificationFeedbackType.Warning);
    trackGPSEvent('ActivityStarted');
    navigation.navigate('GPSActivityTrackerScreen', params);
  };

  return (
    <Stack f={1} bg="$surfacePrimary">
      {region ? (
        <>
          <Stack f={1}>
            {HAS_MAP_STYLE ? <PositionMap region={region} /> : <ActivityTrackerHeaderImage type={params.type} />}
          </Stack>
          <YStack
            bg="$white"
            p="$16"
            pb={footerInset}
            gap="$16"
            mt={-24}
            borderTopLeftRadius="$24"
            borderTopRightRadius="$24"
          >
            <YStack ai="center" gap="$4">
              <Text variant="subtitle1">{t('activity_tracker.selected_activity')}</Text>
              <Text variant="title1">{t(`activities.${params.type}`)}</Text>
            </YStack>
            <Button text={t('common.start')} onPress={start} />
          </YStack>
        </>
      ) : (
        <CenteredActivityIndicator size="lg" />
      )}
      <ActivityTrackerBackButton onPress={navigation.goBack} />
    </Stack>
  );
}

/** Updates the position until the recording starts. Without permission, opens the permission screen. */
function useCurrentRegion() {
  const params = useParams('StartActivityScreen');
  const navigation = useNavigation();
  // Undefined until the first position arrives, which is what the screen's loading state relies
  // on.
  const [region, setRegion] = useState<MapRegion>();
  const [isWatching, setIsWatching] = useState(true);
  // An effect event sees the latest params and navigation without being a dependency. As
  // dependencies, they could restart the watch whenever they change.
  const askForPermission = useEffectEvent(() =>
    navigation.dispatch(StackActions.replace('LocationPermissionsScreen', params)),
  );
  useEffect(() => {
    if (!isWatching) return;
    // Set by the cleanup, so that a watch failing after the user has left or started doesn't
    // replace whichever screen is open by then. The error is reported either way.
    let isCancelled = false;
    const watch = phoneLocation.watch(position => setRegion(getRegionAround(position)), UPDATE_INTERVAL);
    watch.catch((error: unknown) => {
      crashReports.captureException(error, {tags: {module: 'onLocationUpdate'}});
      if (!isCancelled) askForPermission();
    });
    return () => {
      isCancelled = true;
      // The watch starts asynchronously, and the function that ends it is only available once the
      // promise resolves. Chaining on the promise also ends a watch that was still starting at
      // cleanup. A rejection is ignored here because the handler above has reported it.
      watch.then(end => end()).catch(() => undefined);
    };
  }, [isWatching]);
  // Nothing sets `isWatching` back to true, so after coming back from the tracker this screen
  // still shows its last region.
  return {region, stopWatching: () => setIsWatching(false)};
}

function PositionMap({region}: {region: MapRegion}) {
  const {surfaceTertiary, surfaceOverlay} = useTheme().color;
  const color = (useColorScheme() === 'dark' ? surfaceTertiary : surfaceOverlay).val;
  // The markers keep their identity until the region or the colour changes, so other renders don't
  // hand the map a new array.
  const markers = useMemo(
    () => [{id: 'position', coordinates: region, content: <StartIcon color={color} />}],
    [region, color],
  );
  return <RouteMap region={region} markers={markers} />;
}
