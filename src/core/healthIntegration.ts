import {keyValueStore} from '@/platform/keyValueStore';

export const IS_INTEGRATION_ENABLED_KEY = 'isIntegrationEnabledKey';

/** Whether this device's health data is synced. */
export const getIsIntegrationEnabled = () => keyValueStore.get(IS_INTEGRATION_ENABLED_KEY) === 'true';
