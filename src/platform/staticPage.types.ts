export interface StaticPageProps {
  /** A whole page. No code in it runs. */
  html: string;
  /** Called for a link that was pressed. A browser opens them by itself, outside the app. */
  onOpenLink: (url: string) => void;
}
