import {deviceSettings} from '@/platform/deviceSettings';

import {AppEnv} from './env';

/** For permissions that the user has permanently denied: they can only be granted there. */
export function openAppDeviceSettings(target: 'notifications' | '' = '') {
  const opened =
    target === 'notifications' ? deviceSettings.openNotifications(AppEnv.appId) : deviceSettings.openApp(AppEnv.appId);
  opened.catch((error: unknown) => console.warn(error));
}
