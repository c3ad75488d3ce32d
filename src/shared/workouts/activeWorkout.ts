import {differenceInMilliseconds, subMilliseconds} from 'date-fns';
import {z} from 'zod';

import {MeasurementSystem} from '@/api/schemaTypes.generated';
import {optionalDate, withFields} from '@/core/storage/schemas';
import {userRecord} from '@/core/storage/userRecord';
import {ACTIVE_WORKOUT} from '@/core/storageKeys';

import {migrateLegacyWorkout} from './legacyActiveWorkout';
import {getPauseMs} from './pauses';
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
  /** The planner's, which the workout fulfils. */
  taskId: z.string().optional(),
  /** ISO text. */
  startAt: optionalDate,
  /** When the client was last seen training, as ISO text. */
  activeAt: optionalDate,
  /** How much of the time up to then they haven't trained. */
  pausedMs: z.number().optional(),
  /** What they have said of it, until it is saved. */
  ratings: ratingsSchema.optional(),
  /** What the values are in. Older versions didn't note it. */
  measurementSystem: z.enum(MeasurementSystem).optional(),
  /** By their position in the session. */
  sets: z.record(z.string(), z.array(roundSchema)),
});

/** The classic player's unfinished workout. Each client has one at most. */
const activeWorkout = userRecord(ACTIVE_WORKOUT, workoutSchema.nullable(), null, {
  expiresAfter: 'ever',
  migrate: migrateLegacyWorkout,
});

type ActiveWorkout = z.infer<typeof workoutSchema>;

/** A workout that was ended or given up meanwhile doesn't come back. */
const change = (changes: (workout: ActiveWorkout) => Partial<ActiveWorkout>) => {
  const workout = activeWorkout().read();
  if (workout) activeWorkout().write({...workout, ...changes(workout)});
};

/** What the phone keeps of a session that is under way. */
export const readWorkoutData = (workoutSessionId: string) => {
  const workout = activeWorkout().read();
  return workout?.sessionId === workoutSessionId ? workout : null;
};

export const getActiveWorkoutId = () => activeWorkout().read()?.sessionId ?? null;
export const getActiveWorkoutPlanVersionId = () => activeWorkout().read()?.planVersionId ?? null;

/** Only one workout can be unfinished: another one is given up. One that is gone on with keeps its task. */
export async function setActiveWorkout(workoutSessionId: string, workoutPlanVersionId: string, taskId?: string) {
  const known = readWorkoutData(workoutSessionId);
  activeWorkout().write({
    sets: {},
    ...known,
    sessionId: workoutSessionId,
    planVersionId: workoutPlanVersionId,
    taskId: taskId ?? known?.taskId,
  });
}

/** The unfinished workout, if there is anything in it to lose. */
export function getTickedWorkout() {
  const {sessionId, planVersionId, sets} = activeWorkout().read() ?? {sets: {}};
  const isTicked = Object.values(sets).some(rounds => rounds.some(({finished}) => finished));
  return isTicked && sessionId && planVersionId
    ? {workoutSessionId: sessionId, workoutPlanVersionId: planVersionId}
    : null;
}

/** The first call starts the clock. */
export async function getWorkoutStartAt() {
  const startAt = activeWorkout().read()?.startAt ?? new Date().toISOString();
  change(() => ({startAt}));
  return new Date(startAt);
}

/** Notes that the client is training. What has passed until they resumed a workout was a pause. */
function noteActivity({isResumed = false} = {}) {
  const now = new Date();
  change(({startAt = now.toISOString(), activeAt = startAt, pausedMs = 0}) => {
    const silenceMs = differenceInMilliseconds(now, activeAt);
    return {activeAt: now.toISOString(), pausedMs: pausedMs + (isResumed ? silenceMs : getPauseMs(silenceMs))};
  });
}

export const resumeWorkout = () => noteActivity({isResumed: true});

/** When the workout would be over if it had been trained without a pause. */
export function getWorkoutEndAt() {
  noteActivity();
  return subMilliseconds(new Date(), activeWorkout().read()?.pausedMs ?? 0);
}

export const keepWorkoutRatings = (ratings: z.infer<typeof ratingsSchema>) => change(() => ({ratings}));

/** Once after the client has changed the system that they count in, `convert` brings what was done into the new one. */
export function convertActiveWorkout(
  measurementSystem: MeasurementSystem,
  convert: (performance: RoundPerformance) => RoundPerformance,
) {
  const convertRound = ({roundPerformance, ...round}: RoundState): RoundState =>
    roundPerformance ? {...round, roundPerformance: convert(roundPerformance)} : round;
  change(({measurementSystem: before = measurementSystem, sets}) => ({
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
  change(({sets}) => ({sets: {...sets, [setIndex]: [...roundsState]}}));
  noteActivity();
}

export const getCompletedSetsState = async (workoutSessionId: string, setIndex: number): Promise<RoundState[] | null> =>
  readWorkoutData(workoutSessionId)?.sets[setIndex] ?? null;

/** Forgets a session's progress. Another session that is under way keeps its own. */
export function clearWorkoutData(workoutSessionId: string) {
  if (readWorkoutData(workoutSessionId)) activeWorkout().remove();
}
