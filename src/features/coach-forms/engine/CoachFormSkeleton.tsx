/*
 * Spreads three placeholder shapes over the available height while the provider looks for an
 * unfinished form.
 */
import {Skeleton, YStack} from '@/ui';

export const CoachFormSkeleton = () => (
  <YStack f={1} mx="$16" jc="space-between">
    <YStack ai="center">
      <Skeleton size={70} circular />
    </YStack>
    <Skeleton w="100%" h={260} borderRadius="$16" />
    <Skeleton w="100%" h={50} my="$16" borderRadius="$12" />
  </YStack>
);
