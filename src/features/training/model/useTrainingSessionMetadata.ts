import {useCallback, useMemo, useSyncExternalStore} from 'react';

import {MeasurementSystem} from '@/api/schemaTypes.generated';
import {createEvents} from '@/core/events';
import {useProfile} from '@/core/profile/useProfile';
import {keyValueStore} from '@/platform/keyValueStore';
import {useMeasurementSystem} from '@/shared/measurement';
import {parseStored} from '@/shared/workouts/parseStored';

// A session under way. Phones hold these keys and records: their names and shapes stay.
const PROGRESS_KEY = 'trainingSessionCompletionAtom-';
const METADATA_KEY = `${PROGRESS_KEY}metadata-`;

export interface SessionMetadata {
  /** When the first visit of the player began, as ISO text. */
  beganAt?: string;
  /** When the present visit of the player began, as ISO text. A session that has it counts as paused. */
  startAt?: string;
  /** How long that visit has lasted, as of the last minute. */
  currentSessionDurationMs?: number;
  /** How long the earlier visits lasted. */
  pausedSessionDurationMs?: number;
  lastSlideIndex?: number;
  /** Whose progress it is: two clients may share a phone and a plan. Older versions noted neither this nor the next. */
  profileId?: string;
  /** What the cells' values are in. */
  measurementSystem?: MeasurementSystem;
}

type Owner = Required<Pick<SessionMetadata, 'profileId' | 'measurementSystem'>>;

const metadataEvents = createEvents<{change: () => void}>();

const readRecord = (workoutSessionId: string) =>
  parseStored<SessionMetadata>(keyValueStore.get(METADATA_KEY + workoutSessionId)) ?? {};

const isForeign = (metadata: SessionMetadata, profileId: string) =>
  Boolean(metadata.profileId) && metadata.profileId !== profileId;

/** Nothing of another client's. */
function readMetadata(workoutSessionId: string, profileId: string) {
  const metadata = readRecord(workoutSessionId);
  return isForeign(metadata, profileId) ? {} : metadata;
}

const getCellKeys = (workoutSessionId: string) =>
  keyValueStore.keys().filter(key => key.startsWith(PROGRESS_KEY + workoutSessionId));

/** What is done of a session, as the phone keeps it: to see whether anything has changed. */
export const readSessionProgress = (workoutSessionId: string) =>
  getCellKeys(workoutSessionId)
    .toSorted()
    .map(key => [key, keyValueStore.get(key)]);

function removeProgress(workoutSessionId: string) {
  keyValueStore.remove(...getCellKeys(workoutSessionId), METADATA_KEY + workoutSessionId);
}

/**
 * Makes stored progress the client's own before its cells are read: what another client has left goes, and values in units
 * that the client has given up since are converted.
 */
export function claimSessionProgress(sessionStorageKey: string, owner: Owner, convertCells: () => void) {
  const workoutSessionId = sessionStorageKey.slice(PROGRESS_KEY.length);
  const record = readRecord(workoutSessionId);
  if (isForeign(record, owner.profileId)) {
    removeProgress(workoutSessionId);
  } else if (record.measurementSystem && record.measurementSystem !== owner.measurementSystem) {
    convertCells();
    keyValueStore.set(METADATA_KEY + workoutSessionId, JSON.stringify({...record, ...owner}));
  }
}

function openMetadata(workoutSessionId: string, owner: Owner) {
  let isClosed = false;
  const getSessionMetaData = () => readMetadata(workoutSessionId, owner.profileId);
  const updateSessionMetadata = (patch: SessionMetadata) => {
    if (isClosed) return;
    const metadata = {...getSessionMetaData(), ...patch, ...owner};
    keyValueStore.set(METADATA_KEY + workoutSessionId, JSON.stringify(metadata));
    metadataEvents.emit('change');
  };
  return {
    /** What the keys of the session's cells begin with. */
    trainingSessionStorageKey: PROGRESS_KEY + workoutSessionId,
    sessionMetadataStorageKey: METADATA_KEY + workoutSessionId,
    getSessionMetaData,
    updateSessionMetadata,
    /** The last update of this screen. A clock that ticks while the screen goes away would count the time twice. */
    closeSessionMetadata: (patch: SessionMetadata) => {
      updateSessionMetadata(patch);
      isClosed = true;
    },
    /** Forgets the record; later updates of this screen don't bring it back. */
    clearSessionMetadata: () => {
      isClosed = true;
      keyValueStore.remove(METADATA_KEY + workoutSessionId);
      metadataEvents.emit('change');
    },
    /** Forgets cells and record, for a start from the beginning. */
    clearSessionProgress: () => {
      removeProgress(workoutSessionId);
      metadataEvents.emit('change');
    },
  };
}

export function useProgressOwner(): Owner {
  const {profileId} = useProfile();
  const {isMetric} = useMeasurementSystem();
  return useMemo(
    () => ({profileId, measurementSystem: isMetric ? MeasurementSystem.Metric : MeasurementSystem.Imperial}),
    [profileId, isMetric],
  );
}

/** What the phone keeps of a session under way, beside its cells. */
export function useTrainingSessionMetadata({workoutSessionId}: {workoutSessionId: string}) {
  const owner = useProgressOwner();
  return useMemo(() => openMetadata(workoutSessionId, owner), [workoutSessionId, owner]);
}

/** When the client last started the session that they haven't finished, as ISO text; kept current. */
export function useSessionPausedAt(workoutSessionId: string) {
  const {profileId} = useProfile();
  const getStartAt = useCallback(
    () => readMetadata(workoutSessionId, profileId).startAt,
    [workoutSessionId, profileId],
  );
  return useSyncExternalStore(subscribe, getStartAt, getStartAt);
}

const subscribe = (onChange: () => void) => metadataEvents.on('change', onChange);
