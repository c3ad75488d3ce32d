export interface InlinePageProps {
  /** The page itself. It reaches the app with `window.ReactNativeWebView.postMessage(text)`. */
  html: string;
  /** Runs in the page once it has loaded. */
  script: string;
  onMessage: (text: string) => void;
}
