/*
 * Shows one comment with its replies indented below it. The replies are queried only once
 * `Replies` mounts: when the screen asks for it, after a press on the button, or when their number
 * is unknown. Until then a button with the count takes their place. `Replies` then puts either
 * skeletons or a button for earlier replies above the loaded ones.
 */
import {memo, useState} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useMobileTranslation} from '@/i18n';
import {Button, Stack} from '@/ui';

import {type CommentReply, type PostComment, REPLIES_DEFAULT_LIMIT} from './commentLists';
import {GroupPostCommentSkeletonGroup} from './GroupPostCommentSkeleton';
import {GroupPostScreenCommentContent, REPLY_INDENT} from './GroupPostScreenCommentContent';
import {useCommentReplies} from './useCommentReplies';

interface GroupPostScreenCommentProps {
  comment: PostComment;
  isFlagged: boolean;
  /** Initially expands the replies. */
  showReplies: boolean;
  /** Called on a long press on the comment or one of its replies. */
  onCommentSelect: (comment: PostComment, reply?: CommentReply) => void;
  onReplyCreate: (comment: PostComment) => void;
}

export const GroupPostScreenComment = memo(function GroupPostScreenComment({
  comment,
  isFlagged,
  showReplies,
  onCommentSelect,
  onReplyCreate,
}: GroupPostScreenCommentProps) {
  // Kept apart from `showReplies`, so replies the user has expanded stay open if that prop turns
  // false.
  const [isExpanded, setIsExpanded] = useState(false);
  // Adds the parent comment, because a reply alone doesn't tell the screen where it belongs.
  const selectReply = useLatestCallback((reply: CommentReply) => onCommentSelect(comment, reply));
  const reply = useLatestCallback(() => onReplyCreate(comment));
  const {repliesCount} = comment;
  return (
    <>
      <GroupPostScreenCommentContent
        comment={comment}
        isFlagged={isFlagged}
        onCommentSelect={onCommentSelect}
        onReplyCreate={reply}
      />
      <Stack pl={REPLY_INDENT}>
        {/* If the count failed to load, load the replies to find out. */}
        {showReplies || isExpanded || repliesCount === null ? (
          <Replies commentId={comment.id} repliesCount={repliesCount} onSelect={selectReply} />
        ) : (
          <PreviousRepliesButton count={repliesCount} onPress={() => setIsExpanded(true)} />
        )}
      </Stack>
    </>
  );
});

interface RepliesProps {
  commentId: string;
  repliesCount: number | null;
  onSelect: (reply: CommentReply) => void;
}

function Replies({commentId, repliesCount, onSelect}: RepliesProps) {
  const {replies, isLoading, hasMore, loadMore} = useCommentReplies(commentId);
  // With a count of 10 and 4 loaded replies, 6 remain. A count that lags behind the list, such as
  // 3 with 4 loaded, gives 0 instead of -1.
  const previousCount = repliesCount === null ? null : Math.max(0, repliesCount - replies.length);
  // With an unknown count, the button needs at least one full page of 4 replies. With a known
  // count, it also stays after a failed first load, and pressing it tries again.
  const mayHavePrevious = hasMore && (previousCount !== null || replies.length >= REPLIES_DEFAULT_LIMIT);
  return (
    <>
      {isLoading ? (
        <GroupPostCommentSkeletonGroup amount={Math.min(REPLIES_DEFAULT_LIMIT, previousCount ?? 0)} />
      ) : (
        mayHavePrevious && <PreviousRepliesButton count={previousCount} onPress={loadMore} />
      )}
      {replies.map(reply => (
        <GroupPostScreenCommentContent key={reply.id} comment={reply} isReply onCommentSelect={onSelect} />
      ))}
    </>
  );
}

function PreviousRepliesButton({count, onPress}: {count: number | null; onPress: () => void}) {
  const {t} = useMobileTranslation({keyPrefix: 'groups'});
  // Zero hides the button, while null still shows it with a label that has no number.
  if (count === 0) return null;
  return (
    <Button
      colorVariant="ghost"
      size="sm"
      alignSelf="flex-start"
      ml="$4"
      my="$4"
      onPress={onPress}
      text={count === null ? t('show_older_comments') : t('view_x_previous_replies', {count})}
    />
  );
}
