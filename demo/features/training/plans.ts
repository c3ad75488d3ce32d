/*
 * Holds the exercises, plans and client-made sessions of the demo in a short notation and expands
 * them into the objects that the API returns. Exercises must be created first, since createPlan
 * hands them to createSession, which links them to planned sets by name. Ids are derived from
 * names and positions, so other code can work out the same id from the same text. A draft plan
 * stands apart from the published ones, and sessionsOf passes over it.
 */
import {daysAgo} from '../../dates';
import {stableId} from '../../ids';
import {exerciseVideo} from '../../media';
import {imageFile} from '../../pictures';
import type {
  ActivityType,
  Exercise,
  ExerciseEquipment,
  MajorMuscleGroup,
  MuscleGroup,
  RepType,
  WorkoutPlan,
  WorkoutPlanSession,
} from '../../resolverTypes.generated';

/**
 * The name is the key: sessions below refer to it, WITHOUT_MEDIA lists it, and the id is made from
 * it. Renaming one means changing those places too, and for the back squat also the seeded note in
 * createTrainingRecords.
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
  [
    'Farmer’s carry',
    ['kettleBell'],
    'Tall and calm, with small quick steps. Put the weights down before your grip goes.',
  ],
  ['Biceps curl', ['dumbbell'], 'Elbows stay at your sides; lower for three seconds.'],
  ['Triceps pushdown', ['cable', 'rope'], 'Straighten your arms and spread the rope at the bottom.'],
  ['Push-up', ['bodyweight'], 'Hands under your shoulders, one line from head to heels.'],
  ['Plank', ['yogaMat'], 'A straight line from head to heels. Keep breathing.'],
  ['Kettlebell swing', ['kettleBell'], 'Snap your hips; the bell floats to chest height by itself.'],
  ['Leg press', ['machine'], 'Lower as far as your lower back stays on the pad.'],
  ['Burpee', ['bodyweight'], 'Chest to the floor, then jump with your arms overhead.'],
  ['Hip opener', ['yogaMat'], 'Sink into the stretch with every breath out.'],
];

/** Exercises without an image or video. */
const WITHOUT_MEDIA = ['Farmer’s carry'];

/**
 * A single number sets only the lower bound: 12 has no upper value, while [6, 8] has both.
 */
type Amount = number | [lower: number, upper: number];

interface Planned {
  name: string;
  /** Undefined: as many as possible */
  reps?: Amount;
  repType?: RepType;
  /**
   * Leave out both this and percent for exercises without a weight.
   */
  kg?: Amount;
  /** Percentage of the one-repetition maximum, used instead of kilograms */
  percent?: number;
  /** Seconds */
  rest?: number;
}

/**
 * In a drop set the first exercise is the main set and the following ones are its drops, in order.
 * A round count applies to the whole set, not to one exercise.
 */
interface PlannedSession {
  name: string;
  major: MajorMuscleGroup[];
  muscles: MuscleGroup[];
  sets: [type: ActivityType, rounds: number, exercises: Planned[], note?: string][];
}

/**
 * These sessions are the ones clients have logged, on three fixed days a week, so their number
 * must fit the day offsets in createTrainingRecords.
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
        [{name: 'Back squat', reps: [6, 8], kg: [57.5, 62.5]}],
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
      ['straight', 3, [{name: 'Farmer’s carry', reps: 40, repType: 'meter', kg: 20}]],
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
      ['straight', 4, [{name: 'Bench press', reps: [4, 6], percent: 80}]],
      ['straight', 4, [{name: 'Bent-over row', reps: 8, kg: 40}]],
      ['straight', 3, [{name: 'Lat pulldown', reps: [10, 12], kg: 45}]],
      [
        'superset',
        3,
        [
          {name: 'Biceps curl', reps: 12, kg: 9},
          {name: 'Triceps pushdown', reps: 12, kg: 17.5, rest: 45},
        ],
      ],
      ['straight', 2, [{name: 'Push-up', repType: 'max'}], 'Stop when your hips start to sag.'],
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
          {name: 'Kettlebell swing', reps: 40, repType: 'second', kg: 16, rest: 15},
          {name: 'Burpee', reps: 30, repType: 'second', rest: 20},
          {name: 'Shoulder press', reps: 40, repType: 'second', kg: 10, rest: 15},
          {name: 'Plank', reps: 30, repType: 'second', rest: 30},
        ],
        'Move from one to the next; the longest rest comes after the round.',
      ],
    ],
  },
];

/**
 * The same exercise may be measured differently from set to set: the hip opener runs for 10
 * minutes in the video but for 8 breaths in the core session.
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

/** Sessions that clients have created themselves. */
const CLIENT_SESSIONS: PlannedSession[] = [
  {
    name: 'Hotel gym',
    major: ['fullBody'],
    muscles: ['quadriceps', 'chest'],
    sets: [
      ['straight', 3, [{name: 'Push-up', reps: 15}]],
      ['straight', 3, [{name: 'Walking lunge', reps: 12, kg: 10}]],
      ['straight', 2, [{name: 'Plank', reps: 60, repType: 'second'}]],
    ],
  },
];

