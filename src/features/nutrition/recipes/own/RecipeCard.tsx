import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {ImageCard, Skeleton, XStack, YStack} from '@/ui';

import {RecipeImagePlaceholder} from '../../pictures/RecipeImagePlaceholder';

interface RecipeCardProps {
  title: string;
  kcal?: number | null;
  /** Its address. */
  imageSource?: string | null;
  /** For cards that share a row. */
  flexHorizontal?: number;
  onPress: () => void;
}

/** One of the client's own recipes. */
export function RecipeCard({title, kcal, imageSource, flexHorizontal, onPress}: RecipeCardProps) {
  const {t} = useMobileTranslation({keyPrefix: 'units'});
  return (
    <ImageCard
      size="md"
      flexHorizontal={flexHorizontal}
      title={title}
      // A blank keeps the line's height.
      subtitleRight={kcal ? `${formatLocaleNumber(Math.round(kcal))} ${t('kcal')}` : ' '}
      imageSource={imageSource ?? RecipeImagePlaceholder}
      onPress={onPress}
    />
  );
}

/** Stands for a card that is still loading. */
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
