/** How far the device clock is ahead of the server's. Stays 0 in browsers that hide the server's `Date` header. */
let aheadMs = 0;

export function syncServerClock({headers}: Response) {
  const time = Date.parse(headers.get('date') ?? '');
  if (time) aheadMs = Date.now() - time;
}

/** The current time for values that the server compares with its own clock. A device clock can be minutes off. */
export const getServerTime = () => Date.now() - aheadMs;
