/*
 * Keeps a client's planner tasks and tiny habits, and builds the ones the demo starts with. A
 * recurring task is not expanded on reading: withRepeats writes its repeats as separate tasks when
 * it is created, tied together by a shared series. Each repeat can therefore be completed, moved
 * or deleted by itself, and only clientPlannerTaskDeleteWithChildren acts on the series. Habits
 * store the moments at which they were done, and the streak is counted from those on each read.
 * Client changes go through ownClient, while the fields of a habit find it by id among all
 * clients.
 */
import {change, find, ofClient, ownClient, refuse, remove} from '../access';
import {idOf, newId} from '../ids';
import {calendarDay, dayOf, daysAgo, iso, isWithin, now, time} from '../moments';
import type {
  ClientPlannerTask,
  ClientPlannerTaskMetadataInput,
  ClientPlannerTaskRecurrence,
  Resolvers,
  TinyHabit,
  TinyHabitProgress,
  TinyHabitSuggestion,
} from '../resolverTypes.generated';
import type {DemoStore} from '../store';

import {sessionsOf} from './training';

interface PlannedTask extends ClientPlannerTask {
  /** The repeats of one task share it. */
  series?: string;
}

/**
 * Holds the full history; the progress field returns just the part between two moments.
 */
interface Habit extends TinyHabit {
  done: TinyHabitProgress[];
}

export interface PlannerRecords {
  tasks: PlannedTask[];
  habits: Habit[];
}

const DAY = 24 * 60 * 60 * 1000;
/**
 * Repeats are made this far ahead once, at creation, and nothing here adds more later.
 */
const WEEKS_AHEAD = 4;

/** The moments after the first at which a task comes back. */
function repeats(first: string, recurrence: ClientPlannerTaskRecurrence | null | undefined) {
  if (!recurrence) return [];
  // Starts one day after the first moment, as the first task already exists. Index 0 is day 1 and
  // index 27 is day 28.
  const days = Array.from({length: WEEKS_AHEAD * 7}, (_, index) => new Date(time(first) + (index + 1) * DAY));
  // getDay gives 0 for Sunday and 6 for Saturday, the two values that 6 divides without remainder.
  const isWeekend = (date: Date) => date.getDay() % 6 === 0;
  return days
    .filter((date, index) => {
      // Keeps days 7, 14, 21 and 28, so a weekly task gets four repeats and a daily one 28. Any
      // value other than the three named ones selects the days outside the weekend.
      if (recurrence === 'everyWeek') return (index + 1) % 7 === 0;
      return recurrence === 'everyDay' || isWeekend(date) === (recurrence === 'everyWeekend');
    })
    .map(date => date.toISOString());
}

/**
 * Returns the given task itself first, not a copy, so whoever stores the list and returns the task
 * shares one object. Copies keep the series but get their own id and start uncompleted. The
 * reminder keeps its distance: a task at 18:00 with a reminder at 17:45 is also reminded 15
 * minutes ahead on the days after.
 */
const withRepeats = (task: PlannedTask): PlannedTask[] => [
  task,
  ...repeats(task.time, task.recurrence).map(moment => ({
    ...task,
    id: newId(),
    time: moment,
    remindAt: task.remindAt ? new Date(time(moment) - time(task.time) + time(task.remindAt)).toISOString() : null,
    completedAt: null,
  })),
];

/**
 * Only one link survives, in this order: activity, session, meal. Input naming both a session and
 * a meal becomes a training task. Input without any of them gets the empty metadata.
 */
function linked(
  store: DemoStore,
  link: ClientPlannerTaskMetadataInput | null | undefined,
): ClientPlannerTask['metadata'] {
  if (link?.trackingActivityType) {
    return {__typename: 'ClientPlannerTaskActivityMetadata', trackingActivityType: link.trackingActivityType};
  }
  if (link?.workoutSessionId) {
    const workoutSession = find(sessionsOf(store.plans), link.workoutSessionId, 'session');
    return {__typename: 'ClientPlannerTaskTrainingMetadata', workoutSessionId: workoutSession.id, workoutSession};
  }
  if (link?.mealId) {
    const {mealId, mealGroupId, mealPlanId} = link;
    return {
      __typename: 'ClientPlannerTaskMealMetadata',
      mealId,
      mealGroupId,
      mealPlanId,
      meal: find(store.meals, mealId, 'meal'),
    };
  }
  return {__typename: 'ClientPlannerTaskEmptyMetadata'};
}

