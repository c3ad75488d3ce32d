/** Who asks: worked out from the request's headers. */
export interface DemoContext {
  accountId: string | null;
}
