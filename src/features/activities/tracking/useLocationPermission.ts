import {phoneLocation} from '@/platform/location';

/** Routes require the precise location, even in the background. */
const locationPermission = {
  isLocationPermissionGranted: async () => {
    const {granted, isPrecise} = await phoneLocation.permission.get();
    return granted && isPrecise && (await phoneLocation.backgroundPermission.get()).granted;
  },
  /** Requests missing permissions. Returns whether all have been granted. */
  requestLocationPermission: async () => {
    const {granted, isPrecise} = await phoneLocation.permission.request();
    return granted && isPrecise && (await phoneLocation.backgroundPermission.request()).granted;
  },
};

export const useLocationPermission = () => locationPermission;
