import type {ProfileAppWidgetName, Resolvers} from './resolverTypes.generated';
import type {Client, DemoStore} from './store';

/** What can stand on the tabs: a widget, a page of the You tab, or the whole tab of chat and groups. */
export type SupportedWidget = ProfileAppWidgetName | 'communication';

/** One feature's side of the demo. Its file also makes the sample data that the resolvers read. */
export interface DemoFeature {
  resolvers: Resolvers;
  /** What the app can draw of the feature by now; `tabs.ts` knows where it stands. */
  shows?: readonly SupportedWidget[];
  /**
   * What notifications carry that open the feature's screens, by their titles on /demo. Each is asked when it is sent: let happen
   * there what it tells of.
   */
  notifications?: Record<string, (client: Client, store: DemoStore) => object>;
}
