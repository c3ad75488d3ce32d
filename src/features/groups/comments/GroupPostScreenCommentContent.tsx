/*
 * Lays out a single comment or reply: avatar, name, time, text, one attachment and the buttons.
 * Both kinds share the component, and `isReply` switches the avatar size, the media width and the
 * reaction type. A long press hands the entry back to the caller. The group's ID comes from the
 * params of `GroupPostScreen`, so the component belongs inside that route.
 */
import {memo} from 'react';

import {ClientGroupMemberStatus} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {WINDOW_HEIGHT, WINDOW_WIDTH} from '@/platform/windowSize';
import {type TimestampOptions, useFormatTimestamp} from '@/shared/formatting';
import {useParams} from '@/shared/navigation';
import {Button, Stack, Text, XStack, YStack} from '@/ui';

import {
  GroupMemberAvatar,
  GroupMemberName,
  GroupPostMentionBody,
  GroupPostSupportedMedia,
  ReactionButton,
} from '../post-card';
import type {CommentReply, PostComment} from './commentLists';

/**
 * These sizes feed both the layout and the media width. A padding or gap changed only in the
 * markup would make the media too wide or too narrow.
 */
const MARGIN = 16;
const GAP = 12;
const AVATAR = 36;
const REPLY_AVATAR = 30;
/** Aligns replies with the text of their comment. */
export const REPLY_INDENT = AVATAR + GAP;

const timestamp: TimestampOptions = {relativeTodayAndYesterday: 'label-time', month: 'short'};

interface GroupPostScreenCommentContentProps<Entry> {
  comment: Entry;
  onCommentSelect: (comment: Entry) => void;
  /** Not available for replies. */
  onReplyCreate?: () => void;
  /** Someone has reported it. */
  isFlagged?: boolean;
  isReply?: boolean;
}

function CommentContent<Entry extends PostComment | CommentReply>({
  comment,
  onCommentSelect,
  onReplyCreate,
  isFlagged = false,
  isReply = false,
}: GroupPostScreenCommentContentProps<Entry>) {
  const {t} = useMobileTranslation({keyPrefix: 'groups'});
  const {clientGroupId} = useParams('GroupPostScreen');
  const {formatTimestamp} = useFormatTimestamp(timestamp);
  const {id, data} = comment;
  // Without `data` the row still renders, but has no avatar, time, text or media.
  const {author, body, createdAt} = data ?? {};
  // Only the first attachment is shown. A missing or empty list leaves this undefined.
  const [attachment] = data?.attachments ?? [];
  const avatarSize = isReply ? REPLY_AVATAR : AVATAR;
  // Calculated from the window instead of measured, so the width is known on the first render. In
  // a window 390 wide, a comment gets 390 - 32 - 36 - 12 = 310, and a reply 390 - 32 - 30 - 12 -
  // 48 = 268.
  const width = WINDOW_WIDTH - 2 * MARGIN - avatarSize - GAP - (isReply ? REPLY_INDENT : 0);
  // Can only be true if there is an author, so the name below is read without another check.
  const isInactive = author?.status === ClientGroupMemberStatus.Inactive;
  return (
    <XStack
      testID={isReply ? 'CommentReply' : 'PostComment'}
      px={MARGIN}
      py="$12"
      gap={GAP}
      // Touch only: a focusable row would contain its own buttons.
      accessible={false}
      tabIndex={-1}
      onLongPress={() => onCommentSelect(comment)}
      {...(isFlagged && {borderWidth: 1, borderColor: '$borderErrorActive'})}
    >
      {author && <GroupMemberAvatar member={author} size={avatarSize} />}
      <YStack f={1} miw={0} gap="$4">
        <XStack gap="$8" ai="center">
          <GroupMemberName
            name={isInactive ? `${author.name ?? ''} • ${t('inactive')}` : author?.name}
            profileId={author?.profileId}
            variant="subtitle2"
            color="$textSecondary"
            fs={1}
          />
          <Text variant="caption1" color="$textSecondary" fs={0}>
            {createdAt && formatTimestamp(createdAt)}
          </Text>
        </XStack>
        {Boolean(body) && <GroupPostMentionBody clientGroupId={clientGroupId} value={body!} variant="subtitle1" />}
        {attachment && (
          <Stack maxHeight={WINDOW_HEIGHT / 2} overflow="hidden" borderRadius="$12">
            <GroupPostSupportedMedia attachment={attachment} width={width} isComment />
          </Stack>
        )}
        <XStack gap="$8" ai="center" pt="$4">
          <ReactionButton id={id} reactions={data?.reactions} postType={isReply ? 'reply' : 'comment'} />
          {onReplyCreate && (
            <Button
              colorVariant="ghost"
              size="sm"
              startComponent={<Button.Text color="$textSecondary">{t('reply')}</Button.Text>}
              onPress={onReplyCreate}
            />
          )}
        </XStack>
      </YStack>
    </XStack>
  );
}

/**
 * `memo` loses the type parameter, and the cast restores it, so `onCommentSelect` receives the
 * same type as `comment`. Props are compared shallowly: a callback recreated on each render would
 * make every row render again.
 */
export const GroupPostScreenCommentContent = memo(CommentContent) as typeof CommentContent;
