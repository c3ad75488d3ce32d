import type {Account, Client, DemoStore} from './store';

export type Region = 'EU' | 'US';

/** Who asks, worked out from the request's headers, and the region's store. */
export interface DemoContext {
  store: DemoStore;
  /** Null for a request without a token */
  account: Account | null;
  /** The account's client profile with the chosen coach */
  client: Client | null;
  coachId: string | null;
  /** The region's address, with which files and links begin */
  baseUrl: string;
}
