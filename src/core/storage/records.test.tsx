/*
 * Checks JSON records on the device: `storedRecord`, which all accounts share, and `userRecord`,
 * whose records belong to the owner given to `setRecordOwner`. The user tests switch between
 * owners and keep old record objects around, as a mounted screen would, to see who can read or
 * write what. The rest covers what logout, account deletion, expiry and migration remove or keep.
 */
import {act, renderHook} from '@testing-library/react-native';
import {z} from 'zod';

import {ACCOUNT_ID_KEY, USER_RECORD_PREFIX} from '@/core/storageKeys';
import {keyValueStore} from '@/platform/keyValueStore';

import {storedRecord, useStoredRecord} from './storedRecord';
import {
  clearUserData,
  removeExpiredRecords,
  removeRecordsOnLogout,
  setRecordOwner,
  SUBKEY_SEPARATOR,
  userRecord,
} from './userRecord';

const countsSchema = z.record(z.string(), z.number());
/**
 * A single object, so that `toBe` can tell the fallback itself from an equal copy.
 */
const NONE = {};

beforeEach(() => keyValueStore.remove(...keyValueStore.keys()));

describe('storedRecord', () => {
  const counts = storedRecord('counts', countsSchema, NONE);

  // Broken JSON throws in `JSON.parse`, while `null`, `[1]` and `{"a":"1"}` parse and then fail
  // the schema. Both ways end at the same fallback object.
  it.each([null, '', '{"a":', 'null', '[1]', '{"a":"1"}'])('returns the fallback if %j is stored', text => {
    if (text !== null) keyValueStore.set('counts', text);
    expect(counts.read()).toBe(NONE);
  });

  it('re-renders when other code changes the record', () => {
    const {result} = renderHook(() => useStoredRecord(counts));
    act(() => void result.current[1]({a: 1}));
    // A second record object for the same key has its own cache. It still sees `{a: 1}`, because
    // `change` reads the store first, and the hook hears of the write through the store's
    // listener.
    act(() => void storedRecord('counts', countsSchema, NONE).change(old => ({...old, b: 2})));
    expect(result.current[0]).toEqual({a: 1, b: 2});
    act(() => counts.remove());
    expect(result.current[0]).toBe(NONE);
  });
});

