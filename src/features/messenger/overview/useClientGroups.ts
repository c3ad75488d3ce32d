/*
 * Loads the groups of a client or a coach and flattens them, together with a client's invitations,
 * into one list in which `isMember` tells the two kinds apart. The hook runs one query, derives
 * the list from `me`, and checks the raw lists separately for a failed load.
 */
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

/**
 * Checking `isMember` narrows `group` to the matching type.
 */
export type GroupListItem = {isMember: true; group: Group} | {isMember: false; group: Invitation};

/** Invitations first, then groups by number of new posts. */
function getGroupListItems({profile, coach}: Pick<Account, 'profile' | 'coach'>): GroupListItem[] {
  const invitations = profile?.clientGroupInvitations ?? [];
  // An empty profile list is kept; only null or undefined falls through to the coach's groups.
  const groups = profile?.clientGroups ?? coach?.clientGroups ?? [];
  // The inner copy keeps `sort` from reordering the array in Apollo's result. Counts of 2, null
  // and 5 come out as 5, 2, null.
  return [
    ...invitations.map(group => ({isMember: false as const, group})),
    ...[...groups]
      .sort((one, other) => (other.newPostsCount ?? 0) - (one.newPostsCount ?? 0))
      .map(group => ({isMember: true as const, group})),
  ];
}

interface Options {
  /** False for a coach's own groups. */
  isClient: boolean;
}

/** The result of `useQuery`, plus the loaded groups and whether some are missing. */
export function useClientGroups({isClient}: Options) {
  const query = useQuery(GROUPS_QUERY, {variables: {isClient}});
  const me = query.data?.me;
  const groups = useMemo(() => me && getGroupListItems(me), [me]);
  const lists = isClient ? [me?.profile?.clientGroups, me?.profile?.clientGroupInvitations] : [me?.coach?.clientGroups];
  return {...query, groups, isIncomplete: lists.some(list => hasLoadFailed(query, list))};
}
