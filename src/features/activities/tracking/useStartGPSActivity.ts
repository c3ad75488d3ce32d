/*
 * Checks the location permission and opens either the start screen or the permission screen with
 * the same params.
 */
import {useNavigation} from '@react-navigation/native';

import {crashReports} from '@/platform/crashReports';

import type {GPSActivityParams} from '../screens';
import {useLocationPermission} from './useLocationPermission';

export function useStartGPSActivity() {
  const navigation = useNavigation();
  const {isLocationPermissionGranted} = useLocationPermission();
  return async (params: GPSActivityParams) => {
    // A check that fails is reported and counts as not granted, so the tap still leads somewhere.
    const isGranted = await isLocationPermissionGranted().catch((error: unknown) => {
      crashReports.captureException(error, {tags: {module: 'useStartGPSActivity'}});
      return false;
    });
    navigation.navigate(isGranted ? 'StartActivityScreen' : 'LocationPermissionsScreen', params);
  };
}
