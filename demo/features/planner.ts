import {
  assignDefined,
  findOrThrow,
  removeOrThrow,
  requireClient,
  resolveFromClient,
  throwGraphQLError,
} from '../access';
import {addDays, dayOf, daysAgo, iso, isWithin, notInFuture, now, time} from '../dates';
import type {DemoFeature} from '../feature';
import {newId, stableId} from '../ids';
import type {ClientSeed} from '../people';
import type {
  ClientPlannerTask,
  ClientPlannerTaskMetadataInput,
  ClientPlannerTaskRecurrence,
  Resolvers,
} from '../resolverTypes.generated';
import type {DemoStore} from '../store';

import type {MealPlanData} from './mealPlans';
import {sessionsOf, type TrainingData} from './training';

interface PlannedTask extends ClientPlannerTask {
  /** Shared by all occurrences of a recurring task. */
  series?: string;
}

export interface PlannerRecords {
  tasks: PlannedTask[];
}

const WEEKS_AHEAD = 4;

/** The occurrences of a recurring task, in days after the first. */
function repeats(first: string, recurrence: ClientPlannerTaskRecurrence | null | undefined) {
  if (!recurrence) return [];
  const isWeekend = (days: number) => new Date(dayOf(addDays(first, days))).getUTCDay() % 6 === 0;
  return Array.from({length: WEEKS_AHEAD * 7}, (_, index) => index + 1).filter(days => {
    if (recurrence === 'everyWeek') return days % 7 === 0;
    return recurrence === 'everyDay' || isWeekend(days) === (recurrence === 'everyWeekend');
  });
}

/** Whether `task` is a later occurrence of `other`. */
const isRepeatOf = (task: PlannedTask, other: PlannedTask) =>
  !!task.series && other.series === task.series && time(other.time) > time(task.time);

const withRepeats = (task: PlannedTask): PlannedTask[] => [
  task,
  ...repeats(task.time, task.recurrence).map(days => ({
    ...task,
    id: newId(),
    time: addDays(task.time, days),
    remindAt: task.remindAt ? addDays(task.remindAt, days) : null,
    completedAt: null,
  })),
];

function linked(
  store: DemoStore,
  link: ClientPlannerTaskMetadataInput | null | undefined,
): ClientPlannerTask['metadata'] {
  if (link?.trackingActivityType) {
    return {__typename: 'ClientPlannerTaskActivityMetadata', trackingActivityType: link.trackingActivityType};
  }
  if (link?.workoutSessionId) {
    const workoutSession = findOrThrow(sessionsOf(store.plans), link.workoutSessionId, 'session');
    return {__typename: 'ClientPlannerTaskTrainingMetadata', workoutSessionId: workoutSession.id, workoutSession};
  }
  if (link?.mealId) {
    const {mealId, mealGroupId, mealPlanId} = link;
    return {
      __typename: 'ClientPlannerTaskMealMetadata',
      mealId,
      mealGroupId,
      mealPlanId,
      meal: findOrThrow(store.meals, mealId, 'meal'),
    };
  }
  return {__typename: 'ClientPlannerTaskEmptyMetadata'};
}

