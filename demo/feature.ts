import type {ProfileAppWidgetName, Resolvers} from './resolverTypes.generated';
import type {Client, DemoStore} from './store';

/** A widget, a page of the You tab, or "communication" for the whole chat tab. */
export type SupportedWidget = ProfileAppWidgetName | 'communication';

/** The backend of one feature. Its file also creates the sample data. */
export interface DemoFeature {
  resolvers: Resolvers;
  /** The feature's widgets. `tabs.ts` defines their positions. */
  widgets?: readonly SupportedWidget[];
  /**
   * The feature's push notifications, by their titles on /demo. Each function returns the notification's data, and first makes the
   * change that it is about.
   */
  notifications?: Record<string, (client: Client, store: DemoStore) => object>;
}
