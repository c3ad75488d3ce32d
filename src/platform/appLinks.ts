import {addEventListener, clearInitialURL, getLinkingURL} from 'expo-linking';

/** Links with the app's own scheme. */
export const appLinks = {
  /** The link that started the app, until it is consumed. */
  getLaunchLink: (): string | null => getLinkingURL(),
  /** Returns the launch link only once, even if the JavaScript code restarts. */
  consumeLaunchLink: (): string | null => {
    const link = getLinkingURL();
    clearInitialURL();
    return link;
  },
  /** For links that are opened while the app is running. Returns a function that unsubscribes. */
  listen: (onLink: (link: string) => void): (() => void) => {
    const subscription = addEventListener('url', ({url}) => {
      // The system also stores it as the launch link. Without this, it would open again after a restart of the code.
      clearInitialURL();
      onLink(url);
    });
    return () => subscription.remove();
  },
};
