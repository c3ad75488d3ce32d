import {parseNumberInput} from '@/shared/form';

const MAX_CALORIES = 10_000;
const FALLBACK = 2000;

/** The goal that was typed, or nothing if it is none. The server takes whole numbers alone. */
export function readCalorieGoal(text: string) {
  const kcal = parseNumberInput(text, {hasThousandths: false}) ?? 0;
  return kcal >= 1 && kcal <= MAX_CALORIES ? Math.round(kcal) : undefined;
}

interface DailyIntake {
  recommendedDailyIntake: number | null;
  dailyIntake: {kcal: number | null} | null;
}

/** What the form starts with. */
export const getFirstGoal = ({dailyIntake, recommendedDailyIntake}: DailyIntake) =>
  String(Math.round(dailyIntake?.kcal ?? recommendedDailyIntake ?? FALLBACK));
