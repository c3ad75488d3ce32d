/*
 * Finds the energy of the newest entry dated before the given date, or undefined if there is none.
 */
import {compareAsc} from 'date-fns';

interface EnergyHistoryEntry {
  date: Date | string;
  /** Kilocalories per day, from this date on. */
  energy: number;
}

interface CalorieIntakeOptions<Entry> {
  energyHistory: readonly Entry[];
  date: Date | string;
}

/**
 * Sorts a copy, because `sort` works in place and the history belongs to the caller.
 */
export const getCalorieIntake = <Entry extends EnergyHistoryEntry>({
  energyHistory,
  date,
}: CalorieIntakeOptions<Entry>) =>
  [...energyHistory]
    .sort((one, other) => compareAsc(one.date, other.date))
    .findLast(entry => compareAsc(entry.date, date) < 0)?.energy;
