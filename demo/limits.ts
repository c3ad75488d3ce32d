const LIMIT_SECONDS = 60;

/** What may happen only so often a minute. */
export function createLimits() {
  const tries = new Map<string, {count: number; since: number}>();
  return {
    count(what: string) {
      const before = tries.get(what);
      const isOver = !before || Date.now() - before.since > LIMIT_SECONDS * 1000;
      tries.set(what, isOver ? {count: 1, since: Date.now()} : {...before, count: before.count + 1});
    },
    /** The seconds until it may happen again, 0 when it may happen now. */
    isLimited(what: string, limit: number) {
      const before = tries.get(what);
      const rest = before ? LIMIT_SECONDS - (Date.now() - before.since) / 1000 : 0;
      return before && before.count >= limit && rest > 0 ? Math.ceil(rest) : 0;
    },
    clearAttempts: (what: string) => tries.delete(what),
  };
}
