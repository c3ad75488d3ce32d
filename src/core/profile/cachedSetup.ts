import {z} from 'zod';

import {userRecord} from '@/core/storage/userRecord';

import type {Account} from './profileRecord';

/**
 * The settings from the last complete profile response. They decide what a client sees, such as the chat, the tabs and calories.
 * If some of them fail to load when the app starts, these are used.
 */
export const cachedSetup = userRecord('KNOWN_SETUP', z.unknown(), null, {expiresAfter: {days: 90}});

/** Personal data is left out, because it isn't needed offline. */
export const toCachedSetup = ({profile, coach}: Account) => ({
  profile: profile && {settings: profile.settings, app: profile.app, clientPeriod: profile.clientPeriod},
  coach,
});

const isObject = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null;

/** Replaces missing values with cached ones. Matches list items by `name`. */
export function fillMissingValues<Value>(value: Value, cached: unknown): Value {
  if (value === null || value === undefined) return (cached ?? value) as Value;
  if (Array.isArray(value)) {
    const cachedItems: unknown[] = Array.isArray(cached) ? cached : [];
    return value.map((item: unknown) =>
      isObject(item)
        ? fillMissingValues(
            item,
            cachedItems.find(other => isObject(other) && other.name === item.name),
          )
        : item,
    ) as Value;
  }
  if (!isObject(value) || !isObject(cached)) return value;
  return Object.fromEntries(
    Object.entries(value).map(([key, field]) => [key, fillMissingValues(field, cached[key])]),
  ) as Value;
}
