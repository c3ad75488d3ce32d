import {subDays} from 'date-fns';

import {WeightGoalType} from '@/api/schemaTypes.generated';

import {getWeightGoalCelebration} from './weightGoalCelebration';

type InProgress = Parameters<typeof getWeightGoalCelebration>[0];

const now = new Date();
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

it.each<[string, object, number]>([
  ['a milestone from where the one before ended', {}, 2.5],
  ['the first milestone from the first weight', {previousWeightGoal: null}, 7.5],
  ['a goal from the first weight', {isMilestone: false}, 7.5],
  ['an unknown weight by the target', {isMilestone: false, completedInKilograms: 0}, 7],
  ['a gain', {type: WeightGoalType.Surplus, targetInKilograms: 100, completedInKilograms: 101, isMilestone: false}, 6],
])('counts %s', (_, changes, change) => expect(celebrate(changes)).toMatchObject({id: 'goal', change}));

it.each<[string, object, (number | null)?]>([
  ['was reached yesterday', {completedAt: subDays(now, 1).toISOString()}],
  ['is not reached', {completedAt: null}],
  ['was celebrated', {celebratedAt: now.toISOString()}],
  ['is to keep the weight', {type: WeightGoalType.Maintenance}],
  ['has no start', {}, null],
])('celebrates nothing that %s', (_, changes, initialWeight = 95) =>
  expect(celebrate(changes, initialWeight)).toBeNull(),
);
