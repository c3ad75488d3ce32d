import {useMobileTranslation} from '@/i18n';
import type {IngredientEditorItem} from '@/shared/nutrition';
import {Separator, Text, XStack, YStack} from '@/ui';

import {writeGrams, writeMilligrams} from './amountRules';

/** What is in the chosen amount of a food. */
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
        <NutrientRow label={t('total_fat')} value={writeGrams(nutrients.fat)} />
        <NutrientRow label={t('saturated_fat')} value={writeGrams(nutrients.saturatedFatSum)} secondary />
      </YStack>
      <Separator />
      <NutrientRow label={t('cholesterol')} value={writeMilligrams(nutrients.cholesterol)} />
      <Separator />
      <NutrientRow label={t('sodium')} value={writeMilligrams(nutrients.sodium)} />
      <Separator />
      <YStack gap="$4">
        <NutrientRow label={t('total_carbohydrate')} value={writeGrams(nutrients.carbohydrate)} />
        <NutrientRow label={t('dietary_fiber')} value={writeGrams(nutrients.fiber)} secondary />
        <NutrientRow label={t('sugars')} value={writeGrams(nutrients.sugarsSum)} secondary />
      </YStack>
      <Separator />
      <NutrientRow label={t('protein')} value={writeGrams(nutrients.protein)} />
    </YStack>
  );
}

interface NutrientRowProps {
  label: string;
  value: string;
  secondary?: boolean;
}

function NutrientRow({label, value, secondary = false}: NutrientRowProps) {
  const look = secondary ? ({variant: 'body2', color: '$textSecondary'} as const) : ({variant: 'body1'} as const);
  return (
    <XStack jc="space-between" gap="$16">
      <Text {...look} flexShrink={1}>
        {label}
      </Text>
      <Text {...look}>{value}</Text>
    </XStack>
  );
}
