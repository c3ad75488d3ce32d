import type {OnboardingTaskType} from '@/api/schemaTypes.generated';

import {TASKS} from './taskTable';

export interface Task {
  task: OnboardingTaskType;
  completedAt?: unknown;
}

export const ONBOARDING_TASK_ORDER = Object.keys(TASKS) as readonly OnboardingTaskType[];

/** Skips tasks of a newer server that this app version doesn't know. */
export const getSupportedTasks = <Item extends Task>(tasks: readonly Item[] | null | undefined) =>
  (tasks ?? []).filter(({task}) => ONBOARDING_TASK_ORDER.includes(task));

export const sortTasksInOrder = <Item extends Task>(tasks: readonly Item[]) =>
  [...tasks].sort((one, other) => ONBOARDING_TASK_ORDER.indexOf(one.task) - ONBOARDING_TASK_ORDER.indexOf(other.task));

/** Open tasks first. The order is stable otherwise. */
export const sortByTaskCompletion = <Item extends Task>(tasks: readonly Item[]) =>
  [...tasks].sort((one, other) => Number(Boolean(one.completedAt)) - Number(Boolean(other.completedAt)));

export const countCompletedTasks = (tasks: readonly Task[]) =>
  tasks.filter(({completedAt}) => Boolean(completedAt)).length;

interface Counts {
  /** Number of completed tasks on the last render. */
  previousCount: number;
  completed: number;
  total: number;
}

/** True only if the last task was completed just now, not if the list loads completed. */
export const hasCompletedLastTask = ({previousCount, completed, total}: Counts) =>
  previousCount >= 1 && completed === previousCount + 1 && completed === total;
