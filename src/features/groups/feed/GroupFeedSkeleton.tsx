import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {Stack, YStack} from '@/ui';

import {PostContentSkeleton} from '../post-card';

/** Of one post without a picture. The end of the list keeps it free, so that nothing moves when a page is asked for. */
const POST_HEIGHT = 168;

interface GroupFeedSkeletonProps {
  /** The first page. */
  loading?: boolean;
  /** Another one. */
  fetchingMore?: boolean;
}

/** Stands for the posts that are on their way. */
export function GroupFeedSkeleton({loading = false, fetchingMore = false}: GroupFeedSkeletonProps) {
  const {bottom} = useSafeAreaInsets();
  if (!loading && !fetchingMore) return <Stack height={POST_HEIGHT + bottom} />;
  return (
    <YStack pb={bottom} aria-busy>
      {Array.from({length: loading ? 3 : 1}, (_, index) => {
        const withImage = (index + 1) % 3 === 0;
        return (
          <YStack key={index} height={withImage ? undefined : POST_HEIGHT} jc="space-between">
            <PostContentSkeleton withImage={withImage} />
            <PostSeparator />
          </YStack>
        );
      })}
    </YStack>
  );
}

export const PostSeparator = () => <Stack height={8} bg="$surfaceTertiary" />;
