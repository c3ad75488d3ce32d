/** `isPdf` is only needed in the browser, which displays PDFs differently. */
export type WebFrameSource = {uri: string; isPdf?: boolean} | {html: string};

export interface WebFrameProps {
  source: WebFrameSource;
  userAgent?: string;
  /**
   * Called for URLs that aren't web pages, such as email links or a redirect to the app after a sign-in, and for links with
   * `target="_blank"`. Not used for embedded content.
   */
  onOpenExternal?: (url: string) => void;
  /**
   * Set this for embedded content, such as a video in an article. The page then runs in a frame without access to the camera,
   * microphone and location. Called for links with `target="_blank"`, except in browsers, which open them in a new tab.
   */
  onOpenLink?: (url: string) => void;
  onNavigate?: (url: string) => void;
  onError: (description: string) => void;
}
