import type {ApolloClient} from '@apollo/client';
import type {ComponentType} from 'react';

interface Interval {
  from: string;
  to: string;
}

export interface WidgetFetchOptions {
  query: ApolloClient['query'];
  /** The present week and day. Given by the prefetch alone. */
  weekInterval?: Interval;
  dayInterval?: Interval;
}

/** A card on a tab. The server says which widgets a tab shows, and in which order. */
export type WidgetComponent = ComponentType & {
  /** Brings the widget's data into the cache before the widget is drawn. */
  fetch?: (options: WidgetFetchOptions) => Promise<unknown>;
  /** Brings its code. */
  preload?: () => Promise<unknown>;
};
