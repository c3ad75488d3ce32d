/** SECONDS for each unit of the distance; 0 where there is none. */
export const getPace = (durationInSeconds: number | null | undefined, distance: number) =>
  durationInSeconds && distance ? durationInSeconds / distance : 0;

interface Log {
  workoutActivity: {completionPct: number | null} | null;
}

/** How much of their workouts the client did, as a whole number. What was logged without details was done. */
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

/** For a whole answer: where there was nothing to add up, the server may give nothing. */
export const withZeros = <KPIs extends Sums>(KPIs: KPIs): KPIs => ({
  ...KPIs,
  sessions: KPIs.sessions ?? 0,
  durationInSeconds: KPIs.durationInSeconds ?? 0,
  distanceInMeters: KPIs.distanceInMeters ?? 0,
  energyInCalories: KPIs.energyInCalories ?? 0,
});
