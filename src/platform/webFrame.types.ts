/** `isPdf`: a browser shows a PDF in another way than a page. */
export type WebFrameSource = {uri: string; isPdf?: boolean} | {html: string};

export interface WebFrameProps {
  source: WebFrameSource;
  /** Sent in place of the web view's own. */
  userAgent?: string;
  /** Called for an address that isn't a web page: a mail link, or the app's own scheme at the end of a sign-in. */
  onOpenOther: (url: string) => void;
  onNavigate?: (url: string) => void;
  onError: (description: string) => void;
}
