import {useMemo, useSyncExternalStore} from 'react';
import {z} from 'zod';

import {optionalDate} from '@/core/storage/schemas';
import {SUBKEY_SEPARATOR, userRecord} from '@/core/storage/userRecord';
import {keyValueStore} from '@/platform/keyValueStore';
import {parseStoredJson} from '@/shared/workouts/parseStoredJson';

import {migrateLegacyProgress} from './legacySessionProgress';

const metadataSchema = z
  .object({
    /** When the player was first opened. */
    beganAt: optionalDate,
    /** When the player was last opened. The session counts as paused if this is set, unless it was saved. */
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
    /** The progress at the last save. The player may still be open, so that the client can add more sets. */
    savedProgress: z.string(),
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

type SessionRecord = ReturnType<typeof sessionRecord>;

const getItemKeys = (recordKey: string) =>
  keyValueStore.keys().filter(key => key.startsWith(recordKey + SUBKEY_SEPARATOR));

/** The completed sets and the ratings as text. The start tells them apart from the same sets in a new session. */
function readProgress({key, read}: SessionRecord) {
  const {beganAt, ratings} = read();
  const items = getItemKeys(key)
    .sort()
    .map(itemKey => [itemKey, keyValueStore.get(itemKey)] as const);
  const completed = items.filter(([, text]) => parseStoredJson<{isCompleted?: boolean}>(text)?.isCompleted);
  return JSON.stringify([beganAt, ratings, completed]);
}

/** Whether the session was saved and hasn't changed since. */
function isSaved(record: SessionRecord) {
  const {savedProgress} = record.read();
  return savedProgress !== undefined && savedProgress === readProgress(record);
}

function openMetadata(record: SessionRecord) {
  const {key, read, change, remove} = record;
  let isClosed = false;
  const updateSessionMetadata = (patch: SessionMetadata) => {
    if (!isClosed) change(metadata => ({...metadata, ...patch}));
  };
  return {
    /** Prefix of the keys that store the sets. */
    trainingSessionStorageKey: key + SUBKEY_SEPARATOR,
    sessionMetadataStorageKey: key,
    getSessionMetaData: read,
    updateSessionMetadata,
    /** Ignores later updates: the timer may tick again while the screen unmounts, and the time would count twice. */
    closeSessionMetadata: (patch: SessionMetadata) => {
      updateSessionMetadata(patch);
      isClosed = true;
    },
    isSessionSaved: () => isSaved(record),
    markSessionAsSaved: () => void change(metadata => ({...metadata, savedProgress: readProgress(record)})),
    /** Deletes the record and ignores later updates. */
    clearSessionMetadata: () => {
      isClosed = true;
      remove();
    },
    /** Deletes all progress, to start from the beginning. */
    clearSessionProgress: () => keyValueStore.remove(...getItemKeys(key), key),
    readSessionProgress: () => readProgress(record),
  };
}

export function useTrainingSessionMetadata(session: PlanSession) {
  const record = openSessionRecord(session);
  return useMemo(() => openMetadata(record), [record]);
}

/** When the client last opened the unfinished session, as an ISO string. */
export function useSessionPausedAt(session: PlanSession) {
  const record = openSessionRecord(session);
  const getStartAt = () => (isSaved(record) ? undefined : record.read().startAt);
  return useSyncExternalStore(record.onChange, getStartAt, getStartAt);
}
