import {getEndOfDay} from '@/shared/dates';

interface Reminder {
  isDone: boolean | null;
  remindAt: Date | string | null;
}

/** For today or an earlier day, and still open. */
export const getIsDue = ({isDone, remindAt}: Reminder, today: Date) =>
  !isDone && remindAt !== null && new Date(remindAt) <= getEndOfDay(today);
