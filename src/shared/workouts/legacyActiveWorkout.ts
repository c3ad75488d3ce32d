/*
 * Gathers a workout stored under several keys into one object and removes those keys, so the same
 * data isn't migrated twice. Without a session id it returns early and removes nothing.
 */
import {OLD_WORKOUT_KEYS} from '@/core/storageKeys';
import {keyValueStore} from '@/platform/keyValueStore';

import {parseStoredJson} from './parseStoredJson';

/** Older app versions stored each part of the workout under its own key. */
export function migrateLegacyWorkout() {
  const [sessionId, planVersionId, startAt] = OLD_WORKOUT_KEYS.map(keyValueStore.get);
  if (!sessionId) return undefined;
  // For session "a1", the key "a1-12" belongs to set "12", while "a1-x" and "a12-3" don't match.
  const isOfSet = (key: string) => key.startsWith(`${sessionId}-`) && /^\d+$/.test(key.slice(sessionId.length + 1));
  const setKeys = keyValueStore.keys().filter(isOfSet);
  const sets = setKeys.map(key => [
    key.slice(sessionId.length + 1),
    parseStoredJson(keyValueStore.get(key)) ?? undefined,
  ]);
  keyValueStore.remove(...OLD_WORKOUT_KEYS, ...setKeys);
  return {
    sessionId,
    planVersionId,
    startAt: startAt ?? undefined,
    sets: Object.fromEntries(sets.filter(([, rounds]) => rounds)) as object,
  };
}
