/*
 * Renders the top of the meal page: the servings field in adding mode, then the meal's name, its
 * times and the client's portion. The field finds its form by name through the surrounding `Form`,
 * so the header must be rendered inside one. Validation and submitting stay with the parent, which
 * passes them in as `servingsRules` and `onServingsSubmit`.
 */
import type {ComponentProps, ReactNode} from 'react';

import type {
  MealDetailsScreen_MealFragment,
  PublishedMealQuery,
} from '@/api/operations/nutrition/MealDetails.generated';
import {useProfile} from '@/core/profile/useProfile';
import {formatLocaleNumber, formatPercent, useMobileTranslation} from '@/i18n';
import {Form, Text, XStack, YStack} from '@/ui';
import {useColors} from '@/ui/theme/VexiaThemeProvider';

import {ClockIcon, CookingIcon, PreparationIcon} from '../../images/mealIcons';
import {PortionChart} from './PortionChart';

interface PlanData {
  /** Both are missing for meals from the recipe book. */
  mealGroup?: PublishedMealQuery['mealGroup'];
  mealPlan?: PublishedMealQuery['mealPlan'];
}

interface MealDetailsScreenHeaderProps extends PlanData {
  meal: Pick<MealDetailsScreen_MealFragment, 'name' | 'prepTime' | 'cookingTime'>;
  /** Adds the field "servings" of the surrounding form. */
  isAddingMode: boolean;
  servingsRules?: ComponentProps<typeof Form.Input>['rules'];
  /** Called when the keyboard's submit button is pressed in that field. */
  onServingsSubmit?: () => void;
}

export function MealDetailsScreenHeader({
  meal,
  mealGroup,
  mealPlan,
  isAddingMode,
  servingsRules,
  onServingsSubmit,
}: MealDetailsScreenHeaderProps) {
  const {t} = useMobileTranslation({keyPrefix: 'food_diary'});
  return (
    <YStack gap="$8">
      {isAddingMode && (
        <YStack gap="$12" pb="$24">
          <Text variant="headline">{t('serving_size')}</Text>
          <Form.Input
            name="servings"
            rules={servingsRules}
            aria-label={t('serving_size')}
            selectTextOnFocus
            width="50%"
            inputMode="decimal"
            endAdornment={t('servings')}
            endAdornmentAsValue
            onSubmitEditing={onServingsSubmit}
          />
        </YStack>
      )}
      <Text variant="title2" accessibilityRole="header">
        {meal.name}
      </Text>
      <XStack ai="center" jc="space-between" flexWrap="wrap" rowGap="$4">
        <Times {...meal} />
        <MealDetailsScreenPortionSize mealGroup={mealGroup} mealPlan={mealPlan} />
      </XStack>
    </YStack>
  );
}

/**
 * Shows separate icons if both times are known, or else a clock with the one that is. A time of 0
 * counts as unknown.
 */
function Times({prepTime, cookingTime}: Pick<MealDetailsScreen_MealFragment, 'prepTime' | 'cookingTime'>) {
  const {textSecondary} = useColors();
  const iconProps = {size: 18, color: textSecondary};
  if (prepTime && cookingTime) {
    return (
      <XStack>
        <Time icon={<PreparationIcon {...iconProps} />} minutes={prepTime} />
        <Time icon={<CookingIcon {...iconProps} />} minutes={cookingTime} />
      </XStack>
    );
  }
  // With a preparation time of 0 and a cooking time of 20, this is 20. It never has to add the
  // two, since the case with both has already returned.
  const total = prepTime || cookingTime;
  // The empty stack keeps its place in the row. Without it, `space-between` would move the portion
  // size to the left edge.
  return total ? <Time icon={<ClockIcon {...iconProps} />} minutes={total} /> : <XStack />;
}

function Time({icon, minutes}: {icon: ReactNode; minutes: number}) {
  const {t} = useMobileTranslation({keyPrefix: 'dynamic_meal_plans.meal_group_overview'});
  return (
    <XStack ai="center" gap="$4" mr="$16">
      {icon}
      <Text variant="body2" color="$textSecondary">
        {formatLocaleNumber(minutes)} {t('minutes')}
      </Text>
    </XStack>
  );
}

/** The client's portion of a meal that is shared with others. */
function MealDetailsScreenPortionSize({mealGroup, mealPlan}: PlanData) {
  const {t} = useMobileTranslation({keyPrefix: 'dynamic_meal_plans.detailed_recipe'});
  const {profileId} = useProfile();
  // A plan can hold portions for several profiles, so the client's own is looked up by id.
  const portion = mealPlan?.portions?.find(one => one.profileId === profileId);
  // The check by type lets a portion of 0 through, which a check for truthiness would hide. For
  // 50, the chart is half filled and the text says 50%. For 33, `PortionChart` draws nothing and
  // the text stands alone.
  if (!mealGroup?.shared || typeof portion?.portionSize !== 'number') return null;
  return (
    <XStack ai="center" gap="$4">
      <Text variant="caption1" color="$textSecondary">
        {t('portion_size')}:
      </Text>
      <PortionChart percent={portion.portionSize} />
      <Text variant="caption1" color="$textSecondary">
        {formatPercent(portion.portionSize)}
      </Text>
    </XStack>
  );
}
