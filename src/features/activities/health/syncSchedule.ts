import {addMinutes, isAfter, startOfDay, subDays} from 'date-fns';

/** The sync is asked for at every look at Today. It runs a minute after it last began, and ten after it last succeeded. */
export const isSyncDue = (now: Date, lastStart: Date | null, lastSync: Date | null) =>
  !(lastStart && isAfter(addMinutes(lastStart, 1), now)) && !(lastSync && isAfter(addMinutes(lastSync, 10), now));

/**
 * The day from which the phone's data is sent. Watches hand theirs over late, so two days are sent again; the first time it is
 * a month.
 */
export const getSyncStartDay = (now: Date, lastSync: Date | null) =>
  startOfDay(lastSync ? subDays(lastSync, 2) : subDays(now, 30));
