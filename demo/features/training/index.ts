/*
 * Creates the demo's training data and answers the API's questions about plans, sessions and
 * logged workouts. createTrainingData builds what clients share, and createTrainingRecords derives
 * one client's workout history from it. The resolvers then work on the store and on the client
 * found through the context. Seeded workouts and the totals shown for sessions both count sets
 * through slotsOf, so they agree on how drops are counted. A client's workouts and activities are
 * two lists that must change together, which is why saving and archiving go through save and
 * archive.
 */
import {
  clientById,
  findOrThrow,
  removeOrThrow,
  requireClient,
  resolveFromClient,
  throwGraphQLError,
} from '../../access';
import type {DemoContext} from '../../context';
import {daysAgo, iso, newestFirst, now, time} from '../../dates';
import type {DemoFeature} from '../../feature';
import {newId, seededNumber, stableId} from '../../ids';
import {document, pdfStatus} from '../../media';
import type {ClientSeed} from '../../people';
import type {
  ClientExerciseSetPerformance,
  ClientWorkoutHistoryItem,
  ClientWorkoutInput,
  DefaultDropsetBehaviour,
  Exercise,
  Resolvers,
  WorkoutPlan,
  WorkoutPlanSession,
  WorkoutSessionSet,
  WorkoutSessionSetExercise,
} from '../../resolverTypes.generated';
import type {Client, DemoStore} from '../../store';

import {createExercises, createOwnSessions, createPlans, DRAFT_PLAN, EMPTY_PLAN, sessionsOf} from './plans';

export {sessionsOf};

export interface TrainingData {
  exercises: Exercise[];
  plans: WorkoutPlan[];
  /** Sessions that clients have created themselves */
  ownSessions: WorkoutPlanSession[];
  /** When each plan's PDF was requested, by plan id */
  workoutPlanPdfs: Record<string, string>;
}

/**
 * The rows hold one result per completed slot; they are served separately by
 * clientExerciseSetPerformance.
 */
export interface LoggedWorkout extends ClientWorkoutHistoryItem {
  rows: ClientExerciseSetPerformance[];
}

export interface TrainingRecords {
  plans: WorkoutPlan[];
  /** Newest first */
  workouts: LoggedWorkout[];
  /** By exercise id */
  exerciseNotes: Record<string, string>;
}

export function createTrainingData(): TrainingData {
  // Exercises come first because plans and own sessions look them up by name and point to these
  // same objects.
  const exercises = createExercises();
  const plans = createPlans(exercises);
  // The second plan has no PDF until it is requested.
  return {exercises, plans, ownSessions: createOwnSessions(exercises), workoutPlanPdfs: {[plans[0]!.id]: daysAgo(30)}};
}

/**
 * One thing to tick off: an exercise in a given round. roundIndex is made required here because
 * createWorkout compares it with a number.
 */
interface Slot {
  planned: WorkoutSessionSetExercise;
  place: Pick<ClientExerciseSetPerformance, 'roundIndex' | 'dropIndex' | 'supersetChildIndex'> & {roundIndex: number};
}

/** All the exercises to complete in a set. The coach decides whether drops follow each round or only the last. */
function slotsOf(set: WorkoutSessionSet, dropsets: DefaultDropsetBehaviour | null | undefined): Slot[] {
  // A video counts once, whatever its rounds and number of exercises.
  if (set.type === 'video') return set.exercises.slice(0, 1).map(planned => ({planned, place: {roundIndex: 0}}));
  return Array.from({length: set.rounds}, (_, roundIndex) => {
    // A missing setting means drops only after the last round. The leg press drop set has 2 rounds
    // and 3 members, so it gives 1 + 3 = 4 slots, or 3 + 3 = 6 with dropsetAfterEachSet.
    const hasDrops = dropsets === 'dropsetAfterEachSet' || roundIndex === set.rounds - 1;
    return set.exercises.flatMap((planned, member): Slot[] => {
      if (set.type === 'dropset')
        return member === 0 || hasDrops ? [{planned, place: {roundIndex, dropIndex: member}}] : [];
      // Straight sets need only the round. In supersets and circuits the member index tells apart
      // exercises done in the same round.
      return [{planned, place: set.type === 'straight' ? {roundIndex} : {roundIndex, supersetChildIndex: member}}];
    });
  }).flat();
}

/**
 * In kilograms, and the same for each exercise: a plan of 80% becomes 44 kg before rounding.
 */
