import type {ProfileDataBodyInput} from '@/api/schemaTypes.generated';
import {getStartOfDateFromUTC, getStartOfDateInUTC} from '@/i18n';

/** Converts the stored date to local time. Some accounts have a timestamp instead of midnight UTC. */
export function readBirthDate(stored: string) {
  const date = new Date(stored);
  const isDay = date.getTime() % 86_400_000 === 0;
  return isDay ? getStartOfDateFromUTC(date) : date;
}

/** The server also stores the month (January is 0) and the year separately. */
export const toBirthDateInput = (date: Date | null): ProfileDataBodyInput => ({
  birthDate: date && getStartOfDateInUTC(date).toISOString(),
  birthMonth: date && date.getMonth(),
  birthYear: date && date.getFullYear(),
});
