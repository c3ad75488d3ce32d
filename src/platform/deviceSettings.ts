/*
 * Starts the matching settings activity on Android. On other platforms both methods open the same
 * page through `Linking`, and `appId` has no effect.
 */
import {ActivityAction, startActivityAsync} from 'expo-intent-launcher';
import {Linking} from 'react-native';

import {IS_ANDROID} from './target';

/** Opens this app's pages in the system settings. */
export const deviceSettings = {
  openNotifications: async (appId: string): Promise<void> => {
    if (!IS_ANDROID) return Linking.openSettings();
    // This activity expects the package name as an extra, while the details page below takes it as
    // a `package:` URI.
    await startActivityAsync(ActivityAction.APP_NOTIFICATION_SETTINGS, {
      extra: {'android.provider.extra.APP_PACKAGE': appId},
    });
  },
  openApp: async (appId: string): Promise<void> => {
    if (!IS_ANDROID) return Linking.openSettings();
    await startActivityAsync(ActivityAction.APPLICATION_DETAILS_SETTINGS, {data: `package:${appId}`});
  },
};
