import {useEffect, useEffectEvent, useState} from 'react';

import {useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {routeRecorder} from '@/platform/location';
import {routeLog} from '@/platform/routeLog';

import type {GPSActivityParams} from '../screens';
import {getPathDistance} from './track';
import {unfinishedActivity} from './unfinishedActivity';
import {useLocationPermission} from './useLocationPermission';

const SIGN_OF_LIFE_EVERY_MS = 10_000;

const measureRoute = () => routeLog.readPositions().reduce((sum, path) => sum + getPathDistance(path), 0);

/**
 * Records an activity while its screen is open. The route itself stands in the `routeLog`; here are only its length and the
 * times between pauses, so that a long one weighs no more than a short one.
 */
export function useGPSLocation({type, taskId}: Pick<GPSActivityParams, 'type' | 'taskId'>) {
  const {t} = useMobileTranslation();
  const {isLocationPermissionGranted} = useLocationPermission();
  const [stretches, setStretches] = useState(() => {
    unfinishedActivity.resumeOrStart({type, taskId});
    return routeLog.getStretches();
  });
  const [distanceInMeters, setDistanceInMeters] = useState(measureRoute);
  const isPaused = stretches.at(-1)?.to !== null;

  const start = useEffectEvent(async (isClosed: () => boolean) => {
    // Without the permission the time counts alone.
    if (!(await isLocationPermissionGranted()) || isClosed()) return;
    await routeRecorder.start({
      title: t('activity_tracker.foreground_notification_title'),
      body: t('activity_tracker.foreground_notification_body'),
    });
  });
  useEffect(() => {
    let isClosed = false;
    start(() => isClosed).catch((error: unknown) =>
      crashReports.captureException(error, {tags: {module: 'useGPSLocation'}}),
    );
    return () => {
      isClosed = true;
      // A logout, say: what was recorded waits for the client.
      routeLog.pause();
      routeRecorder.stop().catch((error: unknown) => console.warn(error));
    };
  }, []);

  useEffect(() => {
    if (isPaused) return;
    let last = routeLog.getLastPosition();
    const stopListening = routeRecorder.onPositions(positions => {
      const path = last ? [last, ...positions] : positions;
      const isLate = path.length > 1 && path[1]!.timestamp < path[0]!.timestamp;
      if (isLate) setDistanceInMeters(measureRoute());
      else setDistanceInMeters(distance => distance + getPathDistance(path));
      last = routeLog.getLastPosition();
    });
    const signs = setInterval(routeLog.keepAlive, SIGN_OF_LIFE_EVERY_MS);
    return () => {
      stopListening();
      clearInterval(signs);
    };
  }, [isPaused]);

  const pause = () => {
    routeLog.pause();
    setStretches(routeLog.getStretches());
  };
  const unpause = () => {
    routeLog.resume();
    setStretches(routeLog.getStretches());
  };
  return {isPaused, stretches, distanceInMeters, pause, unpause};
}
