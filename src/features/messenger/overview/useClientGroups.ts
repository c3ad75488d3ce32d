import {useQuery} from '@apollo/client/react';
import {useMemo} from 'react';

import {
  UseClientGroups_GroupsDocument as GROUPS_QUERY,
  type UseClientGroups_GroupsQuery,
} from '@/api/operations/groups/GroupList.generated';
import {hasLoadFailed} from '@/shared/widgets';

type Account = NonNullable<UseClientGroups_GroupsQuery['me']>;
type Profile = NonNullable<Account['profile']>;
export type Group = NonNullable<Profile['clientGroups']>[number];
export type Invitation = NonNullable<Profile['clientGroupInvitations']>[number];

export type GroupListItem = {isMember: true; group: Group} | {isMember: false; group: Invitation};

/** Invitations first, then the groups with the most new posts. */
function getGroupListItems({profile, coach}: Pick<Account, 'profile' | 'coach'>): GroupListItem[] {
  const invitations = profile?.clientGroupInvitations ?? [];
  const groups = profile?.clientGroups ?? coach?.clientGroups ?? [];
  return [
    ...invitations.map(group => ({isMember: false as const, group})),
    ...[...groups]
      .sort((one, other) => (other.newPostsCount ?? 0) - (one.newPostsCount ?? 0))
      .map(group => ({isMember: true as const, group})),
  ];
}

interface Options {
  /** Else the coach's own groups. */
  isClient: boolean;
}

/** The groups to show, as far as they are known, beside what `useQuery` gives. */
export function useClientGroups({isClient}: Options) {
  const query = useQuery(GROUPS_QUERY, {variables: {isClient}});
  const me = query.data?.me;
  const groups = useMemo(() => me && getGroupListItems(me), [me]);
  const lists = isClient ? [me?.profile?.clientGroups, me?.profile?.clientGroupInvitations] : [me?.coach?.clientGroups];
  return {...query, groups, hasGap: lists.some(list => hasLoadFailed(query, list))};
}
