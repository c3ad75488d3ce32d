/*
 * Builds the workout part of the demo data and answers the GraphQL fields about it. Compact
 * planned sessions are expanded into plans, and those plans are walked again to invent a client's
 * logged history. Ids are derived from descriptive text, so separate functions arrive at the same
 * id only while they use the same text. Changes by the client go through record, which checks and
 * builds a workout, and then through save and archive, which keep client.workouts and
 * client.activities in step. Readers count on client.workouts being sorted newest first.
 */
import {change, clientById, find, ofClient, ownClient, refuse, remove} from '../access';
import {idOf, newId, vary} from '../ids';
import {document, exerciseVideo} from '../media';
import {daysAgo, iso, newestFirst, now, time} from '../moments';
import {picture} from '../pictures';
import type {
  ActivityType,
  ClientExerciseSetPerformance,
  ClientWorkoutHistoryItem,
  ClientWorkoutInput,
  Exercise,
  ExerciseEquipment,
  MajorMuscleGroup,
  MuscleGroup,
  RepType,
  Resolvers,
  WorkoutPlan,
  WorkoutPlanSession,
  WorkoutSessionSet,
} from '../resolverTypes.generated';
import type {Client, DemoStore} from '../store';

/**
 * Adds the performed sets to the history item, so that one object serves the history list, the set
 * details and the lookup of the latest performance.
 */
export interface LoggedWorkout extends ClientWorkoutHistoryItem {
  rows: ClientExerciseSetPerformance[];
}

/**
 * The order of workouts matters beyond display: history pages are cut from it by position, and the
 * latest performance is the first match in it.
 */
export interface TrainingRecords {
  plans: WorkoutPlan[];
  /** Newest first */
  workouts: LoggedWorkout[];
  /** By the exercise's id */
  exerciseNotes: Record<string, string>;
}

/**
 * The name works as a key. Planned exercises refer to it, and the exercise's id is derived from
 * it, so a renamed entry must also be renamed in the planned sessions and in the note that
 * createTraining adds.
 */
const EXERCISES: [name: string, equipment: ExerciseEquipment[], instructions: string][] = [
  [
    'Back squat',
    ['barbell', 'plate'],
    'Brace, sit down between your hips and drive up through the whole foot. Keep the bar over the middle of your foot.',
  ],
  [
    'Romanian deadlift',
    ['barbell', 'plate'],
    'Push your hips back with soft knees until your hamstrings stop you, then stand tall.',
  ],
  [
    'Bench press',
    ['barbell', 'bench'],
    'Shoulder blades together, lower the bar to your chest and press it back over your shoulders.',
  ],
  ['Bent-over row', ['barbell'], 'Hinge forward with a long back and pull the bar to your lower ribs.'],
  ['Shoulder press', ['dumbbell'], 'Press both dumbbells overhead without leaning back.'],
  ['Lat pulldown', ['cable'], 'Pull your elbows down to your sides and let the bar rise slowly.'],
  ['Walking lunge', ['dumbbell'], 'Long steps, the back knee just above the floor.'],
  ['Biceps curl', ['dumbbell'], 'Elbows stay at your sides; lower for three seconds.'],
  ['Triceps pushdown', ['cable', 'rope'], 'Straighten your arms and spread the rope at the bottom.'],
  ['Plank', ['yogaMat'], 'A straight line from head to heels. Keep breathing.'],
  ['Kettlebell swing', ['kettleBell'], 'Snap your hips; the bell floats to chest height by itself.'],
  ['Leg press', ['machine'], 'Lower as far as your lower back stays on the pad.'],
  ['Burpee', ['bodyweight'], 'Chest to the floor, then jump with your arms overhead.'],
  ['Hip opener', ['yogaMat'], 'Sink into the stretch with every breath out.'],
];

/**
 * Shorthand for one exercise of a set. The name must occur in EXERCISES, because createSession
 * looks it up without handling a miss.
 */
interface Planned {
  name: string;
  /**
   * A single number becomes a range with only a lower end; a pair such as [6, 8] becomes lower 6
   * and upper 8.
   */
  reps: number | [lower: number, upper: number];
  /**
   * Left out for exercises without a weight; the planned weight range is then null, and so is the
   * logged weight.
   */
  kg?: number;
  /**
   * Counts as 'repetition' when it is left out.
   */
  repType?: RepType;
}

