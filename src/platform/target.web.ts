/**
 * Describes the browser as the platform, with values read once when the module loads.
 * `OPENED_PATH` therefore keeps the first path during later navigation.
 */
export const PLATFORM: 'android' | 'ios' | 'web' = 'web';
export const IS_ANDROID = false;
export const IS_IOS = false;
export const IS_WEB = true;
export const IS_MOBILE = false;
/**
 * Chrome's user agent also contains "Safari", but after "Chrome", so the lookahead rejects it.
 */
export const IS_SAFARI = /^((?!chrome|android).)*safari/i.test(navigator.userAgent);
export const IOS_VERSION = 0;

export const ORIGIN = window.location.origin;

export const OPENED_PATH: string = window.location.pathname;
