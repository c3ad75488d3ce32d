/**
 * Counts attempts per action in memory, in periods of 60 seconds that start with the first
 * attempt. isLimited only reads, so callers have to record each attempt with count themselves.
 */
const LIMIT_SECONDS = 60;

/** Rate limits per minute. */
export function createLimits() {
  const attempts = new Map<string, {count: number; since: number}>();
  return {
    count(action: string) {
      const before = attempts.get(action);
      const isNewPeriod = !before || Date.now() - before.since > LIMIT_SECONDS * 1000;
      attempts.set(action, isNewPeriod ? {count: 1, since: Date.now()} : {...before, count: before.count + 1});
    },
    /** Returns the seconds to wait, or 0 if the limit isn't reached. */
    isLimited(action: string, limit: number) {
      const before = attempts.get(action);
      // For example, 45.2 seconds into a period 14.8 remain, which is returned as 15.
      const remaining = before ? LIMIT_SECONDS - (Date.now() - before.since) / 1000 : 0;
      return before && before.count >= limit && remaining > 0 ? Math.ceil(remaining) : 0;
    },
    clearAttempts: (action: string) => attempts.delete(action),
  };
}
