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
import {getCorrectionsDraft} from '@/shared/workouts/log';

import {convertPerformance} from './feedback/workoutPerformance';
import {ensureDropsetStateIntegrity, getFinished} from './slots';
import {useDropsetBehaviour} from './useDropsetBehaviour';
import type {WorkoutSessionSet} from './workoutSet';

export type Rounds = readonly RoundState[];
export type ChangeRounds = (setIndex: number, change: (rounds: Rounds) => Rounds) => Rounds;

export interface Progress {
  startDate: Date;
  /** One entry per set. */
  rounds: readonly Rounds[];
}

interface WorkoutRoundsOptions {
  workoutSessionSets: readonly WorkoutSessionSet[];
  /** The same sets in metric units. */
  plannedSets: readonly WorkoutSessionSet[];
  /**
   * Set when a logged workout is edited. Its edits are stored separately, because the phone may also hold an unfinished
   * workout.
   */
  logged?: Progress;
}

const roundsSchema: z.ZodType<readonly Rounds[]> = z.array(z.array(roundSchema));

/** Restores unsaved edits after a restart, unless the workout, its plan or the client's units have changed. */
function useCorrections({workoutSessionSets, logged}: Omit<WorkoutRoundsOptions, 'plannedSets'>) {
  const {clientWorkoutId} = useParams('WorkoutActivity');
  const {measurementSystem} = useProfile();
  return useConst(() => {
    if (!logged || !clientWorkoutId) return undefined;
    const plan = workoutSessionSets.map(({exercises}) => exercises.map(({uniqueExerciseId}) => uniqueExerciseId));
    return getCorrectionsDraft('done', clientWorkoutId, [measurementSystem, plan, logged.rounds], roundsSchema);
  });
}

/** `progress` is null until the stored workout has been read. */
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
      // Must come first: it clears the data of another workout.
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
    // oxlint-disable-next-line react/exhaustive-deps -- restore once; later the player's state is newer than the stored one
  }, []);

  /** Returns the set's new rounds. Always based on the latest state, even if called from a stale closure. */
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
  // Set on every focus: another player may have been open meanwhile.
  useFocusEffect(
    useCallback(() => {
      if (progress) setPerformance(getPerformance(progress.rounds));
    }, [progress, setPerformance]),
  );
  return {progress, changeRounds, isEdited: isEdit && progress !== logged};
}

const getPerformance = (rounds: readonly Rounds[]): WorkoutPerformance =>
  Object.fromEntries(rounds.map((ofSet, index) => [index, getFinished(ofSet)]));
