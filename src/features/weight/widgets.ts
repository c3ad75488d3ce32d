/*
 * Loads each weight widget's code on demand, through a dynamic import.
 */
import {lazyWidget} from '@/shared/widgets';

/**
 * Same as the skeleton in useDisplayedWeightGoal.
 */
const height = 64;

export const WeightGoalWidget = lazyWidget(async () => (await import('./widget/WeightGoalWidget')).WeightGoalWidget, {
  height,
});

export const WeightWidget = lazyWidget(async () => (await import('./widget/WeightWidget')).WeightWidget, {height});
