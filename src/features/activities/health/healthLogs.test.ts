import type {ActivitySample} from '@/platform/health.types';

import {toActivityLogs} from './healthLogs';

const START = Date.parse('2026-12-30T17:00:00Z');

const lasting = (seconds: number, rest: Partial<ActivitySample> = {}): ActivitySample => ({
  activityName: 'running',
  start: new Date(START),
  end: new Date(START + seconds * 1000),
  ...rest,
});

it('tells the server of an activity under a key that stays the same', () => {
  const sample = lasting(1800.9, {distanceInMeters: 1234.5, energyInCalories: 99.5});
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
  expect(toActivityLogs([{...sample, id: 'A-1', activityName: 'Running'}], 'appleHealth')).toMatchObject([
    {externalId: 'A-1'},
  ]);
});

it.each([
  ['300 seconds', lasting(300), 0],
  ['301 seconds', lasting(301), 1],
  ['a phone that lies still', lasting(4000, {activityName: 'still'}), 0],
])('%s', (_, sample, count) => expect(toActivityLogs([sample], 'googleFit')).toHaveLength(count));

it('leaves out calories that are not known, and puts the newest first', () => {
  const later = lasting(900, {start: new Date(START + 60_000), energyInCalories: -1});
  const logs = toActivityLogs([lasting(900), later], 'googleFit');
  expect(logs.map(({trackedAt}) => trackedAt)).toEqual(['2026-12-30T17:01:00.000Z', '2026-12-30T17:00:00.000Z']);
  expect(logs[0]).toMatchObject({distanceInMeters: 0});
  expect(logs[0]).not.toHaveProperty('energyInCalories');
});
