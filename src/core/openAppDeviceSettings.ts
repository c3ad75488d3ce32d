import {deviceSettings} from '@/platform/deviceSettings';

import {AppEnv} from './env';

/** Opens the phone's settings of this app, for a permission that was refused for good. */
export function openAppDeviceSettings(target: 'notifications' | '' = '') {
  const opened =
    target === 'notifications' ? deviceSettings.openNotifications(AppEnv.appId) : deviceSettings.openApp(AppEnv.appId);
  opened.catch((error: unknown) => console.warn(error));
}
