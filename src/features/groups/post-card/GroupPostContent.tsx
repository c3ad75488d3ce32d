/*
 * Lays out a post as an author line, its first attachment and its text. All three come from the
 * nullable `data`, and each is left out on its own when its value is missing, so a post without
 * data is just an empty padded column. The author line works out its own label and time, while the
 * attachment is handed to the media component inside a box of limited height.
 */
import {memo} from 'react';

import type {GroupPostContentFragment, GroupPostDataFragment} from '@/api/operations/groups/GroupPost.generated';
import {ClientGroupMemberStatus, ClientGroupRole, FileKind} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {WINDOW_WIDTH} from '@/platform/windowSize';
import {type TimestampOptions, useFormatTimestamp} from '@/shared/formatting';
import {Badge, Stack, Text, XStack, YStack} from '@/ui';

import {GroupMemberAvatar, GroupMemberName} from './GroupMember';
import {GroupPostSupportedMedia, POST_MEDIA_MAX_HEIGHT} from './GroupPostMedia';
import {GroupPostMentionBody} from './GroupPostMentionBody';

interface GroupPostContentProps {
  post: GroupPostContentFragment;
  clientGroupId: string;
  isPinned?: boolean;
  /** Someone has reported it. */
  isFlagged?: boolean;
}

/**
 * The memo compares props by identity, so a parent has to pass the same `post` object for an
 * unchanged post. A fresh copy with equal fields renders again.
 */
export const GroupPostContent = memo(function GroupPostContent({
  post: {id, data},
  clientGroupId,
  isPinned = false,
  isFlagged = false,
}: GroupPostContentProps) {
  // Only the first attachment is shown. A missing or empty list leaves this undefined, which the
  // checks below allow for.
  const [attachment] = data?.attachments ?? [];
  // For documents the column is reversed, so the text stands above the file chip. Other media
  // stand above the text.
  const isDocument = attachment?.kind === FileKind.Application;
  return (
    <YStack pt="$16" gap="$12" {...(isFlagged && {pb: '$12', borderWidth: 1, borderColor: '$borderErrorActive'})}>
      {data?.author && <Author author={data.author} createdAt={data.createdAt} isPinned={isPinned} />}
      <YStack gap="$12" flexDirection={isDocument ? 'column-reverse' : 'column'}>
        {attachment && (
          <Stack maxHeight={POST_MEDIA_MAX_HEIGHT} overflow="hidden">
            {/* List rows are recycled. The key stops a playing video when the row shows another post. */}
            <GroupPostSupportedMedia key={id} attachment={attachment} width={WINDOW_WIDTH} />
          </Stack>
        )}
        {Boolean(data?.body) && (
          <GroupPostMentionBody clientGroupId={clientGroupId} value={data!.body!} variant="subtitle1" px="$16" />
        )}
      </YStack>
    </YStack>
  );
});

const timestamp: TimestampOptions = {relativeTodayAndYesterday: 'label-time', month: 'short'};

interface AuthorProps extends Pick<GroupPostDataFragment, 'createdAt'> {
  author: NonNullable<GroupPostDataFragment['author']>;
  isPinned: boolean;
}

function Author({author, createdAt, isPinned}: AuthorProps) {
  const {t} = useMobileTranslation({keyPrefix: 'groups'});
  const {formatTimestamp} = useFormatTimestamp(timestamp);
  const {role, status, name, profileId} = author;
  const isInactive = status === ClientGroupMemberStatus.Inactive;
  // The admin role wins, so an inactive admin is labelled as admin. An active member who isn't an
  // admin gets `false`, which also drops the bullet before the time.
  const label = role === ClientGroupRole.Admin ? t('admin') : isInactive && t('inactive');
  return (
    <XStack px="$16" gap="$12" ai="center">
      <GroupMemberAvatar member={author} />
      <YStack f={1} miw={0}>
        <GroupMemberName name={name} profileId={profileId} />
        <Text variant="caption1" color="$textSecondary">
          {label && `${label} • `}
          {createdAt && formatTimestamp(createdAt)}
        </Text>
      </YStack>
      {isPinned && <Badge size="large" edge="rounded" value={t('pinned')} />}
    </XStack>
  );
}
