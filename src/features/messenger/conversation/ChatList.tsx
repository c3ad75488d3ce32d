/*
 * Renders the events of a conversation, newest first, in an inverted FlatList, so that offset 0 is
 * the bottom of the chat and reaching the list's end loads an older page. Scrolling reports
 * whether the user is near that bottom. That flag decides here whether a new event is scrolled to,
 * and ReadMarker uses it to decide whether new messages count as read. An empty list isn't
 * inverted, so what belongs at the bottom moves from header to footer.
 */
import {useNavigation} from '@react-navigation/native';
import {type Ref, useCallback, useLayoutEffect, useState} from 'react';
import {FlatList, type ListRenderItemInfo} from 'react-native';

import {TrackingActivityLogByDate} from '@/api/schemaTypes.generated';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useMessengerTranslation} from '@/i18n';
import {IS_MOBILE} from '@/platform/target';
import {type TimestampOptions, useFormatTimestamp} from '@/shared/formatting';
import {getDayInterval} from '@/shared/periods';
import {NextPageRow} from '@/shared/screen';
import {Alert, Stack, Text, YStack} from '@/ui';

import {ChatListPendingLessonAlerts} from '../coach/ChatListPendingLessonAlerts';
import {isMessage} from '../model/chatEvents';
import type {ChatEvent} from '../model/chatItem.types';
import {type ClientProfile, useConversation} from '../model/ConversationContext';
import {ChatListItem} from './ChatListItem';
import {ReadMarker} from './ReadMarker';
import {SendingMessage} from './SendingMessage';
import type {useChatEvents} from './useChatEvents';

export type ChatListRef = FlatList<ChatEvent>;

/**
 * Takes over the result of useChatEvents without four members. The events are declared again as a
 * plain array, and refetch comes from the conversation context instead.
 */
interface ChatListProps extends Omit<
  ReturnType<typeof useChatEvents>,
  'query' | 'events' | 'refetch' | 'filterVideos'
> {
  ref: Ref<ChatListRef>;
  events: ChatEvent[];
  profile: ClientProfile;
  /**
   * While true, ReadMarker isn't mounted, so an incoming message doesn't mark the conversation as
   * read again.
   */
  isMarkedUnread: boolean;
}

const timestamp: TimestampOptions = {month: 'short', relativeTodayAndYesterday: 'label-time'};

/** Space for the "Reset Filters" button. */
const FILTER_BUTTON_SPACE = 48;

