/*
 * Shows a title and a subtitle in a card, with a round picture that overlaps the card's left edge
 * if there is one.
 */
import {StyleSheet} from 'react-native';

import {Image, Stack, Text, XStack, YStack} from '@/ui';

import {CircleWithShadow} from '../PlannedMealCard';

/**
 * The white circle around the picture is 8 larger, which leaves a rim of 4.
 */
const IMAGE_SIZE = 80;
/** How far the image overlaps the card. */
const OVERLAP = 45;

interface ImageBannerProps {
  title: string;
  subtitle: string;
  imagePath?: string | null;
}

/**
 * The circle is 88 wide and covers 45 of the card, so 43 stick out. The left padding of 45 + 12 =
 * 57 keeps the text clear of it. Without a picture the usual padding applies.
 */
export const ImageBanner = ({title, subtitle, imagePath}: ImageBannerProps) => (
  <XStack ai="center" mb="$16">
    {imagePath && (
      <Stack zIndex={1} mr={-OVERLAP}>
        <CircleWithShadow size={IMAGE_SIZE + 8} bg="$white">
          <Image source={imagePath} contentFit="cover" style={styles.picture} />
        </CircleWithShadow>
      </Stack>
    )}
    <YStack
      f={1}
      gap="$4"
      bg="$white"
      br="$8"
      borderWidth={1}
      borderColor="$borderPrimary"
      padding="$16"
      pl={imagePath ? OVERLAP + 12 : '$16'}
    >
      <Text variant="headline" accessibilityRole="header">
        {title}
      </Text>
      <Text color="$textSecondary" numberOfLines={2}>
        {subtitle}
      </Text>
    </YStack>
  </XStack>
);

/**
 * Half the size as the radius makes the square picture round.
 */
const styles = StyleSheet.create({picture: {width: IMAGE_SIZE, height: IMAGE_SIZE, borderRadius: IMAGE_SIZE / 2}});
