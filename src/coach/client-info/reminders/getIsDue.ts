/*
 * Decides whether an open reminder falls on today or earlier; without a date it never does.
 */
import {getEndOfDay} from '@/shared/dates';

interface Reminder {
  isDone: boolean | null;
  remindAt: Date | string | null;
}

/** Also true for overdue reminders. */
export const getIsDue = ({isDone, remindAt}: Reminder, today: Date) =>
  !isDone && remindAt !== null && new Date(remindAt) <= getEndOfDay(today);
