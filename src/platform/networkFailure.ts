/** What engines say of a mistake in the code, which is a `TypeError` too. */
const MISTAKE = /\b(undefined|null)\b|\bis not (a|an|iterable|callable)\b/;
/** Expo's `fetch` has a class of its own for its errors, without a name. */
const EXPO_FAILURE = /^fetch failed: (?!The operation was aborted|Fetch request has been canceled)/;

/**
 * Whether a request has failed on its way: no network, a broken connection, no answer in time, an answer that was cut off. Then
 * nobody knows whether it arrived. One that the app itself has given up is none.
 */
export const isNetworkFailure = (error: unknown): boolean =>
  error instanceof Error &&
  ((error instanceof TypeError && !MISTAKE.test(error.message)) ||
    EXPO_FAILURE.test(error.message) ||
    isNetworkFailure(error.cause));
