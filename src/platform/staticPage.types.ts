export interface StaticPageProps {
  /** A complete page. Its scripts don't run. */
  html: string;
  /** Called when the user taps a link. Not called in browsers, which open links in a new tab. */
  onOpenLink: (url: string) => void;
}