/**
 * The rounds apply to the whole set: a superset of two exercises with 3 rounds leads to six logged
 * rows. The drops of a dropset are listed as separate members, even if they repeat the same
 * exercise.
 */
type PlannedSet = [type: ActivityType, rounds: number, exercises: Planned[], note?: string];

interface PlannedSession {
  name: string;
  major: MajorMuscleGroup[];
  muscles: MuscleGroup[];
  sets: PlannedSet[];
}

/**
 * These sessions also shape the logged history. createTraining has exactly three day offsets, so a
 * fourth session here would need another offset, or its date would be calculated from undefined.
 */
const STRENGTH: PlannedSession[] = [
  {
    name: 'Lower body',
    major: ['legs', 'lowerBody'],
    muscles: ['quadriceps', 'gluteus', 'hamstrings'],
    sets: [
      [
        'straight',
        4,
        [{name: 'Back squat', reps: [6, 8], kg: 60}],
        'Two light sets first. Leave one repetition in the tank.',
      ],
      ['straight', 3, [{name: 'Romanian deadlift', reps: [8, 10], kg: 50}]],
      [
        'superset',
        3,
        [
          {name: 'Walking lunge', reps: 12, kg: 12},
          {name: 'Plank', reps: 45, repType: 'second'},
        ],
      ],
      [
        'dropset',
        2,
        [
          {name: 'Leg press', reps: 10, kg: 120},
          {name: 'Leg press', reps: 12, kg: 90},
          {name: 'Leg press', reps: 15, kg: 60},
        ],
        'No rest between the drops.',
      ],
    ],
  },
  {
    name: 'Upper body',
    major: ['upperBody', 'push', 'pull'],
    muscles: ['chest', 'latissimusDorsi', 'deltoid', 'biceps'],
    sets: [
      ['straight', 4, [{name: 'Bench press', reps: [6, 8], kg: 42.5}]],
      ['straight', 4, [{name: 'Bent-over row', reps: 8, kg: 40}]],
      ['straight', 3, [{name: 'Lat pulldown', reps: [10, 12], kg: 45}]],
      [
        'superset',
        3,
        [
          {name: 'Biceps curl', reps: 12, kg: 9},
          {name: 'Triceps pushdown', reps: 12, kg: 17.5},
        ],
      ],
    ],
  },
  {
    name: 'Full body circuit',
    major: ['fullBody', 'absAndCore'],
    muscles: ['gluteus', 'deltoid', 'abdominis'],
    sets: [
      [
        'circuit',
        4,
        [
          {name: 'Kettlebell swing', reps: 15, kg: 16},
          {name: 'Burpee', reps: 10},
          {name: 'Shoulder press', reps: 10, kg: 10},
          {name: 'Plank', reps: 30, repType: 'second'},
        ],
        'Move from one to the next; rest after the round.',
      ],
    ],
  },
];

/**
 * Gets no logged history, since createTraining only uses the first plan.
 */
const MOBILITY: PlannedSession[] = [
  {
    name: 'Ten minutes for your hips',
    major: ['lowerBody'],
    muscles: ['hipFlexors', 'adductors'],
    sets: [['video', 1, [{name: 'Hip opener', reps: 10, repType: 'minute'}], 'Follow the video.']],
  },
  {
    name: 'Morning core',
    major: ['absAndCore'],
    muscles: ['abdominis', 'obliques'],
    sets: [
      ['straight', 3, [{name: 'Plank', reps: 40, repType: 'second'}]],
      ['straight', 3, [{name: 'Hip opener', reps: 8, repType: 'breath'}]],
    ],
  },
];

/**
 * The ids come from the names, which lets createTraining attach a note to an exercise without
 * having the exercise at hand.
 */
export const createExercises = (): Exercise[] =>
  EXERCISES.map(([name, equipment, instructions]) => ({
    id: idOf(`exercise ${name}`),
    name,
    equipment,
    instructions,
    image: picture('workout', name),
    video: exerciseVideo(name),
  }));

/**
 * Expands the shorthand into the full session. The index gives the position within the plan, and
 * exercises must contain each planned name.
 */
