/*
 * Keeps the native splash screen visible after launch until `hide` is called.
 */
import {hideAsync, preventAutoHideAsync} from 'expo-splash-screen';

export const splashScreen = {
  keep: async (): Promise<void> => {
    await preventAutoHideAsync();
  },
  hide: async (): Promise<void> => hideAsync(),
};
