import type {OnboardingTaskType} from '@/api/schemaTypes.generated';

import {TASKS} from './taskTable';

export interface Task {
  task: OnboardingTaskType;
  completedAt?: unknown;
}

export const ONBOARDING_TASK_ORDER = Object.keys(TASKS) as readonly OnboardingTaskType[];

/** The tasks that this version of the app can explain: a newer server may have others. */
export const getCachedTasks = <Item extends Task>(tasks: readonly Item[] | null | undefined) =>
  (tasks ?? []).filter(({task}) => ONBOARDING_TASK_ORDER.includes(task));

export const sortTasksInOrder = <Item extends Task>(tasks: readonly Item[]) =>
  [...tasks].sort((one, other) => ONBOARDING_TASK_ORDER.indexOf(one.task) - ONBOARDING_TASK_ORDER.indexOf(other.task));

/** What is left to do comes first; apart from that the order stays. */
export const sortByTaskCompletion = <Item extends Task>(tasks: readonly Item[]) =>
  [...tasks].sort((one, other) => Number(Boolean(one.completedAt)) - Number(Boolean(other.completedAt)));

export const countCompletedTasks = (tasks: readonly Task[]) =>
  tasks.filter(({completedAt}) => Boolean(completedAt)).length;

interface Counts {
  /** Completed when the list was last drawn. */
  before: number;
  completed: number;
  total: number;
}

/** The client has just done the last task. A list that arrives complete is no news. */
export const hasCompletedLastTask = ({before, completed, total}: Counts) =>
  before >= 1 && completed === before + 1 && completed === total;
