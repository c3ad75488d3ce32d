import {useMemo, useSyncExternalStore} from 'react';
import {z} from 'zod';

import {optionalDate} from '@/core/storage/schemas';
import {SUBKEY_SEPARATOR, userRecord} from '@/core/storage/userRecord';
import {keyValueStore} from '@/platform/keyValueStore';

import {migrateLegacyProgress} from './legacySessionProgress';

const metadataSchema = z
  .object({
    /** When the first visit of the player began, as ISO text. */
    beganAt: optionalDate,
    /** When the present visit of the player began, as ISO text. A session that has it counts as paused. */
    startAt: optionalDate,
    /** How long that visit has lasted, as of the last minute. */
    currentSessionDurationMs: z.number(),
    /** How long the earlier visits lasted. */
    pausedSessionDurationMs: z.number(),
    /** When the client last ticked or entered something, as ISO text. */
    tickedAt: optionalDate,
    lastSlideIndex: z.number(),
    /** The planner's, which the session fulfils. */
    taskId: z.string(),
    /** What the client has said of the session, until it is saved. */
    ratings: z.object({exhaustionScore: z.number(), enjoymentScore: z.number(), comment: z.string()}).partial(),
  })
  .partial();

export type SessionMetadata = z.infer<typeof metadataSchema>;

/** A session under way. The cells of what is done are kept beside it. */
const sessionRecord = userRecord(
  'TRAINING_SESSION',
  metadataSchema,
  {},
  {expiresAfter: 'ever', migrate: migrateLegacyProgress},
);

/** A session of a plan. A new version of the plan gives it another `id`, and leaves it its `uniqueSessionId`. */
export interface PlanSession {
  id: string;
  uniqueSessionId?: string | null;
}

/** Goes by the id that stays, and takes along what older versions of the app have kept under the other one. */
function openSession({id, uniqueSessionId}: PlanSession) {
  const ofVersion = sessionRecord(id);
  const record = uniqueSessionId ? sessionRecord(uniqueSessionId) : ofVersion;
  if (keyValueStore.get(ofVersion.key) === null || keyValueStore.get(record.key) !== null) return record;
  const oldKeys = keyValueStore.keys().filter(key => key.startsWith(ofVersion.key));
  for (const key of oldKeys) keyValueStore.set(key.replace(ofVersion.key, record.key), keyValueStore.get(key)!);
  keyValueStore.remove(...oldKeys);
  return record;
}

function openMetadata({key, read, change, remove}: ReturnType<typeof sessionRecord>) {
  let isClosed = false;
  const trainingSessionStorageKey = key + SUBKEY_SEPARATOR;
  const getCellKeys = () => keyValueStore.keys().filter(cell => cell.startsWith(trainingSessionStorageKey));
  const updateSessionMetadata = (patch: SessionMetadata) => {
    if (!isClosed) change(metadata => ({...metadata, ...patch}));
  };
  return {
    /** What the keys of the session's cells begin with. */
    trainingSessionStorageKey,
    sessionMetadataStorageKey: key,
    getSessionMetaData: read,
    updateSessionMetadata,
    /** The last update of this screen. A clock that ticks while the screen goes away would count the time twice. */
    closeSessionMetadata: (patch: SessionMetadata) => {
      updateSessionMetadata(patch);
      isClosed = true;
    },
    /** Forgets the record; later updates of this screen don't bring it back. */
    clearSessionMetadata: () => {
      isClosed = true;
      remove();
    },
    /** Forgets cells and record, for a start from the beginning. */
    clearSessionProgress: () => keyValueStore.remove(...getCellKeys(), key),
    readSessionProgress: () => getCellKeys().sort().map(keyValueStore.get),
  };
}

/** What the phone keeps of a session under way, beside its cells. */
export function useTrainingSessionMetadata(session: PlanSession) {
  const record = openSession(session);
  return useMemo(() => openMetadata(record), [record]);
}

/** When the client last started the session that they haven't finished, as ISO text; kept current. */
export function useSessionPausedAt(session: PlanSession) {
  const {read, onChange} = openSession(session);
  const getStartAt = () => read().startAt;
  return useSyncExternalStore(onChange, getStartAt, getStartAt);
}
