import {differenceInMilliseconds, subMilliseconds} from 'date-fns';
import {z} from 'zod';

import {MeasurementSystem} from '@/api/schemaTypes.generated';
import {optionalDate, withFields} from '@/core/storage/schemas';
import {userRecord} from '@/core/storage/userRecord';
import {ACTIVE_WORKOUT} from '@/core/storageKeys';

import {getPauseMs} from './getPauseMs';
import {migrateLegacyWorkout} from './legacyActiveWorkout';
import type {RoundPerformance, RoundState} from './roundsState';

const performanceSchema = withFields<RoundPerformance>(
  z.object({repsDone: z.number().nullish(), weight: z.number().nullish()}),
);
export const roundSchema = z.object({
  setIndex: z.number(),
  exerciseIndex: z.number(),
  finished: z.boolean(),
  roundPerformance: performanceSchema.optional().catch(undefined),
}) satisfies z.ZodType<RoundState>;

const ratingsSchema = z
  .object({exhaustionScore: z.number(), enjoymentScore: z.number(), comment: z.string()})
  .partial();

const workoutSchema = z.object({
  sessionId: z.string(),
  planVersionId: z.string(),
  /** The planner task that this workout completes. */
  taskId: z.string().optional(),
  startAt: optionalDate,
  /** Last activity in the player. */
  activeAt: optionalDate,
  /** Total length of all pauses up to `activeAt`. */
  pausedMs: z.number().optional(),
  /** Draft of the feedback form. */
  ratings: ratingsSchema.optional(),
  /** Units of the stored values. Missing in data from older app versions. */
  measurementSystem: z.enum(MeasurementSystem).optional(),
  /** The progress at the last save. The player may still be open, so that the user can add more sets. */
  savedProgress: z.string().optional(),
  /** Keyed by the set's position in the session. */
  sets: z.record(z.string(), z.array(roundSchema)),
});

/** The classic player's unfinished workout. Each client has one at most. */
const activeWorkout = userRecord(ACTIVE_WORKOUT, workoutSchema.nullable(), null, {
  expiresAfter: 'ever',
  migrate: migrateLegacyWorkout,
});

type ActiveWorkout = z.infer<typeof workoutSchema>;

/** Does nothing if the workout has been finished or discarded meanwhile. */
const updateWorkout = (changes: (workout: ActiveWorkout) => Partial<ActiveWorkout>) => {
  const workout = activeWorkout().read();
  if (workout) activeWorkout().write({...workout, ...changes(workout)});
};

/** The completed sets and the ratings as text. The start tells them apart from the same sets in a new workout. */
function getProgress({startAt, ratings, sets}: ActiveWorkout) {
  const completed = Object.entries(sets).flatMap(([set, rounds]) =>
    rounds.filter(({finished}) => finished).map(round => [set, round]),
  );
  return JSON.stringify([startAt, ratings, completed]);
}

/** Includes a saved workout whose player is still open. */
export const readWorkoutData = (workoutSessionId: string) => {
  const workout = activeWorkout().read();
  return workout?.sessionId === workoutSessionId ? workout : null;
};

export function readWorkoutProgress(workoutSessionId: string) {
  const workout = readWorkoutData(workoutSessionId);
  return workout && getProgress(workout);
}

/** Whether the workout was saved and hasn't changed since. */
export function isWorkoutSaved(workoutSessionId: string) {
  const workout = readWorkoutData(workoutSessionId);
  return workout !== null && workout.savedProgress === getProgress(workout);
}

function readUnfinished() {
  const workout = activeWorkout().read();
  return workout && !isWorkoutSaved(workout.sessionId) ? workout : null;
}

export const getActiveWorkoutId = () => readUnfinished()?.sessionId ?? null;
export const getActiveWorkoutPlanVersionId = () => readUnfinished()?.planVersionId ?? null;

/** Discards any other unfinished workout. A resumed workout keeps its task. */
export async function setActiveWorkout(workoutSessionId: string, workoutPlanVersionId: string, taskId?: string) {
  // Android ended the app before the user had left the player of a saved workout.
  if (isWorkoutSaved(workoutSessionId)) activeWorkout().remove();
  const existing = readWorkoutData(workoutSessionId);
  activeWorkout().write({
    sets: {},
    ...existing,
    sessionId: workoutSessionId,
    planVersionId: workoutPlanVersionId,
    taskId: taskId ?? existing?.taskId,
  });
}

/** The unfinished workout, if any of its sets is completed or the client has rated it. */
export function getWorkoutWithProgress() {
  const {sessionId, planVersionId, sets, ratings} = readUnfinished() ?? {sets: {}};
  const hasProgress =
    ratings !== undefined || Object.values(sets).some(rounds => rounds.some(({finished}) => finished));
  return hasProgress && sessionId && planVersionId
    ? {workoutSessionId: sessionId, workoutPlanVersionId: planVersionId}
    : null;
}

/** The first call sets the start time. */
export async function getWorkoutStartAt() {
  const startAt = activeWorkout().read()?.startAt ?? new Date().toISOString();
  updateWorkout(() => ({startAt}));
  return new Date(startAt);
}

/** When a workout is resumed, all the time since the last activity was a pause. */
function recordActivity({isResumed = false} = {}) {
  const now = new Date();
  updateWorkout(({startAt = now.toISOString(), activeAt = startAt, pausedMs = 0}) => {
    const idleMs = differenceInMilliseconds(now, activeAt);
    return {activeAt: now.toISOString(), pausedMs: pausedMs + (isResumed ? idleMs : getPauseMs(idleMs))};
  });
}

export const resumeWorkout = () => recordActivity({isResumed: true});

/** The current time minus all pauses, so that end minus start is the time trained. */
export function getWorkoutEndAt() {
  recordActivity();
  return subMilliseconds(new Date(), activeWorkout().read()?.pausedMs ?? 0);
}

export const storeWorkoutRatings = (ratings: z.infer<typeof ratingsSchema>) => updateWorkout(() => ({ratings}));

/** Converts the entered values, once, after the client has switched between metric and imperial units. */
export function convertActiveWorkout(
  measurementSystem: MeasurementSystem,
  convert: (performance: RoundPerformance) => RoundPerformance,
) {
  const convertRound = ({roundPerformance, ...round}: RoundState): RoundState =>
    roundPerformance ? {...round, roundPerformance: convert(roundPerformance)} : round;
  updateWorkout(({measurementSystem: before = measurementSystem, sets}) => ({
    measurementSystem,
    ...(before !== measurementSystem && {
      sets: Object.fromEntries(Object.entries(sets).map(([index, rounds]) => [index, rounds.map(convertRound)])),
    }),
  }));
}

export function setActivityCompletionState(
  workoutSessionId: string,
  setIndex: number,
  roundsState: readonly RoundState[],
) {
  if (!readWorkoutData(workoutSessionId)) return;
  updateWorkout(({sets}) => ({sets: {...sets, [setIndex]: [...roundsState]}}));
  recordActivity();
}

export const getCompletedSetsState = async (workoutSessionId: string, setIndex: number): Promise<RoundState[] | null> =>
  readWorkoutData(workoutSessionId)?.sets[setIndex] ?? null;

/** The workout no longer counts as unfinished. Does nothing if another session is active. */
export function markWorkoutAsSaved(workoutSessionId: string) {
  if (readWorkoutData(workoutSessionId)) updateWorkout(workout => ({savedProgress: getProgress(workout)}));
}

/** Does nothing if another session is active. */
export function clearWorkoutData(workoutSessionId: string) {
  if (readWorkoutData(workoutSessionId)) activeWorkout().remove();
}
