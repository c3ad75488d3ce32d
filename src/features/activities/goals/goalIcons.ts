/*
 * Picks the icon of a goal type, with a general fitness icon for null and for types that have no
 * entry.
 */
import {TrackingGoalType} from '@/api/schemaTypes.generated';
import type {IconName} from '@/ui';

const icons: Partial<Record<TrackingGoalType, IconName>> = {
  [TrackingGoalType.Steps]: 'WalkingIcon',
  [TrackingGoalType.Walking]: 'WalkingIcon',
  [TrackingGoalType.Running]: 'RunningIcon',
  [TrackingGoalType.Cycling]: 'CyclingIcon',
};

export const getGoalIconName = (type: TrackingGoalType | null): IconName =>
  (type && icons[type]) ?? 'FitnessWorkoutIcon';
