/** Seconds per unit of distance, or 0 without a distance. */
export const getPace = (durationInSeconds: number | null | undefined, distance: number) =>
  durationInSeconds && distance ? durationInSeconds / distance : 0;

interface Log {
  workoutActivity: {completionPct: number | null} | null;
}

/** Average in whole percent. Workouts without details count as completed. */
export function getAverageCompletion(logs: readonly Log[]) {
  if (logs.length === 0) return 0;
  const total = logs.reduce((sum, {workoutActivity}) => sum + (workoutActivity?.completionPct ?? 100), 0);
  return Math.round(total / logs.length);
}

interface Sums {
  sessions: number | null;
  durationInSeconds: number | null;
  distanceInMeters: number | null;
  energyInCalories: number | null;
}

/**
 * The server may return null instead of 0 if there are no logs. Don't use this for partial responses, in which null can
 * mean a missing value.
 */
export const withZeros = <KPIs extends Sums>(KPIs: KPIs): KPIs => ({
  ...KPIs,
  sessions: KPIs.sessions ?? 0,
  durationInSeconds: KPIs.durationInSeconds ?? 0,
  distanceInMeters: KPIs.distanceInMeters ?? 0,
  energyInCalories: KPIs.energyInCalories ?? 0,
});
