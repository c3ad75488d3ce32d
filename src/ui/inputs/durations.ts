export type DurationUnit = 's' | 'min' | 'h';

const seconds = {s: 1, min: 60, h: 3600};

export const convertValueToSec = (value: number, unit: DurationUnit) => value * seconds[unit];
export const convertSecToValue = (sec: number, unit: DurationUnit) => sec / seconds[unit];

/** Pickers need a duration as a time of day. No time zone changed its clocks on this date, so every time exists. */
export const durationToDate = (value: number, unit: DurationUnit) =>
  new Date(2000, 0, 1, 0, 0, convertValueToSec(value, unit));

export const dateToDuration = (date: Date, unit: DurationUnit) =>
  convertSecToValue(date.getHours() * 3600 + date.getMinutes() * 60 + date.getSeconds(), unit);
