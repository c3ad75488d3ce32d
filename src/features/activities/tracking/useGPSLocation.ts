/*
 * Ties the phone's recorder and the stored route log to the state of a mounted screen. On the
 * first render it opens or resumes the recording, then starts the recorder if permissions allow.
 * New positions update only the distance, and pausing or resuming changes the log first and then
 * copies its segments into the state. Unmounting pauses the log and stops the recorder.
 */
import {useEffect, useEffectEvent, useState} from 'react';

import {useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {routeRecorder} from '@/platform/location';
import {routeLog} from '@/platform/routeLog';

import type {GPSActivityParams} from '../screens';
import {getPathDistance} from './track';
import {unfinishedActivity} from './unfinishedActivity';
import {useLocationPermission} from './useLocationPermission';

const HEARTBEAT_INTERVAL_MS = 10_000;

/**
 * Measures each segment by itself, so the way covered during a pause doesn't count.
 */
const measureRoute = () => routeLog.readPositions().reduce((sum, path) => sum + getPathDistance(path), 0);

/**
 * Records an activity while its screen is open. The state excludes the route, which is in `routeLog`, so that long
 * routes don't slow down rendering.
 */
export function useGPSLocation({type, taskId}: Pick<GPSActivityParams, 'type' | 'taskId'>) {
  const {t} = useMobileTranslation();
  const {isLocationPermissionGranted} = useLocationPermission();
  // Has to come before the distance state, because `resumeOrStart` selects the log that
  // `measureRoute` reads.
  const [segments, setSegments] = useState(() => {
    unfinishedActivity.resumeOrStart({type, taskId});
    return routeLog.getSegments();
  });
  const [distanceInMeters, setDistanceInMeters] = useState(measureRoute);
  const isPaused = segments.at(-1)?.to !== null;

  // `isClosed` is a function, so that it's checked after the wait for permissions. Otherwise the
  // recorder could start after the cleanup had stopped it.
  const start = useEffectEvent(async (isClosed: () => boolean) => {
    // Without permission, only the time is recorded.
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
      // The screen can close without the activity being finished, e.g. on logout. Keep the recording for later.
      routeLog.pause();
      routeRecorder.stop().catch((error: unknown) => console.warn(error));
    };
  }, []);

  useEffect(() => {
    if (isPaused) return;
    let last = routeLog.getLastPosition();
    const stopListening = routeRecorder.onPositions(positions => {
      // Includes the step from the previous batch: after a position at 0 metres, a batch at 500
      // and 1000 adds 1000 metres, not 500.
      const path = last ? [last, ...positions] : positions;
      const isLate = path.length > 1 && path[1]!.timestamp < path[0]!.timestamp;
      // A late position changes steps that were already added, so the whole route is measured
      // again.
      if (isLate) setDistanceInMeters(measureRoute());
      else setDistanceInMeters(distance => distance + getPathDistance(path));
      // Read from the log, because the end of a late batch isn't the latest position.
      last = routeLog.getLastPosition();
    });
    const heartbeat = setInterval(routeLog.keepAlive, HEARTBEAT_INTERVAL_MS);
    return () => {
      stopListening();
      clearInterval(heartbeat);
    };
  }, [isPaused]);

  const pause = () => {
    routeLog.pause();
    setSegments(routeLog.getSegments());
  };
  const unpause = () => {
    routeLog.resume();
    setSegments(routeLog.getSegments());
  };
  return {isPaused, segments, distanceInMeters, pause, unpause};
}
