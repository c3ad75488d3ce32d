import {openURL} from 'expo-linking';
import {openBrowserAsync} from 'expo-web-browser';

/** Ways out of the app to an address. Addresses from outside go through `@/shared/links`, which lets only harmless ones pass. */
export const browser = {
  /** A browser page over the app. */
  open: async (url: string): Promise<void> => {
    await openBrowserAsync(url);
  },
  /** Whatever app the phone has for it. */
  openWithSystem: async (url: string): Promise<void> => {
    await openURL(url);
  },
};
