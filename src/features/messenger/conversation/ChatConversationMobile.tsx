/*
 * Shows one conversation to either the client or the coach, with the top bar, the message list and
 * whatever belongs below it. The outer component starts the profile query and the event query
 * together and holds back the content until a profile is there. The inner one then derives the
 * other person, the write permission and the message actions, and shares them through
 * `ConversationContext` with the bars, list and input. The video filter state comes from
 * `useChatEvents` and affects the client's top bar, the list and the area at the bottom.
 */
import {useQuery} from '@apollo/client/react';
import {useIsFocused, useNavigation} from '@react-navigation/native';
import {type ReactNode, useCallback, useEffect, useMemo, useRef} from 'react';
import {StyleSheet} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {
  ChatConversationMobileDocument,
  type ChatConversationMobileQuery,
} from '@/api/operations/messenger/Conversation.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {toGlobalId} from '@/core/graphql/toGlobalId';
import {useUser} from '@/core/login/UserContext';
import {useProfileSettings} from '@/core/profile/useProfile';
import {useMessengerTranslation} from '@/i18n';
import {useRefreshOnReturn} from '@/shared/navigation';
import {KeyboardStickyView, QueryContent, StatusBar} from '@/shared/screen';
import {Button, Card, Icon, ListItem, Stack, Text, YStack} from '@/ui';

import {ChatAISuggestionsConsentDialog} from '../coach/ChatAISuggestionsConsentDialog';
import {ChatInputMobile} from '../composer/ChatInputMobile';
import {getNextPage, isMessage} from '../model/chatEvents';
import {type ClientProfile, type Conversation, ConversationContext} from '../model/ConversationContext';
import {ChatList, type ChatListRef} from './ChatList';
import {LoadingTopBar} from './ChatTopBar';
import {ChatTopBarMobileClient} from './ChatTopBarMobileClient';
import {ChatTopBarMobileCoach} from './ChatTopBarMobileCoach';
import {useChatEvents} from './useChatEvents';
import {useMessageActions} from './useMessageActions';

interface ChatConversationMobileProps {
  /** The client's profile. Also pass it as the `key`, as the input state belongs to one conversation. */
  profileId: string;
  /**
   * Matters for clients only, as coaches get the bottom inset in any case.
   */
  showSafeAreaBottomEdge?: boolean;
  /** When the user tapped the notification that opened this conversation. */
  tappedAt?: number;
}

/**
 * Null covers both a missing node and a node of another type. The loading bar and `QueryContent`
 * share this function, so they agree on whether there is a profile to show.
 */
const selectProfile = ({node}: ChatConversationMobileQuery) => (node?.__typename === 'Client' ? node.profile : null);

/** The conversation between a client and the coach, for both sides. */
export function ChatConversationMobile({
  profileId,
  showSafeAreaBottomEdge = false,
  tappedAt,
}: ChatConversationMobileProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'conversation'});
  const {isClient, isCoach} = useUser();
  const {top, bottom} = useSafeAreaInsets();
  const query = useQuery(ChatConversationMobileDocument, {
    variables: {globalClientId: toGlobalId('Client', profileId), isClient},
  });
  // Load in parallel with the client, not afterwards.
  const chat = useChatEvents(profileId);
  // Refreshes the profile only. The events have their own refresh in `LoadedConversation`, with
  // different options.
  useRefreshOnReturn(query.refetch);
  return (
    <YStack f={1} bg="$surfacePrimary" pt={top} pb={isCoach || showSafeAreaBottomEdge ? bottom : 0}>
      <StatusBar />
      {!(query.data && selectProfile(query.data)) && <LoadingTopBar />}
      <QueryContent
        query={query}
        select={selectProfile}
        module="ChatConversationMobile"
        whenMissing={<Text m="$16">{t('could_not_load')}</Text>}
      >
        {profile => <LoadedConversation profileId={profileId} profile={profile} chat={chat} tappedAt={tappedAt} />}
      </QueryContent>
    </YStack>
  );
}

interface LoadedConversationProps extends Pick<ChatConversationMobileProps, 'profileId' | 'tappedAt'> {
  profile: ClientProfile;
  /**
   * Passed down because the hook has to run in the parent, before the profile has loaded.
   */
  chat: ReturnType<typeof useChatEvents>;
}

