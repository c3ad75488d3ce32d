/*
 * Takes the store through one cycle of working, full and freed storage. The test holds the same
 * MMKV instance as the store, so it can make writes fail underneath it and then read what was
 * really saved. Each step relies on the values left by the one before.
 */
import {AppState} from 'react-native';
import {createMMKV} from 'react-native-mmkv';

import {keyValueStore} from './keyValueStore';

jest.mock('react-native-mmkv', () => {
  const {createMMKV: create} = jest.requireActual('react-native-mmkv');
  const store = create();
  // Each call returns the same instance, so `phone` below is the one the store writes to.
  return {createMMKV: () => store};
});
// React Native's Jest setup mocks it before the store subscribes.
const [[, onAppState]] = jest.spyOn(AppState, 'addEventListener').mock.calls as [
  Parameters<typeof AppState.addEventListener>,
];
const phone = createMMKV();

/** MMKV's file can't grow: writes throw, and removals, which append to it too, do nothing. */
function fillStorage() {
  const set = jest.spyOn(phone, 'set').mockImplementation(() => {
    throw new Error('Failed to set value!');
  });
  // The store counts this as a failure only because the key is still there afterwards.
  const remove = jest.spyOn(phone, 'remove').mockReturnValue(false);
  return () => {
    set.mockRestore();
    remove.mockRestore();
  };
}

it('keeps changes in memory while the device’s storage is full, and saves them once there is space', async () => {
  const onFull = jest.fn();
  void keyValueStore.full.then(onFull);
  const onChange = jest.fn();
  keyValueStore.onChange(onChange);
  expect(keyValueStore.set('workout', '1 set')).toBe(true);
  expect(keyValueStore.set('draft', 'Hello')).toBe(true);
  // Lets waiting promise callbacks run. Without this, `onFull` couldn't have been called yet,
  // whatever the store did.
  await Promise.resolve();
  expect(onFull).not.toHaveBeenCalled();

  const freeStorage = fillStorage();
  expect(keyValueStore.set('workout', '2 sets')).toBe(false);
  expect(keyValueStore.set('run', '1 km')).toBe(false);
  keyValueStore.remove('draft');
  expect(['workout', 'run', 'draft'].map(keyValueStore.get)).toEqual(['2 sets', '1 km', null]);
  expect(keyValueStore.keys()).toEqual(['workout', 'run']);
  // Listeners also hear of changes that weren't saved, since `get` already returns the new value.
  expect(onChange.mock.calls.flat()).toEqual(['workout', 'draft', 'workout', 'run', 'draft']);
  await Promise.resolve();
  // Three changes failed, but a promise resolves only once.
  expect(onFull).toHaveBeenCalledTimes(1);

  freeStorage();
  onAppState('active');
  expect(phone.getAllKeys().map(key => [key, phone.getString(key)])).toEqual([
    ['workout', '2 sets'],
    ['run', '1 km'],
  ]);
  // No outdated value is left in memory.
  phone.set('run', '2 km');
  // This write bypassed the store, so a leftover entry in memory would still return "1 km".
  expect(keyValueStore.get('run')).toBe('2 km');
});
