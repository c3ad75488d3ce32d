/** The library tells of a change in the cache a moment later, and never when it is asked again before that. */
export const waitForCacheUpdate = () => new Promise(resolve => setTimeout(resolve));

/** When the app comes back, several ask for the same news, some of them by a timer. Other queries wait longer for company. */
export const waitForOtherRefetches = () => new Promise(resolve => setTimeout(resolve, 5));
