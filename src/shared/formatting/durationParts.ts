import {clockText, splitSeconds} from './formatDuration';

export const UnitVariant = {S: 'second', Min: 'minute', H: 'hour'} as const;
export type UnitVariant = (typeof UnitVariant)[keyof typeof UnitVariant];

export interface DurationPart {
  value: number;
  /** The unit's short name in the app's language. */
  unit: string;
}

export interface DurationOptions {
  /** What "nothing" is counted in. */
  emptyUnit?: UnitVariant;
  excludeSeconds?: boolean;
}

type UnitLabel = (unit: UnitVariant) => string;

/** A duration in SECONDS as its parts, largest first. Beside whole hours, seconds show only when minutes do. */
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

/** A duration in SECONDS as a clock with the name of its largest unit; from a day on as whole hours. */
export function numericDuration(
  durationInSeconds: number | null | undefined,
  {excludeSeconds = false}: DurationOptions,
  label: UnitLabel,
) {
  if (!durationInSeconds) return {value: '00:00', unit: label(UnitVariant.Min)};
  const {hours, minutes, seconds} = splitSeconds(durationInSeconds);
  if (hours >= 24) return {value: String(hours), unit: label(UnitVariant.H)};
  const fields = excludeSeconds ? [hours, minutes] : hours > 0 ? [hours, minutes, seconds] : [minutes, seconds];
  return {value: clockText(...fields), unit: label(hours > 0 ? UnitVariant.H : UnitVariant.Min)};
}
