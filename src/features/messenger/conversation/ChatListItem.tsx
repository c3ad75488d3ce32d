/*
 * Picks the bubble or card for one event of the chat and puts the time, the author and, for
 * coaches, the read time around it. Messages go through MessageItem, which chooses by message type
 * and linked object, and other events become activity cards. The row is memoized and gets its
 * callbacks from the list, while the side of the viewer comes from the conversation context.
 */
import {memo} from 'react';

import {MessageType} from '@/api/schemaTypes.generated';
import {useMessengerTranslation} from '@/i18n';
import {ErrorBoundary} from '@/shared/errors';
import type {useFormatTimestamp} from '@/shared/formatting';
import {Text, YStack} from '@/ui';

import {ChatListItemMessage} from '../bubble/ChatListItemMessage';
import {ChatListItemActivity} from '../cards/ChatListItemActivity';
import {ChatListItemActivityBundle} from '../cards/ChatListItemActivityBundle';
import {ChatListItemLessonLink} from '../cards/ChatListItemLessonLink';
import {ChatListItemNewOffer} from '../cards/ChatListItemNewOffer';
import {ChatListItemTinyHabit} from '../cards/ChatListItemTinyHabit';
import {isMessage} from '../model/chatEvents';
import type {ChatEvent, MessageBubbleProps} from '../model/chatItem.types';
import {useConversation} from '../model/ConversationContext';
import {getItemTiming} from './itemTiming';

interface ChatListItemProps {
  item: ChatEvent;
  /** The previous event in time. */
  nextItem: ChatEvent | undefined;
  isLatest: boolean;
  /** Always shows the time. */
  isSelected: boolean;
  /** Shows coaches when the client has read the message. */
  showReadAt: boolean;
  /** Passed as a prop so that only the list subscribes to language changes. */
  formatTimestamp: ReturnType<typeof useFormatTimestamp>['formatTimestamp'];
  toggleSelected: (messageId: string) => void;
  onTrackingActivityLogPress: (event: ChatEvent) => void;
}

/**
 * Memoized, so selecting a message concerns two rows at most: the one that loses isSelected and
 * the one that gains it. New functions or objects passed on every render would undo this.
 */
export const ChatListItem = memo(function ChatListItem({
  item,
  nextItem,
  isLatest,
  isSelected,
  showReadAt,
  formatTimestamp,
  toggleSelected,
  onTrackingActivityLogPress,
}: ChatListItemProps) {
  const {t} = useMessengerTranslation();
  // Worked out from this event and the older one, which is undefined for the oldest row. That row
  // is computed again when another page arrives.
  const {hasHeader, isClose} = getItemTiming(item, nextItem);
  const authorName = isMessage(item) && item.createdByName;
  const readAt = showReadAt && isMessage(item) && item.readAt;
  // The boundary is inside the row, so it catches errors of a bubble or card, but not those thrown
  // by ChatListItem itself.
  return (
    <YStack mt={isClose ? '$4' : '$12'}>
      <ErrorBoundary tags={{module: 'ChatListItem'}}>
        {(hasHeader || isSelected) && item.createdAt && (
          <Note text={`${formatTimestamp(item.createdAt)}${authorName ? ` - ${authorName}` : ''}`} />
        )}
        {isMessage(item) ? (
          <MessageItem message={item} isLatestMessage={isLatest} toggleSelected={toggleSelected} />
        ) : item.__typename === 'TrackingActivityLog' ? (
          <ChatListItemActivity activityLog={item} onPress={onTrackingActivityLogPress} />
        ) : (
          <ChatListItemActivityBundle bundle={item} onPress={onTrackingActivityLogPress} />
        )}
        {readAt && <Note text={`${t('conversation.read')}: ${formatTimestamp(readAt)}`} />}
      </ErrorBoundary>
    </YStack>
  );
});

const Note = ({text}: {text: string}) => (
  <Text variant="caption1" color="$textSecondary" ta="center" px="$16" pb="$4">
    {text}
  </Text>
);

function MessageItem({message, isLatestMessage, toggleSelected}: Omit<MessageBubbleProps, 'isOwn'>) {
  const {isCoach} = useConversation();
  const {type, linkedObject} = message;
  // A missing isFromCoach counts as the client's. Without Boolean, false === null would show a
  // client's own message as the coach's.
  const item = {message, isOwn: isCoach === Boolean(message.isFromCoach)};
  if (type === MessageType.TinyHabit) return <ChatListItemTinyHabit {...item} />;
  // Needs the lesson itself: a lesson link without one falls through to the plain bubble at the
  // end. A text goes in a bubble under the card, which gets no toggleSelected.
  if (type === MessageType.LessonLink && linkedObject?.__typename === 'ClientLesson') {
    return (
      <YStack gap={1}>
        <ChatListItemLessonLink {...item} lesson={linkedObject} />
        {Boolean(message.body) && <ChatListItemMessage {...item} isLatestMessage={isLatestMessage} />}
      </YStack>
    );
  }
  if (type === MessageType.NewOffer && linkedObject?.__typename === 'WebLink') {
    return <ChatListItemNewOffer {...item} offer={linkedObject} />;
  }
  return <ChatListItemMessage {...item} isLatestMessage={isLatestMessage} toggleSelected={toggleSelected} />;
}