export function ChatList({
  ref,
  events,
  profile,
  isMarkedUnread,
  responseCount,
  isVideoFilterActive,
  isAtBottom,
  updateIsAtBottom,
  loadMore,
  isLoadingMore,
  hasFailed,
  tryAgain,
}: ChatListProps) {
  const {t} = useMessengerTranslation();
  const {formatTimestamp} = useFormatTimestamp(timestamp);
  const {isCoach, isReadOnly, refetch, scrollToNewest} = useConversation();
  const [selectedMessageId, setSelectedMessageId] = useState<string>();
  const [isRefreshing, setIsRefreshing] = useState(false);
  const openActivities = useOpenActivities();

  const newestId = events[0]?.id;
  const scrollToNewMessage = useLatestCallback(() => {
    // Native lists scroll by themselves (`maintainVisibleContentPosition`).
    if (!IS_MOBILE && isAtBottom) scrollToNewest();
  });
  // Runs on mount and when the newest event changes. An older page is added at the other end, so
  // it leaves this id alone and doesn't scroll. isAtBottom isn't a dependency, as reaching the
  // bottom is no reason to scroll.
  useLayoutEffect(scrollToNewMessage, [scrollToNewMessage, newestId]);

  // Tapping the selected message again clears the selection. The updater form needs no
  // dependencies, so the function stays the same and doesn't re-render the memoized rows.
  const toggleSelected = useCallback(
    (messageId: string) => setSelectedMessageId(current => (current === messageId ? undefined : messageId)),
    [],
  );
  const refresh = async () => {
    setIsRefreshing(true);
    await refetch();
    setIsRefreshing(false);
  };

  // Events run from newest to oldest, so this finds the latest message of the coach that has been
  // read. With messages 9 (unread), 8 and 7 (both read), it is 8 that gets the read time. For
  // clients the value is false, which matches no id.
  const lastReadId = isCoach && events.find(event => isMessage(event) && event.isFromCoach && event.readAt)?.id;
  const renderItem = ({item, index}: ListRenderItemInfo<ChatEvent>) => (
    <ChatListItem
      item={item}
      nextItem={events[index + 1]}
      isLatest={index === 0}
      isSelected={item.id === selectedMessageId}
      showReadAt={item.id === lastReadId}
      formatTimestamp={formatTimestamp}
      toggleSelected={toggleSelected}
      onTrackingActivityLogPress={openActivities}
    />
  );

  const isEmpty = events.length === 0;
  // Sits below the newest event: as the header of the inverted list, or as the footer if there are
  // no events. The gap grows from 10 to 58 while the video filter is active.
  const bottomContent = (
    <>
      <SendingMessage />
      <Stack h={isVideoFilterActive ? 10 + FILTER_BUTTON_SPACE : 10} />
      {isCoach && !isReadOnly && <ChatListPendingLessonAlerts profile={profile} />}
    </>
  );
  return (
    <YStack f={1} bg="$surfacePrimary">
      {!isMarkedUnread && <ReadMarker events={events} responseCount={responseCount} isAtBottom={isAtBottom} />}
      <FlatList
        ref={ref}
        testID="ChatList"
        inverted={!isEmpty}
        data={events}
        keyExtractor={getId}
        renderItem={renderItem}
        initialNumToRender={20}
        // Limit the rendered rows, as each voice memo has its own player.
        windowSize={7}
        maintainVisibleContentPosition={keepPosition}
        onScroll={({nativeEvent}) => updateIsAtBottom(nativeEvent.contentOffset.y <= NEAR_BOTTOM)}
        onEndReached={loadMore}
        onEndReachedThreshold={1}
        // Not supported in browsers, where the fallback would flip the list.
        onRefresh={IS_MOBILE ? () => void refresh() : undefined}
        refreshing={isRefreshing || isLoadingMore}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={isEmpty && {flexGrow: 1}}
        ListEmptyComponent={isVideoFilterActive ? NoVideos : <EmptyConversation profile={profile} />}
        ListHeaderComponent={isEmpty ? null : bottomContent}
        ListFooterComponent={
          isEmpty ? (
            bottomContent
          ) : (
            <NextPageRow isLoadingMore={isLoadingMore} hasFailed={hasFailed} tryAgain={tryAgain} />
          )
        }
      />
      {isCoach && isReadOnly && <Alert m="$16" text={t('conversation.chat_disabled_on_client')} />}
    </YStack>
  );
}

const getId = ({id}: ChatEvent) => id;

/** The list follows new messages if the user is this close to the bottom. */
const NEAR_BOTTOM = 40;
/**
 * The top of an inverted list is its visual bottom. Within an offset of 40 a native list scrolls
 * to a new event, and further away it keeps the visible rows in place.
 */
const keepPosition = {minIndexForVisible: 0, autoscrollToTopThreshold: NEAR_BOTTOM};

/** Opens all activities logged on the event's day. */
function useOpenActivities() {
  const navigation = useNavigation();
  const {profileId} = useConversation();
  return useLatestCallback(({createdAt}: ChatEvent) => {
    // Without a time there is no day to open, so the press does nothing.
    if (!createdAt) return;
    navigation.navigate('YourActivitiesScreen', {
      profileId,
      ...getDayInterval(createdAt),
      byDate: TrackingActivityLogByDate.CreatedAt,
      disableEditing: true,
    });
  });
}

function NoVideos() {
  const {t} = useMessengerTranslation({keyPrefix: 'conversation'});
  return (
    <YStack f={1} ai="center" jc="center" p="$16">
      <Text color="$textSecondary" ta="center">
        {t('no_video_messages')}
      </Text>
    </YStack>
  );
}

function EmptyConversation({profile}: Pick<ChatListProps, 'profile'>) {
  const {t} = useMessengerTranslation({keyPrefix: 'conversation.chat'});
  const {isCoach} = useConversation();
  const targetLabel = t(isCoach ? 'client' : 'coach');
  // Concerns clients only. A coach gets the ordinary empty state whatever hasBeenActive says.
  const hasNotStarted = !isCoach && !profile.hasBeenActive;
  return (
    <YStack f={1} ai="center" jc="center" p="$16">
      <Text variant="headline" color="$textSecondary" ta="center" mb="$8">
        {hasNotStarted ? t('Get Ready') : t('empty_headline', {targetLabel: targetLabel.toLocaleUpperCase()})}
      </Text>
      <Text color="$textSecondary" ta="center" maxWidth={220}>
        {hasNotStarted ? t('When your coaching subscription starts') : t('empty_body', {targetLabel})}
      </Text>
    </YStack>
  );
}
