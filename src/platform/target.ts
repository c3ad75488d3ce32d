import {Platform} from 'react-native';

/** What the app runs on. Everything that asks reads one of these. */
export const PLATFORM = (Platform.OS === 'ios' ? 'ios' : 'android') as 'android' | 'ios' | 'web';
export const IS_ANDROID = PLATFORM === 'android';
export const IS_IOS = PLATFORM === 'ios';
export const IS_WEB = PLATFORM === 'web';
export const IS_MOBILE = !IS_WEB;
export const IS_SAFARI = false;
export const IOS_VERSION = IS_IOS ? parseInt(String(Platform.Version), 10) : 0;

/** Where relative addresses lead: a phone has no page of its own. */
export const ORIGIN = '';

/** The page that the app was opened at; a phone opens none. */
export const OPENED_PATH: string = '';
