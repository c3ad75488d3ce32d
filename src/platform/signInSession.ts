import {openAuthSessionAsync} from 'expo-web-browser';

/** A sign-in on somebody else's page, in the phone's own browser: the app sees nothing of it but the link that it ends with. */
export const signInSession = {
  /** Gives the link of the app's `scheme` that the page ends with, or null when the user leaves before. */
  open: async (url: string, scheme: string): Promise<string | null> => {
    const result = await openAuthSessionAsync(url, `${scheme}://`);
    return result.type === 'success' ? result.url : null;
  },
};