describe('userRecord', () => {
  // Call `draft` again after changing the owner: a record stays with the owner it was created for.
  // The optional argument separates several drafts of one user.
  const draft = userRecord('DRAFT', z.string(), '', {expiresAfter: {days: 1}});
  const ann = {accountId: 'ann', profileId: 'p1'};
  const ben = {accountId: 'ben', profileId: 'p2'};
  /** Coaches have no profile. */
  const coaches = ['c1', 'c2'].map(accountId => ({accountId, profileId: ''}));
  const getRecordKeys = () => keyValueStore.keys().filter(key => key.startsWith(USER_RECORD_PREFIX));

  // The coaches differ only in their account and the last pair only in the profile, so both ids
  // must count towards ownership.
  it.each([
    ['client', ann, ben],
    ['coach', coaches[0]!, coaches[1]!],
    ['client with a second coach', ann, {...ann, profileId: 'p3'}],
  ])('hides the record of a %s from the next user, who can’t overwrite it', (_case, first, next) => {
    setRecordOwner(first);
    const firstDraft = draft('chat');
    firstDraft.write('Hello');
    setRecordOwner(next);
    expect(draft('chat').read()).toBe('');
    draft('chat').write('Bye');
    // Lands in the first user's record, where it is found again after switching back.
    firstDraft.write('Hello again'); // by a screen that is still mounted
    expect(draft('chat').read()).toBe('Bye');
    setRecordOwner(first);
    expect([draft('chat').read(), draft('another').read()]).toEqual(['Hello again', '']);
  });

  it('a logout deletes the user’s records, but no others', () => {
    setRecordOwner(ben);
    draft().write('Ben’s');
    setRecordOwner(ann);
    const annsDraft = draft();
    annsDraft.write('Ann’s');
    removeRecordsOnLogout();
    // The write is refused, or the late screen would bring back what the logout has just deleted.
    // The one remaining key is Ben's.
    expect(annsDraft.write('Ann’s')).toBe(false); // by a screen that unmounts late
    expect(getRecordKeys()).toHaveLength(1);
    setRecordOwner(ann);
    expect(draft().read()).toBe('');
    // The same old object works again once its owner is signed in.
    expect(annsDraft.write('New')).toBe(true);
    setRecordOwner(ben);
    expect(draft().read()).toBe('Ben’s');
    // Without a known account, a logout deletes nothing.
    keyValueStore.remove(ACCOUNT_ID_KEY);
    removeRecordsOnLogout();
    expect(draft().read()).toBe('Ben’s');
  });

  it('a record that never expires survives logouts with its subkeys, and stays hidden from other users', () => {
    jest.useFakeTimers();
    const workout = userRecord('WORKOUT', z.string(), '', {expiresAfter: 'ever'});
    setRecordOwner(ann);
    const {key, write} = workout();
    write('5 × 100 kg');
    // A subkey is written directly to the store, next to the record. Cleaning up has to treat it
    // like the record it belongs to.
    keyValueStore.set(`${key}${SUBKEY_SEPARATOR}1`, 'A part');
    removeRecordsOnLogout();
    // Unlike a record that expires, this one accepts writes after the logout, so the user's last
    // entry isn't lost.
    write('6 × 100 kg'); // by a screen that unmounts late
    // 1000 days.
    jest.advanceTimersByTime(1000 * 24 * 3_600_000);
    removeExpiredRecords();
    setRecordOwner(ben);
    expect(workout().read()).toBe('');
    setRecordOwner(ann);
    expect(workout().read()).toBe('6 × 100 kg');
    expect(getRecordKeys()).toHaveLength(2);
    jest.useRealTimers();
  });

  it('deleting the account deletes all its records, and everything else stored for the profile', () => {
    const workout = userRecord('WORKOUT', z.string(), '', {expiresAfter: 'ever'});
    // Only the second key ends with Ann's profile id, so only that one is deleted with her
    // account.
    const keys = ['SHOPPING_LIST', 'SHOPPING_LIST_p1'];
    for (const key of keys) keyValueStore.set(key, 'Oats');
    setRecordOwner(ben);
    workout().write('Ben’s');
    setRecordOwner(ann);
    const {key, write} = workout();
    write('5 × 100 kg');
    removeRecordsOnLogout({isAccountDeleted: true});
    // Here even a record that never expires must refuse the late write, or data of the deleted
    // account would return.
    write('6 × 100 kg'); // by a screen that unmounts late
    expect(keyValueStore.get(key)).toBeNull();
    expect(keys.map(keyValueStore.get)).toEqual(['Oats', null]);
    setRecordOwner(ben);
    expect(workout().read()).toBe('Ben’s');
  });

  it('expired records are deleted with their subkeys, even if another user is signed in', () => {
    jest.useFakeTimers();
    setRecordOwner(ann);
    // The special characters in the id check that its key is still recognised when records expire.
    const {key} = draft('old>\\');
    draft('old>\\').write('Old');
    keyValueStore.set(`${key}${SUBKEY_SEPARATOR}1`, 'A part');
    jest.advanceTimersByTime(23 * 3_600_000);
    draft('new').write('New');
    removeExpiredRecords();
    // After 23 hours nothing has reached the limit of one day: the old draft, its part and the new
    // draft are all there.
    expect(getRecordKeys()).toHaveLength(3);
    setRecordOwner(ben);
    // The old draft is now 25 hours old and the new one 2 hours, so only the new one stays.
    jest.advanceTimersByTime(2 * 3_600_000);
    removeExpiredRecords();
    setRecordOwner(ann);
    expect(getRecordKeys()).toEqual([draft('new').key]);
    jest.useRealTimers();
  });

  it.each([
    ['keeps', 23, true],
    ['deletes', 25, false],
  ])('%s an older version’s forms after %d hours', (_case, hours, isKept) => {
    const keptAt = Date.now() - hours * 3_600_000;
    // Form `a` dates from 1970 in both cases, so the age of `b` decides whether the key stays.
    keyValueStore.set('UNFINISHED_FORMS', JSON.stringify({a: {keptAt: 1}, b: {keptAt}}));
    removeExpiredRecords();
    expect(keyValueStore.get('UNFINISHED_FORMS') !== null).toBe(isKept);
  });

  it('migrates data of an older version once, for the signed-in user', () => {
    // Removes the old key as it reads it, so a second run finds nothing and Ben can't receive
    // Ann's note.
    const migrate = () => {
      const text = keyValueStore.get('OLD_NOTE');
      keyValueStore.remove('OLD_NOTE');
      return text ?? undefined;
    };
    keyValueStore.set('OLD_NOTE', 'Old');
    setRecordOwner(ann);
    const note = userRecord('NOTE', z.string(), '', {expiresAfter: {days: 1}, migrate});
    expect(note().read()).toBe('Old');
    setRecordOwner(ben);
    expect(note().read()).toBe('');
  });

  it('returns the fallback if the migration fails', () => {
    // Stands for old data in an unexpected shape. The error must not reach the screen that reads
    // the record.
    const migrate = () => {
      throw new TypeError('Cannot read properties of null');
    };
    setRecordOwner(ann);
    expect(userRecord('BROKEN_NOTE', z.string(), '', {expiresAfter: {days: 1}, migrate})().read()).toBe('');
  });

  it('clearUserData deletes everything stored for the user, but nothing of other users', () => {
    setRecordOwner(ben);
    draft().write('Ben’s');
    setRecordOwner(ann);
    draft().write('Ann’s');
    keyValueStore.set('SHOPPING_LIST_p1', 'Oats');
    clearUserData();
    expect([draft().read(), keyValueStore.get('SHOPPING_LIST_p1')]).toEqual(['', null]);
    // Unlike after a logout, the user is still signed in and can store new data at once.
    expect(draft().write('New')).toBe(true);
    setRecordOwner(ben);
    expect(draft().read()).toBe('Ben’s');
  });
});
