import {useFocusEffect} from '@react-navigation/native';
import {useSetAtom} from 'jotai';
import {useCallback, useEffect, useRef, useState} from 'react';
import {z} from 'zod';

import {ActivityType} from '@/api/schemaTypes.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useConst} from '@/core/react/useConst';
import {useParams} from '@/shared/navigation';
import {
  convertActiveWorkout,
  createEmptyRoundsState,
  getCompletedSetsState,
  getWorkoutStartAt,
  resumeWorkout,
  roundSchema,
  type RoundState,
  setActiveWorkout,
  setActivityCompletionState,
  type WorkoutPerformance,
  workoutPerformanceAtom,
} from '@/shared/workouts';
import {openCorrections} from '@/shared/workouts/log';

import {convertPerformance} from './feedback/workoutRecord';
import {ensureDropsetStateIntegrity, getFinished} from './slots';
import {useDropsetBehaviour} from './useDropsetBehaviour';
import type {WorkoutSessionSet} from './workoutSet';

export type Rounds = readonly RoundState[];
export type ChangeRounds = (setIndex: number, change: (rounds: Rounds) => Rounds) => Rounds;

export interface Progress {
  startDate: Date;
  /** Of each set. */
  rounds: readonly Rounds[];
}

interface WorkoutRoundsOptions {
  workoutSessionSets: readonly WorkoutSessionSet[];
  /** The same as the server gave them. */
  plannedSets: readonly WorkoutSessionSet[];
  /** Of a logged workout, whose corrections have a place of their own: the phone may hold another one that isn't finished. */
  logged?: Progress;
}

const roundsSchema: z.ZodType<readonly Rounds[]> = z.array(z.array(roundSchema));

/** What was corrected when the app ended, as long as the workout, its plan and the client's units are the same. */
function useCorrections({workoutSessionSets, logged}: Omit<WorkoutRoundsOptions, 'plannedSets'>) {
  const {clientWorkoutId} = useParams('WorkoutActivity');
  const {measurementSystem} = useProfile();
  return useConst(() => {
    if (!logged || !clientWorkoutId) return undefined;
    const plan = workoutSessionSets.map(({exercises}) => exercises.map(({uniqueExerciseId}) => uniqueExerciseId));
    return openCorrections('done', clientWorkoutId, [measurementSystem, plan, logged.rounds], roundsSchema);
  });
}

/** What is ticked in the workout: `progress` is null until the phone has given what it holds of an unfinished one. */
export function useWorkoutRounds({workoutSessionSets, plannedSets, logged}: WorkoutRoundsOptions) {
  const {workoutSessionId, workoutPlanVersionId, taskId} = useParams('WorkoutActivity');
  const defaultDropsetBehaviour = useDropsetBehaviour();
  const {measurementSystem} = useProfile();
  const isEdit = Boolean(logged);
  const corrections = useCorrections({workoutSessionSets, logged});
  const [progress, setProgress] = useState<Progress | null>(() => {
    const rounds = corrections?.read();
    return logged && rounds ? {...logged, rounds} : (logged ?? null);
  });
  const latest = useRef(progress);

  useEffect(() => {
    if (isEdit) return;
    const restoreSet = async (workoutSessionSet: WorkoutSessionSet, index: number): Promise<Rounds> => {
      const stored = await getCompletedSetsState(workoutSessionId, index);
      if (!stored) return createEmptyRoundsState({workoutSessionSet, defaultDropsetBehaviour}) ?? [];
      return workoutSessionSet.type === ActivityType.Dropset
        ? ensureDropsetStateIntegrity(stored, workoutSessionSet, defaultDropsetBehaviour)
        : stored;
    };
    const start = async () => {
      // First of all: it clears what is left of another workout.
      await setActiveWorkout(workoutSessionId, workoutPlanVersionId, taskId);
      convertActiveWorkout(measurementSystem, done =>
        convertPerformance(done, {system: measurementSystem, plannedSets}),
      );
      const startDate = await getWorkoutStartAt();
      resumeWorkout();
      const rounds = await Promise.all(workoutSessionSets.map(restoreSet));
      latest.current = {startDate, rounds};
      setProgress(latest.current);
    };
    void start();
    // oxlint-disable-next-line react/exhaustive-deps -- once: from then on the player knows better than the phone
  }, []);

  /** Gives the set's new rounds. Works on the latest ones, however old the caller is. */
  const changeRounds: ChangeRounds = useCallback(
    (setIndex, change) => {
      const {startDate, rounds} = latest.current!;
      const changed = change(rounds[setIndex] ?? []);
      latest.current = {startDate, rounds: rounds.map((current, index) => (index === setIndex ? changed : current))};
      corrections?.write(latest.current.rounds);
      if (!isEdit) setActivityCompletionState(workoutSessionId, setIndex, changed);
      setProgress(latest.current);
      return changed;
    },
    [corrections, isEdit, workoutSessionId],
  );

  const setPerformance = useSetAtom(workoutPerformanceAtom);
  // Each time that the player comes to the front: another one may have been open over it.
  useFocusEffect(
    useCallback(() => {
      if (progress) setPerformance(getPerformance(progress.rounds));
    }, [progress, setPerformance]),
  );
  return {progress, changeRounds, isCorrected: isEdit && progress !== logged};
}

const getPerformance = (rounds: readonly Rounds[]): WorkoutPerformance =>
  Object.fromEntries(rounds.map((ofSet, index) => [index, getFinished(ofSet)]));
