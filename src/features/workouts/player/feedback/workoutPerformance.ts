import {MeasurementSystem, RepType} from '@/api/schemaTypes.generated';
import {convertDoneSet, type DoneSet, getStoredSets, type RoundPerformance, toMetricSet} from '@/shared/workouts';

import {findPlanned} from '../logged/convertSetPerformances';
import type {RecordedSet} from '../logged/recordedSets';
import type {WorkoutSessionSet} from '../workoutSet';

/** An integer from 0 to 100; 0 if nothing was planned. */
export const calcWorkoutCompletionPct = ({completed, planned}: {completed: number; planned: number}) =>
  planned > 0 ? Math.min(100, Math.round((completed / planned) * 100)) : 0;

interface ConversionOptions {
  system: MeasurementSystem;
  /** In metric units. */
  plannedSets: readonly WorkoutSessionSet[];
  /** The same set on the server, if a logged workout is edited. */
  stored?: DoneSet;
}

/** Converts to `system` from the other one. */
export function convertPerformance(done: RoundPerformance, {system, plannedSets, stored}: ConversionOptions) {
  const planned = findPlanned(done, plannedSets);
  const weightType = planned?.weight.type;
  if (system === MeasurementSystem.Imperial) return convertDoneSet(done, {system, weightType, round: false});
  const previousSets = planned ? getStoredSets(planned) : [];
  return toMetricSet(done, stored ? [stored, ...previousSets] : previousSets, weightType);
}

const isSamePosition = (one: RoundPerformance, other: RoundPerformance) =>
  (['exerciseIndex', 'roundIndex', 'supersetChildIndex', 'dropIndex'] as const).every(
    field => (one[field] ?? null) === (other[field] ?? null),
  );

interface Workout {
  /** In the client's units. */
  performance: readonly RoundPerformance[];
  plannedSets: readonly WorkoutSessionSet[];
  isImperial: boolean;
  /** Set when a logged workout is edited. */
  recorded?: readonly RecordedSet[];
}

export const getWorkoutPerformance = ({performance, plannedSets, isImperial, recorded = []}: Workout) =>
  performance.map(done => {
    const stored = recorded.find(({displayed}) => isSamePosition(displayed, done))?.stored;
    const sent = isImperial ? convertPerformance(done, {system: MeasurementSystem.Metric, plannedSets, stored}) : done;
    return {...sent, repType: sent.repType ?? RepType.Repetition};
  });