const ONE_REPETITION_MAXIMUM = 55;

/**
 * Slightly less than planned for each week in the past. If the plan has a percentage, the new player stores the weight in kilograms, but
 * the classic one stores the percentage.
 */
function liftedWeight({weight}: WorkoutSessionSetExercise, weeksAgo: number, isClassic: boolean) {
  const planned = weight.range?.lower;
  // No planned weight, or zero, is logged as null, as for push-ups.
  if (!planned) return null;
  if (isClassic && weight.type === 'rm') return planned;
  const kilograms = weight.type === 'rm' ? (planned / 100) * ONE_REPETITION_MAXIMUM : planned;
  // Heavier weights move in steps of 2.5 kg, lighter ones in 0.5 kg. The step is picked before the
  // weekly reduction: 57.5 kg two weeks back is 54.625, rounded to 55, and 12 kg is 11.4, rounded
  // to 11.5. Rounding can also go up: 44 kg in the latest week becomes 45.
  const step = kilograms > 20 ? 2.5 : 0.5;
  return Math.round((kilograms * (1 - 0.025 * weeksAgo)) / step) * step;
}

function createWorkout(
  {key, coach}: ClientSeed,
  /** Undefined for sessions that the client has created. */
  plan: WorkoutPlan | undefined,
  session: WorkoutPlanSession,
  day: number,
  week: number,
): LoggedWorkout {
  // The id depends only on client, session name and week, and it also seeds the duration, the
  // scores and whether the workout was cut short. Changing its text therefore changes those values
  // too.
  const id = stableId(`workout ${key} ${session.name} ${week}`);
  const startAt = daysAgo(day, '17:45');
  const rows = (session.workoutSessionSets ?? []).flatMap((set, exerciseIndex) =>
    slotsOf(set, coach.settings?.defaultDropsetBehaviour).map(({planned, place}) => {
      const {range, type} = planned.reps;
      // A drop belongs to the first exercise of its set.
      const {exercise} = set.type === 'dropset' ? set.exercises[0]! : planned;
      // The place is spread after the two null indexes so that it can replace them. Repetitions
      // use the upper end of the range, then the lower, then 14 when there is no range, with one
      // fewer from the fourth round on: squats planned as 6 to 8 are logged as 8, 8, 8, 7. A drop
      // keeps its own uniqueExerciseId although its exercise is taken from the first member.
      return {
        clientWorkoutId: id,
        exercise,
        exerciseId: exercise.id,
        uniqueExerciseId: planned.uniqueExerciseId,
        exerciseIndex,
        dropIndex: null,
        supersetChildIndex: null,
        ...place,
        repType: type,
        repsDone: (range?.upper ?? range?.lower ?? 14) - (type === 'repetition' && place.roundIndex > 2 ? 1 : 0),
        weight: liftedWeight(planned, week, coach.featureFlagMap?.newTrainingTracker === false),
        createdAt: startAt,
      };
    }),
  );
  // A seeded number of 0.2 or less cuts the workout short. The lower body session has 20 rows when
  // drops follow only the last round; 17 of them are kept, which makes completionPct 85.
  const done = seededNumber(id, 0, 1) > 0.2 ? rows : rows.slice(0, Math.round(rows.length * 0.85));
  return {
    id,
    sessionName: session.name,
    workoutPlanId: plan?.id,
    workoutPlanName: plan?.name,
    workoutPlanVersionId: session.workoutPlanVersionId,
    workoutSessionId: session.id,
    startAt,
    endAt: new Date(time(startAt) + seededNumber(id, 42, 68) * 60_000).toISOString(),
    completionPct: Math.round((done.length / rows.length) * 100),
    exhaustionScore: Math.round(seededNumber(`${id} effort`, 2, 5)),
    enjoymentScore: Math.round(seededNumber(`${id} joy`, 3, 5)),
    comment: week === 1 ? 'Squats felt light today!' : null,
    isClientCreated: !plan,
    image: session.image,
    rows: done,
  };
}

/** Index of a past week, latest first. In it, the client did one workout outside the plan and didn't finish another. */
const IRREGULAR_WEEK = 3;

