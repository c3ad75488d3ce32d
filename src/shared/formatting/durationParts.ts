import {formatClock, splitSeconds} from './formatDuration';

export const UnitVariant = {S: 'second', Min: 'minute', H: 'hour'} as const;
export type UnitVariant = (typeof UnitVariant)[keyof typeof UnitVariant];

export interface DurationPart {
  value: number;
  /** The unit's short name in the app's language. */
  unit: string;
}

export interface DurationOptions {
  /** The unit for a duration of 0. */
  emptyUnit?: UnitVariant;
  excludeSeconds?: boolean;
}

type UnitLabel = (unit: UnitVariant) => string;

/** Splits a duration in SECONDS, largest unit first. Leaves out the seconds if there are hours but no minutes. */
export function durationParts(
  durationInSeconds: number | null | undefined,
  {emptyUnit = UnitVariant.S, excludeSeconds = false}: DurationOptions,
  label: UnitLabel,
): DurationPart[] {
  if (!durationInSeconds) return [{value: 0, unit: label(emptyUnit)}];
  const {hours, minutes, seconds} = splitSeconds(durationInSeconds);
  const showSeconds = seconds > 0 && !excludeSeconds && (hours === 0 || minutes > 0);
  return [
    ...(hours > 0 ? [{value: hours, unit: label(UnitVariant.H)}] : []),
    ...(minutes > 0 ? [{value: minutes, unit: label(UnitVariant.Min)}] : []),
    ...(showSeconds ? [{value: seconds, unit: label(UnitVariant.S)}] : []),
  ];
}

/** Formats a duration in SECONDS as "01:05" with its largest unit. From 24 hours, returns whole hours. */
export function numericDuration(
  durationInSeconds: number | null | undefined,
  {excludeSeconds = false}: DurationOptions,
  label: UnitLabel,
) {
  if (!durationInSeconds) return {value: '00:00', unit: label(UnitVariant.Min)};
  const {hours, minutes, seconds} = splitSeconds(durationInSeconds);
  if (hours >= 24) return {value: String(hours), unit: label(UnitVariant.H)};
  const fields = excludeSeconds ? [hours, minutes] : hours > 0 ? [hours, minutes, seconds] : [minutes, seconds];
  return {value: formatClock(...fields), unit: label(hours > 0 ? UnitVariant.H : UnitVariant.Min)};
}
