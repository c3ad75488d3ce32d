/*
 * Compares what was eaten on a day with the client's goals: the calories as text, the nutrients as
 * a bar each. The entries are summed once, and each bar gets its part of the sum with the goal
 * that belongs to it. Goals that are missing, for example while the profile is loading, are shown
 * as 0, so the layout doesn't depend on them.
 */
import type {
  FoodDiaryScreenMeal_FoodDiaryEntryFragment as DiaryEntry,
  FoodDiaryScreenProgress_ProfileFragment as ProfileWithGoals,
} from '@/api/operations/food-diary/FoodDiaryScreen.generated';
import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {Stack, Text, XStack, YStack} from '@/ui';

import {sumEntries} from '../foods/addedFoods';

/* oxlint-disable vexia/no-raw-colors -- the colours of nutrients don't depend on the brand */
const PROTEIN_COLOR = '#4186E2';
const CARBS_COLOR = '#F3B03C';
const FAT_COLOR = '#72BF76';
/* oxlint-enable vexia/no-raw-colors */

interface FoodDiaryScreenProgressProps {
  /** All entries of the day. */
  foodDiary: readonly Pick<DiaryEntry, 'kcal' | 'macros'>[];
  /**
   * Can arrive later than the entries, or not at all.
   */
  profile: ProfileWithGoals | null | undefined;
}

export function FoodDiaryScreenProgress({foodDiary, profile}: FoodDiaryScreenProgressProps) {
  const {t} = useMobileTranslation({keyPrefix: 'food_diary'});
  const total = sumEntries(foodDiary);
  const goals = profile?.foodDiaryGoals;
  return (
    <YStack gap="$16">
      <Text variant="time" maxFontSizeMultiplier={1.3}>
        {formatLocaleNumber(Math.round(total.kcal))}
        <Text
          variant="body2"
          color="$textSecondary"
        >{` ${t('of_x_kcal', {count: Math.round(goals?.kcal ?? 0)})}`}</Text>
      </Text>
      <XStack gap="$16">
        <NutrientBar label={t('protein')} value={total.protein} goal={goals?.proteinGrams} color={PROTEIN_COLOR} />
        <NutrientBar label={t('carbs')} value={total.carbohydrate} goal={goals?.carbGrams} color={CARBS_COLOR} />
        <NutrientBar label={t('fat')} value={total.fat} goal={goals?.fatGrams} color={FAT_COLOR} />
      </XStack>
    </YStack>
  );
}

interface NutrientBarProps {
  label: string;
  /** Grams. */
  value: number;
  goal: number | null | undefined;
  color: string;
}

/**
 * The whole block is one accessible element, so a screen reader gets the label with a text such as
 * "75 / 151 g" instead of separate pieces. The check for a value above zero also keeps out 0 / 0,
 * which is NaN and no valid width.
 */
function NutrientBar({label, value, goal, color}: NutrientBarProps) {
  // Without a goal, any amount above zero fills the bar.
  const percent = value > 0 ? Math.min(value / (goal ?? 0), 1) * 100 : 0;
  // Only the texts are rounded, not the values behind the bar: 75.4 of 150.6 g reads "75 / 151 g"
  // and fills 50.07 percent, given to assistive technology as 50. More than the goal still shows
  // in the text, while the bar stops at 100.
  const amount = formatLocaleNumber(Math.round(value));
  const ofGoal = ` / ${formatLocaleNumber(Math.round(goal ?? 0))} g`;
  return (
    <YStack
      f={1}
      gap="$4"
      accessible
      role="progressbar"
      aria-label={label}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(percent)}
      aria-valuetext={amount + ofGoal}
    >
      <Text variant="subtitle2Bold">{label}</Text>
      <Stack h={6} br="$4" bg="$progressBackground" overflow="hidden">
        {percent > 0 && <Stack h={6} br="$4" w={`${percent}%`} bg={color} />}
      </Stack>
      <Text variant="subtitle2">
        {amount}
        <Text variant="subtitle2" color="$textSecondary">
          {ofGoal}
        </Text>
      </Text>
    </YStack>
  );
}
