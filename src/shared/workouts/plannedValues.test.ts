/*
 * Checks how planned weights and reps are converted, rounded and turned into text, from whole
 * sessions down to single values. Sample plans hold metric values, so metric output is only
 * rounded while imperial output is converted first, and both end in the same render functions.
 * Further cases cover the way back to metric for saving, the values of the previous workout, and
 * times in minutes or seconds.
 */
import {MeasurementSystem, RepType, WeightType} from '@/api/schemaTypes.generated';
import {i18n} from '@/i18n';

import {renderRepsAsString, repValueToSeconds, secondsToRepValue} from './plannedReps';
import {convertSingleSession, convertWeightAndRepUnits, roundSingleSession} from './plannedSession';
import {renderWeightRangeAsString} from './plannedWeights';
import type {PlannedReps, PlannedWeight} from './planValues';

const {Metric, Imperial} = MeasurementSystem;
/**
 * The fixed language keeps texts such as "reps" and "sec" independent of the language that is
 * active during the run.
 */
const t = i18n.getFixedT('en-US', 'mobile', 'workouts');

const planWith = (weight: PlannedWeight, reps: PlannedReps, latestDataPerformance?: object[]) => ({
  id: 'session',
  workoutSessionSets: [{id: 'set', exercises: [{id: 'exercise', weight, reps, latestDataPerformance}]}],
});

/**
 * Takes metric values. Metric must not go through the conversion, which would assume that the
 * input is imperial and multiply the weights by about 0.45.
 */
function showPlan(system: MeasurementSystem, weight: PlannedWeight, reps: PlannedReps) {
  const plan = planWith(weight, reps);
  const session = system === Metric ? roundSingleSession(plan) : convertSingleSession(plan, system);
  const exercise = session.workoutSessionSets[0]?.exercises[0];
  const texts = [renderWeightRangeAsString(system, exercise?.weight), renderRepsAsString(t, system, exercise?.reps)];
  // The rendered texts can contain non-breaking spaces, which would never equal the ordinary
  // spaces typed in the table below.
  return texts.map(text => text.replaceAll('\u00a0', ' '));
}

const mass = (lower: number, upper?: number): PlannedWeight => ({type: WeightType.Mass, range: {lower, upper}});
const percent = (lower: number, upper?: number): PlannedWeight => ({type: WeightType.Rm, range: {lower, upper}});
const reps = (type: RepType | null, lower: number, upper?: number): PlannedReps => ({type, range: {lower, upper}});

// The pounds come from the raw value, not from the rounded kilograms: 22.375 kg is 49.33 lb and
// becomes 49.25, whereas starting from the displayed 22.5 kg would give 49.5. An upper limit of 0
// counts as none, but a lower limit of 0 is kept, as in "0-20 kg". Reps without a type are shown
// as repetitions, and a value without a range becomes a dash.
it.each<[PlannedWeight, PlannedReps, string, string, string, string]>([
  [mass(20, 25), reps(null, 8, 12), '20-25 kg', '8-12 reps', '44-55 lb', '8-12 reps'],
  [mass(22.375), reps('repetition', 7.6, 0), '22.5 kg', '8 reps', '49.25 lb', '8 reps'],
  [mass(60), reps('kilometer', 2.26), '60 kg', '2.26 km', '132.25 lb', '1.4 mi'],
  [mass(40), reps('minute', 1.5), '40 kg', '1.5 min', '88.25 lb', '1.5 min'],
  [mass(100), reps('kilometer', 5), '100 kg', '5 km', '220.5 lb', '3.11 mi'],
  [mass(0, 20), reps('meter', 400), '0-20 kg', '400 m', '0-44 lb', '1312 ft'],
  [percent(70, 80), reps('second', 30), '70-80% 1RM', '30 sec', '70-80% 1RM', '30 sec'],
  [{type: 'mass'}, {type: 'repetition'}, '—', '— reps', '—', '— reps'],
  [{type: 'mass', range: null}, {type: 'max'}, '—', 'max', '—', 'max'],
  [mass(22.3), reps('max', 10), '22.25 kg', '10 max', '49.25 lb', '10 max'],
])(
  'shows %j and %j as %s and %s, or in imperial units as %s and %s',
  (weight, planned, kilograms, metric, pounds, imperial) => {
    expect(showPlan(Metric, weight, planned)).toEqual([kilograms, metric]);
    expect(showPlan(Imperial, weight, planned)).toEqual([pounds, imperial]);
  },
);

