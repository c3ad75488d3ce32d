/** Apollo notifies watchers asynchronously, and not at all if a refetch starts first. */
export const waitForCacheUpdate = () => new Promise(resolve => setTimeout(resolve));

/** When the app returns to the foreground, several features refetch the same query. This lets them share one request. */
export const waitForOtherRefetches = () => new Promise(resolve => setTimeout(resolve, 5));
