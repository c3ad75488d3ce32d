import {AppEnv} from '@/core/env';
import {IS_ANDROID, IS_IOS} from '@/platform/target';

const appStoreId = AppEnv.buildService.iosSubmit?.ascAppId;

function getStoreLink() {
  if (IS_ANDROID) return `market://details?id=${AppEnv.appId}`;
  return IS_IOS && appStoreId ? `itms-apps://apps.apple.com/app/id${appStoreId}` : undefined;
}

/** Where the phone gets a newer version of the app; none in a browser. */
export const storeLink = getStoreLink();
