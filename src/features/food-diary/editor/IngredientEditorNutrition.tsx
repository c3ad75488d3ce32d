/*
 * Renders the nutrition table of one item as rows of label and value, split into groups by
 * separators. Energy goes straight to `NutrientRow` as a rounded count, while nutrients pass
 * through `Nutrient`, which turns grams into text first. Nothing is scaled here, so the item must
 * already hold the values for the amount being shown.
 */
import {useMobileTranslation} from '@/i18n';
import type {IngredientEditorItem} from '@/shared/nutrition';
import {Separator, Text, XStack, YStack} from '@/ui';

import {formatGrams, formatMilligrams} from './amountRules';

export function IngredientEditorNutrition({item: {kcal, nutrients}}: {item: IngredientEditorItem}) {
  const {t} = useMobileTranslation({keyPrefix: 'food_diary'});
  return (
    <YStack gap="$12">
      <Text variant="headline" accessibilityRole="header">
        {t('nutritional_information')}
      </Text>
      <NutrientRow label={t('calories')} value={t('kcal', {count: Math.round(kcal)})} />
      <Separator />
      <YStack gap="$4">
        <Nutrient label={t('total_fat')} value={nutrients.fat} />
        <Nutrient label={t('saturated_fat')} value={nutrients.saturatedFatSum} secondary />
      </YStack>
      <Separator />
      <Nutrient label={t('cholesterol')} value={nutrients.cholesterol} showInMg />
      <Separator />
      <Nutrient label={t('sodium')} value={nutrients.sodium} showInMg />
      <Separator />
      <YStack gap="$4">
        <Nutrient label={t('total_carbohydrate')} value={nutrients.carbohydrate} />
        <Nutrient label={t('dietary_fiber')} value={nutrients.fiber} secondary />
        <Nutrient label={t('sugars')} value={nutrients.sugarsSum} secondary />
      </YStack>
      <Separator />
      <Nutrient label={t('protein')} value={nutrients.protein} />
    </YStack>
  );
}

/**
 * An unknown nutrient is passed as undefined and shows as "-", which keeps it apart from a known
 * 0.
 */
interface NutrientProps {
  label: string;
  /** Grams. */
  value: number | undefined;
  secondary?: boolean;
  /**
   * Changes the display only. The value is still in grams, so 0.12 shows as "120 mg".
   */
  showInMg?: boolean;
}

const Nutrient = ({value, showInMg = false, ...row}: NutrientProps) => (
  <NutrientRow {...row} value={showInMg ? formatMilligrams(value) : formatGrams(value)} />
);

interface NutrientRowProps extends Pick<NutrientProps, 'label' | 'secondary'> {
  value: string;
}

function NutrientRow({label, value, secondary = false}: NutrientRowProps) {
  // `as const` keeps the variant and color as literal types, which would otherwise widen to
  // `string`.
  const textProps = secondary ? ({variant: 'body2', color: '$textSecondary'} as const) : ({variant: 'body1'} as const);
  return (
    <XStack jc="space-between" gap="$16">
      <Text {...textProps} flexShrink={1}>
        {label}
      </Text>
      <Text {...textProps}>{value}</Text>
    </XStack>
  );
}
