import {useMemo, useSyncExternalStore} from 'react';
import {z} from 'zod';

import {optionalDate} from '@/core/storage/schemas';
import {SUBKEY_SEPARATOR, userRecord} from '@/core/storage/userRecord';
import {keyValueStore} from '@/platform/keyValueStore';

import {migrateLegacyProgress} from './legacySessionProgress';

const metadataSchema = z
  .object({
    /** When the player was first opened. */
    beganAt: optionalDate,
    /** When the player was last opened. The session counts as paused if this is set. */
    startAt: optionalDate,
    /** Duration of the current visit, updated every minute. */
    currentSessionDurationMs: z.number(),
    /** Total duration of the earlier visits. */
    pausedSessionDurationMs: z.number(),
    /** When the client last completed or changed a set. */
    tickedAt: optionalDate,
    lastSlideIndex: z.number(),
    /** The planner task that this session completes. */
    taskId: z.string(),
    /** Draft of the feedback form. */
    ratings: z.object({exhaustionScore: z.number(), enjoymentScore: z.number(), comment: z.string()}).partial(),
  })
  .partial();

export type SessionMetadata = z.infer<typeof metadataSchema>;

/** A session in progress. The values of its sets are stored under separate keys. */
const sessionRecord = userRecord(
  'TRAINING_SESSION',
  metadataSchema,
  {},
  {expiresAfter: 'ever', migrate: migrateLegacyProgress},
);

/** A new version of the plan changes `id`, but not `uniqueSessionId`. */
export interface PlanSession {
  id: string;
  uniqueSessionId?: string | null;
}

/** Uses the permanent id, and moves what older app versions stored under the other one. */
function openSessionRecord({id, uniqueSessionId}: PlanSession) {
  const versionRecord = sessionRecord(id);
  const record = uniqueSessionId ? sessionRecord(uniqueSessionId) : versionRecord;
  if (keyValueStore.get(versionRecord.key) === null || keyValueStore.get(record.key) !== null) return record;
  const legacyKeys = keyValueStore.keys().filter(key => key.startsWith(versionRecord.key));
  for (const key of legacyKeys) keyValueStore.set(key.replace(versionRecord.key, record.key), keyValueStore.get(key)!);
  keyValueStore.remove(...legacyKeys);
  return record;
}

function openMetadata({key, read, change, remove}: ReturnType<typeof sessionRecord>) {
  let isClosed = false;
  const trainingSessionStorageKey = key + SUBKEY_SEPARATOR;
  const getItemKeys = () => keyValueStore.keys().filter(storageKey => storageKey.startsWith(trainingSessionStorageKey));
  const updateSessionMetadata = (patch: SessionMetadata) => {
    if (!isClosed) change(metadata => ({...metadata, ...patch}));
  };
  return {
    /** Prefix of the keys that store the sets. */
    trainingSessionStorageKey,
    sessionMetadataStorageKey: key,
    getSessionMetaData: read,
    updateSessionMetadata,
    /** Ignores later updates: the timer may tick again while the screen unmounts, and the time would count twice. */
    closeSessionMetadata: (patch: SessionMetadata) => {
      updateSessionMetadata(patch);
      isClosed = true;
    },
    /** Deletes the record and ignores later updates. */
    clearSessionMetadata: () => {
      isClosed = true;
      remove();
    },
    /** Deletes all progress, to start from the beginning. */
    clearSessionProgress: () => keyValueStore.remove(...getItemKeys(), key),
    readSessionProgress: () => getItemKeys().sort().map(keyValueStore.get),
  };
}

export function useTrainingSessionMetadata(session: PlanSession) {
  const record = openSessionRecord(session);
  return useMemo(() => openMetadata(record), [record]);
}

/** When the client last opened the unfinished session, as an ISO string. */
export function useSessionPausedAt(session: PlanSession) {
  const {read, onChange} = openSessionRecord(session);
  const getStartAt = () => read().startAt;
  return useSyncExternalStore(onChange, getStartAt, getStartAt);
}
