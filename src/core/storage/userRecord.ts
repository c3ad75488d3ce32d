import {type Duration, milliseconds} from 'date-fns';
import type {ZodType} from 'zod';

import {ACCOUNT_ID_KEY, LAST_ACCOUNT_ID_KEY, OLD_UNFINISHED_FORMS_KEY, USER_RECORD_PREFIX} from '@/core/storageKeys';
import {crashReports} from '@/platform/crashReports';
import {keyValueStore} from '@/platform/keyValueStore';

import {openRecord, type StoredRecord} from './storedRecord';

interface UserRecord<Value> extends StoredRecord<Value> {
  key: string;
}

interface Owner {
  accountId: string;
  /** Empty for coaches. */
  profileId: string;
}

/** Keys of the form `<record key>><suffix>` are deleted together with the record. */
export const SUBKEY_SEPARATOR = '>';

let owner: Owner = {accountId: '', profileId: ''};
/** Late writes for these accounts are ignored. They come from screens that unmount after the logout. */
const loggedOutAccounts = new Set<string>();
/** Profiles of deleted accounts. For these, even records that never expire can't be written again. */
const deletedProfiles = new Set<string>();

const getPrefix = (accountId: string) => `${USER_RECORD_PREFIX}${accountId}:`;

export function setRecordOwner(newOwner: Owner) {
  owner = newOwner;
  loggedOutAccounts.delete(newOwner.accountId);
  deletedProfiles.delete(newOwner.profileId);
  keyValueStore.set(ACCOUNT_ID_KEY, newOwner.accountId);
}

/** Includes keys that aren't `userRecord`s, such as the shopping list. */
const getProfileKeys = (profileId: string) =>
  profileId ? keyValueStore.keys().filter(key => key.includes(profileId)) : [];

function removeProfileData(profileId: string) {
  if (!profileId) return;
  deletedProfiles.add(profileId);
  keyValueStore.remove(LAST_ACCOUNT_ID_KEY, ...getProfileKeys(profileId));
}

/** Deletes all of the user's unsaved input, in case it makes the app crash. */
export function clearUserData() {
  removeRecords(getPrefix(owner.accountId), () => false);
  keyValueStore.remove(...getProfileKeys(owner.profileId));
}

/** Don't call this if the server has ended the login. Then the user should find their drafts again. */
export function removeRecordsOnLogout({isAccountDeleted = false} = {}) {
  const accountId = keyValueStore.get(ACCOUNT_ID_KEY);
  if (!accountId) return;
  loggedOutAccounts.add(accountId);
  removeRecords(getPrefix(accountId), keptUntil => keptUntil === EVER);
  if (isAccountDeleted) removeProfileData(owner.profileId);
}

/** Kept until the code or the user deletes it. */
const EVER = 'ever';

/** These field names are stored on users' devices and can't be renamed. */
interface StoredValue {
  /** In milliseconds since 1970. */
  keptUntil: number | typeof EVER;
  value: unknown;
}

function readExpiry(key: string) {
  try {
    return (JSON.parse(keyValueStore.get(key)!) as StoredValue).keptUntil;
  } catch {
    return 0;
  }
}

/** Deletes the subkeys of the records too. */
function removeRecords(prefix: string, isKept: (keptUntil: StoredValue['keptUntil']) => boolean) {
  const keys = keyValueStore.keys().filter(key => key.startsWith(prefix));
  const kept = new Set(keys.filter(key => !key.includes(SUBKEY_SEPARATOR) && isKept(readExpiry(key))));
  keyValueStore.remove(...keys.filter(key => !kept.has(key.split(SUBKEY_SEPARATOR)[0]!)));
}

/** Older versions never deleted unsent form answers. They are useless after a day. */
function removeOldForms() {
  const keptAt = keyValueStore.get(OLD_UNFINISHED_FORMS_KEY)?.matchAll(/"keptAt":(\d+)/g) ?? [];
  const latest = Math.max(0, ...Array.from(keptAt, ([, time]) => Number(time)));
  if (latest + milliseconds({days: 1}) < Date.now()) keyValueStore.remove(OLD_UNFINISHED_FORMS_KEY);
}

/** Deletes the records of all accounts, because some users never sign in again. */
export function removeExpiredRecords() {
  removeOldForms();
  removeRecords(USER_RECORD_PREFIX, keptUntil => keptUntil === EVER || keptUntil > Date.now());
}

interface UserRecordOptions {
  /** Time since the last change. A logout also deletes the record. With "ever", neither does. */
  expiresAfter: Duration | typeof EVER;
  /** Returns data that an older version stored elsewhere, and deletes it there. `key` is the record's key, for its subkeys. */
  migrate?: (id: string, profileId: string, key: string) => unknown;
}

/**
 * Data that belongs to the signed-in user, such as drafts. It survives a restart and is never visible to other users:
 * `const chatDraft = userRecord('CHAT_DRAFT', z.string(), '', {expiresAfter: {days: 30}})`, then
 * `chatDraft(conversationId).write(text)`.
 */
export function userRecord<Value>(
  name: string,
  schema: ZodType<Value>,
  fallback: NoInfer<Value>,
  {expiresAfter, migrate}: UserRecordOptions,
) {
  const recordsByKey = new Map<string, UserRecord<Value>>();

  const tryMigrate: typeof migrate = (...args) => {
    try {
      return migrate?.(...args);
    } catch (error) {
      crashReports.captureException(error, {tags: {module: name}});
      return undefined;
    }
  };

  const open = (key: string, id: string, {accountId, profileId}: Owner): UserRecord<Value> => {
    const record = openRecord<Value>(key, {
      fromJson: stored => schema.parse((stored as StoredValue).value),
      toJson: (value): StoredValue => ({
        keptUntil: expiresAfter === EVER ? EVER : Date.now() + milliseconds(expiresAfter),
        value,
      }),
      fallback,
    });
    const isClosed = () =>
      deletedProfiles.has(profileId) || (expiresAfter !== EVER && loggedOutAccounts.has(accountId));
    const write = (value: Value) => !isClosed() && record.write(value);
    const old = schema.safeParse(profileId ? tryMigrate(id, profileId, key) : undefined);
    if (old.success && old.data !== undefined && keyValueStore.get(key) === null) write(old.data);
    return {...record, key, write, change: getNext => write(getNext(record.read()))};
  };

  return (id = ''): UserRecord<Value> => {
    const key = `${getPrefix(owner.accountId)}${owner.profileId}:${name}:${encodeURIComponent(id)}`;
    const record = recordsByKey.get(key) ?? open(key, id, owner);
    recordsByKey.set(key, record);
    return record;
  };
}
