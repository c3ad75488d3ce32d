/*
 * Displays a recipe as an image card with its title and calories, along with a matching skeleton
 * for loading. A missing image is replaced by a placeholder.
 */
import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {ImageCard, Skeleton, XStack, YStack} from '@/ui';

import {RecipeImagePlaceholder} from '../../images/RecipeImagePlaceholder';

interface RecipeCardProps {
  title: string;
  /**
   * Null and 0 are treated alike: no calories are displayed. A value such as 240.4 is rounded to
   * 240.
   */
  kcal?: number | null;
  /** The image's URL. */
  imageSource?: string | null;
  /** Flex share of the row. */
  flexHorizontal?: number;
  onPress: () => void;
}

export function RecipeCard({title, kcal, imageSource, flexHorizontal, onPress}: RecipeCardProps) {
  const {t} = useMobileTranslation({keyPrefix: 'units'});
  return (
    <ImageCard
      size="md"
      flexHorizontal={flexHorizontal}
      title={title}
      // A space keeps the line's height.
      subtitleRight={kcal ? `${formatLocaleNumber(Math.round(kcal))} ${t('kcal')}` : ' '}
      imageSource={imageSource ?? RecipeImagePlaceholder}
      onPress={onPress}
    />
  );
}

// Attached to the card, so that users of the card have its placeholder at hand. The image's height
// is fixed here and has to be kept close to the card's by hand.
RecipeCard.Skeleton = () => (
  <YStack f={1} gap="$8">
    <Skeleton width="100%" height={140} borderRadius="$16" />
    <Skeleton.Text width="50%" />
    <XStack jc="space-between">
      <Skeleton.Text width={50} variant="body2" />
      <Skeleton.Text width={50} variant="body2" />
    </XStack>
  </YStack>
);
