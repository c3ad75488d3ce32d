import {useQuery} from '@apollo/client/react';
import {useIsFocused, useNavigation} from '@react-navigation/native';
import {type ReactNode, useCallback, useEffect, useMemo, useRef, useState} from 'react';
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

import {ChatAISuggestionsConsentDialog} from '../coach/ConsentDialog';
import {ChatInputMobile} from '../composer/Composer';
import {ChatList, type ChatListRef} from './ChatList';
import {WaitingTopBar} from './ChatTopBar';
import {ChatTopBarMobileClient} from './ChatTopBarMobileClient';
import {ChatTopBarMobileCoach} from './ChatTopBarMobileCoach';
import {type ClientProfile, type Conversation, ConversationContext} from './ConversationContext';
import {useChatEvents, usePrefetchChatList} from './useChatEvents';
import {useMessageActions} from './useMessageActions';

interface ChatConversationMobileProps {
  /** The client's. Give it as the `key`, too: what is typed belongs to one conversation. */
  profileId: string;
  showSafeAreaBottomEdge?: boolean;
  /** When the notification was tapped that has opened it, or has brought it to the front. */
  tappedAt?: number;
}

const selectProfile = ({node}: ChatConversationMobileQuery) => (node?.__typename === 'Client' ? node.profile : null);

/** The one conversation between a client and the coach, for either of them. */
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
  usePrefetchChatList(profileId);
  useRefreshOnReturn(query.refetch);
  return (
    <YStack f={1} bg="$surfacePrimary" pt={top} pb={isCoach || showSafeAreaBottomEdge ? bottom : 0}>
      <StatusBar />
      {!(query.data && selectProfile(query.data)) && <WaitingTopBar />}
      <QueryContent
        query={query}
        select={selectProfile}
        module="ChatConversationMobile"
        whenMissing={<Text m="$16">{t('could_not_load')}</Text>}
      >
        {profile => <LoadedConversation profileId={profileId} profile={profile} tappedAt={tappedAt} />}
      </QueryContent>
    </YStack>
  );
}

interface LoadedConversationProps extends Pick<ChatConversationMobileProps, 'profileId' | 'tappedAt'> {
  profile: ClientProfile;
}

function LoadedConversation({profileId, profile, tappedAt}: LoadedConversationProps) {
  const {isClient, isCoach} = useUser();
  const {chatEnabled} = useProfileSettings().profileSettings;
  const [isVideoFilterActive, setIsVideoFilterActive] = useState(false);
  const list = useRef<ChatListRef>(null);
  const {query, events, refetch, ...paging} = useChatEvents(profileId, isVideoFilterActive);
  useRefreshOnReturn(refetch, {onlyOfApp: isCoach, withNotifications: !isCoach});
  const {archiveMessage, markMessageUnread} = useMessageActions(profileId);
  const scrollToNewest = useCallback(() => list.current?.scrollToOffset({offset: 0, animated: false}), []);
  // What the notification has told of stands there, wherever the user was reading.
  useEffect(scrollToNewest, [scrollToNewest, tappedAt]);

  const isReadOnly = !profile.settings?.chatEnabled;
  const {coach} = profile;
  const name = (isCoach ? profile.fullName : coach?.settings?.displayName || coach?.name) ?? '';
  const avatarPath = (isCoach ? profile.avatar : coach?.avatar)?.thumbnailPath;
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
  return (
    <ConversationContext value={conversation}>
      {isClient && (
        <InFront>
          <ChatAISuggestionsConsentDialog />
        </InFront>
      )}
      {isCoach ? (
        <ChatTopBarMobileCoach />
      ) : (
        <ChatTopBarMobileClient
          isVideoFilterActive={isVideoFilterActive}
          setIsVideoFilterActive={setIsVideoFilterActive}
        />
      )}
      <QueryContent query={query} select={() => events} module="ChatList">
        {loaded => (
          <ChatList
            {...paging}
            ref={list}
            events={loaded}
            profile={profile}
            isVideoFilterActive={isVideoFilterActive}
          />
        )}
      </QueryContent>
      {isVideoFilterActive ? (
        <ResetFilters onPress={() => setIsVideoFilterActive(false)} />
      ) : chatEnabled || isCoach ? (
        <KeyboardStickyView>{!isReadOnly && <ChatInputMobile profile={profile} />}</KeyboardStickyView>
      ) : (
        <UnlockChat />
      )}
    </ConversationContext>
  );
}

const InFront = ({children}: {children: ReactNode}) => (useIsFocused() ? children : null);

/** Lies over the end of the list. */
function ResetFilters({onPress}: {onPress: () => void}) {
  const {t} = useMessengerTranslation({keyPrefix: 'conversation'});
  const {trackEvent} = useAnalyticsTracker();
  return (
    <Stack h={0}>
      <Stack style={styles.resetFilters} ai="center" pointerEvents="box-none">
        <Button
          text={t('Reset Filters')}
          onPress={() => {
            trackEvent({feature: 'Chat', action: 'ResetFilters', pageOrScreen: 'Chat'});
            onPress();
          }}
        />
      </Stack>
    </Stack>
  );
}

/** In place of the field, for a client whose product has no chat. */
function UnlockChat() {
  const {t} = useMessengerTranslation({keyPrefix: 'conversation'});
  const {trackEvent} = useAnalyticsTracker();
  const navigation = useNavigation();
  return (
    <Card m="$16" p={0}>
      <ListItem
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

const styles = StyleSheet.create({resetFilters: {position: 'absolute', bottom: 6, left: 0, right: 0}});
