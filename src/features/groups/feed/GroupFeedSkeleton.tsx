import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {Stack, YStack} from '@/ui';

import {PostContentSkeleton} from '../post-card';

/** Height of a post without an image. Always reserved at the end of the list to avoid layout shifts. */
const POST_HEIGHT = 168;

interface GroupFeedSkeletonProps {
  /** The first page is loading. */
  loading?: boolean;
  /** The next page is loading. */
  fetchingMore?: boolean;
}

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
