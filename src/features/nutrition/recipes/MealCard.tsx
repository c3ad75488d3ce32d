/*
 * Turns a meal into an image card with its name, picture, total time and, if allowed, calories.
 * The card is memoized with `isDeepEqual` in place of React's shallow comparison of props.
 */
import {memo} from 'react';

import type {MealCard_MealFragment} from '@/api/operations/nutrition/MealCard.generated';
import {useProfileSettings} from '@/core/profile/useProfile';
import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {ImageCard} from '@/ui';
import type {ImageCardSize} from '@/ui/rows/imageCardSizes';
import {isDeepEqual} from '@/ui/rows/isDeepEqual';

export interface MealCardProps {
  meal: MealCard_MealFragment;
  onPress: (mealId: string) => void;
  /**
   * Rounded for display. Without a value, or with 0, the card shows no calories.
   */
  kcal?: number;
  size?: ImageCardSize;
  /** Flex share of the row. */
  flexHorizontal?: number;
}

/** Hides the calories if the client's settings say so. */
export const MealCard = memo(function MealCard({meal, onPress, kcal, size, flexHorizontal}: MealCardProps) {
  const {t} = useMobileTranslation({keyPrefix: 'units'});
  const {hideKcalIntakeAndMacros} = useProfileSettings().profileSettings;
  // A missing time counts as 0, so 10 minutes of preparation alone show as 10. If the sum is 0,
  // the subtitle is left out.
  const minutes = (meal.prepTime ?? 0) + (meal.cookingTime ?? 0);
  return (
    <ImageCard
      size={size}
      flexHorizontal={flexHorizontal}
      title={meal.name ?? ''}
      imageSource={meal.image?.thumbnailPath}
      subtitle={minutes > 0 ? `${minutes} ${t('min')}` : undefined}
      subtitleRight={
        kcal && !hideKcalIntakeAndMacros ? `${formatLocaleNumber(Math.round(kcal))} ${t('kcal')}` : undefined
      }
      onPress={() => onPress(meal.id)}
    />
  );
}, isDeepEqual);
