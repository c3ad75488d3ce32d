import {compareAsc} from 'date-fns';

interface EnergyHistoryEntry {
  date: Date | string;
  /** Kilocalories a day, from that date on. */
  energy: number;
}

interface IntakeQuestion<Entry> {
  energyHistory: readonly Entry[];
  date: Date | string;
}

/** The calorie intake that a client was on at a date. */
export const getCalorieIntake = <Entry extends EnergyHistoryEntry>({energyHistory, date}: IntakeQuestion<Entry>) =>
  [...energyHistory]
    .sort((one, other) => compareAsc(one.date, other.date))
    .findLast(entry => compareAsc(entry.date, date) < 0)?.energy;
