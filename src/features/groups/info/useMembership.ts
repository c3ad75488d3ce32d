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

/** They show which groups a client has. */
const membershipQueries = [
  GROUPS_QUERY,
  CommunicationScreen_DataDocument,
  ClientTabNavigatorCommunicationTabIcon_MessagesDocument,
];

interface MembershipOptions {
  module: string;
  onSaved?: () => void;
  /** Opens the next screen, once the screens of the group have closed. */
  leadOn?: () => void;
}

/** Lets a client into a group that they are invited to, or out of one. Their list of groups knows it before they see it again. */
export function useMembership(clientGroupId: string, {module, onSaved, leadOn}: MembershipOptions) {
  const client = useApolloClient();
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {isSaving, save} = useSaveAndClose({
    module,
    failureTitle: t('unknown_error'),
    about: clientGroupId,
    close: () => {
      // The notification of an invitation has opened the list of groups below it.
      navigation.dispatch(
        closeScreens(({name, params}) => name === 'ChatOverviewScreen' || params?.clientGroupId === clientGroupId),
      );
      leadOn?.();
    },
  });

  const refresh = () => refetchActive(client, membershipQueries);
  const change = (send: () => Promise<unknown>, willBeMember: boolean) =>
    void save(
      async () => {
        const answer = await send();
        await refresh();
        return answer;
      },
      {
        isApplied: async () => {
          const answer = await queryUncached(client, GROUPS_QUERY, {isClient: true});
          const groups = answer?.me?.profile?.clientGroups;
          if (!groups || groups.some(({id}) => id === clientGroupId) !== willBeMember) return false;
          await refresh();
          return true;
        },
        onSaved,
      },
    );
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
