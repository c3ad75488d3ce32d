import {addMinutes, isAfter, startOfDay, subDays} from 'date-fns';

/**
 * The app requests a sync whenever the Today screen opens. Waits a minute after the last start, and ten after the last
 * success.
 */
export const isSyncDue = (now: Date, lastStart: Date | null, lastSync: Date | null) =>
  !(lastStart && isAfter(addMinutes(lastStart, 1), now)) && !(lastSync && isAfter(addMinutes(lastSync, 10), now));

/** Sends the last two days again, because watches sync late. The first sync covers a month. */
export const getSyncStartDay = (now: Date, lastSync: Date | null) =>
  startOfDay(lastSync ? subDays(lastSync, 2) : subDays(now, 30));