export const createExercises = (): Exercise[] =>
  EXERCISES.map(([name, equipment, instructions]) => {
    const hasMedia = !WITHOUT_MEDIA.includes(name);
    return {
      id: stableId(`exercise ${name}`),
      name,
      equipment,
      instructions,
      image: hasMedia ? imageFile('workout', name) : null,
      video: hasMedia ? exerciseVideo(name) : null,
    };
  });

/**
 * Null means that no amount is planned. For repetitions that is "as many as possible", and seeded
 * workouts then log 14; for a weight, they log none.
 */
const rangeOf = (amount: Amount | undefined) => {
  if (amount === undefined) return null;
  return typeof amount === 'number' ? {lower: amount} : {lower: amount[0], upper: amount[1]};
};

function createSession(
  plan: string,
  {name, major, muscles, sets}: PlannedSession,
  index: number,
  exercises: Exercise[],
): WorkoutPlanSession {
  // The plan name is part of the key, so sessions with the same name in two plans get different
  // ids. Sets and their exercises add their index, so reordering them gives them new ids.
  const key = `${plan} ${name}`;
  // The version id uses the same text as in createPlan, which ties a session to its version. Rest
  // is planned in seconds and returned in milliseconds: 45 becomes 45,000. Without a planned rest,
  // superset members get 0 and others 60 seconds. The Set removes repeated names, so three leg
  // press drops are called "Leg press". Lower body counts 1 + 1 + 2 + 1 + 1 = 6 exercises.
  // Exercise names must exist in the list passed in, because the lookup has no fallback.
  return {
    id: stableId(`session ${key}`),
    uniqueSessionId: stableId(`unique session ${key}`),
    name,
    sortWeight: index,
    workoutPlanVersionId: stableId(`version ${plan}`),
    // A drop set counts as one exercise.
    totalExercises: sets.reduce((sum, [type, , members]) => sum + (type === 'dropset' ? 1 : members.length), 0),
    trackingActivityType: 'fitnessWorkout',
    image: imageFile('workout', key),
    data: {majorFocusMuscleGroups: major, focusMuscleGroups: muscles, restTime: 90_000},
    workoutSessionSets: sets.map(([type, rounds, members, note], setIndex) => ({
      id: stableId(`set ${key} ${setIndex}`),
      type,
      name: [...new Set(members.map(member => member.name))].join(' + '),
      note: note ?? null,
      rounds,
      restTime: type === 'circuit' ? 120_000 : 90_000,
      sortWeight: setIndex,
      exercises: members.map(({name: exercise, reps, repType = 'repetition', kg, percent, rest}, exerciseIndex) => ({
        id: stableId(`set exercise ${key} ${setIndex} ${exerciseIndex}`),
        uniqueExerciseId: stableId(`unique exercise ${key} ${setIndex} ${exerciseIndex}`),
        sortWeight: exerciseIndex,
        note: null,
        restTime: (rest ?? (type === 'superset' ? 0 : 60)) * 1000,
        reps: {type: repType, range: rangeOf(reps)},
        weight: {type: percent ? 'rm' : 'mass', range: rangeOf(percent ?? kg)},
        exercise: exercises.find(one => one.name === exercise)!,
      })),
    })),
  };
}

function createPlan(
  name: string,
  description: string,
  sessions: PlannedSession[],
  exercises: Exercise[],
  publishedDaysAgo: number,
): WorkoutPlan {
  // One object serves as both the latest and the published version, so a change to its publishedAt
  // shows in both.
  const version = {
    id: stableId(`version ${name}`),
    uniquePlanVersionId: stableId(`unique version ${name}`),
    name,
    introContent: `<p>${description}</p><ul><li>Warm up for five minutes.</li><li>Write down every set.</li><li>Sleep is training too.</li></ul>`,
    publishedAt: daysAgo(publishedDaysAgo, '08:30'),
    image: imageFile('workout', name),
    sessions: sessions.map((session, index) => createSession(name, session, index, exercises)),
  };
  return {id: stableId(`plan ${name}`), name, description, latestVersion: version, latestPublishedVersion: version};
}

/**
 * "Own" takes the place of a plan name in the ids, and no plan here has that name. The image made
 * by createSession is replaced with null.
 */
export const createOwnSessions = (exercises: Exercise[]) =>
  CLIENT_SESSIONS.map((session, index) => ({...createSession('Own', session, index, exercises), image: null}));

/** A plan without sessions, for which no PDF can be created. */
export const EMPTY_PLAN = 'Race week';

/**
 * Order matters: the first plan is the one with logged workouts and a PDF from the start, and
 * latestWorkoutPlanSentAt reads its date.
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
  createPlan(EMPTY_PLAN, 'The last days before the start.', [], exercises, 60),
];

/** An unpublished plan, which the client can't see yet. */
export const DRAFT_PLAN: WorkoutPlan = {
  ...createPlan('After the race', 'Two easy weeks.', [], [], 0),
  latestPublishedVersion: null,
};

/**
 * Returns the session objects themselves, not copies, as describeSession compares them by
 * identity.
 */
export const sessionsOf = (plans: readonly WorkoutPlan[]) =>
  plans.flatMap(plan => plan.latestPublishedVersion?.sessions ?? []);
