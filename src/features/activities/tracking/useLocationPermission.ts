import {phoneLocation} from '@/platform/location';

/** A route needs the exact position, also while the app is in the background. */
const locationPermission = {
  isLocationPermissionGranted: async () => {
    const {granted, isPrecise} = await phoneLocation.permission.get();
    return granted && isPrecise && (await phoneLocation.backgroundPermission.get()).granted;
  },
  /** Asks for what is missing, and tells whether all is there. */
  requestLocationPermission: async () => {
    const {granted, isPrecise} = await phoneLocation.permission.request();
    return granted && isPrecise && (await phoneLocation.backgroundPermission.request()).granted;
  },
};

export const useLocationPermission = () => locationPermission;
