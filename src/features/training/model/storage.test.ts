import {createStore} from 'jotai';

import {keyValueStore} from '@/platform/keyValueStore';

import {atomWithKeyValueStorage} from './atomWithKeyValueStorage';
import {PersistentObject} from './PersistentObject';
import {getCurrentSlide} from './useSlideSharedValue';

beforeEach(() => keyValueStore.remove(...keyValueStore.keys()));

it('keeps a cell in the store, and follows it when somebody else has written', () => {
  const store = createStore();
  const cell = atomWithKeyValueStorage('muted', {isOn: true});
  expect(store.get(cell)).toEqual({isOn: true});
  store.set(cell, old => ({isOn: !old.isOn}));
  expect(keyValueStore.get('muted')).toBe('{"isOn":false}');

  keyValueStore.set('muted', '{"isOn":true}');
  store.sub(cell, () => undefined);
  expect(store.get(cell)).toEqual({isOn: true});
});

it.each(['null', '{"isOn":', ''])('starts at the default where the store holds %j', text => {
  keyValueStore.set('muted', text);
  expect(createStore().get(atomWithKeyValueStorage('muted', 'default'))).toBe('default');
});

describe('a persistent object', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  const open = () =>
    new PersistentObject<{setId: string}, number>({
      key: 'videos',
      autoSaveMode: {throttle: 5000},
      autoDiscardAfterInHours: 72,
    });

  it('is written once in a while, with the last change, and forgets what is old', () => {
    const write = jest.spyOn(keyValueStore, 'set');
    const videos = open();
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
    jest.advanceTimersByTime(2 * 3_600_000);
    expect(open().get({setId: 'A'})).toBeUndefined();
  });

  it('stays away once it is cleared, whatever a video still reports', () => {
    const videos = open();
    videos.set({setId: 'A'}, 300);
    videos.clearAll();
    videos.set({setId: 'A'}, 600);
    jest.advanceTimersByTime(10_000);
    expect(keyValueStore.keys()).toEqual([]);
  });
});

it.each<[position: number, previous: number, slide: number]>([
  [0.995, 0.9, 1],
  [0.995, 1.5, 1],
  [1.3, 1.2, 2],
  [1.3, 1.4, 1],
  [1.3, 1.3, 1],
])('at page %d, coming from %d, shows slide %d', (position, previous, slide) => {
  expect(getCurrentSlide(position, previous)).toBe(slide);
});
