import {z} from 'zod';

import {userRecord} from '@/core/storage/userRecord';

import type {Account} from './profileRecord';

/**
 * How the coach has set up the app for this person, as the server last told it whole. The app starts with nothing but the
 * server's answer, and what fails alone in there says what a client may see: the chat, the tabs, calories.
 */
export const knownSetup = userRecord('KNOWN_SETUP', z.unknown(), null, {expiresAfter: {days: 90}});

/** Nothing personal: that isn't needed without the server. */
export const getSetup = ({profile, coach}: Account) => ({
  profile: profile && {settings: profile.settings, app: profile.app, clientPeriod: profile.clientPeriod},
  coach,
});

const isRecord = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null;

/** Puts what was known in the place of what is missing. Rows without an id are told apart by their names. */
export function fillGaps<Value>(value: Value, known: unknown): Value {
  if (value === null || value === undefined) return (known ?? value) as Value;
  if (Array.isArray(value)) {
    const rows: unknown[] = Array.isArray(known) ? known : [];
    return value.map((row: unknown) =>
      isRecord(row)
        ? fillGaps(
            row,
            rows.find(one => isRecord(one) && one.name === row.name),
          )
        : row,
    ) as Value;
  }
  if (!isRecord(value) || !isRecord(known)) return value;
  return Object.fromEntries(Object.entries(value).map(([key, part]) => [key, fillGaps(part, known[key])])) as Value;
}