it('omits units on request, and returns an empty text if nothing is planned', () => {
  expect(renderWeightRangeAsString(Imperial, percent(70, 80), false)).toBe('70-80%');
  expect(renderRepsAsString(t, Imperial, reps('meter', 5, 10), false)).toBe('5-10');
  expect(renderWeightRangeAsString(Metric, null)).toBe('');
  expect(renderRepsAsString(t, Metric, undefined)).toBe('');
});

it.each([
  [mass(100), reps('meter', 1000), 45.36, 304.8],
  [percent(80), reps('kilometer', 3), 80, 4.83],
  [undefined, reps('repetition', 8), undefined, 8],
])('converts %j and %j from imperial units to %s and %s', (weight, done, kilograms, metric) => {
  // Rounding is off for saving. With it, 100 lb would be stored as 45.25 kg instead of 45.36 and
  // drift from what the client entered. The percentage of 80 passes through unchanged.
  const saved = convertWeightAndRepUnits(Metric, weight, done, false);
  expect([saved.weight?.range?.lower, saved.reps?.range?.lower]).toEqual([kilograms, metric]);
});

describe('previous values', () => {
  // The second record has neither reps nor a type, so it falls back to 0 repetitions, and its
  // weight of 0 becomes undefined.
  const previous = [{weight: 60, repsDone: 5, repType: RepType.Kilometer, roundIndex: 1}, {weight: 0}];
  const read = (plan: ReturnType<typeof planWith>) => plan.workoutSessionSets[0]?.exercises[0]?.latestDataPerformance;

  it('are converted and rounded like planned ones', () => {
    const plan = planWith(mass(50), reps('kilometer', 5), previous);
    expect(read(convertSingleSession(plan, Imperial))).toEqual([
      {weight: 132.25, repsDone: 3.11, repType: 'kilometer', roundIndex: 1},
      {weight: undefined, repsDone: 0, repType: 'repetition'},
    ]);
    expect(read(roundSingleSession(plan))?.[0]).toEqual(previous[0]);
    // Identity, not equality: the conversion has to build new objects, because the source session
    // may still be in use elsewhere.
    expect(read(plan)).toBe(previous);
  });

  it('have no repetitions if the client did a timed exercise', () => {
    // 45 seconds can't be expressed as a number of repetitions, so the count becomes 0 while the
    // weight survives.
    const plan = planWith(mass(50), reps('repetition', 8), [{weight: 60, repsDone: 45, repType: RepType.Second}]);
    expect(read(roundSingleSession(plan))).toMatchObject([{weight: 60, repsDone: 0}]);
  });

  it('are percentages in the classic player and weights in the new one if a percentage is planned', () => {
    const plan = planWith(percent(70), reps(null, 8), previous);
    // By default the previous weight takes the planned type, so 60 is read as 60% and left alone.
    // With "mass" it is 60 kg, which is 132.28 lb and rounds to 132.25.
    expect(read(convertSingleSession(plan, Imperial))?.[0]).toMatchObject({weight: 60});
    expect(read(convertSingleSession(plan, Imperial, 'mass'))?.[0]).toMatchObject({weight: 132.25});
  });
});

it.each<[RepType, number, number, number, number]>([
  ['minute', 1.5, 90, 45, 0.75],
  ['minute', 0.33, 20, 20, 0.33],
  ['second', 45, 45, 90, 90],
])('with the unit "%s", %s is %s seconds, and %s seconds are %s', (type, value, seconds, counted, result) => {
  expect(repValueToSeconds(value, type)).toBe(seconds);
  expect(secondsToRepValue(counted, type)).toBe(result);
});
