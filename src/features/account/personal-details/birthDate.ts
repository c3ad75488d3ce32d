import type {ProfileDataBodyInput} from '@/api/schemaTypes.generated';
import {getStartOfDateInUTC} from '@/i18n';

/**
 * The stored day of birth as a date on this phone. Days are stored as midnight UTC, which west of Greenwich is still the
 * day before; some accounts hold the moment at which the day was picked instead.
 */
export function readBirthDate(stored: string) {
  const date = new Date(stored);
  const isDay = date.getTime() % 86_400_000 === 0;
  return isDay ? new Date(date.getUTCFullYear(), date.getUTCMonth(), date.getUTCDate()) : date;
}

/** The server keeps the month, with January as 0, and the year beside the day itself. */
export const writeBirthDate = (date: Date | null): ProfileDataBodyInput => ({
  birthDate: date && getStartOfDateInUTC(date).toISOString(),
  birthMonth: date && date.getMonth(),
  birthYear: date && date.getFullYear(),
});