function LoadedConversation({profileId, profile, chat, tappedAt}: LoadedConversationProps) {
  const {isClient, isCoach} = useUser();
  // Not the same flag as `profile.settings.chatEnabled` below. This one chooses between the input
  // and the unlock card for clients, while the one on the loaded profile makes the conversation
  // read-only for both sides.
  const {chatEnabled} = useProfileSettings().profileSettings;
  const list = useRef<ChatListRef>(null);
  // What remains in `paging` is spread onto `ChatList`, so a new field returned by `useChatEvents`
  // reaches the list as a prop unless it is taken out here.
  const {query, events, refetch, filterVideos, ...paging} = chat;
  const {isVideoFilterActive} = paging;
  useRefreshOnReturn(refetch, {onlyFromBackground: isCoach, withNotifications: true});
  const {archiveMessage, markMessageUnread, isMarkedUnread} = useMessageActions(profileId);
  // The newest message sits at offset 0. The callback must keep its identity: the effect below
  // depends on it and would otherwise jump to the newest message on every render. While the events
  // are loading there is no list, and the call does nothing.
  const scrollToNewest = useCallback(() => list.current?.scrollToOffset({offset: 0, animated: false}), []);
  // Show the message that the notification was about.
  useEffect(scrollToNewest, [scrollToNewest, tappedAt]);

  // If the settings failed to load, allow writing.
  const isReadOnly = Boolean(profile.settings) && !profile.settings?.chatEnabled;
  // If there are more pages, assume that one of them contains a message from the client.
  const hasClientWritten =
    events?.some(event => isMessage(event) && !event.isFromCoach) || Boolean(query.data && getNextPage(query.data));
  const {coach} = profile;
  // `||` also skips an empty display name, so a coach with the display name '' appears under
  // `name`. Without a coach, the result is an empty string.
  const name = (isCoach ? profile.fullName : coach?.settings?.displayName || coach?.name) ?? '';
  const avatarPath = (isCoach ? profile.avatar : coach?.avatar)?.thumbnailPath;
  // Without the memo, each render would hand a new object to everything that reads the context.
  // `name` and `avatarPath` are listed as plain strings because an `otherPerson` object built
  // during render would differ every time.
  const conversation = useMemo<Conversation>(
    () => ({
      profileId,
      isCoach,
      isReadOnly,
      otherPerson: {name, avatarPath},
      scrollToNewest,
      refetch,
      archiveMessage,
      markMessageUnread,
    }),
    [profileId, isCoach, isReadOnly, name, avatarPath, scrollToNewest, refetch, archiveMessage, markMessageUnread],
  );
  // The bottom area is chosen in order. An active video filter shows the reset button, even if
  // writing is allowed. Otherwise coaches and clients with `chatEnabled` get the input, or an
  // empty sticky view if the conversation is read-only. What remains is a client without chat, who
  // gets the unlock card.
  return (
    <ConversationContext value={conversation}>
      {isClient && (
        <WhenFocused>
          <ChatAISuggestionsConsentDialog />
        </WhenFocused>
      )}
      {isCoach ? (
        <ChatTopBarMobileCoach canMarkUnread={hasClientWritten} />
      ) : (
        <ChatTopBarMobileClient isVideoFilterActive={isVideoFilterActive} setIsVideoFilterActive={filterVideos} />
      )}
      <QueryContent query={query} select={() => events} module="ChatList">
        {loaded => (
          // Remount on a filter change to start at the newest message.
          <ChatList
            key={String(isVideoFilterActive)}
            {...paging}
            ref={list}
            events={loaded}
            profile={profile}
            isMarkedUnread={isMarkedUnread}
          />
        )}
      </QueryContent>
      {isVideoFilterActive ? (
        <ResetFilters onPress={() => filterVideos(false)} />
      ) : chatEnabled || isCoach ? (
        <KeyboardStickyView>{!isReadOnly && <ChatInputMobile profile={profile} />}</KeyboardStickyView>
      ) : (
        <UnlockChat />
      )}
    </ConversationContext>
  );
}

/**
 * Removes its children while another screen is in front, so the consent dialog can't appear on top
 * of that screen.
 */
const WhenFocused = ({children}: {children: ReactNode}) => (useIsFocused() ? children : null);

/** Overlays the bottom of the list. */
function ResetFilters({onPress}: {onPress: () => void}) {
  const {t} = useMessengerTranslation({keyPrefix: 'conversation'});
  const {trackEvent} = useAnalyticsTracker();
  // The outer stack has no height, so the list keeps its full size and the button floats over it.
  // With `box-none`, touches beside the button still reach the list.
  return (
    <Stack h={0}>
      <Stack style={styles.resetFilters} ai="center" pointerEvents="box-none">
        <Button
          text={t('Reset Filters')}
          onPress={() => {
            // Tracked before `onPress`, which turns the filter off and thereby removes this
            // button.
            trackEvent({feature: 'Chat', action: 'ResetFilters', pageOrScreen: 'Chat'});
            onPress();
          }}
        />
      </Stack>
    </Stack>
  );
}

/** Replaces the input if the client's product doesn't include chat. */
function UnlockChat() {
  const {t} = useMessengerTranslation({keyPrefix: 'conversation'});
  const {trackEvent} = useAnalyticsTracker();
  const navigation = useNavigation();
  return (
    <Card m="$16" p={0}>
      <ListItem
        size="fit"
        title={t('unlock_chat_and_more')}
        subtitle={t('explore_personalized_coaching')}
        startComponent={<ListItem.Avatar icon={<Icon name="UnlockIcon" />} />}
        endComponent={<Icon name="ChevronRightIcon" />}
        showDivider={false}
        onPress={() => {
          trackEvent({feature: 'Upselling', action: 'LearnMorePressed', pageOrScreen: 'Chat'});
          navigation.navigate('UpsellingScreen', {});
        }}
      />
    </Card>
  );
}

/**
 * `bottom` is measured from the stack without height directly below the list, which puts the
 * button 6 above the list's lower edge. `left` and `right` stretch the row to full width so that
 * the button can be centered in it.
 */
const styles = StyleSheet.create({resetFilters: {position: 'absolute', bottom: 6, left: 0, right: 0}});
