import type {ApolloClient} from '@apollo/client';
import type {ComponentType} from 'react';

interface Interval {
  from: string;
  to: string;
}

export interface WidgetFetchOptions {
  query: ApolloClient['query'];
  /** The current week and day. Only set for the prefetch at startup. */
  weekInterval?: Interval;
  dayInterval?: Interval;
}

/** A card on a tab. The server decides which widgets a tab shows, and in which order. */
export type WidgetComponent = ComponentType & {
  /** Loads the widget's data into the cache before the first render. */
  fetch?: (options: WidgetFetchOptions) => Promise<unknown>;
  /** Loads the widget's code. */
  preload?: () => Promise<unknown>;
};
