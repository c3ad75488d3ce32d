import type {ReactNode} from 'react';

export interface SwipePagesProps {
  count: number;
  /** The page that is shown. The one beside it slides in; one further off is there at once, without those between. */
  page: number;
  /** Called when a swipe has ended on another page. */
  onPageChange: (page: number) => void;
  /** Draws a page. Only those near the shown one are asked for. */
  renderPage: (page: number) => ReactNode;
}
