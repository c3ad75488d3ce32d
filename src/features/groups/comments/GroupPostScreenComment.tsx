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
  /** Opens the replies at once. */
  showReplies: boolean;
  /** After a long press on the comment, or on one of its replies. */
  onCommentSelect: (comment: PostComment, reply?: CommentReply) => void;
  onReplyCreate: (comment: PostComment) => void;
}

/** A comment with its replies. */
export const GroupPostScreenComment = memo(function GroupPostScreenComment({
  comment,
  isFlagged,
  showReplies,
  onCommentSelect,
  onReplyCreate,
}: GroupPostScreenCommentProps) {
  const [isOpened, setIsOpened] = useState(false);
  const selectReply = useLatestCallback((reply: CommentReply) => onCommentSelect(comment, reply));
  const answer = useLatestCallback(() => onReplyCreate(comment));
  const repliesCount = comment.repliesCount ?? 0;
  return (
    <>
      <GroupPostScreenCommentContent
        comment={comment}
        isFlagged={isFlagged}
        onCommentSelect={onCommentSelect}
        onReplyCreate={answer}
      />
      <Stack pl={REPLY_INDENT}>
        {showReplies || isOpened ? (
          <Replies commentId={comment.id} repliesCount={repliesCount} onSelect={selectReply} />
        ) : (
          <PreviousRepliesButton count={repliesCount} onPress={() => setIsOpened(true)} />
        )}
      </Stack>
    </>
  );
});

interface RepliesProps {
  commentId: string;
  repliesCount: number;
  onSelect: (reply: CommentReply) => void;
}

function Replies({commentId, repliesCount, onSelect}: RepliesProps) {
  const {replies, isLoading, hasMore, loadMore} = useCommentReplies(commentId);
  const previousCount = Math.max(0, repliesCount - replies.length);
  return (
    <>
      {isLoading ? (
        <GroupPostCommentSkeletonGroup amount={Math.min(REPLIES_DEFAULT_LIMIT, previousCount)} />
      ) : (
        hasMore && <PreviousRepliesButton count={previousCount} onPress={loadMore} />
      )}
      {replies.map(reply => (
        <GroupPostScreenCommentContent key={reply.id} comment={reply} isReply onCommentSelect={onSelect} />
      ))}
    </>
  );
}

function PreviousRepliesButton({count, onPress}: {count: number; onPress: () => void}) {
  const {t} = useMobileTranslation({keyPrefix: 'groups'});
  if (count === 0) return null;
  return (
    <Button
      colorVariant="ghost"
      size="sm"
      alignSelf="flex-start"
      ml="$4"
      my="$4"
      onPress={onPress}
      text={t('view_x_previous_replies', {count})}
    />
  );
}