/** Three workouts in each past week, the latest yesterday. */
export function createTrainingRecords(seed: ClientSeed, {plans, ownSessions}: TrainingData): TrainingRecords {
  // Only the first plan has been trained, so the history is empty if there is none or it has no
  // sessions.
  const [plan] = plans;
  const sessions = plan ? sessionsOf([plan]) : [];
  const workouts = Array.from({length: seed.week - 1}, (_, week) =>
    sessions.map((planned, index): LoggedWorkout => {
      // Sessions fall 5, 3 and 1 days ago in the latest week, then 12, 10 and 8. There are three
      // offsets, so the first plan must not have more than three sessions.
      const day = 1 + week * 7 + [4, 2, 0][index]!;
      // The first session of the irregular week stays normal, the second gets no end time, and the
      // third is replaced by the client's own session, without a plan. This week exists only if
      // seed.week is at least 5.
      if (week !== IRREGULAR_WEEK || index === 0) return createWorkout(seed, plan, planned, day, week);
      if (index === 1) return {...createWorkout(seed, plan, planned, day, week), endAt: null};
      return createWorkout(seed, undefined, ownSessions[0]!, day, week);
    }),
  ).flat();
  // The list of plans is new for each client, but the plan objects in it are shared. Sorting is
  // needed because sessions within a week were created oldest first.
  return {
    plans: [...plans, DRAFT_PLAN],
    workouts: workouts.sort(newestFirst(({startAt}) => startAt)),
    exerciseNotes: {[stableId('exercise Back squat')]: 'Rack height 11, safety bars at 5.'},
  };
}

const allSessions = (store: DemoStore) => [...sessionsOf(store.plans), ...store.ownSessions];

/** The sets that the client can complete, which depends on the coach's settings. */
const totalSets = ({workoutSessionSets}: Partial<WorkoutPlanSession>, {store, coachId}: DemoContext) => {
  // An unknown coach has no settings, so drops are counted for the last round only.
  const settings = store.coaches.find(({id}) => id === coachId)?.settings;
  return (workoutSessionSets ?? []).reduce(
    (sum, set) => sum + slotsOf(set, settings?.defaultDropsetBehaviour).length,
    0,
  );
};

function describeSession(store: DemoStore, sessionId: string) {
  const session = findOrThrow(allSessions(store), sessionId, 'session');
  // Matches by object identity, which works because sessionsOf returns the plans' own session
  // objects. A session that a client created belongs to no plan, so the plan fields stay
  // undefined.
  const plan = store.plans.find(({latestPublishedVersion}) => latestPublishedVersion?.sessions?.includes(session));
  return {
    sessionName: session.name,
    workoutPlanId: plan?.id,
    workoutPlanName: plan?.name,
    isClientCreated: store.ownSessions.includes(session),
    image: session.image,
  };
}

/** An edited workout keeps its old session description, because the session may have been deleted. */
function createWorkoutRecord(
  store: DemoStore,
  input: ClientWorkoutInput,
  session: Partial<LoggedWorkout> = describeSession(store, input.workoutSessionId),
): LoggedWorkout {
  // For a new workout, the default argument has already thrown if the session is unknown. An edit
  // passes the old workout instead and skips that lookup.
  const id = newId();
  // Equal times are accepted, and so are 0 and 100 as percentages below. Nothing has been stored
  // at this point, so a rejected input changes no data.
  if (time(input.endAt) < time(input.startAt)) throwGraphQLError('A workout cannot end before it starts');
  if (input.completionPct < 0 || input.completionPct > 100)
    throwGraphQLError('completionPct must be between 0 and 100');
  const createdAt = now();
  // The session is spread first so that the input wins. When editing, this replaces the old id,
  // times, scores and rows, while the session name, image and plan name survive.
  return {
    ...session,
    id,
    workoutPlanVersionId: input.workoutPlanVersionId,
    workoutSessionId: input.workoutSessionId,
    startAt: iso(input.startAt),
    endAt: iso(input.endAt),
    completionPct: input.completionPct,
    exhaustionScore: input.workoutSatisfaction?.exhaustionScore,
    enjoymentScore: input.workoutSatisfaction?.enjoymentScore,
    comment: input.workoutSatisfaction?.comment,
    rows: input.workoutPerformance.map(row => ({
      ...row,
      clientWorkoutId: id,
      exercise: findOrThrow(store.exercises, row.exerciseId, 'exercise'),
      createdAt,
    })),
  };
}

/**
 * Null, not 0, marks a workout without an end; its activity then gets 0 calories and its start as
 * creation time.
 */
const secondsOf = ({startAt, endAt}: LoggedWorkout) =>
  endAt ? Math.round((time(endAt) - time(startAt)) / 1000) : null;

