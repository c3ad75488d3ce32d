import {parseNumberInput} from '@/shared/form';

const MAX_CALORIES = 10_000;
const DEFAULT_GOAL = 2000;

/** Undefined if the input is invalid. Rounded, because the server only accepts whole numbers. */
export function parseCalorieGoal(text: string) {
  const kcal = parseNumberInput(text, {hasThousandths: false}) ?? 0;
  return kcal >= 1 && kcal <= MAX_CALORIES ? Math.round(kcal) : undefined;
}

interface DailyIntake {
  recommendedDailyIntake: number | null;
  dailyIntake: {kcal: number | null} | null;
}

export const getInitialGoal = ({dailyIntake, recommendedDailyIntake}: DailyIntake) =>
  String(Math.round(dailyIntake?.kcal ?? recommendedDailyIntake ?? DEFAULT_GOAL));
