import type {AppStateStatus} from 'react-native';

const mockStore = new Map<string, string>();
const mockClearDiskCache = jest.fn(() => Promise.resolve(true));
const mockCaptureException = jest.fn();

jest.mock('@/platform/keyValueStore', () => ({
  keyValueStore: {
    get: (key: string) => mockStore.get(key) ?? null,
    set: (key: string, value: string) => mockStore.set(key, value),
    remove: (key: string) => mockStore.delete(key),
  },
}));
jest.mock('@/platform/crashReports', () => ({crashReports: {captureException: mockCaptureException}}));
jest.mock('expo-image', () => ({
  Image: {clearDiskCache: mockClearDiskCache, clearMemoryCache: () => Promise.resolve(true)},
}));

const mockRemoveCopiesBefore = jest.fn();
jest.mock('@/platform/localFiles', () => ({localFiles: {removeCopiesBefore: mockRemoveCopiesBefore}}));

const DAY = 24 * 3600 * 1000;
const LAST_CLEARED = 'MEDIA_CACHE_LAST_CLEARED_KEY_V2';
const signed = (signature: string, expires: number) =>
  `https://media.test/a.jpg?w=200&Signature=${signature}&Expires=${expires}`;
const LATER = 4_000_000_000;
const PAST = 1_000_000_000;

/** The cache as a fresh start of the app finds it, with the app-state change that writes it down. */
function start() {
  jest.resetModules();
  const {AppState} = require('react-native') as typeof import('react-native');
  const listen = jest.spyOn(AppState, 'addEventListener');
  const cache = require('./assetCache') as typeof import('./assetCache');
  cache.startAssetCache();
  const {loginCleanup} = require('@/core/login/loginCleanup') as typeof import('@/core/login/loginCleanup');
  const onChange = listen.mock.calls[0]![1] as (state: AppStateStatus) => void;
  return {...cache, leaveApp: () => onChange('background'), logOut: () => loginCleanup.emit('wipe')};
}

const settle = () => new Promise(resolve => setImmediate(resolve));

beforeEach(() => {
  jest.clearAllMocks();
  jest.spyOn(console, 'log').mockImplementation(() => undefined);
  mockStore.clear();
  mockStore.set(LAST_CLEARED, String(Date.now() - 20 * DAY));
});

it('keys an asset by its address without its signature', () => {
  const {getAssetCacheKey, areUrisEqual} = start();
  expect(getAssetCacheKey('https://m/a?w=200&expires=5&h=1+0%25')).toBe('https://m/a: w:200 h:1 0%');
  expect(getAssetCacheKey('https://m/a')).toBe('https://m/a:');
  expect(areUrisEqual(signed('x', 1), signed('y', 2))).toBe(true);
  expect(areUrisEqual('https://m/a?w=1&h=2', 'https://m/a?h=2&w=1')).toBe(false);
  expect(areUrisEqual(undefined, undefined)).toBe(false);
});

it('keeps the first address of an asset, also over a restart', () => {
  const first = start();
  expect(first.getCachedAssetUri(signed('one', LATER))).toEqual({uri: signed('one', LATER), isCacheHit: false});
  expect(first.getCachedAssetUri(signed('two', LATER))).toEqual({uri: signed('one', LATER), isCacheHit: true});
  first.leaveApp();
  expect(start().getCachedAssetUri(signed('three', LATER))).toEqual({uri: signed('one', LATER), isCacheHit: true});
  expect(mockClearDiskCache).not.toHaveBeenCalled();
});

it('replaces an address that has expired by the newly signed one', () => {
  const {getCachedAssetUri} = start();
  getCachedAssetUri(signed('old', PAST));
  expect(getCachedAssetUri(signed('new', LATER))).toEqual({uri: signed('new', LATER), isCacheHit: false});
  expect(getCachedAssetUri(signed('old', PAST))).toEqual({uri: signed('new', LATER), isCacheHit: true});
});

it.each(['{"cut of', 'null', '[1]', '{"https://media.test/a.jpg: w:200": 7}'])(
  'counts the record %s as empty',
  record => {
    mockStore.set('MEDIA_CACHE_KEY', record);
    expect(start().getCachedAssetUri(signed('one', LATER)).isCacheHit).toBe(false);
  },
);

it.each([
  ['never', undefined],
  ['over a month ago', String(Date.now() - 32 * DAY)],
])(
  'clears table, disk and what is older than any draft at a start when it last did so %s',
  async (_when, lastCleared) => {
    mockStore.set('MEDIA_CACHE_KEY', JSON.stringify({'https://media.test/a.jpg: w:200': signed('one', LATER)}));
    mockStore.delete(LAST_CLEARED);
    if (lastCleared) mockStore.set(LAST_CLEARED, lastCleared);
    expect(start().getCachedAssetUri(signed('two', LATER)).isCacheHit).toBe(false);
    expect(mockClearDiskCache).toHaveBeenCalledTimes(1);
    await settle();
    expect(mockRemoveCopiesBefore).toHaveBeenCalledTimes(1);
    const [time] = mockRemoveCopiesBefore.mock.calls[0] as [number];
    expect(time).toBeLessThan(Date.now() - 50 * DAY);
    expect(Number(mockStore.get(LAST_CLEARED))).toBeGreaterThan(Date.now() - DAY);
  },
);

it('reports a failed clearing and tries again at the next start', async () => {
  mockStore.delete(LAST_CLEARED);
  mockClearDiskCache.mockRejectedValueOnce(new Error('disk'));
  start();
  await settle();
  expect(mockCaptureException).toHaveBeenCalledWith(new Error('disk'), {tags: {module: 'assetCache'}});
  expect(mockStore.has(LAST_CLEARED)).toBe(false);
});

it('forgets the pictures of a login at its end', () => {
  const {getCachedAssetUri, leaveApp, logOut} = start();
  getCachedAssetUri(signed('one', LATER));
  leaveApp();
  logOut();
  expect(mockStore.has('MEDIA_CACHE_KEY')).toBe(false);
  expect(mockClearDiskCache).toHaveBeenCalledTimes(1);
  expect(getCachedAssetUri(signed('two', LATER)).isCacheHit).toBe(false);
});