export function createPlannerRecords(
  {key, week}: ClientSeed,
  {plans, meals}: TrainingData & MealPlanData,
): PlannerRecords {
  if (week <= 1) return {tasks: []};
  const task = (title: string, days: number, at: string, rest: Partial<PlannedTask> = {}): PlannedTask => ({
    id: stableId(`task ${key} ${title} ${days}`),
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
  const [lower, upper] = sessionsOf(plans);
  const session = (workoutSession = lower) => ({
    __typename: 'ClientPlannerTaskTrainingMetadata' as const,
    workoutSessionId: workoutSession?.id,
    workoutSession,
  });
  const meal = meals[1];
  return {
    tasks: [
      task('Lower body', 0, '17:45', {category: 'activity', durationMinutes: 60, metadata: session()}),
      task('Prepare lunch for tomorrow', 0, '20:00', {
        category: 'meal',
        metadata: {__typename: 'ClientPlannerTaskMealMetadata', mealId: meal?.id, meal},
      }),
      task('Walk to work', 0, '07:10', {
        category: 'activity',
        completedAt: notInFuture(daysAgo(0, '07:40')),
        metadata: {__typename: 'ClientPlannerTaskActivityMetadata', trackingActivityType: 'walking'},
      }),
      task('Phone away', 0, '22:00', {
        category: 'sleep',
        recurrence: 'everyDay',
        note: 'Charger stays in the kitchen.',
      }),
      task('Easy run', 0, '12:15', {
        category: 'activity',
        remindAt: daysAgo(0, '12:00'),
        metadata: {__typename: 'ClientPlannerTaskActivityMetadata', trackingActivityType: 'running'},
      }),
      task('Morning yoga', -1, '07:00', {
        category: 'activity',
        metadata: {__typename: 'ClientPlannerTaskActivityMetadata', trackingActivityType: 'yoga'},
      }),
      task('Buy resistance bands', -1, '12:30'),
      task('Bouldering with Sam', -1, '18:00', {
        category: 'activity',
        durationMinutes: 90,
        metadata: {__typename: 'ClientPlannerTaskActivityMetadata', trackingActivityType: 'custom'},
      }),
      task('Upper body', -2, '17:45', {category: 'activity', durationMinutes: 60, metadata: session(upper)}),
      task('Ten quiet minutes', -3, '21:00', {category: 'wellbeing', durationMinutes: 10}),
      task('Upper body', 2, '17:45', {
        category: 'activity',
        durationMinutes: 60,
        completedAt: daysAgo(2, '18:50'),
        metadata: session(upper),
      }),
    ].flatMap(item => (item.recurrence ? withRepeats({...item, series: item.id}) : [item])),
  };
}

const resolvers: Resolvers = {
  Query: {
    clientPlannerTask: (_, {id}, context) => findOrThrow(requireClient(context).tasks, id, 'task'),
  },
  Profile: {
    plannerTasks: resolveFromClient(({tasks}, {startDate, endDate}) =>
      tasks.filter(task => isWithin(task.time, startDate, endDate)).sort((a, b) => time(a.time) - time(b.time)),
    ),
  },
  Mutation: {
    clientPlannerTaskCreate: (_, {input: {metadata, remindAt, ...input}}, context) => {
      if (!input.title.trim()) throwGraphQLError('A task needs a title');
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
      requireClient(context).tasks.push(...withRepeats(task));
      return {clientPlannerTask: task};
    },
    clientPlannerTaskUpdate: (_, {input: {id, remindAt, time: moment, ...changes}}, context) => {
      const client = requireClient(context);
      const task = findOrThrow(client.tasks, id, 'task');
      const {title, durationMinutes, ...nullable} = changes;
      // A change affects all later occurrences.
      client.tasks = client.tasks.filter(other => !isRepeatOf(task, other));
      assignDefined(task, {
        ...nullable,
        title: title ?? undefined,
        durationMinutes: durationMinutes ?? undefined,
        time: moment ? iso(moment) : undefined,
        remindAt: remindAt ? iso(remindAt) : remindAt,
      });
      client.tasks.push(...withRepeats(task).slice(1));
      return {clientPlannerTask: task};
    },
    clientPlannerTaskSetCompletion: (_, {input: {id, isCompleted}}, context) => ({
      clientPlannerTask: assignDefined(findOrThrow(requireClient(context).tasks, id, 'task'), {
        completedAt: isCompleted ? now() : null,
      }),
    }),
    clientPlannerTaskDelete: (_, {id}, context) => !!removeOrThrow(requireClient(context).tasks, id, 'task'),
    clientPlannerTaskDeleteWithChildren: (_, {id}, context) => {
      const client = requireClient(context);
      const task = findOrThrow(client.tasks, id, 'task');
      client.tasks = client.tasks.filter(other => other !== task && !isRepeatOf(task, other));
      return true;
    },
  },
};

export const planner: DemoFeature = {
  resolvers,
  widgets: ['calendarStrip', 'todo'],
  notifications: {'Lower body starts soon': ({tasks: [task]}) => ({type: 'clientPlannerTask', taskId: task?.id})},
};
