/*
 * Derives the tracker's figures from the recorded segments and the distance. While the last
 * segment is open, a timer updates `now` each second, and the new render recalculates everything
 * from it. While paused, the timer is off and the figures stand still, because segments that have
 * ended don't depend on `now`.
 */
import {useEffect, useState} from 'react';

import {TrackingActivityLogIntensity} from '@/api/schemaTypes.generated';
import type {RecordingSegment} from '@/platform/location.types';
import {useLengthConverter} from '@/shared/measurement';
import type {GPSActivityType} from '@/shared/tracking/trackableActivities';

import {calculateCalories} from '../log/calculateCalories';
import {getDuration} from './track';
import {usePaceFormatter} from './usePaceFormatter';

const TICK_MS = 1000;

interface GPSActivity {
  segments: RecordingSegment[];
  distanceInMeters: number;
  /** In kilograms. */
  bodyWeight?: number;
  activity: GPSActivityType;
}

export function useGPSActivityStats({segments, distanceInMeters, bodyWeight, activity}: GPSActivity) {
  const {convertToKmOrMi, getLengthLocalized} = useLengthConverter({
    minimumFractionDigits: 2,
    maximumFractionDigits: 2,
  });
  const paceFormatter = usePaceFormatter({activity});
  const [now, setNow] = useState(Date.now);
  // An open segment has `to: null`. Without segments, this is true as well.
  const isPaused = segments.at(-1)?.to !== null;

  // Read the clock on every tick, because ticks can be late or missing while the app is in the background.
  useEffect(() => {
    if (isPaused) return;
    const ticks = setInterval(() => setNow(Date.now()), TICK_MS);
    return () => clearInterval(ticks);
  }, [isPaused]);

  // Just after resuming, `now` can still be older than the new segment's start. `getDuration`
  // counts that segment as 0 until the next tick.
  const duration = getDuration(segments, now);
  // In metres per second, and 0 during the first second to avoid dividing by zero.
  const speed = duration > 0 ? distanceInMeters / duration : 0;
  const distance = convertToKmOrMi('m', distanceInMeters);
  return {
    duration,
    distanceInMeters,
    distanceInKm: {value: getLengthLocalized(distance.value), unit: distance.unit},
    avgPace: {
      value: speed,
      unit: paceFormatter?.unit,
      formatted: speed > 0 ? paceFormatter?.format(speed) : undefined,
    },
    burnedCalories:
      bodyWeight && distanceInMeters
        ? calculateCalories({
            activity,
            intensity: TrackingActivityLogIntensity.Moderate,
            weightInKg: bodyWeight,
            durationInMinutes: duration / 60,
            roundTo: 'ones',
          })
        : 0,
  };
}
