import {MeasurementSystem, RepType} from '@/api/schemaTypes.generated';
import {convertDoneSet, type DoneSet, getKnownSets, type RoundPerformance, toMetricSet} from '@/shared/workouts';

import {findPlanned} from '../logged/convertSetPerformances';
import type {RecordedSet} from '../logged/recordedSets';
import type {WorkoutSessionSet} from '../workoutSet';

/** A whole number from 0 to 100. A session in which there is nothing to tick is at 0. */
export const calcWorkoutCompletionPct = ({completed, planned}: {completed: number; planned: number}) =>
  planned > 0 ? Math.min(100, Math.round((completed / planned) * 100)) : 0;

interface Conversion {
  system: MeasurementSystem;
  /** As the server gave them. */
  plannedSets: readonly WorkoutSessionSet[];
  /** What the server has of the same place, in a logged workout. */
  stored?: DoneSet;
}

/** What was done, brought into `system` from the other one. */
export function convertPerformance(done: RoundPerformance, {system, plannedSets, stored}: Conversion) {
  const planned = findPlanned(done, plannedSets);
  const weightType = planned?.weight.type;
  if (system === MeasurementSystem.Imperial) return convertDoneSet(done, {system, weightType, round: false});
  const known = planned ? getKnownSets(planned) : [];
  return toMetricSet(done, stored ? [stored, ...known] : known, weightType);
}

const isSamePlace = (one: RoundPerformance, other: RoundPerformance) =>
  (['exerciseIndex', 'roundIndex', 'supersetChildIndex', 'dropIndex'] as const).every(
    field => (one[field] ?? null) === (other[field] ?? null),
  );

interface Workout {
  /** In the client's units. */
  performance: readonly RoundPerformance[];
  plannedSets: readonly WorkoutSessionSet[];
  isImperial: boolean;
  /** Of a logged workout. */
  recorded?: readonly RecordedSet[];
}

/** What is sent of the sets that were done. */
export const getWorkoutPerformance = ({performance, plannedSets, isImperial, recorded = []}: Workout) =>
  performance.map(done => {
    const stored = recorded.find(({shown}) => isSamePlace(shown, done))?.stored;
    const sent = isImperial ? convertPerformance(done, {system: MeasurementSystem.Metric, plannedSets, stored}) : done;
    return {...sent, repType: sent.repType ?? RepType.Repetition};
  });
