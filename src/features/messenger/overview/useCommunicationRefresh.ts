import {useApolloClient} from '@apollo/client/react';
import {useCallback} from 'react';

import {UseClientGroups_GroupsDocument as GROUPS_QUERY} from '@/api/operations/groups/GroupList.generated';
import {ClientTabNavigatorCommunicationTabIcon_MessagesDocument} from '@/api/operations/home/TabIcons.generated';
import {ChatWithCoach_CoachChatDocument} from '@/api/operations/messenger/CommunicationHub.generated';
import {refetchShown} from '@/core/graphql/refetchShown';
import {useRefreshOnReturn} from '@/shared/navigation';

const queries = [
  ChatWithCoach_CoachChatDocument,
  GROUPS_QUERY,
  ClientTabNavigatorCommunicationTabIcon_MessagesDocument,
];

/** Brings news to the cards and the tab's dot on coming back, and when a notification arrives. Gives the way to ask for them. */
export function useCommunicationRefresh() {
  const client = useApolloClient();
  const refresh = useCallback(() => refetchShown(client, queries), [client]);
  useRefreshOnReturn(refresh, {withNotifications: true});
  return refresh;
}