function createSession(
  plan: string,
  {name, major, muscles, sets}: PlannedSession,
  index: number,
  exercises: Exercise[],
): WorkoutPlanSession {
  // Includes the plan, so that equally named sessions of two plans get different ids. Within one
  // plan the session names have to differ.
  const key = `${plan} ${name}`;
  // The totals count differently: totalExercises adds up the members of the sets, totalSets their
  // rounds. 'Lower body' has 1 + 1 + 2 + 3 = 7 exercises, as each of the three drops counts, and 4
  // + 3 + 3 + 2 = 12 sets.
  return {
    id: idOf(`session ${key}`),
    uniqueSessionId: idOf(`unique session ${key}`),
    name,
    sortWeight: index,
    workoutPlanVersionId: idOf(`version ${plan}`),
    totalExercises: sets.reduce((sum, [, , members]) => sum + members.length, 0),
    totalSets: sets.reduce((sum, [, rounds]) => sum + rounds, 0),
    trackingActivityType: 'fitnessWorkout',
    image: picture('workout', key),
    data: {majorFocusMuscleGroups: major, focusMuscleGroups: muscles, restTime: 90_000},
    workoutSessionSets: sets.map(([type, rounds, members, note], setIndex) => ({
      id: idOf(`set ${key} ${setIndex}`),
      type,
      name: members.map(member => member.name).join(' + '),
      note: note ?? null,
      rounds,
      restTime: type === 'circuit' ? 120_000 : 90_000,
      sortWeight: setIndex,
      exercises: members.map(({name: exercise, reps, kg, repType = 'repetition'}, exerciseIndex) => ({
        id: idOf(`set exercise ${key} ${setIndex} ${exerciseIndex}`),
        uniqueExerciseId: idOf(`unique exercise ${key} ${setIndex} ${exerciseIndex}`),
        sortWeight: exerciseIndex,
        note: null,
        restTime: type === 'superset' ? 0 : 60_000,
        reps: {type: repType, range: typeof reps === 'number' ? {lower: reps} : {lower: reps[0], upper: reps[1]}},
        weight: {type: 'mass', range: kg ? {lower: kg} : null},
        exercise: exercises.find(one => one.name === exercise)!,
      })),
    })),
  };
}

/**
 * Wraps the sessions in a single version that is already published.
 */
function createPlan(
  name: string,
  description: string,
  sessions: PlannedSession[],
  exercises: Exercise[],
  publishedDaysAgo: number,
): WorkoutPlan {
  // The id must be built from the same text as workoutPlanVersionId in createSession, otherwise
  // the sessions would point to a version that doesn't exist.
  const version = {
    id: idOf(`version ${name}`),
    uniquePlanVersionId: idOf(`unique version ${name}`),
    name,
    introContent: `<p>${description}</p><ul><li>Warm up for five minutes.</li><li>Write down every set.</li><li>Sleep is training too.</li></ul>`,
    publishedAt: daysAgo(publishedDaysAgo, '08:30'),
    image: picture('workout', name),
    sessions: sessions.map((session, index) => createSession(name, session, index, exercises)),
  };
  // Both version fields hold the same object, so a change made through one is visible through the
  // other.
  return {
    id: idOf(`plan ${name}`),
    name,
    description,
    hasTrackedWorkouts: true,
    latestVersion: version,
    latestPublishedVersion: version,
    latestPdf: document(`${name}.pdf`, 'generatedWorkoutPlan'),
    pdfStatus: 'ready',
  };
}

/**
 * The order matters: createTraining takes the first plan as the one that the client has been
 * following.
 */
export const createPlans = (exercises: Exercise[]) => [
  createPlan(
    'Strong in 12 weeks',
    'Three sessions a week. Add a little weight whenever you reach the upper number of repetitions in every set.',
    STRENGTH,
    exercises,
    34,
  ),
  createPlan('Mobility', 'Short sessions for the days between.', MOBILITY, exercises, 12),
];

/**
 * Plans without a published version contribute no sessions. The session objects are passed on as
 * they are, not copied, which record needs for finding the plan of a session.
 */
export const sessionsOf = (plans: readonly WorkoutPlan[]) =>
  plans.flatMap(plan => plan.latestPublishedVersion?.sessions ?? []);

