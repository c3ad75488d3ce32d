/*
 * Checks the conversion of phone samples into the logs that are sent to the server: rounding,
 * external ids, filtering and order. The samples are built from one fixed start, so expected ids
 * and dates can be written out exactly.
 */
import type {ActivitySample} from '@/platform/health.types';

import {toActivityLogs} from './healthLogs';

const START = Date.parse('2026-12-30T17:00:00Z');

/**
 * `rest` comes last, so a test can replace the start without moving the end.
 */
const createSample = (seconds: number, rest: Partial<ActivitySample> = {}): ActivitySample => ({
  activityName: 'running',
  start: new Date(START),
  end: new Date(START + seconds * 1000),
  ...rest,
});

it('converts an activity with a stable external id', () => {
  // The duration is cut to 1800 whole seconds, while distance and calories round up to 1235 and
  // 100. The id keeps the milliseconds, hence 1_800_900.
  const sample = createSample(1800.9, {distanceInMeters: 1234.5, energyInCalories: 99.5});
  expect(toActivityLogs([sample], 'googleFit')).toEqual([
    {
      type: 'running',
      source: 'googleFit',
      externalId: `running-${START}-${START + 1_800_900}`,
      trackedAt: '2026-12-30T17:00:00.000Z',
      durationInSeconds: 1800,
      distanceInMeters: 1235,
      energyInCalories: 100,
    },
  ]);
  // An id from the phone takes precedence over the one built from name and times.
  expect(toActivityLogs([{...sample, id: 'A-1', activityName: 'Running'}], 'appleHealth')).toMatchObject([
    {externalId: 'A-1'},
  ]);
});

it.each([
  ['ignores an activity of 300 seconds', createSample(300), 0],
  ['includes an activity of 301 seconds', createSample(301), 1],
  ["ignores a phone that doesn't move", createSample(4000, {activityName: 'still'}), 0],
])('%s', (_, sample, count) => expect(toActivityLogs([sample], 'googleFit')).toHaveLength(count));

it('leaves out unknown calories, and sorts by newest first', () => {
  // Starts a minute later but ends at the same time, so it lasts 840 seconds and still passes the
  // 300 second limit.
  const later = createSample(900, {start: new Date(START + 60_000), energyInCalories: -1});
  const logs = toActivityLogs([createSample(900), later], 'googleFit');
  expect(logs.map(({trackedAt}) => trackedAt)).toEqual(['2026-12-30T17:01:00.000Z', '2026-12-30T17:00:00.000Z']);
  expect(logs[0]).toMatchObject({distanceInMeters: 0});
  expect(logs[0]).not.toHaveProperty('energyInCalories');
});
