/*
 * Checks the rules behind logging an activity: calorie estimates, the form's defaults, validation
 * and submitted data, and the order of the activity picker. Most form tests go through `openForm`,
 * which prepares traits, defaults and a validator the way a new or an existing log needs them.
 * Validated values then pass through `formatFormData`, and for an existing log also through
 * `getCorrection`. Dates are built from local parts, so the expectations don't depend on the
 * machine's time zone.
 */
import type {ActivityLogFragment as ActivityLog} from '@/api/operations/activities/ActivityLog.generated';

import {calculateCalories} from './calculateCalories';
import {
  type ActivityFormValues,
  estimateCalories,
  formatFormData,
  getActivityLogSchema,
  getActivityTraits,
  getCorrection,
  getDefaultValues,
} from './form/activityForm';
import {getAllActivities, getPopularActivities} from './picker/activityChoices';

/**
 * Returns the key followed by the `value` option, if there is one, such as
 * 'error.must_be_less_than 10000'. Tests can thus check the limit without real translations.
 */
const t = (key: string, values?: Record<string, unknown>) => [key, values?.value].filter(Boolean).join(' ');

// The last two columns hold the result in tens, the default, and in ones: 561 becomes 560, and 245
// and 45 go up to 250 and 50. Hiking with low intensity gives NaN, which `toBe` treats as equal to
// itself.
it.each([
  ['running', 'high', 70, 30, 560, 561],
  ['cycling', 'moderate', 70, 30, 250, 245],
  ['walking', 'moderate', 80, 45, 200, 199],
  ['walking', 'moderate', 54, 15, 50, 45],
  ['tennis', 'low', 70, 0, 0, 0],
  ['hiking', 'low', 70, 30, NaN, NaN],
] as const)(
  '%s with %s intensity at %i kg for %i min burns %i kcal, or %i without rounding',
  (activity, intensity, weight, minutes, tens, ones) => {
    const effort = {activity, intensity, weightInKg: weight, durationInMinutes: minutes};
    expect(calculateCalories(effort)).toBe(tens);
    expect(calculateCalories({...effort, roundTo: 'ones'})).toBe(ones);
  },
);

/**
 * In form units, this is 5.004 km and 30.5 minutes. If an untouched field were rebuilt from
 * rounded text, it would no longer match these stored values.
 */
const run: ActivityLog = {
  __typename: 'TrackingActivityLog',
  id: 'run',
  type: 'running',
  source: 'manual',
  rating: null,
  customActivityName: null,
  distanceInMeters: 5004,
  energyInCalories: 433,
  durationInSeconds: 1830,
  trackedAt: new Date(2026, 2, 4, 18, 30).toISOString(),
  createdAt: null,
  comment: null,
  externalId: null,
  additionalStats: {__typename: 'TrackingActivityLogStats', avgPace: null, intensity: 'high'},
};

/**
 * Opens a form for a new activity, or for `log` if given. Distances are in kilometres here, as one
 * unit is 1000 metres.
 */
const openForm = (type: ActivityLog['type'] & string, log?: ActivityLog) => {
  const traits = getActivityTraits(type, log);
  const defaults = getDefaultValues(log, {
    customActivityName: undefined,
    metersInUnit: 1000,
    now: new Date(2026, 2, 4, 10, 50),
  });
  // Puts the given values over the defaults. The schema receives the defaults only when editing,
  // where unchanged values are judged more leniently.
  const validate = (values: Partial<ActivityFormValues>) =>
    getActivityLogSchema(t, traits, log && defaults).safeParse({...defaults, ...values});
  return {traits, defaults, validate};
};

describe('an activity for a planner task', () => {
  const now = new Date(2026, 2, 4, 10, 50);
  // Now is 4 March. A task from 2 March keeps its own day, while one due on 6 March falls back to
  // today, so the form doesn't start in the future.
  it.each([
    ['the day of the task', new Date(2026, 2, 2, 18), 2],
    ['today if the task is due later', new Date(2026, 2, 6, 18), 4],
  ])('starts with %s', (_case, time, expected) => {
    const plannedAt = time.toISOString();
    const {date, duration} = getDefaultValues(undefined, {
      customActivityName: undefined,
      plannedAt,
      metersInUnit: 1000,
      now,
    });
    expect(date.getDate()).toBe(expected);
    // The duration isn't known yet.
    expect(duration).toBe('');
  });
});