/** One row for each exercise of each round. */
function* slots(sets: readonly WorkoutSessionSet[]) {
  // The outer index is the position of the set within the session, even though the field is called
  // exerciseIndex. Rows come out set by set, then round by round, then member by member.
  for (const [exerciseIndex, set] of sets.entries()) {
    for (let roundIndex = 0; roundIndex < set.rounds; roundIndex++) {
      for (const [member, planned] of set.exercises.entries()) {
        // Circuits are numbered like supersets, with the member's position as supersetChildIndex.
        const shared = set.type === 'superset' || set.type === 'circuit';
        // The third drop in the second round of the 'Leg press' set, the fourth set of its
        // session, gets exerciseIndex 3, roundIndex 1, dropIndex 2 and no supersetChildIndex. In a
        // straight set both of the last two are null.
        yield {
          planned,
          place: {
            exerciseIndex,
            roundIndex,
            dropIndex: set.type === 'dropset' ? member : null,
            supersetChildIndex: shared ? member : null,
          },
        };
      }
    }
  }
}

/**
 * Invents one workout from a planned session. The week counts backwards from 0 for the most recent
 * one, and day says how many days ago it took place.
 */
function createWorkout(
  client: string,
  plan: WorkoutPlan,
  session: WorkoutPlanSession,
  day: number,
  week: number,
): LoggedWorkout {
  // Unique for a client as long as a session occurs once a week.
  const id = idOf(`workout ${client} ${session.name} ${week}`);
  const startAt = daysAgo(day, '17:45');
  // Reaches the upper number of repetitions, or the lower one if there is no upper, and one less
  // from the fourth round on: [6, 8] in four rounds gives 8, 8, 8, 7. The weight drops by 2.5 for
  // each week back, so that the client appears to progress: 60 now, 57.5 a week earlier, 55 before
  // that.
  const rows = [...slots(session.workoutSessionSets ?? [])].map(({planned, place}) => ({
    clientWorkoutId: id,
    exercise: planned.exercise,
    exerciseId: planned.exercise.id,
    uniqueExerciseId: planned.uniqueExerciseId,
    ...place,
    repType: planned.reps.type,
    repsDone: (planned.reps.range?.upper ?? planned.reps.range?.lower ?? 8) - (place.roundIndex > 2 ? 1 : 0),
    weight: planned.weight.range ? planned.weight.range.lower - 2.5 * week : null,
    createdAt: startAt,
  }));
  // The end is calculated from the start plus a number of minutes, so it follows it. Workouts with
  // 85 percent are left out of numberOfCompletedWorkouts, which counts only those with exactly
  // 100.
  return {
    id,
    sessionName: session.name,
    workoutPlanId: plan.id,
    workoutPlanName: plan.name,
    workoutPlanVersionId: session.workoutPlanVersionId,
    workoutSessionId: session.id,
    startAt,
    endAt: new Date(time(startAt) + vary(id, 42, 68) * 60_000).toISOString(),
    completionPct: vary(id, 0, 1) > 0.2 ? 100 : 85,
    exhaustionScore: Math.round(vary(`${id} effort`, 2, 5)),
    enjoymentScore: Math.round(vary(`${id} joy`, 3, 5)),
    comment: week === 1 ? 'Squats felt light today!' : null,
    isClientCreated: false,
    image: session.image,
    rows,
  };
}

/** Three sessions in each of the weeks behind the client, the last one yesterday. */
export function createTraining(client: string, plans: WorkoutPlan[], weeks: number): TrainingRecords {
  // Without any plan there are no sessions and therefore no workouts, so createWorkout is never
  // called with a missing plan.
  const [plan] = plans;
  const sessions = plan ? sessionsOf([plan]) : [];
  // The three sessions of week 0 lie 5, 3 and 1 days back, those of week 1 lie 12, 10 and 8 days
  // back.
  const workouts = Array.from({length: weeks}, (_, week) =>
    sessions.map((session, index) => createWorkout(client, plan!, session, 1 + week * 7 + [4, 2, 0][index]!, week)),
  ).flat();
  // Sorting is necessary because the list runs from the newest week to the oldest, but from the
  // oldest session to the newest within each week.
  return {
    plans,
    workouts: workouts.sort(newestFirst(({startAt}) => startAt)),
    exerciseNotes: {[idOf('exercise Back squat')]: 'Rack height 11, safety bars at 5.'},
  };
}

/**
 * Searches the published sessions of all plans in the store. It asks only for the store, so that
 * record can call it without a whole context.
 */
function findSession({store}: {store: DemoStore}, id: string | null | undefined) {
  return find(sessionsOf(store.plans), id, 'session');
}

