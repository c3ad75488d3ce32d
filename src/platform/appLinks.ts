import {addEventListener, clearInitialURL, getLinkingURL} from 'expo-linking';

/** Links of the app's own scheme that the phone hands to it. */
export const appLinks = {
  /** The link that started the app, until somebody takes it. */
  getLaunchLink: (): string | null => getLinkingURL(),
  /** Gives the launch link once, also when the app's code starts anew. */
  consumeLaunchLink: (): string | null => {
    const link = getLinkingURL();
    clearInitialURL();
    return link;
  },
  /** Listens for links that arrive while the app runs. */
  listen: (onLink: (link: string) => void): (() => void) => {
    const subscription = addEventListener('url', ({url}) => {
      // The phone keeps it as the launch link, for when the app's code starts anew.
      clearInitialURL();
      onLink(url);
    });
    return () => subscription.remove();
  },
};
