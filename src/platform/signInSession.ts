import {openAuthSessionAsync} from 'expo-web-browser';

/** Signs in on a third-party page in the system's browser, so that the app never sees the user's credentials. */
export const signInSession = {
  /** Resolves with the page's final redirect to the app's `scheme`, or null if the user cancels. */
  open: async (url: string, scheme: string): Promise<string | null> => {
    const result = await openAuthSessionAsync(url, `${scheme}://`);
    return result.type === 'success' ? result.url : null;
  },
};
