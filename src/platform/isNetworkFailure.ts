/** Messages of programming errors, which are also `TypeError`s. */
const PROGRAMMING_ERROR = /\b(undefined|null)\b|\bis not (a|an|iterable|callable)\b/;
/** Expo's `fetch` throws errors of its own class, which isn't exported. */
const EXPO_FAILURE = /^fetch failed: (?!The operation was aborted|Fetch request has been canceled)/;

/**
 * Whether a request failed because of the network: offline, connection lost, timeout or incomplete response. The server may still
 * have processed it. Requests that the app has aborted don't count.
 */
export const isNetworkFailure = (error: unknown): boolean =>
  error instanceof Error &&
  ((error instanceof TypeError && !PROGRAMMING_ERROR.test(error.message)) ||
    EXPO_FAILURE.test(error.message) ||
    isNetworkFailure(error.cause));
