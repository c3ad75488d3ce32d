/*
 * Page frame for the overview and the group list. One refresh function serves the pull gesture,
 * the return to the screen and incoming notifications, so all of them update the same queries.
 */
import {useApolloClient} from '@apollo/client/react';
import {type ReactNode, useState} from 'react';
import {RefreshControl} from 'react-native';

import {UseClientGroups_GroupsDocument} from '@/api/operations/groups/GroupList.generated';
import {ClientTabNavigatorCommunicationTabIcon_MessagesDocument} from '@/api/operations/home/TabIcons.generated';
import {ChatWithCoach_CoachChatDocument} from '@/api/operations/messenger/CommunicationHub.generated';
import {refetchActive} from '@/core/graphql/refetchActive';
import {useRefreshOnReturn} from '@/shared/navigation';
import {TabPage} from '@/shared/screen';
import {YStack} from '@/ui';

/**
 * The coach's card, the group list and the badge of the tab icon, so that the badge and the cards
 * change together. CommunicationScreen's own query isn't included; it refetches through
 * useAutoRefetchQuery.
 */
const queries = [
  ChatWithCoach_CoachChatDocument,
  UseClientGroups_GroupsDocument,
  ClientTabNavigatorCommunicationTabIcon_MessagesDocument,
];

/** Refreshes on return, on notifications and with pull-to-refresh. */
export function RefreshableScreen({children}: {children: ReactNode}) {
  const client = useApolloClient();
  const refresh = () => refetchActive(client, queries);
  useRefreshOnReturn(refresh, {withNotifications: true});
  const [isRefreshing, setIsRefreshing] = useState(false);
  // Only a pull shows the spinner. Refreshes on return or by notification call refresh directly
  // and stay invisible.
  const refreshManually = async () => {
    setIsRefreshing(true);
    await refresh();
    setIsRefreshing(false);
  };
  return (
    <TabPage
      bg="$surfaceSecondary"
      contentContainerStyle={{pb: '$16'}}
      refreshControl={<RefreshControl refreshing={isRefreshing} onRefresh={() => void refreshManually()} />}
    >
      <YStack gap="$16" mb="$24">
        {children}
      </YStack>
    </TabPage>
  );
}