describe('activity form', () => {
  // The last column is the first error, or undefined if the values are valid. A comma works as a
  // decimal separator, so '2,5' passes but '1,000,5' doesn't. Limits of 10000 are exclusive. The
  // emoji takes four UTF-16 units, yet 500 of them pass and 501 fail, so comments are measured in
  // visible characters. Calories are checked for a custom activity but ignored for strength
  // training.
  it.each([
    ['running', {duration: '30', distance: ''}, 'error.required'],
    ['running', {duration: '30', distance: '0'}, 'error.must_be_larger_than_0'],
    ['running', {duration: '30', distance: '2,5'}, undefined],
    ['running', {duration: '30', distance: '1,000,5'}, 'error.must_be_a_number'],
    ['tennis', {duration: ''}, 'error.required'],
    ['tennis', {duration: 'half an hour'}, 'error.required'],
    ['tennis', {duration: '0'}, 'error.must_be_larger_than_0'],
    ['tennis', {duration: '9999,9'}, undefined],
    ['tennis', {duration: '10000'}, 'error.must_be_less_than 10000'],
    ['tennis', {duration: '30', comment: '👍🏽'.repeat(500)}, undefined],
    ['tennis', {duration: '30', comment: '👍🏽'.repeat(501)}, 'activity_tracker.comment_exceed_warning'],
    ['custom', {duration: '30', activityName: '  '}, 'error.required'],
    ['custom', {duration: '30', activityName: 'Padel', calories: ''}, undefined],
    ['custom', {duration: '30', activityName: 'Padel', calories: '1,000,5'}, 'error.must_be_a_number'],
    ['custom', {duration: '30', activityName: 'Padel', calories: '10000'}, 'error.must_be_less_than 10000'],
    ['strengthTraining', {duration: '30', calories: '10000'}, undefined],
  ] as const)('validates %s with %j: %s', (type, values, message) =>
    expect(openForm(type).validate(values).error?.issues[0]?.message).toBe(message),
  );

  // These logs break rules that apply to new input, such as the 500 character limit. Clients must
  // still be able to edit the rest of such a log.
  it.each([
    [
      'a short recording with a long comment',
      'running',
      {source: 'gps', distanceInMeters: 0, durationInSeconds: 20, comment: 'a'.repeat(501)},
    ],
    ['a short log', 'running', {distanceInMeters: null, durationInSeconds: 20}],
    ['a custom activity without a name', 'custom', {}],
  ] as const)("accepts stored values that the client doesn't change: %s", (_, type, details) => {
    const {validate} = openForm(type, {...run, type, ...details});
    expect(validate({rating: 4}).success).toBe(true);
    // The leniency ends once a value changes: a new duration has to be valid.
    expect(validate({duration: '-5'}).success).toBe(false);
  });

  it("submits the selected day with the current time, in the server's units", () => {
    const {validate, traits} = openForm('running');
    const data = validate({
      date: new Date(2026, 1, 28, 10, 50),
      duration: '30',
      distance: '3.1',
      comment: ' Nice ',
    }).data!;
    const now = new Date(2026, 2, 4, 11, 5, 9);
    // One unit is a mile here, so 3.1 becomes 3.1 × 1609.344 = 4988.9664 metres. The day comes
    // from the form and the time from `now`, giving 28 February at 11:05:09.
    const options = {...traits, estimatedCalories: 440, metersInUnit: 1609.344, now};
    expect(formatFormData(data, options)).toEqual({
      trackedAt: new Date(2026, 1, 28, 11, 5, 9).toISOString(),
      durationInSeconds: 1800,
      distanceInMeters: expect.closeTo(4988.9664, 6),
      energyInCalories: 440,
      additionalStats: {intensity: 'moderate'},
      rating: null,
      comment: 'Nice',
    });
  });

  // The last column lists what differs from the stored log. A new duration or intensity replaces
  // the calories of a run with the estimate, while a custom activity keeps its 433 until the
  // client edits them. Clearing them sends null.
  it.each([
    ['running', {comment: 'Windy'}, {comment: 'Windy'}],
    ['running', {duration: '45'}, {durationInSeconds: 2700, energyInCalories: 700}],
    ['running', {intensity: 'low'}, {additionalStats: {intensity: 'low'}, energyInCalories: 700}],
    ['custom', {duration: '45'}, {durationInSeconds: 2700}],
    ['custom', {calories: ''}, {energyInCalories: null}],
  ] as const)('updates only the changed values of a %s log: %j', (type, values, sent) => {
    const {validate, traits} = openForm(type, {...run, type});
    // The name fills a field that custom activities require. It isn't marked as changed below,
    // since `changed` takes its keys from `values`.
    const data = validate({activityName: 'Padel', ...values}).data!;
    // The estimate of 700 is far from the stored 433, which shows where it was used.
    const record = formatFormData(data, {...traits, estimatedCalories: 700, metersInUnit: 1000, now: new Date()});
    const changed = Object.fromEntries(Object.keys(values).map(name => [name, true]));
    const {trackedAt, durationInSeconds, distanceInMeters, energyInCalories} = run;
    expect(getCorrection({...run, type}, record, changed, traits)).toEqual({
      trackedAt,
      durationInSeconds,
      distanceInMeters,
      energyInCalories,
      additionalStats: {intensity: 'high'},
      rating: null,
      comment: null,
      ...sent,
    });
  });

  // Each row overrides part of the complete input at the end, also with undefined. The stored 5
  // can't be mistaken for the estimate of 440. A missing duration gives 0 rather than the stored
  // value.
  it.each([
    ['calories from the body weight', {}, 440],
    ['the stored calories without a body weight', {bodyWeight: undefined}, 5],
    ['0 without a duration', {duration: ''}, 0],
    ['the stored calories without an intensity', {intensity: null}, 5],
  ] as const)('estimates %s', (_, options, calories) =>
    expect(
      estimateCalories({
        type: 'running',
        intensity: 'moderate',
        duration: '30',
        bodyWeight: 70,
        storedCalories: 5,
        ...options,
      }),
    ).toBe(calories),
  );
});

