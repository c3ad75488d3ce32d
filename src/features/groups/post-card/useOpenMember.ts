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

/** Returns a function that opens the chat with a member, or undefined for clients. */
export function useOpenMember() {
  const navigation = useNavigation();
  const {isCoach} = useUser();
  const openMember = useLatestCallback((profileId: string) =>
    navigation.navigate('ChatConversationScreen', {profileId}),
  );
  return isCoach ? openMember : undefined;
}

/** Like `useOpenMember`, for mentions. They only contain an account id, so the member is searched by name. */
export function useOpenMention(clientGroupId: string) {
  const client = useApolloClient();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const isMounted = useIsMounted();
  const openMember = useOpenMember();
  const findProfileId = async ({id, name}: Mention) => {
    // The member may have been renamed since, or the name contained brackets. Retry with the first word.
    for (const searchQuery of new Set([name, name.split(' ')[0]!])) {
      const response = await queryUncached(client, UseMemberSearch_ClientGroupMembersDocument, {
        input: {clientGroupId, searchQuery},
      });
      const member = response?.clientGroupMemberSearch?.clientGroupMembers?.find(({accountId}) => accountId === id);
      if (member) return member.profileId;
    }
    return undefined;
  };
  const open = useLatestCallback((mention: Mention) => {
    findProfileId(mention).then(
      profileId => {
        // Coaches in the group have no `profileId`.
        if (profileId && isMounted()) openMember?.(profileId);
      },
      (error: unknown) => {
        console.warn(error);
        if (isMounted()) Toast.show({status: 'error', title: t('unknown_error')});
      },
    );
  });
  return openMember ? open : undefined;
}
