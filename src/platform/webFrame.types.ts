/** `isPdf`: a browser shows a PDF in another way than a page. */
export type WebFrameSource = {uri: string; isPdf?: boolean} | {html: string};

export interface WebFrameProps {
  source: WebFrameSource;
  /** Sent in place of the web view's own. */
  userAgent?: string;
  /**
   * Called for an address that isn't a web page: a mail link, or the app's own scheme at the end of a sign-in. Without `onOpenLink`
   * also for a link that wants a window of its own.
   */
  onOpenOther: (url: string) => void;
  /**
   * Given for a page that is a part of another thing, such as a video in an article: it can't film, listen or locate, and what it
   * opens in a window of its own comes here. A browser opens such links by itself.
   */
  onOpenLink?: (url: string) => void;
  onNavigate?: (url: string) => void;
  onError: (description: string) => void;
}
