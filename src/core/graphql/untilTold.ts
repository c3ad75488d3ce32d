/** The library tells of a change in the cache a moment later, and never when it is asked again before that. */
export const untilTold = () => new Promise(resolve => setTimeout(resolve));
