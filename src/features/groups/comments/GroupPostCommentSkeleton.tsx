/*
 * Draws a placeholder in the shape of a comment, with a round avatar, a header line, a text line
 * and a row of buttons, and repeats it `amount` times.
 */
import {Skeleton, XStack, YStack} from '@/ui';

export const GroupPostScreenCommentSkeleton = () => (
  <XStack px="$16" py="$12" gap="$12">
    <Skeleton circular size={36} />
    <YStack f={1} gap="$8">
      <XStack gap="$8">
        <Skeleton width={96} height={14} borderRadius="$4" />
        <Skeleton width={64} height={14} borderRadius="$4" />
      </XStack>
      <Skeleton width="100%" height={14} borderRadius="$4" />
      <XStack gap="$8" ai="center">
        <Skeleton width={44} height={28} borderRadius="$8" />
        <Skeleton width={48} height={14} borderRadius="$4" />
      </XStack>
    </YStack>
  </XStack>
);

/**
 * The index is enough as a key, because the rows are identical and hold no state. An amount of 0
 * renders nothing.
 */
export const GroupPostCommentSkeletonGroup = ({amount}: {amount: number}) =>
  Array.from({length: amount}, (_, index) => <GroupPostScreenCommentSkeleton key={index} />);
