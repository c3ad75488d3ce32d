/*
 * Looks up a mention keyword among a group's members once it has stayed unchanged for `PAUSE_MS`,
 * with at most one timer pending.
 */
import {skipToken, useQuery} from '@apollo/client/react';
import {useEffect, useState} from 'react';

import {UseMemberSearch_ClientGroupMembersDocument} from '@/api/operations/groups/GroupPost.generated';

const PAUSE_MS = 500;

/** The group's members whose names fit what is being typed, once the typing has paused. */
export function useMemberSearch(clientGroupId: string, keyword: string | undefined) {
  const [searchQuery, setSearchQuery] = useState<string>();
  useEffect(() => {
    const timer = setTimeout(setSearchQuery, PAUSE_MS, keyword);
    return () => clearTimeout(timer);
  }, [keyword]);
  const {data, previousData} = useQuery(
    UseMemberSearch_ClientGroupMembersDocument,
    searchQuery === undefined ? skipToken : {variables: {input: {clientGroupId, searchQuery}}},
  );
  if (keyword === undefined || searchQuery === undefined) return [];
  // While a new query loads, `data` is undefined. The previous matches stand in, so the list
  // doesn't flash empty.
  return (data ?? previousData)?.clientGroupMemberSearch?.clientGroupMembers ?? [];
}
