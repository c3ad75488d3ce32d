import {isFuture, isValid} from 'date-fns';

import {keyValueStore} from '@/platform/keyValueStore';

// Kept after a logout, and deleted when another user signs in.
export const IS_INTEGRATION_ENABLED_KEY = 'isIntegrationEnabledKey';
/** "false" once the user has tapped the banner. */
export const IS_INTEGRATION_SCREEN_BANNER_VISIBLE_KEY = 'isIntegrationScreenBannerVisibleKey';
export const INTEGRATION_SYNC_START_DATE_KEY = 'integrationSyncStartDateKey';
export const INTEGRATION_LAST_SYNC_DATE_KEY = 'integrationLastSyncDateKey';
export const HEALTH_INTEGRATION_KEYS = [
  IS_INTEGRATION_ENABLED_KEY,
  IS_INTEGRATION_SCREEN_BANNER_VISIBLE_KEY,
  INTEGRATION_SYNC_START_DATE_KEY,
  INTEGRATION_LAST_SYNC_DATE_KEY,
];

export const getIsIntegrationEnabled = () => keyValueStore.get(IS_INTEGRATION_ENABLED_KEY) === 'true';
export const saveCurrentIntegrationStatus = (isEnabled: boolean) =>
  keyValueStore.set(IS_INTEGRATION_ENABLED_KEY, String(isEnabled));

function getDate(key: string) {
  const date = new Date(keyValueStore.get(key) ?? '');
  // If the device clock was set back, a stored date can be in the future. It would block syncing until then.
  return isValid(date) && !isFuture(date) ? date : null;
}

export const getIntegrationSyncStartDate = () => getDate(INTEGRATION_SYNC_START_DATE_KEY);
export const saveIntegrationSyncStartDate = (date: Date) =>
  keyValueStore.set(INTEGRATION_SYNC_START_DATE_KEY, String(date));

/** The start of the last sync that uploaded everything. */
export const getIntegrationLastSyncDate = () => getDate(INTEGRATION_LAST_SYNC_DATE_KEY);
export const saveIntegrationLastSyncDate = (date: Date) =>
  keyValueStore.set(INTEGRATION_LAST_SYNC_DATE_KEY, String(date));
export const removeIntegrationLastSyncDate = () => keyValueStore.remove(INTEGRATION_LAST_SYNC_DATE_KEY);
