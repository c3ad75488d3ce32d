/** How far the phone's clock is ahead of the server's, in milliseconds. A browser may keep to itself what the server says. */
let aheadMs = 0;

/** For each answer as it comes. */
export function noteServerTime({headers}: Response) {
  const time = Date.parse(headers.get('date') ?? '');
  if (time) aheadMs = Date.now() - time;
}

/** Now, by the server's clock: for what the server compares with times of its own. A phone's may be ten minutes ahead. */
export const getServerTime = () => Date.now() - aheadMs;
