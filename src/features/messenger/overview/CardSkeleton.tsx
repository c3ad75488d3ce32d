/*
 * Placeholder with the layout of a chat card: an avatar block beside two lines of text.
 */
import {Skeleton, XStack, YStack} from '@/ui';

export const CardSkeleton = () => (
  <XStack h={73} ai="center" gap="$12" px="$16">
    <Skeleton size={48} borderRadius="$12" />
    <YStack f={1} gap="$4">
      <Skeleton.Text variant="subtitle1Bold" width="40%" />
      <Skeleton.Text variant="subtitle2" width="70%" />
    </YStack>
  </XStack>
);
