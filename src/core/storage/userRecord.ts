import {type Duration, milliseconds} from 'date-fns';
import type {ZodType} from 'zod';

import {ACCOUNT_ID_KEY, LAST_ACCOUNT_ID_KEY, OLD_UNFINISHED_FORMS_KEY, OWN_RECORD_PREFIX} from '@/core/storageKeys';
import {crashReports} from '@/platform/crashReports';
import {keyValueStore} from '@/platform/keyValueStore';

import {openRecord, type StoredRecord} from './storedRecord';

interface OwnRecord<Value> extends StoredRecord<Value> {
  key: string;
}

interface Owner {
  accountId: string;
  /** Empty for a coach. */
  profileId: string;
}

/** What is stored beside a record, under its key, this sign and more, goes with it. */
export const SUBKEY_SEPARATOR = '>';

let owner: Owner = {accountId: '', profileId: ''};
/** Accounts that have logged out: what their screens still write while they go away must not come back. */
const departed = new Set<string>();
/** Profiles whose account was deleted: of theirs not even what is kept for ever may come back. */
const deleted = new Set<string>();

const getPrefix = (accountId: string) => `${OWN_RECORD_PREFIX}${accountId}:`;

/** From now on records are opened for this person. */
export function setRecordOwner(signedIn: Owner) {
  owner = signedIn;
  departed.delete(signedIn.accountId);
  deleted.delete(signedIn.profileId);
  keyValueStore.set(ACCOUNT_ID_KEY, signedIn.accountId);
}

/** Includes what isn't an `userRecord`, such as the shopping list. A coach has no profile. */
const getKeysOf = (profileId: string) => (profileId ? keyValueStore.keys().filter(key => key.includes(profileId)) : []);

function removeAllOf(profileId: string) {
  if (!profileId) return;
  deleted.add(profileId);
  keyValueStore.remove(LAST_ACCOUNT_ID_KEY, ...getKeysOf(profileId));
}

/** Deletes everything that the signed-in user has entered but not sent, in case it makes the app crash. */
export function removeUnfinished() {
  removeRecords(getPrefix(owner.accountId), () => false);
  keyValueStore.remove(...getKeysOf(owner.profileId));
}

/** For a logout: whoever has only lost their login finds their records again. A deleted account takes all with it. */
export function removeRecordsOfLogin({isAccountDeleted = false} = {}) {
  const accountId = keyValueStore.get(ACCOUNT_ID_KEY);
  if (!accountId) return;
  departed.add(accountId);
  removeRecords(getPrefix(accountId), keptUntil => keptUntil === EVER);
  if (isAccountDeleted) removeAllOf(owner.profileId);
}

/** Until its owner removes it. */
const EVER = 'ever';

interface Kept {
  /** In milliseconds since 1970 */
  keptUntil: number | typeof EVER;
  value: unknown;
}

function readExpiry(key: string) {
  try {
    return (JSON.parse(keyValueStore.get(key)!) as Kept).keptUntil;
  } catch {
    return 0;
  }
}

/** With their parts, and parts whose record has gone. */
function removeRecords(prefix: string, isKept: (keptUntil: Kept['keptUntil']) => boolean) {
  const keys = keyValueStore.keys().filter(key => key.startsWith(prefix));
  const kept = new Set(keys.filter(key => !key.includes(SUBKEY_SEPARATOR) && isKept(readExpiry(key))));
  keyValueStore.remove(...keys.filter(key => !kept.has(key.split(SUBKEY_SEPARATOR)[0]!)));
}

/** Older versions kept answers to a coach's questions for ever, though nobody goes on with them after a day. */
function removeOldForms() {
  const keptAt = keyValueStore.get(OLD_UNFINISHED_FORMS_KEY)?.matchAll(/"keptAt":(\d+)/g) ?? [];
  const latest = Math.max(0, ...Array.from(keptAt, ([, time]) => Number(time)));
  if (latest + milliseconds({days: 1}) < Date.now()) keyValueStore.remove(OLD_UNFINISHED_FORMS_KEY);
}

/** Whoever they belong to: a person who never comes back can't remove theirs. */
export function removeOldRecords() {
  removeOldForms();
  removeRecords(OWN_RECORD_PREFIX, keptUntil => keptUntil === EVER || keptUntil > Date.now());
}

interface OwnRecordOptions {
  /** Since the last change, and until a logout. What is on no server and took an hour to enter is kept for "ever": through both. */
  expiresAfter: Duration | typeof EVER;
  /**
   * Takes out of the store what an older version has left there; what doesn't fit the schema is dropped. `key` is the record's,
   * for what goes beside it.
   */
  migrate?: (id: string, profileId: string, key: string) => unknown;
}

/**
 * What a person has begun on this phone: `const chatDraft = userRecord('CHAT_DRAFT', z.string(), '', {expiresAfter: {days: 30}})`, then
 * `chatDraft(conversationId).write(text)`. Nobody else who signs in gets to see it or replaces it. It is there again when its
 * owner is, until they log out or its time is over, unless it is kept for "ever".
 */
export function userRecord<Value>(
  name: string,
  schema: ZodType<Value>,
  fallback: NoInfer<Value>,
  {expiresAfter, migrate}: OwnRecordOptions,
) {
  const opened = new Map<string, OwnRecord<Value>>();

  const readOld: typeof migrate = (...args) => {
    try {
      return migrate?.(...args);
    } catch (error) {
      crashReports.captureException(error, {tags: {module: name}});
      return undefined;
    }
  };

  const open = (key: string, id: string, {accountId, profileId}: Owner): OwnRecord<Value> => {
    const record = openRecord<Value>(key, {
      fromJson: stored => schema.parse((stored as Kept).value),
      toJson: (value): Kept => ({
        keptUntil: expiresAfter === EVER ? EVER : Date.now() + milliseconds(expiresAfter),
        value,
      }),
      fallback,
    });
    const isOver = () => deleted.has(profileId) || (expiresAfter !== EVER && departed.has(accountId));
    const write = (value: Value) => !isOver() && record.write(value);
    const old = schema.safeParse(profileId ? readOld(id, profileId, key) : undefined);
    if (old.success && old.data !== undefined && keyValueStore.get(key) === null) write(old.data);
    return {...record, key, write, change: change => write(change(record.read()))};
  };

  /** Of the person who is signed in now; it stays theirs, whoever comes next. */
  return (id = ''): OwnRecord<Value> => {
    const key = `${getPrefix(owner.accountId)}${owner.profileId}:${name}:${encodeURIComponent(id)}`;
    const record = opened.get(key) ?? open(key, id, owner);
    opened.set(key, record);
    return record;
  };
}
