/*
 * Pins down the pure rules behind check-in texts: unit conversion, rounding, signed differences,
 * the rating of a weight change and the summary of one check-in.
 */
import {MeasurementType} from '@/shared/measurement';

import {getMeasurementText} from './history/getMeasurementText';
import {getWeightMeasurementResponseType, measurementValueConverter} from './preview/measurementAnswers';

const compared = (current: number, previous?: number) => ({
  latestAnswer: {value: String(current)},
  previousAnswer: previous === undefined ? null : {value: String(previous)},
});

// An empty difference means no visible change, undefined means nothing to compare with. In
// floating point, 72.35 - 72 is slightly less than 0.35, yet "+0.4" is expected.
it.each([
  ['metric', 80, 81, '80 kg', '-1'],
  ['imperial', 80, 81, '176.4 lb', '-2.2'],
  // 166.449 pounds
  ['imperial', 75.5, 75.5, '166.4 lb', ''],
  ['metric', 81.25, 80, '81.3 kg', '+1.3'],
  ['metric', 72.35, 72, '72.4 kg', '+0.4'],
  ['metric', 80, 80, '80 kg', ''],
  // A change that rounds to 0 isn't shown.
  ['metric', 80, 80.02, '80 kg', ''],
  ['metric', 80, undefined, '80 kg', undefined],
] as const)(
  '%s: formats %s kg after %s kg as "%s" with the difference "%s"',
  (system, current, previous, value, difference) => {
    const converter = measurementValueConverter(system, MeasurementType.Weight);
    const answer = compared(current, previous);
    expect(converter.convertWithLabel(current, 'en-US')).toBe(value);
    expect(converter.formatDifference({answer, shouldConvertToUserSystem: true, locale: 'en-US'})).toBe(difference);
  },
);

// The rating tells whether the weight came closer to the target, not whether it rose: "surplus" is
// closer, "deficit" further away. With a target of 75, going from 73 to 74 is "surplus", from 74
// to 73 "deficit".
it.each([
  ['deficit', 75, 80, 81, 'surplus'],
  ['deficit', 75, 82, 81, 'deficit'],
  ['deficit', 75, 73, 74, 'deficit'],
  ['deficit', 75, 74, 73, 'surplus'],
  ['surplus', 85, 80, 81, 'deficit'],
  ['surplus', 85, 82, 81, 'surplus'],
  ['surplus', 85, 87, 86, 'deficit'],
  ['surplus', 85, 85, 90, 'surplus'],
  ['maintenance', 80, 80, 81, 'maintenance'],
  ['deficit', 75, 80, undefined, 'maintenance'],
] as const)(
  '%s goal of %s kg: %s kg after %s kg is rated as "%s"',
  (weightGoalType, target, current, previous, tone) => {
    const answer = compared(current, previous);
    expect(getWeightMeasurementResponseType({weightGoalType, weightGoalTargetInKilograms: target, answer})).toBe(tone);
  },
);

// Lengths are added up: 55 + 0 + 80 gives 135 cm, or 53.1 in. A weight of 0 counts as not
// measured.
it.each([
  [{1: 72.46}, true, '72.5 kg'],
  [{1: 72.46}, false, '159.7 lb'],
  [{11: 55, 12: 0, 15: 80}, true, '135 cm'],
  [{11: 55, 15: 80}, false, '53.1 in'],
  [{1: 70, 15: 80}, true, '70 kg 80 cm'],
  [{1: 0}, true, ''],
  [null, true, ''],
])('formats %j (metric: %s) as "%s"', (metrics, isMetric, text) => {
  expect(getMeasurementText(metrics, {isMetric, locale: 'en-US'})).toBe(text);
});
