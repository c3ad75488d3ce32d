import {memo} from 'react';

import {useMobileTranslation} from '@/i18n';
import {toPlainText} from '@/shared/mentions';
import {Stack, Text, YStack} from '@/ui';

import {GroupPostActionButtons, GroupPostContent} from '../post-card';
import type {FeedPost} from './feedLists';
import {PostSeparator} from './GroupFeedSkeleton';

interface FeedPostCardProps {
  post: FeedPost;
  clientGroupId: string;
  isPinned: boolean;
  onPress: (post: FeedPost) => void;
  onCommentPress: (post: FeedPost) => void;
  onLongPress: (post: FeedPost) => void;
}

/** A post of the feed, with a look at its latest comments. */
export const FeedPostCard = memo(function FeedPostCard({
  post,
  clientGroupId,
  isPinned,
  onPress,
  onCommentPress,
  onLongPress,
}: FeedPostCardProps) {
  return (
    // For fingers alone, or its buttons would stand in a control. The one for comments opens the post too.
    <Stack
      testID="GroupPost"
      accessible={false}
      tabIndex={-1}
      onPress={() => onPress(post)}
      onLongPress={() => onLongPress(post)}
    >
      <GroupPostContent post={post} clientGroupId={clientGroupId} isPinned={isPinned} />
      <GroupPostActionButtons post={post} onCommentButtonPress={() => onCommentPress(post)} />
      <CommentPreview post={post} />
      <PostSeparator />
    </Stack>
  );
});

/** How many comments the preview holds. */
const PREVIEWED = 2;

function CommentPreview({post: {comments, commentsCount}}: {post: FeedPost}) {
  const {t} = useMobileTranslation({keyPrefix: 'groups'});
  // The count may have failed alone.
  if (!commentsCount && !comments?.length) return null;
  return (
    <YStack px="$16" pb="$16" gap="$4">
      {(commentsCount ?? 0) > PREVIEWED && (
        <Text variant="subtitle2" fontWeight="$medium">
          {t('view_previous_comments')}
        </Text>
      )}
      {/* They come newest first. */}
      {comments?.toReversed().map(({id, data}) => (
        <Text key={id} variant="subtitle2" numberOfLines={1}>
          <Text variant="subtitle2" fontWeight="$medium">
            {data?.author?.name}
          </Text>{' '}
          {data?.body ? toPlainText(data.body).replace(/\s+/g, ' ') : t('posted_media_content')}
        </Text>
      ))}
    </YStack>
  );
}
