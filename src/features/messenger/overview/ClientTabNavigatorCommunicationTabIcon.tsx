/*
 * Draws the client's tab icon with a badge computed from its own small query. While mounted, it
 * also loads the data that CommunicationScreen needs to choose its content.
 */
import {useApolloClient} from '@apollo/client/react';
import {useEffect} from 'react';

import {ClientTabNavigatorCommunicationTabIcon_MessagesDocument} from '@/api/operations/home/TabIcons.generated';
import {CommunicationScreen_DataDocument} from '@/api/operations/messenger/CommunicationHub.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useAutoRefetchQuery} from '@/shared/navigation';
import {TabIcon, type TabIconProps} from '@/shared/navigation/tabs';

/** The badge indicates unread messages and new group posts. */
export function ClientTabNavigatorCommunicationTabIcon({focused}: TabIconProps) {
  const {coachFeatureFlags, settings} = useProfile();
  const {data} = useAutoRefetchQuery(ClientTabNavigatorCommunicationTabIcon_MessagesDocument);
  const {hideClientGroupsMobile} = coachFeatureFlags;
  usePrefetchedGroups(hideClientGroupsMobile);

  const {messages, hasUnreadMessageReaction, clientGroups} = data?.me?.profile ?? {};
  const latest = messages?.[0];
  // Only the first returned message is examined: it counts if the coach wrote it and it has no
  // readAt. A latest message from the client gives no badge by itself, but an unread reaction
  // does.
  const hasNewMessage = Boolean(latest?.isFromCoach && !latest.readAt) || Boolean(hasUnreadMessageReaction);
  // Each source is combined with its feature switch below, so that new posts in hidden groups
  // don't light a badge that the user could never clear.
  const hasNewPost = Boolean(clientGroups?.some(group => group.newPostsCount || group.postsWithNewActivitiesCount));
  return (
    <TabIcon
      name="ChatIcon"
      focused={focused}
      hasBadge={Boolean((settings.chatEnabled && hasNewMessage) || (!hideClientGroupsMobile && hasNewPost))}
    />
  );
}

/** The tab's content depends on the groups. Load them early so that it opens without a delay. */
function usePrefetchedGroups(areHidden: boolean) {
  const client = useApolloClient();
  // Runs again if the groups become visible later. The catch is needed because nobody awaits the
  // promise, and a failure would otherwise be an unhandled rejection.
  useEffect(() => {
    if (!areHidden) client.query({query: CommunicationScreen_DataDocument}).catch(() => undefined); // the tab retries
  }, [client, areHidden]);
}
