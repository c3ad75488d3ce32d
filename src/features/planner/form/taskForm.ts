import {
  addDays,
  addMinutes,
  differenceInCalendarDays,
  differenceInMinutes,
  isBefore,
  isSameDay,
  isWeekend,
  startOfToday,
  subMinutes,
} from 'date-fns';
import {z} from 'zod';

import type {PlannerTaskFragment} from '@/api/operations/planner/PlannerTask.generated';
import {type ClientPlannerTaskCreateInput, ClientPlannerTaskRecurrence} from '@/api/schemaTypes.generated';
import {formDraftRecord} from '@/shared/form';

export interface TaskFormValues {
  title: string;
  time: Date;
  /** In minutes. */
  duration: number;
  /** Minutes before the task, 0 at its start; null for no reminder. */
  reminder: number | null;
  recurrence: ClientPlannerTaskRecurrence | null;
  note: string;
}

export const MAX_TITLE_LENGTH = 300;
export const DEFAULT_REMINDER = 5;
export const taskDefaults = {title: '', duration: 15, reminder: DEFAULT_REMINDER, recurrence: null, note: ''};

/** The next half hour from now, or its time of day on another day that the caller shows. */
export function getDefaultTime(selectedDate?: Date) {
  const now = new Date();
  const time = addMinutes(now, 30 - (now.getMinutes() % 30));
  if (!selectedDate || isSameDay(selectedDate, now)) return time;
  return addDays(time, differenceInCalendarDays(selectedDate, time));
}

export function getTaskValues(task: PlannerTaskFragment, mode: 'edit' | 'duplicate'): TaskFormValues {
  const {title, note, durationMinutes, remindAt, recurrence} = task;
  const time = new Date(task.time);
  return {
    title,
    note: note ?? '',
    duration: durationMinutes,
    reminder: remindAt ? differenceInMinutes(time, remindAt) : null,
    recurrence,
    time: mode === 'duplicate' && isBefore(time, new Date()) ? getDefaultTime() : time,
  };
}

/** A task of an earlier day repeats no more. */
export const canRepeat = (time: Date, today = startOfToday()) => !isBefore(time, today);

/** Its day may have passed since. */
export const unsavedTask = formDraftRecord<TaskFormValues>('PLANNER_TASK', {
  title: z.string(),
  time: z.coerce.date().refine(time => canRepeat(time)),
  duration: z.number(),
  reminder: z.number().nullable(),
  recurrence: z.enum(ClientPlannerTaskRecurrence).nullable(),
  note: z.string(),
});

/** Which days the rule leaves out, as a key of the text that says so. */
export function getTimeProblem(time: Date, recurrence: ClientPlannerTaskRecurrence | null) {
  if (recurrence === ClientPlannerTaskRecurrence.EveryWeekend && !isWeekend(time)) {
    return 'repeat_incorrect_time_every_weekend';
  }
  if (recurrence === ClientPlannerTaskRecurrence.EveryWeekDay && isWeekend(time)) {
    return 'repeat_incorrect_time_every_weekday';
  }
  return undefined;
}

export type TaskInput = Omit<ClientPlannerTaskCreateInput, 'category' | 'metadata'>;

export const getTaskInput = ({title, note, duration, reminder, recurrence, time}: TaskFormValues): TaskInput => ({
  title: title.trim(),
  note,
  durationMinutes: duration,
  remindAt: reminder === null ? null : subMinutes(time, reminder).toISOString(),
  recurrence: canRepeat(time) ? recurrence : null,
  time: time.toISOString(),
});

/**
 * What an edit sends: always all of it, since the server may take a missing repeat for none and end the series. Where the form
 * can't show the repeat, it stays as it is.
 */
export const getTaskChanges = (values: TaskFormValues, before: Pick<TaskFormValues, 'recurrence'>): TaskInput => ({
  ...getTaskInput(values),
  recurrence: (canRepeat(values.time) ? values : before).recurrence,
});