/**
 * Checks the input and builds the workout, but stores nothing. The caller passes the id, which
 * lets an update keep the existing one.
 */
function record(client: Client, store: DemoStore, input: ClientWorkoutInput, id: string): LoggedWorkout {
  const session = findSession({store}, input.workoutSessionId);
  // Compares by identity, so session has to be the very object that the plan holds. The plan may
  // be undefined, hence the optional access below.
  const plan = store.plans.find(({latestPublishedVersion}) => latestPublishedVersion?.sessions?.includes(session));
  // Equal times are accepted, which gives a workout with a duration of zero.
  if (time(input.endAt) < time(input.startAt)) refuse('A workout cannot end before it starts');
  // Both 0 and 100 are allowed.
  if (input.completionPct < 0 || input.completionPct > 100) refuse('completionPct lies between 0 and 100');
  // Taken once, so that all rows of the workout share the same moment.
  const createdAt = now();
  // In each row the input is spread first, so that the id, the exercise and the creation time set
  // here win over values of the same name in the input. The session's name and image are copied
  // into the workout, while the version id is taken over from the input.
  return {
    id,
    sessionName: session.name,
    workoutPlanId: plan?.id,
    workoutPlanName: plan?.name,
    workoutPlanVersionId: input.workoutPlanVersionId,
    workoutSessionId: session.id,
    startAt: iso(input.startAt),
    endAt: iso(input.endAt),
    completionPct: input.completionPct,
    exhaustionScore: input.workoutSatisfaction?.exhaustionScore,
    enjoymentScore: input.workoutSatisfaction?.enjoymentScore,
    comment: input.workoutSatisfaction?.comment,
    isClientCreated: false,
    image: session.image,
    rows: input.workoutPerformance.map(row => ({
      ...row,
      clientWorkoutId: id,
      exercise: find(store.exercises, row.exerciseId, 'exercise'),
      createdAt,
    })),
  };
}

/** A logged workout shows up among the activities too. */
export const activityOfWorkout = (workout: LoggedWorkout) => ({
  id: idOf(`activity ${workout.id}`),
  type: 'fitnessWorkout' as const,
  source: 'vexia' as const,
  trackedAt: workout.startAt,
  createdAt: workout.endAt,
  durationInSeconds: Math.round((time(workout.endAt) - time(workout.startAt)) / 1000),
  distanceInMeters: null,
  energyInCalories: Math.round((time(workout.endAt) - time(workout.startAt)) / 10_000),
  externalId: workout.id,
  workoutActivity: {
    title: workout.sessionName,
    exhaustionScore: workout.exhaustionScore,
    completionPct: workout.completionPct,
    comment: workout.comment,
  },
});

/**
 * The short form that the mutations return; the rows stay out of it.
 */
const answer = (client: Client, {id, workoutSessionId, workoutPlanVersionId, completionPct}: LoggedWorkout) => ({
  id,
  profileId: client.id,
  workoutSessionId,
  workoutPlanVersionId,
  completionPct,
});

/**
 * Removes the workout together with the activity that mirrors it. They are linked by the
 * activity's externalId, which activityOfWorkout sets to the workout's id.
 */
function archive(client: Client, id: string) {
  const workout = remove(client.workouts, id, 'workout');
  // Assigns a new array, so code that kept a reference to the old one doesn't see the removal.
  client.activities = client.activities.filter(({externalId}) => externalId !== id);
  return workout;
}

/**
 * The counterpart of archive: adds the workout and its activity together.
 */
function save(client: Client, workout: LoggedWorkout) {
  client.workouts.unshift(workout);
  // A workout can be entered days later, so its place depends on its start and not on when it was
  // saved.
  client.workouts.sort(newestFirst(({startAt}) => startAt));
  client.activities.unshift(activityOfWorkout(workout));
  return answer(client, workout);
}