describe('activity picker', () => {
  it('lists all supported activities by name', () => {
    // Translating 'zumba' as 'Aqua' shows that the list is sorted by translated name and
    // regardless of case: a plain sort would put the capital A first.
    const all = getAllActivities(type => (type === 'zumba' ? 'Aqua' : type));
    // Has to be updated when an activity is added to or removed from the list.
    expect(all).toHaveLength(44);
    expect(all.slice(0, 3).map(({name}) => name)).toEqual(['aerobics', 'americanFootball', 'Aqua']);
  });

  it('lists common and recent activities first, without duplicates', () => {
    const done = (type: 'running' | 'swimming' | 'custom' | 'hiking', customActivityName: string | null = null) => ({
      __typename: 'TrackingActivityLog' as const,
      id: '',
      createdAt: null,
      type,
      customActivityName,
    });
    // Covers repeats by type, by custom name, and by a custom name that equals the name of another
    // entry.
    const history = [
      done('running'),
      done('custom', 'Padel'),
      done('swimming'),
      done('custom'),
      done('hiking'),
      done('custom', 'Padel'),
      done('custom'),
      done('custom', 'custom'),
      done('running', 'running'),
    ];
    // Running is already among the common activities, so the history adds Padel, swimming and the
    // unnamed custom activity. The list ends there with six names, without hiking.
    expect(getPopularActivities(history, type => type).map(({name}) => name)).toEqual([
      'cycling',
      'running',
      'walking',
      'Padel',
      'swimming',
      'custom',
    ]);
  });
});
