/*
 * Stands in for a post while it loads, repeating the paddings, gaps and avatar row of
 * `GroupPostContent` so that the layout shifts little when the real post replaces it.
 */
import {Skeleton, XStack, YStack} from '@/ui';

/**
 * The image block is opt-in. At a width of 400 it is 250 high.
 */
export const PostContentSkeleton = ({withImage = false}: {withImage?: boolean}) => (
  <YStack pt="$16" gap="$12">
    <XStack px="$16" gap="$12" ai="center">
      <Skeleton circular size={40} />
      <YStack gap="$4">
        <Skeleton width={120} height={16} borderRadius="$4" />
        <Skeleton width={80} height={12} borderRadius="$4" />
      </YStack>
    </XStack>
    {withImage && <Skeleton width="100%" aspectRatio={1.6} />}
    <YStack px="$16" gap="$8">
      <Skeleton width="95%" height={14} borderRadius="$4" />
      <Skeleton width="100%" height={14} borderRadius="$4" />
      <Skeleton width="90%" height={14} borderRadius="$4" />
    </YStack>
  </YStack>
);
