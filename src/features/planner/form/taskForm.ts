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
  /** Minutes before the task, or null for no reminder. */
  reminder: number | null;
  recurrence: ClientPlannerTaskRecurrence | null;
  note: string;
}

export const MAX_TITLE_LENGTH = 300;
export const DEFAULT_REMINDER = 5;
export const taskDefaults = {title: '', duration: 15, reminder: DEFAULT_REMINDER, recurrence: null, note: ''};

/** The next half hour, on the selected day. */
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

/** Tasks in the past can't repeat. */
export const canRepeat = (time: Date, today = startOfToday()) => !isBefore(time, today);

/** Discards drafts whose day has passed. */
export const taskDraft = formDraftRecord<TaskFormValues>('PLANNER_TASK', {
  title: z.string(),
  time: z.coerce.date().refine(time => canRepeat(time)),
  duration: z.number(),
  reminder: z.number().nullable(),
  recurrence: z.enum(ClientPlannerTaskRecurrence).nullable(),
  note: z.string(),
});

/** A translation key if the recurrence excludes the selected day. */
export function getRecurrenceError(time: Date, recurrence: ClientPlannerTaskRecurrence | null) {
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
 * Always send all fields: the server might end the series if the recurrence is missing. If the form hides the field,
 * keep the stored value.
 */
export const getTaskChanges = (values: TaskFormValues, stored: Pick<TaskFormValues, 'recurrence'>): TaskInput => ({
  ...getTaskInput(values),
  recurrence: (canRepeat(values.time) ? values : stored).recurrence,
});
