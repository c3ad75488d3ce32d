export interface InlinePageProps {
  /** The page can send messages with `window.ReactNativeWebView.postMessage(text)`. */
  html: string;
  /** JavaScript that runs after the page has loaded. */
  script: string;
  onMessage: (text: string) => void;
}
