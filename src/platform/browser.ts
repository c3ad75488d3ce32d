import {openURL} from 'expo-linking';
import {openBrowserAsync} from 'expo-web-browser';

/** Opens URLs outside the app. For URLs from users or the server, use `@/shared/links`, which blocks unsafe ones. */
export const browser = {
  /** Opens an in-app browser. */
  open: async (url: string): Promise<void> => {
    await openBrowserAsync(url);
  },
  /** Opens the app that the system has for this kind of URL. */
  openWithSystem: async (url: string): Promise<void> => {
    await openURL(url);
  },
};
