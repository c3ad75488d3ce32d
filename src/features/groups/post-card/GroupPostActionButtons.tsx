/*
 * Renders the row below a post, with the reaction toggle and a comment button that carries the
 * number of comments. A press on the comment button goes to the optional callback, so the button
 * stays visible but does nothing where no callback is passed.
 */
import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {Button, XStack} from '@/ui';

import {ReactionButton} from './ReactionButton';
import type {ReactionSummary} from './reactions';

interface GroupPostActionButtonsProps {
  post: {id: string; commentsCount: number | null; data: {reactions: readonly ReactionSummary[] | null} | null};
  onCommentButtonPress?: () => void;
}

export function GroupPostActionButtons({post, onCommentButtonPress}: GroupPostActionButtonsProps) {
  const {t} = useMobileTranslation({keyPrefix: 'groups'});
  const {id, data} = post;
  // An unknown count is treated like zero: the button then shows no number, and its label offers
  // to add a comment.
  const commentsCount = post.commentsCount ?? 0;
  return (
    <XStack gap="$8" px="$16" py="$12">
      <ReactionButton id={id} reactions={data?.reactions} postType="post" />
      <Button
        testID="CommentButton"
        colorVariant="secondary"
        size="sm"
        minHeight={32}
        hitSlop={10}
        aria-label={commentsCount > 0 ? t('comments', {count: commentsCount}) : t('add_comment')}
        text={commentsCount > 0 ? formatLocaleNumber(commentsCount) : undefined}
        endComponent={<Button.Icon name="ChatIcon" size="$20" />}
        onPress={() => onCommentButtonPress?.()}
      />
    </XStack>
  );
}
