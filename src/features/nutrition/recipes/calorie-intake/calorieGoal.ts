import {readTypedNumber} from '@/shared/form';

const HIGHEST = 10_000;
const FALLBACK = 2000;

/** The goal that was typed, or nothing if it is none. The server takes whole numbers alone. */
export function readCalorieGoal(text: string) {
  const kcal = readTypedNumber(text, {hasThousandths: false}) ?? 0;
  return kcal >= 1 && kcal <= HIGHEST ? Math.round(kcal) : undefined;
}

interface DailyIntake {
  recommendedDailyIntake: number | null;
  dailyIntake: {kcal: number | null} | null;
}

/** What the form starts with. */
export const getFirstGoal = ({dailyIntake, recommendedDailyIntake}: DailyIntake) =>
  String(Math.round(dailyIntake?.kcal ?? recommendedDailyIntake ?? FALLBACK));
