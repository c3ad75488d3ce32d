import type {ProfileDataBodyInput} from '@/api/schemaTypes.generated';
import {getStartOfDateFromUTC, getStartOfDateInUTC} from '@/i18n';

/** The stored day of birth as a date on this phone. Some accounts hold the moment at which the day was picked. */
export function readBirthDate(stored: string) {
  const date = new Date(stored);
  const isDay = date.getTime() % 86_400_000 === 0;
  return isDay ? getStartOfDateFromUTC(date) : date;
}

/** The server keeps the month, with January as 0, and the year beside the day itself. */
export const toBirthDateInput = (date: Date | null): ProfileDataBodyInput => ({
  birthDate: date && getStartOfDateInUTC(date).toISOString(),
  birthMonth: date && date.getMonth(),
  birthYear: date && date.getFullYear(),
});