export function createPlannerRecords(client: string, store: Pick<DemoStore, 'plans' | 'meals'>): PlannerRecords {
  // Positive days lie in the past and negative ones ahead, so -1 is tomorrow. Fields in rest
  // override the defaults.
  const task = (title: string, days: number, at: string, rest: Partial<PlannedTask> = {}): PlannedTask => ({
    id: idOf(`task ${client} ${title} ${days}`),
    title,
    note: null,
    category: 'custom',
    time: daysAgo(days, at),
    durationMinutes: 30,
    remindAt: null,
    completedAt: null,
    recurrence: null,
    metadata: {__typename: 'ClientPlannerTaskEmptyMetadata'},
    ...rest,
  });
  const [lower, upper] = sessionsOf(store.plans);
  // The default applies to undefined too: if the plans hold just one session, session(upper) falls
  // back to lower.
  const session = (workoutSession = lower) => ({
    __typename: 'ClientPlannerTaskTrainingMetadata' as const,
    workoutSessionId: workoutSession?.id,
    workoutSession,
  });
  const meal = store.meals[1];
  const habit = (
    behaviour: string,
    trigger: string,
    category: TinyHabit['category'],
    doneDaysAgo: number[],
  ): Habit => ({
    id: idOf(`habit ${client} ${behaviour}`),
    profileId: idOf(`client ${client}`),
    behaviour,
    trigger,
    category,
    start: daysAgo(28, '00:00'),
    done: doneDaysAgo.map(days => ({
      id: idOf(`done ${client} ${behaviour} ${days}`),
      trackedAt: daysAgo(days, '08:00'),
    })),
  });
  // A recurring task gets its own id as series before it is repeated, as in
  // clientPlannerTaskCreate, so both kinds can be deleted the same way.
  return {
    tasks: [
      task('Lower body', 0, '17:45', {category: 'activity', durationMinutes: 60, metadata: session()}),
      task('Prepare lunch for tomorrow', 0, '20:00', {
        category: 'meal',
        metadata: {__typename: 'ClientPlannerTaskMealMetadata', mealId: meal?.id, meal},
      }),
      task('Walk to work', 0, '07:10', {
        category: 'activity',
        completedAt: daysAgo(0, '07:40'),
        metadata: {__typename: 'ClientPlannerTaskActivityMetadata', trackingActivityType: 'walking'},
      }),
      task('Phone away', 0, '22:00', {
        category: 'sleep',
        recurrence: 'everyDay',
        note: 'Charger stays in the kitchen.',
      }),
      task('Buy resistance bands', -1, '12:30'),
      task('Upper body', -2, '17:45', {category: 'activity', durationMinutes: 60, metadata: session(upper)}),
      task('Ten quiet minutes', -3, '21:00', {category: 'wellbeing', durationMinutes: 10}),
      task('Upper body', 2, '17:45', {
        category: 'activity',
        durationMinutes: 60,
        completedAt: daysAgo(2, '18:50'),
        metadata: session(upper),
      }),
    ].flatMap(item => (item.recurrence ? withRepeats({...item, series: item.id}) : [item])),
    habits: [
      habit('Drink a glass of water', 'After I get up', 'health', [0, 1, 2, 3, 4, 5, 6, 8, 9, 10]),
      habit('Write down three good things', 'After I brush my teeth', 'mentalWellbeing', [1, 2, 3, 6, 7]),
      habit('Do ten squats', 'After I start the coffee machine', 'activity', [0, 1, 4, 5]),
    ],
  };
}

/**
 * The id is derived from the behaviour, so behaviours must differ from each other, and rewording
 * one changes its id.
 */
const SUGGESTIONS: Omit<TinyHabitSuggestion, 'id'>[] = [
  {
    behaviour: 'Do ten squats',
    category: 'activity',
    triggers: ['After I start the coffee machine', 'After I get home'],
  },
  {behaviour: 'Take the stairs', category: 'activity', triggers: ['After I arrive at work']},
  {behaviour: 'Drink a glass of water', category: 'health', triggers: ['After I get up', 'Before every meal']},
  {behaviour: 'Eat a piece of fruit', category: 'health', triggers: ['After lunch']},
  {behaviour: 'Breathe deeply three times', category: 'mentalWellbeing', triggers: ['After I sit down at my desk']},
  {behaviour: 'Put the fork down between bites', category: 'overeating', triggers: ['After I start to eat']},
  {behaviour: 'Serve on a smaller plate', category: 'overeating', triggers: ['Before dinner']},
  {behaviour: 'Put the phone in another room', category: 'sleep', triggers: ['After I set the alarm']},
  {behaviour: 'Open the window', category: 'sleep', triggers: ['Before I go to bed']},
];

/** Days in a row up to today; today may still be open. */
function streakDays({done}: Habit) {
  // A set of days, so doing a habit twice in one day counts once.
  const days = new Set(done.map(({trackedAt}) => dayOf(trackedAt ?? now())));
  // An open today adds nothing but does not break the streak, as the loop starts from yesterday.
  // Days 1, 2, 3, 6, 7 ago give 3; days 0, 1, 4, 5 ago give 2.
  let length = days.has(dayOf(daysAgo(0))) ? 1 : 0;
  for (let ago = 1; days.has(dayOf(daysAgo(ago))); ago++) length++;
  return length;
}

