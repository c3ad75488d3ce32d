/*
 * Tests the asset URL table against an in-memory store and mocked image, file and crash report
 * modules. Each test calls `start`, which loads a new instance of the module over the same
 * `mockStore`. A second call therefore acts like an app restart: what was in memory is gone, and
 * what was stored remains.
 */
import type {AppStateStatus} from 'react-native';

/**
 * Jest moves `jest.mock` calls to the top of the file and lets their factories use outer variables
 * only if the names start with `mock`. The factories run when `start` first requires the modules,
 * so these constants are set by then.
 */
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
/**
 * In seconds, as in the `Expires` parameter: the years 2096 and 2001.
 */
const FUTURE = 4_000_000_000;
const PAST = 1_000_000_000;

/** Loads a fresh module instance, as after an app restart. */
function start() {
  // The modules below must be required after this reset. Imported at the top, `AppState` and
  // `loginCleanup` would be other instances than those `assetCache` uses.
  jest.resetModules();
  const {AppState} = require('react-native') as typeof import('react-native');
  // Must come before `startAssetCache`, which registers the listener that is picked up below.
  const listen = jest.spyOn(AppState, 'addEventListener');
  const cache = require('./assetCache') as typeof import('./assetCache');
  cache.startAssetCache();
  const {loginCleanup} = require('@/core/login/loginCleanup') as typeof import('@/core/login/loginCleanup');
  const onChange = listen.mock.calls[0]![1] as (state: AppStateStatus) => void;
  return {...cache, leaveApp: () => onChange('background'), logOut: () => loginCleanup.emit('wipe')};
}

/**
 * `setImmediate` fires after the pending promise callbacks, so the steps behind an `await` on the
 * mocks are done by then.
 */
const settle = () => new Promise(resolve => setImmediate(resolve));

beforeEach(() => {
  // Clears the recorded calls but keeps the implementations, so `mockClearDiskCache` still
  // resolves.
  jest.clearAllMocks();
  jest.spyOn(console, 'log').mockImplementation(() => undefined);
  mockStore.clear();
  // Less than a month ago in any month, so `start` clears nothing unless a test changes this.
  mockStore.set(LAST_CLEARED, String(Date.now() - 20 * DAY));
});

it('ignores the signature when comparing asset URLs', () => {
  const {getAssetCacheKey, areUrisEqual} = start();
  // `expires` is dropped, `+` is decoded to a space and `%25` to a percent sign.
  expect(getAssetCacheKey('https://m/a?w=200&expires=5&h=1+0%25')).toBe('https://m/a: w:200 h:1 0%');
  expect(getAssetCacheKey('https://m/a')).toBe('https://m/a:');
  expect(areUrisEqual(signed('x', 1), signed('y', 2))).toBe(true);
  // The order of the parameters is part of the key.
  expect(areUrisEqual('https://m/a?w=1&h=2', 'https://m/a?h=2&w=1')).toBe(false);
  expect(areUrisEqual(undefined, undefined)).toBe(false);
});

it('keeps using the first URL of an asset, even after a restart', () => {
  const first = start();
  expect(first.getCachedAssetUri(signed('one', FUTURE))).toEqual({uri: signed('one', FUTURE), isCacheHit: false});
  expect(first.getCachedAssetUri(signed('two', FUTURE))).toEqual({uri: signed('one', FUTURE), isCacheHit: true});
  // The table is written only when the app state changes. Without this step the restart would find
  // nothing.
  first.leaveApp();
  expect(start().getCachedAssetUri(signed('three', FUTURE))).toEqual({uri: signed('one', FUTURE), isCacheHit: true});
  expect(mockClearDiskCache).not.toHaveBeenCalled();
});

it('replaces an expired URL with the newly signed one', () => {
  const {getCachedAssetUri} = start();
  getCachedAssetUri(signed('old', PAST));
  expect(getCachedAssetUri(signed('new', FUTURE))).toEqual({uri: signed('new', FUTURE), isCacheHit: false});
  // Even the old URL now leads to the new one, as both have the same key.
  expect(getCachedAssetUri(signed('old', PAST))).toEqual({uri: signed('new', FUTURE), isCacheHit: true});
});

// The last two are valid JSON but hold a number in place of a URL, so `fromJson` drops the entry.
// The very last one has the key of the URL requested below.
it.each(['{"cut of', 'null', '[1]', '{"https://media.test/a.jpg: w:200": 7}'])(
  'ignores the malformed record %s',
  record => {
    mockStore.set('MEDIA_CACHE_KEY', record);
    expect(start().getCachedAssetUri(signed('one', FUTURE)).isCacheHit).toBe(false);
  },
);

// 32 days exceed the longest month, so the result doesn't depend on today's date.
it.each([
  ['never', undefined],
  ['over a month ago', String(Date.now() - 32 * DAY)],
])('clears the cache and old files at startup if it was last cleared %s', async (_when, lastCleared) => {
  mockStore.set('MEDIA_CACHE_KEY', JSON.stringify({'https://media.test/a.jpg: w:200': signed('one', FUTURE)}));
  mockStore.delete(LAST_CLEARED);
  if (lastCleared) mockStore.set(LAST_CLEARED, lastCleared);
  // The table is emptied before the first `await` in the clearing, so this lookup misses although
  // the store held a valid URL.
  expect(start().getCachedAssetUri(signed('two', FUTURE)).isCacheHit).toBe(false);
  expect(mockClearDiskCache).toHaveBeenCalledTimes(1);
  // Old files are removed and the time is saved only after the image caches are cleared.
  await settle();
  expect(mockRemoveCopiesBefore).toHaveBeenCalledTimes(1);
  const [time] = mockRemoveCopiesBefore.mock.calls[0] as [number];
  // Two months are at least 59 days, so 50 holds on any date.
  expect(time).toBeLessThan(Date.now() - 50 * DAY);
  expect(Number(mockStore.get(LAST_CLEARED))).toBeGreaterThan(Date.now() - DAY);
});

it('reports an error while clearing the cache and retries at the next start', async () => {
  mockStore.delete(LAST_CLEARED);
  mockClearDiskCache.mockRejectedValueOnce(new Error('disk'));
  start();
  await settle();
  expect(mockCaptureException).toHaveBeenCalledWith(new Error('disk'), {tags: {module: 'assetCache'}});
  // The time is saved last, so a failure leaves it unset and the next start tries again.
  expect(mockStore.has(LAST_CLEARED)).toBe(false);
});

it('clears the cache on logout', () => {
  const {getCachedAssetUri, leaveApp, logOut} = start();
  getCachedAssetUri(signed('one', FUTURE));
  leaveApp();
  logOut();
  expect(mockStore.has('MEDIA_CACHE_KEY')).toBe(false);
  // The start itself cleared nothing, so this one call comes from the logout.
  expect(mockClearDiskCache).toHaveBeenCalledTimes(1);
  expect(getCachedAssetUri(signed('two', FUTURE)).isCacheHit).toBe(false);
});
