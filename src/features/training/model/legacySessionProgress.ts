/*
 * Copies the progress of one session from old storage keys to keys under the client's record, then
 * deletes the old ones. The metadata decides whether that happens, since it names the owner.
 */
import type {MeasurementSystem} from '@/api/schemaTypes.generated';
import {SUBKEY_SEPARATOR} from '@/core/storage/userRecord';
import {keyValueStore} from '@/platform/keyValueStore';
import {parseStoredJson} from '@/shared/workouts/parseStoredJson';

import {getUnitsKey} from './getUnitsKey';

const LEGACY_KEY = 'trainingSessionCompletionAtom-';

/** Both fields are missing in the oldest data. */
interface LegacyMetadata {
  profileId?: string;
  measurementSystem?: MeasurementSystem;
}

/**
 * Moves a session's progress from the keys of older app versions. Another client's progress stays until they log in.
 */
export function migrateLegacyProgress(workoutSessionId: string, profileId: string, recordKey: string) {
  const metadataKey = `${LEGACY_KEY}metadata-${workoutSessionId}`;
  const metadata = parseStoredJson<LegacyMetadata>(keyValueStore.get(metadataKey));
  // Metadata without a profile counts as the current client's. Otherwise a different owner means
  // that nothing is touched.
  if (!metadata || (metadata.profileId ?? profileId) !== profileId) return undefined;
  const itemKeyPrefix = LEGACY_KEY + workoutSessionId;
  const legacyKeys = keyValueStore.keys().filter(key => key.startsWith(itemKeyPrefix));
  // An existing record wins: the old values are then deleted without being copied.
  if (keyValueStore.get(recordKey) === null) {
    const sessionStorageKey = recordKey + SUBKEY_SEPARATOR;
    for (const key of legacyKeys)
      keyValueStore.set(sessionStorageKey + key.slice(itemKeyPrefix.length), keyValueStore.get(key)!);
    if (metadata.measurementSystem)
      keyValueStore.set(getUnitsKey(sessionStorageKey), JSON.stringify(metadata.measurementSystem));
  }
  // Comes last, so an interruption while copying leaves the old values in place.
  keyValueStore.remove(metadataKey, ...legacyKeys);
  return metadata;
}
