/*
 * Runs the three duration functions against tables of inputs and exact texts. `durationParts` and
 * `numericDuration` take seconds, while `formatDuration` takes milliseconds, so its rows multiply
 * `HOUR` by 1000.
 */
import {type DurationOptions, durationParts, numericDuration} from './durationParts';
import {formatDuration} from './formatDuration';

/**
 * Uses the unit's own name as its label, so the rows need no translations.
 */
const label = (unit: string) => unit;
const HOUR = 3600;

describe('durationParts', () => {
  // Fractions are cut off, not rounded: 59.9 gives 59. The "0" part is for empty input; 30 seconds
  // without seconds leaves no part at all, so the text is empty.
  it.each<[number | null, DurationOptions, string]>([
    [0, {}, '0 second'],
    [null, {emptyUnit: 'minute'}, '0 minute'],
    [59, {}, '59 second'],
    [59.9, {}, '59 second'],
    [HOUR + 5, {}, '1 hour'],
    [HOUR + 65, {}, '1 hour 1 minute 5 second'],
    [HOUR + 65, {excludeSeconds: true}, '1 hour 1 minute'],
    [30, {excludeSeconds: true}, ''],
    [25 * HOUR, {}, '25 hour'],
  ])('formats %s seconds with %j', (seconds, options, text) => {
    const parts = durationParts(seconds, options, label);
    expect(parts.map(({value, unit}) => `${value} ${unit}`).join(' ')).toBe(text);
  });
});

describe('numericDuration', () => {
  // Without seconds the fields are hours and minutes, so 65 seconds reads 00:01 although the unit
  // is still the minute.
  it.each<[number, DurationOptions, string, string]>([
    [0, {}, '00:00', 'minute'],
    [65, {}, '01:05', 'minute'],
    [65, {excludeSeconds: true}, '00:01', 'minute'],
    [HOUR + 125, {}, '01:02:05', 'hour'],
    [HOUR + 125, {excludeSeconds: true}, '01:02', 'hour'],
    [24 * HOUR, {}, '24', 'hour'],
    [25 * HOUR, {}, '25', 'hour'],
  ])('formats %s seconds with %j', (seconds, options, value, unit) => {
    expect(numericDuration(seconds, options, label)).toEqual({value, unit});
  });
});

describe('formatDuration', () => {
  // 25 hours wraps to 01:00:00 here, unlike above. A time of -300 ms is raised to 0 before it is
  // split.
  it.each<[number | null | undefined, boolean, string]>([
    [null, false, '00:00'],
    [NaN, true, '00:00'],
    [59_999, false, '00:59'],
    [HOUR * 1000, false, '01:00:00'],
    [5000, true, '00:00:05'],
    [25 * HOUR * 1000, false, '01:00:00'],
    [-300, false, '00:00'],
  ])('formats %s ms, always with hours: %s, as %s', (milliseconds, withHours, text) => {
    expect(formatDuration(milliseconds, withHours)).toBe(text);
  });

  it('returns “ERROR” and logs if the time is too large', () => {
    const log = jest.spyOn(console, 'error').mockImplementation();
    expect(formatDuration(Infinity)).toBe('ERROR');
    expect(log).toHaveBeenCalled();
    log.mockRestore();
  });
});