/** Workouts are also listed as activities. */
export const activityOfWorkout = (workout: LoggedWorkout) => ({
  id: stableId(`activity ${workout.id}`),
  type: 'fitnessWorkout' as const,
  source: 'vexia' as const,
  trackedAt: workout.startAt,
  createdAt: workout.endAt ?? workout.startAt,
  durationInSeconds: secondsOf(workout),
  distanceInMeters: null,
  energyInCalories: Math.round((secondsOf(workout) ?? 0) / 10),
  externalId: workout.id,
  workoutActivity: {
    title: workout.sessionName,
    exhaustionScore: workout.exhaustionScore,
    completionPct: workout.completionPct,
    comment: workout.comment,
  },
});

const answer = (client: Client, {id, workoutSessionId, workoutPlanVersionId, completionPct}: LoggedWorkout) => ({
  id,
  profileId: client.id,
  workoutSessionId,
  workoutPlanVersionId,
  completionPct,
});

/**
 * Removes the workout together with its activity, which is found by externalId. The activities
 * become a new array, so don't hold on to the old one.
 */
function archive(client: Client, id: string) {
  const workout = removeOrThrow(client.workouts, id, 'workout');
  client.activities = client.activities.filter(({externalId}) => externalId !== id);
  return workout;
}

/**
 * Sorting after the insert puts a workout logged late at its own date instead of on top. Readers
 * such as clientWorkoutHistory and latestDataPerformance rely on this order.
 */
function save(client: Client, workout: LoggedWorkout) {
  client.workouts.unshift(workout);
  client.workouts.sort(newestFirst(({startAt}) => startAt));
  client.activities.unshift(activityOfWorkout(workout));
  client.activities.sort(newestFirst(({trackedAt}) => trackedAt));
  return answer(client, workout);
}

function planPdfStatus({id, name}: Partial<WorkoutPlan>, {workoutPlanPdfs}: DemoStore) {
  // A plan that was never requested passes undefined here. The empty plan goes through the same
  // earlier statuses as the others and turns to failed only when it would have been ready.
  const status = pdfStatus(workoutPlanPdfs[id!]);
  return status === 'ready' && name === EMPTY_PLAN ? 'failed' : status;
}

