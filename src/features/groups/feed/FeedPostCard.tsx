/*
 * Draws one post of the group feed with its content, action buttons, a preview of its comments and
 * a separator. The card is memoized and hands its post to the callbacks, so a list can pass the
 * same functions to all cards and unchanged cards skip rendering.
 */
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

export const FeedPostCard = memo(function FeedPostCard({
  post,
  clientGroupId,
  isPinned,
  onPress,
  onCommentPress,
  onLongPress,
}: FeedPostCardProps) {
  return (
    // Touch only: a focusable card would contain its own buttons. The comment button also opens the post.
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

/**
 * Decides only whether the line about previous comments appears: a count of 3 shows it, 2 doesn't.
 * The preview itself draws all comments it is given.
 */
const PREVIEWED_COMMENT_COUNT = 2;

/**
 * toReversed returns a copy, which leaves the array from the query untouched and puts the oldest
 * comment on top. Whitespace is collapsed because a comment has a single line, and one without a
 * body is described as media.
 */
function CommentPreview({post: {comments, commentsCount}}: {post: FeedPost}) {
  const {t} = useMobileTranslation({keyPrefix: 'groups'});
  // The count can fail to load on its own.
  if (!commentsCount && !comments?.length) return null;
  return (
    <YStack px="$16" pb="$16" gap="$4">
      {(commentsCount ?? 0) > PREVIEWED_COMMENT_COUNT && (
        <Text variant="subtitle2" fontWeight="$medium">
          {t('view_previous_comments')}
        </Text>
      )}
      {/* Newest first. */}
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
