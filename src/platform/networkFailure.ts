/**
 * Whether a request has failed on its way: no network, a broken connection, an answer that was cut off. Browsers and React
 * Native throw a `TypeError`, Expo's own `fetch` an error named `FetchError`; libraries may wrap either as a cause.
 */
export const isNetworkFailure = (error: unknown): boolean =>
  error instanceof TypeError ||
  (error instanceof Error && (error.name === 'FetchError' || isNetworkFailure(error.cause)));
