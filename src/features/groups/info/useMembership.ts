/*
 * Sends the mutation to join or leave a group, reloads the active queries that list the groups,
 * and closes the screens of that group. `accept` and `leave` share `change` and differ only in the
 * mutation and in the membership they expect afterwards. If the outcome of a mutation is in doubt,
 * `isApplied` compares that expectation with a fresh group list from the server.
 */
import {useApolloClient} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';

import {GroupInfoScreenLeaveButton_LeaveGroupDocument} from '@/api/operations/groups/GroupInfo.generated';
import {
  GroupInvitationScreen_AcceptGroupInvitationDocument,
  UseClientGroups_GroupsDocument as GROUPS_QUERY,
} from '@/api/operations/groups/GroupList.generated';
import {ClientTabNavigatorCommunicationTabIcon_MessagesDocument} from '@/api/operations/home/TabIcons.generated';
import {CommunicationScreen_DataDocument} from '@/api/operations/messenger/CommunicationHub.generated';
import {queryUncached} from '@/core/graphql/queryUncached';
import {refetchActive} from '@/core/graphql/refetchActive';
import {useMobileTranslation} from '@/i18n';
import {useSaveAndClose} from '@/shared/form';
import {closeScreens} from '@/shared/navigation';

/** Queries that contain the client's groups. */
const membershipQueries = [
  GROUPS_QUERY,
  CommunicationScreen_DataDocument,
  ClientTabNavigatorCommunicationTabIcon_MessagesDocument,
];

interface MembershipOptions {
  module: string;
  onSaved?: () => void;
  /** Called after all screens of the group have closed. */
  openNextScreen?: () => void;
}

/** Joins or leaves a group. Refreshes the group list before closing, so that it is never stale. */
export function useMembership(clientGroupId: string, {module, onSaved, openNextScreen}: MembershipOptions) {
  const client = useApolloClient();
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {isSaving, save} = useSaveAndClose({
    module,
    failureTitle: t('unknown_error'),
    itemKey: clientGroupId,
    close: () => {
      // Also close the group list that the invitation's notification has opened.
      navigation.dispatch(
        closeScreens(({name, params}) => name === 'ChatOverviewScreen' || params?.clientGroupId === clientGroupId),
      );
      // Must come after closing. The invitation opens a feed with the same `clientGroupId`, which
      // `closeScreens` would otherwise remove again.
      openNextScreen?.();
    },
  });

  const refresh = () => refetchActive(client, membershipQueries);
  const change = (send: () => Promise<unknown>, willBeMember: boolean) =>
    void save(
      async () => {
        // If sending fails, the refresh is skipped. The response is passed on so that `save` can
        // inspect it.
        const response = await send();
        await refresh();
        return response;
      },
      {
        // When leaving 'a', a list with only 'b' gives false, which equals `willBeMember`, so the
        // change counts as applied. A missing list proves nothing and gives false, even when
        // leaving. The refresh is repeated here because a failed `send` never reached it.
        isApplied: async () => {
          const response = await queryUncached(client, GROUPS_QUERY, {isClient: true});
          const groups = response?.me?.profile?.clientGroups;
          if (!groups || groups.some(({id}) => id === clientGroupId) !== willBeMember) return false;
          await refresh();
          return true;
        },
        onSaved,
      },
    );
  // Neither function returns a promise, so callers follow the progress through `isSaving`.
  return {
    isSaving,
    accept: () =>
      change(
        () =>
          client.mutate({mutation: GroupInvitationScreen_AcceptGroupInvitationDocument, variables: {clientGroupId}}),
        true,
      ),
    leave: () =>
      change(
        () => client.mutate({mutation: GroupInfoScreenLeaveButton_LeaveGroupDocument, variables: {id: clientGroupId}}),
        false,
      ),
  };
}