export const planner: Resolvers = {
  Query: {
    clientPlannerTask: (_, {id}, context) => find(ownClient(context).tasks, id, 'task'),
    tinyHabitSuggestions: () =>
      SUGGESTIONS.map(suggestion => ({...suggestion, id: idOf(`suggestion ${suggestion.behaviour}`)})),
  },
  Profile: {
    plannerTasks: ofClient(({tasks}, {startDate, endDate}) =>
      tasks.filter(task => isWithin(task.time, startDate, endDate)).sort((a, b) => time(a.time) - time(b.time)),
    ),
    tinyHabits: ofClient(({habits}) => habits),
  },
  TinyHabit: {
    // Only the habit's id is read from the parent, so the stored record with its done list is
    // looked up again.
    progress: ({id}, {from, to}, {store}) =>
      find(
        store.clients.flatMap(({habits}) => habits),
        id,
        'habit',
      ).done.filter(({trackedAt}) => isWithin(trackedAt, from, to)),
    streakDaysCount: ({id}, _, {store}) =>
      streakDays(
        find(
          store.clients.flatMap(({habits}) => habits),
          id,
          'habit',
        ),
      ),
  },
  Mutation: {
    clientPlannerTaskCreate: (_, {input: {metadata, remindAt, ...input}}, context) => {
      if (!input.title.trim()) refuse('A task needs a title');
      // The id doubles as the series, also for a task that does not repeat. The first task and its
      // repeats are stored, but only the first is returned.
      const id = newId();
      const task: PlannedTask = {
        ...input,
        id,
        time: iso(input.time),
        remindAt: remindAt ? iso(remindAt) : null,
        completedAt: null,
        metadata: linked(context.store, metadata),
        series: id,
      };
      ownClient(context).tasks.push(...withRepeats(task));
      return {clientPlannerTask: task};
    },
    clientPlannerTaskUpdate: (_, {input: {id, remindAt, time: moment, ...changes}}, context) => {
      const task = find(ownClient(context).tasks, id, 'task');
      // A task cannot do without a title and a duration, so null for these becomes undefined. The
      // remaining fields pass null on. Only this one task changes, not its repeats.
      const {title, durationMinutes, ...nullable} = changes;
      change(task, {
        ...nullable,
        title: title ?? undefined,
        durationMinutes: durationMinutes ?? undefined,
        time: moment ? iso(moment) : undefined,
        remindAt: remindAt ? iso(remindAt) : remindAt,
      });
      return {clientPlannerTask: task};
    },
    clientPlannerTaskSetCompletion: (_, {input: {id, isCompleted}}, context) => ({
      clientPlannerTask: change(find(ownClient(context).tasks, id, 'task'), {completedAt: isCompleted ? now() : null}),
    }),
    clientPlannerTaskDelete: (_, {id}, context) => !!remove(ownClient(context).tasks, id, 'task'),
    clientPlannerTaskDeleteWithChildren: (_, {id}, context) => {
      const client = ownClient(context);
      const task = find(client.tasks, id, 'task');
      // Removes the task and the repeats at or after its time, and keeps earlier ones as history.
      // Deleting day 3 of a daily task leaves days 1 and 2. A task without a series goes alone.
      client.tasks = client.tasks.filter(
        other => other !== task && (!task.series || other.series !== task.series || time(other.time) < time(task.time)),
      );
      return true;
    },
    tinyHabitCreate: (_, {input}, context) => {
      const client = ownClient(context);
      if (!input.behaviour.trim() || !input.trigger.trim()) refuse('A habit needs a behaviour and a trigger');
      // The input is spread first, so the id, the owner and the empty history cannot be set from
      // outside.
      client.habits.push({...input, id: newId(), profileId: client.id, start: iso(input.start), done: []});
      return {success: true};
    },
    tinyHabitUpdate: (_, {input: {habitId, ...changes}}, context) => ({
      tinyHabit: change(find(ownClient(context).habits, habitId, 'habit'), changes),
    }),
    tinyHabitArchive: (_, {id}, context) => ({success: !!remove(ownClient(context).habits, id, 'habit')}),
    tinyHabitProgressCreate: (_, {input: {habitId, trackedAt}}, context) => {
      const tinyHabit = find(ownClient(context).habits, habitId, 'habit');
      // Days are compared, not moments, so the hour of trackedAt plays no part and an equal day
      // passes.
      if (dayOf(trackedAt) > dayOf(calendarDay(-1))) refuse('A habit cannot be done in the future');
      const progress = {id: newId(), trackedAt: iso(trackedAt)};
      tinyHabit.done.push(progress);
      return {progress, tinyHabit};
    },
    tinyHabitProgressArchive: (_, {id}, context) => {
      // The call names only the progress, so the habit that holds it is searched for first, among
      // the client's own habits.
      const habit =
        ownClient(context).habits.find(({done}) => done.some(progress => progress.id === id)) ??
        refuse('No such progress', 'NOT_FOUND');
      return {success: !!remove(habit.done, id)};
    },
  },
};
