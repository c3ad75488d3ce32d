import {addEventListener, clearInitialURL, getLinkingURL} from 'expo-linking';

// The phone keeps the last link until it is cleared. One that came while the app ran must not count as the launch link
// when the app's code starts anew.
addEventListener('url', () => clearInitialURL());

/** Links of the app's own scheme that the phone hands to it. */
export const appLinks = {
  /** The link that started the app, until somebody takes it. */
  getLaunchLink: (): string | null => getLinkingURL(),
  /** Gives the launch link once, also when the app's code starts anew. */
  takeLaunchLink: (): string | null => {
    const link = getLinkingURL();
    clearInitialURL();
    return link;
  },
  /** Listens for links that arrive while the app runs. */
  listen: (onLink: (link: string) => void): (() => void) => {
    const subscription = addEventListener('url', ({url}) => onLink(url));
    return () => subscription.remove();
  },
};
