/*
 * Converts a speed in metres per second into a pace per kilometre or mile. At 2.5 m/s, a kilometre
 * takes 400 seconds, which is 6 minutes and 40 seconds.
 */
import {formatDuration} from '@/shared/formatting';
import {stripFloatNoise} from '@/shared/measurement';

const KILOMETERS_IN_MILE = 1.609;
const SECONDS_IN_HOUR = 3600;

/**
 * Standing still has no pace. Dividing by 0 would give Infinity, and NaN after the modulo in
 * `formatPace`.
 */
const getSecondsPerKilometer = (metersPerSecond: number) => (metersPerSecond > 0 ? 1000 / metersPerSecond : 0);

/** Formats as "mm:ss". Hours are dropped. */
const formatPace = (seconds: number) => formatDuration((stripFloatNoise(seconds) % SECONDS_IN_HOUR) * 1000);

export const metersPerSecondToMinutesPerKilometer = (speed: number) => formatPace(getSecondsPerKilometer(speed));

export const metersPerSecondToMinutesPerMile = (speed: number) =>
  formatPace(getSecondsPerKilometer(speed) * KILOMETERS_IN_MILE);
