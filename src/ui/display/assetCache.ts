import {subMonths} from 'date-fns';
import {Image} from 'expo-image';
import {AppState} from 'react-native';

import {loginCleanup} from '@/core/login/loginCleanup';
import {openRecord} from '@/core/storage/storedRecord';
import {crashReports} from '@/platform/crashReports';
import {keyValueStore} from '@/platform/keyValueStore';
import {localFiles} from '@/platform/localFiles';

// The server signs media addresses anew for each answer. This table keeps the first address of each asset, so that a
// picture isn't downloaded again, and keeps its source in the views that show it, only because its signature changed.

const TABLE_KEY = 'MEDIA_CACHE_KEY';
const LAST_CLEARED_KEY = 'MEDIA_CACHE_LAST_CLEARED_KEY_V2';
const SIGNING_PARAMETERS = ['s', 'expires', 'Expires', 'Signature', 'GoogleAccessId'];

/** An asset's address without what changes when it is signed again. */
export function getAssetCacheKey(uri: string): string {
  const [base, query] = uri.split('?');
  let key = `${base}:`;
  for (const [name, value] of new URLSearchParams(query)) {
    if (!SIGNING_PARAMETERS.includes(name)) key += ` ${name}:${value}`;
  }
  return key;
}

export const areUrisEqual = (a: string | null | undefined, b: string | null | undefined): boolean =>
  a && b ? getAssetCacheKey(a) === getAssetCacheKey(b) : false;

function hasExpired(uri: string): boolean {
  const parameters = new URLSearchParams(uri.split('?')[1]);
  const seconds = Number(parameters.get('expires') ?? parameters.get('Expires') ?? NaN);
  return seconds * 1000 < Date.now();
}

const storedTable = openRecord(TABLE_KEY, {
  fromJson: stored =>
    new Map(
      Object.entries(stored as object).filter((entry): entry is [string, string] => typeof entry[1] === 'string'),
    ),
  toJson: Object.fromEntries,
  fallback: new Map<string, string>(),
});

let table = new Map<string, string>();

/**
 * The address under which an asset was seen first, as long as it is valid. `isCacheHit` tells that the picture was shown
 * before, so that it needs no placeholder.
 */
export function getCachedAssetUri(uri: string): {uri: string; isCacheHit: boolean} {
  const key = getAssetCacheKey(uri);
  const known = table.get(key);
  if (known && !hasExpired(known)) return {uri: known, isCacheHit: true};
  table.set(key, uri);
  return {uri, isCacheHit: false};
}

async function clearAssetCache() {
  table = new Map();
  storedTable.remove();
  await Promise.all([Image.clearDiskCache(), Image.clearMemoryCache()]);
}

function reportingFailure(task: Promise<void>) {
  task.catch((error: unknown) => crashReports.captureException(error, {tags: {module: 'assetCache'}}));
}

async function clearMonthly() {
  const lastCleared = Number(keyValueStore.get(LAST_CLEARED_KEY)) || 0;
  if (lastCleared >= subMonths(Date.now(), 1).getTime()) return;
  console.log('Cleaning up media cache');
  await clearAssetCache();
  // A draft is kept for a month after its last change, and its files with it.
  localFiles.removeCopiesBefore(subMonths(Date.now(), 2).getTime());
  keyValueStore.set(LAST_CLEARED_KEY, String(Date.now()));
}

/** For the app's start, before anything is shown: takes up what the last run knew, and makes room once a month. */
export function startAssetCache() {
  table = new Map(storedTable.read());
  AppState.addEventListener('change', () => void storedTable.write(table));
  reportingFailure(clearMonthly());
}

loginCleanup.on('wipe', () => reportingFailure(clearAssetCache()));
