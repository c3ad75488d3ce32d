import type {MeasurementSystem} from '@/api/schemaTypes.generated';
import {SUBKEY_SEPARATOR} from '@/core/storage/userRecord';
import {keyValueStore} from '@/platform/keyValueStore';
import {parseStored} from '@/shared/workouts/parseStored';

import {getCellUnitsKey} from './cellUnitsKey';

const OLD_KEY = 'trainingSessionCompletionAtom-';

/** What the oldest versions noted neither. */
interface OldMetadata {
  profileId?: string;
  measurementSystem?: MeasurementSystem;
}

/** Takes a session under way from where older versions kept it. Another client's stays there, until its owner comes. */
export function migrateLegacyProgress(workoutSessionId: string, profileId: string, recordKey: string) {
  const metadataKey = `${OLD_KEY}metadata-${workoutSessionId}`;
  const metadata = parseStored<OldMetadata>(keyValueStore.get(metadataKey));
  if (!metadata || (metadata.profileId ?? profileId) !== profileId) return undefined;
  const cellKey = OLD_KEY + workoutSessionId;
  const oldKeys = keyValueStore.keys().filter(key => key.startsWith(cellKey));
  if (keyValueStore.get(recordKey) === null) {
    const sessionStorageKey = recordKey + SUBKEY_SEPARATOR;
    for (const key of oldKeys)
      keyValueStore.set(sessionStorageKey + key.slice(cellKey.length), keyValueStore.get(key)!);
    if (metadata.measurementSystem)
      keyValueStore.set(getCellUnitsKey(sessionStorageKey), JSON.stringify(metadata.measurementSystem));
  }
  keyValueStore.remove(metadataKey, ...oldKeys);
  return metadata;
}
