import {act, renderHook} from '@testing-library/react-native';
import {z} from 'zod';

import {ACCOUNT_ID_KEY, OWN_RECORD_PREFIX} from '@/core/storageKeys';
import {keyValueStore} from '@/platform/keyValueStore';

import {storedRecord, useStoredRecord} from './storedRecord';
import {
  removeOldRecords,
  removeRecordsOfLogin,
  removeUnfinished,
  setRecordOwner,
  SUBKEY_SEPARATOR,
  userRecord,
} from './userRecord';

const countsSchema = z.record(z.string(), z.number());
const NONE = {};

beforeEach(() => keyValueStore.remove(...keyValueStore.keys()));

describe('a stored record', () => {
  const counts = storedRecord('counts', countsSchema, NONE);

  it.each([null, '', '{"a":', 'null', '[1]', '{"a":"1"}'])('reads as the fallback where the phone holds %j', text => {
    if (text !== null) keyValueStore.set('counts', text);
    expect(counts.read()).toBe(NONE);
  });

  it('is shown in step with whoever writes it', () => {
    const {result} = renderHook(() => useStoredRecord(counts));
    act(() => void result.current[1]({a: 1}));
    act(() => void storedRecord('counts', countsSchema, NONE).change(old => ({...old, b: 2})));
    expect(result.current[0]).toEqual({a: 1, b: 2});
    act(() => counts.remove());
    expect(result.current[0]).toBe(NONE);
  });
});

describe('an own record', () => {
  const draft = userRecord('DRAFT', z.string(), '', {expiresAfter: {days: 1}});
  const ann = {accountId: 'ann', profileId: 'p1'};
  const ben = {accountId: 'ben', profileId: 'p2'};
  /** A coach has no profile. */
  const coaches = ['c1', 'c2'].map(accountId => ({accountId, profileId: ''}));
  const ownKeys = () => keyValueStore.keys().filter(key => key.startsWith(OWN_RECORD_PREFIX));

  it.each([
    ['client', ann, ben],
    ['coach', coaches[0]!, coaches[1]!],
    ['client with a second coach', ann, {...ann, profileId: 'p3'}],
  ])('of a %s is hidden from the next, and outlives their work', (_who, first, next) => {
    setRecordOwner(first);
    const firstDraft = draft('chat');
    firstDraft.write('Hello');
    setRecordOwner(next);
    expect(draft('chat').read()).toBe('');
    draft('chat').write('Bye');
    firstDraft.write('Hello again'); // by a screen that has yet to go
    expect(draft('chat').read()).toBe('Bye');
    setRecordOwner(first);
    expect([draft('chat').read(), draft('another').read()]).toEqual(['Hello again', '']);
  });

  it('goes when its owner logs out, for good, and no other does', () => {
    setRecordOwner(ben);
    draft().write('Ben’s');
    setRecordOwner(ann);
    const left = draft();
    left.write('Ann’s');
    removeRecordsOfLogin();
    expect(left.write('Ann’s')).toBe(false); // by a screen that goes away
    expect(ownKeys()).toHaveLength(1);
    setRecordOwner(ann);
    expect(draft().read()).toBe('');
    expect(left.write('New')).toBe(true);
    setRecordOwner(ben);
    expect(draft().read()).toBe('Ben’s');
    // A login of which nothing is known yet takes nobody's records along.
    keyValueStore.remove(ACCOUNT_ID_KEY);
    removeRecordsOfLogin();
    expect(draft().read()).toBe('Ben’s');
  });

  it('that is kept for ever stays with its parts through logouts and years, and is its owner’s alone', () => {
    jest.useFakeTimers();
    const workout = userRecord('WORKOUT', z.string(), '', {expiresAfter: 'ever'});
    setRecordOwner(ann);
    const {key, write} = workout();
    write('5 × 100 kg');
    keyValueStore.set(`${key}${SUBKEY_SEPARATOR}1`, 'A part');
    removeRecordsOfLogin();
    write('6 × 100 kg'); // by a player that goes away
    jest.advanceTimersByTime(1000 * 24 * 3_600_000);
    removeOldRecords();
    setRecordOwner(ben);
    expect(workout().read()).toBe('');
    setRecordOwner(ann);
    expect(workout().read()).toBe('6 × 100 kg');
    expect(ownKeys()).toHaveLength(2);
    jest.useRealTimers();
  });

  it('goes with its owner’s deleted account, however long it is kept, and all else that stands under their profile', () => {
    const workout = userRecord('WORKOUT', z.string(), '', {expiresAfter: 'ever'});
    const keys = ['SHOPPING_LIST', 'SHOPPING_LIST_p1'];
    for (const key of keys) keyValueStore.set(key, 'Oats');
    setRecordOwner(ben);
    workout().write('Ben’s');
    setRecordOwner(ann);
    const {key, write} = workout();
    write('5 × 100 kg');
    removeRecordsOfLogin({isAccountDeleted: true});
    write('6 × 100 kg'); // by a player that goes away
    expect(keyValueStore.get(key)).toBeNull();
    expect(keys.map(keyValueStore.get)).toEqual(['Oats', null]);
    setRecordOwner(ben);
    expect(workout().read()).toBe('Ben’s');
  });

  it('goes with its parts when its time is over, whoever is signed in', () => {
    jest.useFakeTimers();
    setRecordOwner(ann);
    const {key} = draft('old>\\');
    draft('old>\\').write('Old');
    keyValueStore.set(`${key}${SUBKEY_SEPARATOR}1`, 'A part');
    jest.advanceTimersByTime(23 * 3_600_000);
    draft('new').write('New');
    removeOldRecords();
    expect(ownKeys()).toHaveLength(3);
    setRecordOwner(ben);
    jest.advanceTimersByTime(2 * 3_600_000);
    removeOldRecords();
    setRecordOwner(ann);
    expect(ownKeys()).toEqual([draft('new').key]);
    jest.useRealTimers();
  });

  it.each([
    [23, true],
    [25, false],
  ])('keeps an older version’s forms for a day: after %d hours %s', (hours, isKept) => {
    const keptAt = Date.now() - hours * 3_600_000;
    keyValueStore.set('UNFINISHED_FORMS', JSON.stringify({a: {keptAt: 1}, b: {keptAt}}));
    removeOldRecords();
    expect(keyValueStore.get('UNFINISHED_FORMS') !== null).toBe(isKept);
  });

  it('takes over what an older version has stored, once', () => {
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

  it('opens empty if an older version’s entry can’t be converted', () => {
    const migrate = () => {
      throw new TypeError('Cannot read properties of null');
    };
    setRecordOwner(ann);
    expect(userRecord('BROKEN_NOTE', z.string(), '', {expiresAfter: {days: 1}, migrate})().read()).toBe('');
  });

  it('is deleted with the user’s other entries if they make the app crash', () => {
    setRecordOwner(ben);
    draft().write('Ben’s');
    setRecordOwner(ann);
    draft().write('Ann’s');
    keyValueStore.set('SHOPPING_LIST_p1', 'Oats');
    removeUnfinished();
    expect([draft().read(), keyValueStore.get('SHOPPING_LIST_p1')]).toEqual(['', null]);
    expect(draft().write('New')).toBe(true);
    setRecordOwner(ben);
    expect(draft().read()).toBe('Ben’s');
  });
});