export const training: Resolvers = {
  Query: {
    workoutPlan: (_, {id}, {store}) => find(store.plans, id, 'plan'),
    workoutPlanSession: (_, {workoutSessionId}, context) => findSession(context, workoutSessionId),
    // The workout only stores the id of its session; the session itself is looked up in the
    // current plans.
    workoutSessionByClientWorkout: (_, {clientWorkoutId, profileId}, context) =>
      findSession(context, find(clientById(context, profileId).workouts, clientWorkoutId, 'workout').workoutSessionId),
    clientExerciseSetPerformance: (_, {clientWorkoutId, profileId}, context) =>
      find(clientById(context, profileId).workouts, clientWorkoutId, 'workout').rows,
    // Without a pageSize a page has 20 items: offset 20 returns the items 20 to 39. An offset
    // beyond the end returns an empty list.
    clientWorkoutHistory: (_, {offset, pageSize}, context) =>
      ownClient(context).workouts.slice(offset, offset + (pageSize ?? 20)),
  },
  Mutation: {
    saveClientWorkout: (_, {clientWorkoutData}, context) => {
      const client = ownClient(context);
      return save(client, record(client, context.store, clientWorkoutData, newId()));
    },
    // The new version is built before the old one is removed, so an error thrown while checking
    // the input leaves the old workout and its activity in place. Since the id stays the same,
    // existing references to the workout continue to work.
    updateClientWorkout: (_, {input: {clientWorkoutId, data}}, context) => {
      const client = ownClient(context);
      const workout = record(client, context.store, data, clientWorkoutId);
      archive(client, clientWorkoutId);
      return save(client, workout);
    },
    archiveClientWorkout: (_, {input}, context) => ({
      clientWorkoutHistoryItem: archive(ownClient(context), input.clientWorkoutId),
    }),
    // The exercise is looked up first and its own id used as the key, rather than storing the note
    // directly under the id from the input.
    clientExerciseNoteSave: (_, {input: {exerciseId, note}}, context) => {
      ownClient(context).exerciseNotes[find(context.store.exercises, exerciseId, 'exercise').id] = note;
      return {note};
    },
    workoutPlanRegeneratePdfs: (_, {ids}, {store}) => {
      for (const id of ids) change(find(store.plans, id, 'plan'), {pdfStatus: 'ready'});
      return {success: true};
    },
  },
  Profile: {
    workoutPreferences: () => ({workoutsPerWeek: 3, locations: ['gym', 'home']}),
    clientWorkoutStats: ofClient(({workouts}) => ({
      numberOfCompletedWorkouts: workouts.filter(({completionPct}) => completionPct === 100).length,
    })),
    clientWorkoutHistoryItem: ofClient(({workouts}, {clientWorkoutId}: {clientWorkoutId: string}) =>
      find(workouts, clientWorkoutId, 'workout'),
    ),
  },
  FitnessPackage: {
    // Without a client in the context the fallback of 1 makes this true; a client with an empty
    // list of plans gets false.
    hasWorkoutPlans: (_, __, {client}) => (client?.plans.length ?? 1) > 0,
    workoutPlans: (_, __, {client, store}) => client?.plans ?? store.plans,
    latestWorkoutPlanSentAt: (_, __, {store}) => store.plans[0]?.latestPublishedVersion?.publishedAt ?? null,
    // Without a workoutPlanId the sessions of all plans are returned. Each row repeats the data of
    // its plan and version, and hasTrackedWorkouts is decided per session, not per plan.
    workoutPlanSessions: (_, {workoutPlanId}, {client, store}) =>
      (client?.plans ?? store.plans)
        .filter(({id}) => !workoutPlanId || id === workoutPlanId)
        .flatMap(plan => {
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
            totalSets: session.totalSets,
            totalExercises: session.totalExercises,
            hasTrackedWorkouts: client?.workouts.some(({workoutSessionId}) => workoutSessionId === session.id) ?? false,
            introContent: version?.introContent,
            createdAt: version?.publishedAt,
            data: session.data,
          }));
        }),
  },
  Exercise: {
    // Returns null without an id, a client or a note, and also for an empty note, so saving an
    // empty text has the effect of deleting it.
    clientPrivateNote: ({id}, _, {client}) => (id && client?.exerciseNotes[id]) || null,
  },
  WorkoutSessionSetExercise: {
    // Takes the first workout that has matching rows, which is the latest because of the sort
    // order. The match is on uniqueExerciseId, which belongs to a position in the plan: the three
    // drops of 'Leg press' each have their own history.
    latestDataPerformance: ({uniqueExerciseId}, _, {client}) =>
      client?.workouts
        .map(({rows}) => rows.filter(row => row.uniqueExerciseId === uniqueExerciseId))
        .find(rows => rows.length > 0) ?? [],
  },
};
