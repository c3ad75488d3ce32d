import {Platform} from 'react-native';

export const PLATFORM = (Platform.OS === 'ios' ? 'ios' : 'android') as 'android' | 'ios' | 'web';
export const IS_ANDROID = PLATFORM === 'android';
export const IS_IOS = PLATFORM === 'ios';
export const IS_WEB = PLATFORM === 'web';
export const IS_MOBILE = !IS_WEB;
export const IS_SAFARI = false;
export const IOS_VERSION = IS_IOS ? parseInt(String(Platform.Version), 10) : 0;

/** The base of relative URLs in the browser. Phones have none. */
export const ORIGIN = '';

/** The path of the URL that opened the app in the browser. Empty on phones. */
export const OPENED_PATH: string = '';