const resolvers: Resolvers = {
  Query: {
    workoutPlan: (_, {id}, {store}) => findOrThrow(store.plans, id, 'plan'),
    workoutPlanSession: (_, {workoutSessionId}, context) =>
      findOrThrow(allSessions(context.store), workoutSessionId, 'session'),
    // Null if the coach has deleted it.
    workoutSessionByClientWorkout: (_, {clientWorkoutId, profileId}, context) => {
      // An unknown workout throws, unlike a session that no longer exists.
      const {workoutSessionId} = findOrThrow(clientById(context, profileId).workouts, clientWorkoutId, 'workout');
      return allSessions(context.store).find(({id}) => id === workoutSessionId) ?? null;
    },
    clientExerciseSetPerformance: (_, {clientWorkoutId, profileId}, context) =>
      findOrThrow(clientById(context, profileId).workouts, clientWorkoutId, 'workout').rows,
    // Pages start with the latest workout and hold 20 unless pageSize is given; an offset past the
    // end gives an empty list.
    clientWorkoutHistory: (_, {offset, pageSize}, context) =>
      requireClient(context).workouts.slice(offset, offset + (pageSize ?? 20)),
  },
  Mutation: {
    saveClientWorkout: (_, {clientWorkoutData}, context) => {
      const client = requireClient(context);
      return save(client, createWorkoutRecord(context.store, clientWorkoutData));
    },
    updateClientWorkout: (_, {input: {clientWorkoutId, data}}, context) => {
      const client = requireClient(context);
      // The edited workout replaces the old one, with a new id.
      const workout = createWorkoutRecord(
        context.store,
        data,
        findOrThrow(client.workouts, clientWorkoutId, 'workout'),
      );
      // Archiving comes after the new record is built: if the input is rejected, the old workout
      // is still there.
      archive(client, clientWorkoutId);
      return save(client, workout);
    },
    archiveClientWorkout: (_, {input}, context) => ({
      clientWorkoutHistoryItem: archive(requireClient(context), input.clientWorkoutId),
    }),
    clientExerciseNoteSave: (_, {input: {exerciseId, note}}, context) => {
      // The lookup keeps notes from being stored under an unknown exercise id. An empty note is
      // stored as it is, and clientPrivateNote then reads it as null.
      requireClient(context).exerciseNotes[findOrThrow(context.store.exercises, exerciseId, 'exercise').id] = note;
      return {note};
    },
    workoutPlanRegeneratePdfs: (_, {ids}, {store}) => {
      // Stores a new request time, from which planPdfStatus works out the status again.
      for (const id of ids) store.workoutPlanPdfs[findOrThrow(store.plans, id, 'plan').id] = now();
      return {success: true};
    },
  },
  Profile: {
    workoutPreferences: () => ({workoutsPerWeek: 3, locations: ['gym', 'home']}),
    clientWorkoutStats: resolveFromClient(({workouts}) => ({
      numberOfCompletedWorkouts: workouts.filter(({completionPct}) => completionPct === 100).length,
    })),
    // Null if the workout was deleted.
    clientWorkoutHistoryItem: resolveFromClient(
      ({workouts}, {clientWorkoutId}: {clientWorkoutId: string}) =>
        workouts.find(({id}) => id === clientWorkoutId) ?? null,
    ),
  },
  WorkoutPlan: {
    hasTrackedWorkouts: ({id}, _, {client}) => !!client?.workouts.some(({workoutPlanId}) => workoutPlanId === id),
    pdfStatus: (plan, _, {store}) => planPdfStatus(plan, store),
    // Uses the same status as pdfStatus, so a document appears only together with ready.
    latestPdf: (plan, _, {store}) =>
      planPdfStatus(plan, store) === 'ready' ? document(`${plan.name}.pdf`, 'generatedWorkoutPlan') : null,
  },
  WorkoutPlanSession: {
    totalSets: (session, _, context) => totalSets(session, context),
  },
  FitnessPackage: {
    // Without a client the answer is true.
    hasWorkoutPlans: (_, __, {client}) => (client?.plans.length ?? 1) > 0,
    workoutPlans: (_, __, {client, store}) => client?.plans ?? store.plans,
    latestWorkoutPlanSentAt: (_, __, {store}) => store.plans[0]?.latestPublishedVersion?.publishedAt ?? null,
    workoutPlanSessions: (_, {workoutPlanId}, context) => {
      const {client, store} = context;
      return (client?.plans ?? store.plans)
        .filter(({id}) => !workoutPlanId || id === workoutPlanId)
        .flatMap(plan => {
          // A draft has no published version and so adds no sessions to the list.
          const version = plan.latestPublishedVersion;
          return (version?.sessions ?? []).map(session => ({
            workoutPlanId: plan.id,
            workoutPlanName: plan.name,
            workoutPlanVersionId: version?.id,
            workoutPlanVersionName: version?.name,
            latestUniquePlanVersionId: version?.uniquePlanVersionId,
            workoutSessionId: session.id,
            uniqueSessionId: session.uniqueSessionId,
            sessionName: session.name,
            totalSets: totalSets(session, context),
            totalExercises: session.totalExercises,
            hasTrackedWorkouts: client?.workouts.some(({workoutSessionId}) => workoutSessionId === session.id) ?? false,
            introContent: version?.introContent,
            createdAt: version?.publishedAt,
            data: session.data,
          }));
        });
    },
  },
  Exercise: {
    clientPrivateNote: ({id}, _, {client}) => (id && client?.exerciseNotes[id]) || null,
  },
  WorkoutSessionSetExercise: {
    // Takes the rows from the latest workout that has this exercise, passing over workouts that
    // were cut short before it. It matches the planned position, not the exercise, so planks in
    // two sessions have separate results.
    latestDataPerformance: ({uniqueExerciseId}, _, {client}) =>
      client?.workouts
        .map(({rows}) => rows.filter(row => row.uniqueExerciseId === uniqueExerciseId))
        .find(rows => rows.length > 0) ?? [],
  },
};

export const training: DemoFeature = {
  resolvers,
  widgets: ['training', 'workoutPlan', 'trainingSessions'],
  notifications: {
    'Your workout plans were updated': () => ({type: 'updatedWorkoutPlans'}),
    'Your workout plan was updated': (_, {plans: [plan]}) => {
      // Changes the version object itself, so other holders of this plan see the new date as well.
      if (plan?.latestPublishedVersion) plan.latestPublishedVersion.publishedAt = now();
      return {type: 'updatedWorkoutPlan', planId: plan?.id};
    },
  },
};
