import {subMonths} from 'date-fns';
import {Image} from 'expo-image';
import {AppState} from 'react-native';

import {loginCleanup} from '@/core/login/loginCleanup';
import {openRecord} from '@/core/storage/storedRecord';
import {crashReports} from '@/platform/crashReports';
import {keyValueStore} from '@/platform/keyValueStore';
import {localFiles} from '@/platform/localFiles';

// The server signs media URLs again in each response. This table keeps the first URL of each asset, so that images
// aren't reloaded just because their signature changed.

const TABLE_KEY = 'MEDIA_CACHE_KEY';
const LAST_CLEARED_KEY = 'MEDIA_CACHE_LAST_CLEARED_KEY_V2';
const SIGNING_PARAMETERS = ['s', 'expires', 'Expires', 'Signature', 'GoogleAccessId'];

/** The asset's URL without its signature. */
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
 * The first URL seen for this asset, while its signature is valid. `isCacheHit` means that the image was displayed
 * before and needs no placeholder.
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

function reportFailure(task: Promise<void>) {
  task.catch((error: unknown) => crashReports.captureException(error, {tags: {module: 'assetCache'}}));
}

async function clearMonthly() {
  const lastCleared = Number(keyValueStore.get(LAST_CLEARED_KEY)) || 0;
  if (lastCleared >= subMonths(Date.now(), 1).getTime()) return;
  console.log('Cleaning up media cache');
  await clearAssetCache();
  // Drafts expire after a month. Until then their files must stay.
  localFiles.removeCopiesBefore(subMonths(Date.now(), 2).getTime());
  keyValueStore.set(LAST_CLEARED_KEY, String(Date.now()));
}

/** Call at startup, before the first render. Restores the table and clears the cache once a month. */
export function startAssetCache() {
  table = new Map(storedTable.read());
  AppState.addEventListener('change', () => void storedTable.write(table));
  reportFailure(clearMonthly());
}

loginCleanup.on('wipe', () => reportFailure(clearAssetCache()));
