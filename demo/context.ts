import type {Account, Client, DemoStore} from './store';

export type Region = 'EU' | 'US';

/** The user of a request, from its headers, and the region's store. */
export interface DemoContext {
  store: DemoStore;
  /** Null for a request without a token */
  account: Account | null;
  /** The account's client profile with the selected coach. Null for a coach. */
  client: Client | null;
  coachId: string | null;
  /** The region's URL, for files and links */
  baseUrl: string;
}
