import {useApolloClient} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';

import {UseMemberSearch_ClientGroupMembersDocument} from '@/api/operations/groups/GroupPost.generated';
import {queryUncached} from '@/core/graphql/queryUncached';
import {useUser} from '@/core/login/UserContext';
import {useIsMounted} from '@/core/react/useIsMounted';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useMobileTranslation} from '@/i18n';
import type {Mention} from '@/shared/mentions';
import {Toast} from '@/ui';

/** Leads a coach from a name to the conversation with that member; undefined for clients. */
export function useOpenMember() {
  const navigation = useNavigation();
  const {isCoach} = useUser();
  const openMember = useLatestCallback((profileId: string) =>
    navigation.navigate('ChatConversationScreen', {profileId}),
  );
  return isCoach ? openMember : undefined;
}

/** The same for a mention, which knows its member by the account alone. */
export function useOpenMention(clientGroupId: string) {
  const client = useApolloClient();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const isOpen = useIsMounted();
  const openMember = useOpenMember();
  const find = async ({id, name}: Mention) => {
    // The mention has no brackets of the name's, and may be older than the name: the first word is mostly still there.
    for (const searchQuery of new Set([name, name.split(' ')[0]!])) {
      const answer = await queryUncached(client, UseMemberSearch_ClientGroupMembersDocument, {
        input: {clientGroupId, searchQuery},
      });
      const member = answer?.clientGroupMemberSearch?.clientGroupMembers?.find(({accountId}) => accountId === id);
      if (member) return member.profileId;
    }
    return undefined;
  };
  const open = useLatestCallback((mention: Mention) => {
    find(mention).then(
      profileId => {
        // A coach among the members has no conversation.
        if (profileId && isOpen()) openMember?.(profileId);
      },
      (error: unknown) => {
        console.warn(error);
        if (isOpen()) Toast.show({status: 'error', title: t('unknown_error')});
      },
    );
  });
  return openMember ? open : undefined;
}
