import {isFuture, isValid} from 'date-fns';

import {keyValueStore} from '@/platform/keyValueStore';

// These outlive a logout. They are for whoever has connected the phone: another person who signs in is asked anew.
export const IS_INTEGRATION_ENABLED_KEY = 'isIntegrationEnabledKey';
/** "false" once the invitation to connect has been pressed. */
export const IS_INTEGRATION_SCREEN_BANNER_VISIBLE_KEY = 'isIntegrationScreenBannerVisibleKey';
export const INTEGRATION_SYNC_START_DATE_KEY = 'integrationSyncStartDateKey';
export const INTEGRATION_LAST_SYNC_DATE_KEY = 'integrationLastSyncDateKey';
export const HEALTH_INTEGRATION_KEYS = [
  IS_INTEGRATION_ENABLED_KEY,
  IS_INTEGRATION_SCREEN_BANNER_VISIBLE_KEY,
  INTEGRATION_SYNC_START_DATE_KEY,
  INTEGRATION_LAST_SYNC_DATE_KEY,
];

/** Whether this device's health data is synced. */
export const getIsIntegrationEnabled = () => keyValueStore.get(IS_INTEGRATION_ENABLED_KEY) === 'true';
export const saveCurrentIntegrationStatus = (isEnabled: boolean) =>
  keyValueStore.set(IS_INTEGRATION_ENABLED_KEY, String(isEnabled));

function getDate(key: string) {
  const date = new Date(keyValueStore.get(key) ?? '');
  // A date ahead of now comes from a clock that has been set back, and would hold up every sync until then.
  return isValid(date) && !isFuture(date) ? date : null;
}

/** When a sync last began. */
export const getIntegrationSyncStartDate = () => getDate(INTEGRATION_SYNC_START_DATE_KEY);
export const saveIntegrationSyncStartDate = (date: Date) =>
  keyValueStore.set(INTEGRATION_SYNC_START_DATE_KEY, String(date));

/** When a sync last brought everything to the server. */
export const getIntegrationLastSyncDate = () => getDate(INTEGRATION_LAST_SYNC_DATE_KEY);
export const saveIntegrationLastSyncDate = (date: Date) =>
  keyValueStore.set(INTEGRATION_LAST_SYNC_DATE_KEY, String(date));
export const removeIntegrationLastSyncDate = () => keyValueStore.remove(INTEGRATION_LAST_SYNC_DATE_KEY);
