/*
 * Checks the weight change that is celebrated, and the cases where nothing is. The tests start
 * from one reached milestone and override single fields, so each row shows just what makes it
 * different.
 */
import {subDays} from 'date-fns';

import {WeightGoalType} from '@/api/schemaTypes.generated';

import {getWeightGoalCelebration} from './weightGoalCelebration';

type InProgress = Parameters<typeof getWeightGoalCelebration>[0];

const now = new Date();
/**
 * A milestone from 90 to 88 kg, reached today at 87.5 kg. The client began at 95 kg.
 */
const reached = {
  id: 'goal',
  type: WeightGoalType.Deficit,
  targetInKilograms: 88,
  completedInKilograms: 87.5,
  completedAt: now.toISOString(),
  celebratedAt: null,
  currentWeight: 87.5,
  isMilestone: true,
  previousWeightGoal: {id: 'first', targetInKilograms: 90},
  nextWeightGoal: null,
};
const celebrate = (changes: object, initialWeight: number | null = 95) =>
  getWeightGoalCelebration({weightGoal: {...reached, ...changes}, initialWeight} as InProgress);

// The changes are 90 − 87.5 = 2.5 and 95 − 87.5 = 7.5. With an unknown weight, the target counts:
// 95 − 88 = 7. For the gain it is 101 − 95 = 6, positive as well.
it.each<[string, object, number]>([
  ['for a milestone, from the previous milestone', {}, 2.5],
  ['for the first milestone, from the initial weight', {previousWeightGoal: null}, 7.5],
  ['for a goal, from the initial weight', {isMilestone: false}, 7.5],
  ['up to the target, if the reached weight is unknown', {isMilestone: false, completedInKilograms: 0}, 7],
  [
    'for a weight gain goal',
    {type: WeightGoalType.Surplus, targetInKilograms: 100, completedInKilograms: 101, isMilestone: false},
    6,
  ],
])('calculates the change %s', (_, changes, change) => expect(celebrate(changes)).toMatchObject({id: 'goal', change}));

// The default of 95 replaces only a missing third value. The explicit null in the last row gets
// through and tests the missing weight.
it.each<[string, object, (number | null)?]>([
  ['was reached yesterday', {completedAt: subDays(now, 1).toISOString()}],
  ['is not reached', {completedAt: null}],
  ['was already celebrated', {celebratedAt: now.toISOString()}],
  ['is for maintenance', {type: WeightGoalType.Maintenance}],
  ['has no initial weight', {}, null],
])('doesn’t celebrate a goal that %s', (_, changes, initialWeight = 95) =>
  expect(celebrate(changes, initialWeight)).toBeNull(),
);
