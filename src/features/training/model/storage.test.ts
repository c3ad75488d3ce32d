/*
 * Checks the persisted atom and the persistent object through the shared `keyValueStore`,
 * comparing both the stored text and the values read back. A second object opened under the same
 * key shows what was really stored, not what the first one holds in memory. The store is emptied
 * before each test because the tests reuse keys such as 'muted'. The slide choice is tested as a
 * plain function.
 */
import {createStore} from 'jotai';

import {keyValueStore} from '@/platform/keyValueStore';

import {atomWithKeyValueStorage} from './atomWithKeyValueStorage';
import {PersistentObject} from './PersistentObject';
import {getCurrentSlide} from './useSlideSharedValue';

beforeEach(() => keyValueStore.remove(...keyValueStore.keys()));

it('persists an atom, and reads the stored value again when it is mounted', () => {
  const store = createStore();
  const itemAtom = atomWithKeyValueStorage('muted', {isOn: true});
  expect(store.get(itemAtom)).toEqual({isOn: true});
  store.set(itemAtom, old => ({isOn: !old.isOn}));
  expect(keyValueStore.get('muted')).toBe('{"isOn":false}');

  // Changes the text behind the atom's back, so only a fresh read on mounting can return true.
  keyValueStore.set('muted', '{"isOn":true}');
  store.sub(itemAtom, () => undefined);
  expect(store.get(itemAtom)).toEqual({isOn: true});
});

it.each(['null', '{"isOn":', ''])('uses the default value if the stored text is %j', text => {
  keyValueStore.set('muted', text);
  expect(createStore().get(atomWithKeyValueStorage('muted', 'default'))).toBe('default');
});

describe('PersistentObject', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  const open = () =>
    new PersistentObject<{setId: string}, number>({
      key: 'videos',
      autoSaveMode: {throttle: 5000},
      autoDiscardAfterInHours: 72,
    });

  it('throttles writes, and discards old entries', () => {
    const write = jest.spyOn(keyValueStore, 'set');
    const videos = open();
    // The 17 calls fall at 0 to 4800 ms, inside one 5000 ms window, so the single write must hold
    // the last position, 4800.
    for (let position = 0; position <= 4800; position += 300) {
      videos.set({setId: 'A'}, position);
      jest.advanceTimersByTime(300);
    }
    jest.advanceTimersByTime(5000);
    expect(write).toHaveBeenCalledTimes(1);
    write.mockRestore();
    expect(open().get({setId: 'A'})).toBe(4800);

    jest.advanceTimersByTime(71 * 3_600_000);
    expect(open().get({setId: 'A'})).toBe(4800);
    // The entry is now 73 hours old, past the limit of 72, and the read at 71 hours hasn't renewed
    // it.
    jest.advanceTimersByTime(2 * 3_600_000);
    expect(open().get({setId: 'A'})).toBeUndefined();
  });

  it('ignores writes after it has been cleared', () => {
    const videos = open();
    videos.set({setId: 'A'}, 300);
    videos.clearAll();
    videos.set({setId: 'A'}, 600);
    jest.advanceTimersByTime(10_000);
    expect(keyValueStore.keys()).toEqual([]);
  });
});

// Within 0.01 of a page the direction doesn't matter. Elsewhere, 1.3 gives 2 going forward and 1
// going back, and no movement counts as going back.
it.each<[position: number, previous: number, slide: number]>([
  [0.995, 0.9, 1],
  [0.995, 1.5, 1],
  [1.3, 1.2, 2],
  [1.3, 1.4, 1],
  [1.3, 1.3, 1],
])('at position %d, coming from %d, the current slide is %d', (position, previous, slide) => {
  expect(getCurrentSlide(position, previous)).toBe(slide);
});
