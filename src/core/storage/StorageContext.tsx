/*
 * Remembers which documents the user has opened and which workout plan versions need a notice
 * about reset values. Each fact is a key of its own in `keyValueStore`, recognised by its prefix;
 * the stored text is not read here. `StorageContextManager` loads the keys into state when it
 * mounts, and each change then goes to both the store and the state. Components reach all of this
 * through `useStorageContext`.
 */
import {isValid} from 'date-fns';
import {createContext, type ReactNode, useContext, useEffect, useMemo, useState} from 'react';

import {i18n, translationsReady} from '@/i18n';
import {keyValueStore} from '@/platform/keyValueStore';
import {nativeAlert} from '@/platform/nativeAlert';

/**
 * Changing a prefix orphans the keys already on devices: read documents would become unread again.
 */
const DOCUMENT_KEY_PREFIX = 'DOCUMENTS:';
const RESET_WORKOUT_TRACKING_KEY_PREFIX = 'RESETWORKOUTTRACKING:';

/** A plan version, file, benefit or referral programme that is marked as new until the user opens it. */
interface ReadableDocument {
  id: string;
  createdAt: Date | string | null;
  /** A new version of a plan counts as unread. */
  latestUniquePlanVersionId?: string | null;
}

/**
 * A `Date` and an ISO string for the same moment give the same key. The validity check is needed
 * because `toISOString` throws on an invalid date. For example, id "a" with `createdAt: null`
 * gives "DOCUMENTS:a1970-01-01T00:00:00.000Z".
 */
export function createDocumentKey({id, createdAt, latestUniquePlanVersionId}: ReadableDocument) {
  if (latestUniquePlanVersionId) return DOCUMENT_KEY_PREFIX + latestUniquePlanVersionId;
  const time = new Date(createdAt ?? 0);
  return DOCUMENT_KEY_PREFIX + id + (isValid(time) ? time.toISOString() : '');
}

const createResetWorkoutTrackingKey = (workoutPlanVersionId: string) =>
  RESET_WORKOUT_TRACKING_KEY_PREFIX + workoutPlanVersionId;

/**
 * The document functions expect a complete key from `createDocumentKey`, whereas the workout
 * functions take the bare version id and add the prefix themselves.
 */
interface StorageContextValue {
  readDocumentKeys: string[];
  resetWorkoutTrackingKeys: string[];
  markDocumentAsRead: (key: string) => void;
  getDocumentReadStatus: (key: string) => boolean;
  getWorkoutTrackingResetStatus: (workoutPlanVersionId: string) => boolean;
  getHasUnreadDocuments: (documents: ReadableDocument[]) => boolean;
  /** The stored values for this plan version are outdated. The user sees a message about it once. */
  markWorkoutVersionTrackingAsReset: (workoutPlanVersionId: string) => void;
  removeResetWorkoutTrackingKey: (workoutPlanVersionId: string) => void;
}

export const StorageContext = createContext<StorageContextValue | undefined>(undefined);

/**
 * Stays pending until `keyValueStore.full` resolves. Waiting for the translations as well ensures
 * that the alert has its texts.
 */
async function reportFullStorage() {
  await Promise.all([keyValueStore.full, translationsReady]);
  nativeAlert(i18n.t('error.storage_full'), i18n.t('error.storage_full_body'));
}

const getStoredKeys = (prefix: string) => keyValueStore.keys().filter(key => key.startsWith(prefix));

/** Stored per device, not per account: the values survive a logout. */
export function StorageContextManager({children}: {children: ReactNode}) {
  useEffect(() => void reportFullStorage(), []);
  // The initialiser scans the store on the first render only. Keys that other code adds later
  // don't show up until the provider mounts again.
  const [readDocumentKeys, setReadDocumentKeys] = useState(() => getStoredKeys(DOCUMENT_KEY_PREFIX));
  const [resetWorkoutTrackingKeys, setResetWorkoutTrackingKeys] = useState(() =>
    getStoredKeys(RESET_WORKOUT_TRACKING_KEY_PREFIX),
  );

  // The functions close over the lists of their render, so a new value is needed whenever a list
  // changes. Otherwise, consumers would keep asking the old lists.
  const value = useMemo<StorageContextValue>(
    () => ({
      readDocumentKeys,
      resetWorkoutTrackingKeys,
      markDocumentAsRead: key => {
        if (readDocumentKeys.includes(key)) return;
        keyValueStore.set(key, 'READ');
        setReadDocumentKeys(keys => [key, ...keys]);
      },
      getDocumentReadStatus: key => readDocumentKeys.includes(key),
      getWorkoutTrackingResetStatus: id => resetWorkoutTrackingKeys.includes(createResetWorkoutTrackingKey(id)),
      // False for an empty list. One document without a stored key is enough for true.
      getHasUnreadDocuments: documents =>
        documents.some(document => !readDocumentKeys.includes(createDocumentKey(document))),
      markWorkoutVersionTrackingAsReset: id => {
        const key = createResetWorkoutTrackingKey(id);
        keyValueStore.set(key, 'RESET');
        // Builds on the latest state, so several marks before the next render are all kept.
        setResetWorkoutTrackingKeys(keys => [key, ...keys]);
      },
      removeResetWorkoutTrackingKey: id => {
        const key = createResetWorkoutTrackingKey(id);
        keyValueStore.remove(key);
        // Marking doesn't look for duplicates, so this removes every copy of the key.
        setResetWorkoutTrackingKeys(keys => keys.filter(other => other !== key));
      },
    }),
    [readDocumentKeys, resetWorkoutTrackingKeys],
  );

  return <StorageContext.Provider value={value}>{children}</StorageContext.Provider>;
}

export function useStorageContext() {
  const context = useContext(StorageContext);
  if (!context) throw new Error('useStorageContext must be used within a StorageContext');
  return context;
}
