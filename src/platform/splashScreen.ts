import {hideAsync, preventAutoHideAsync} from 'expo-splash-screen';

/** The picture that the phone shows from the tap on the app's icon until the app takes over. */
export const splashScreen = {
  keep: async (): Promise<void> => {
    await preventAutoHideAsync();
  },
  hide: async (): Promise<void> => hideAsync(),
};
