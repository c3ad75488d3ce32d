/*
 * Suggests group members while a name is being typed after an "@". The keyword passes through
 * `useMemberSearch`, which waits for a pause and asks the server, and a tapped row is reported to
 * `onSelect` as a `Mention`. The parent owns the text and acts on the selection.
 */
import {skipToken, useQuery} from '@apollo/client/react';
import {useEffect, useState} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';

import {UseMemberSearch_ClientGroupMembersDocument} from '@/api/operations/groups/GroupPost.generated';
import {ClientGroupMemberStatus} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {type Mention, MentionSuggestions} from '@/shared/mentions';
import {Text} from '@/ui';

import {GroupMemberAvatar, GroupMemberName} from '../post-card';

interface GroupPostMentionSuggestionsProps {
  clientGroupId: string;
  /** The text typed after an "@". Undefined if no mention is being typed. */
  keyword: string | undefined;
  /**
   * A member without an account id or name is reported with an empty string in its place.
   */
  onSelect: (mention: Mention) => void;
  style?: StyleProp<ViewStyle>;
}

export function GroupPostMentionSuggestions({
  clientGroupId,
  keyword,
  onSelect,
  style,
}: GroupPostMentionSuggestionsProps) {
  const {t} = useMobileTranslation({keyPrefix: 'groups'});
  const members = useMemberSearch(clientGroupId, keyword);
  return (
    <MentionSuggestions
      people={members}
      renderPerson={member => (
        <>
          <GroupMemberAvatar member={member} size={24} disableNavigation />
          <GroupMemberName name={member.name} disableNavigation fs={1} />
          {member.status === ClientGroupMemberStatus.Inactive && (
            <Text variant="subtitle2" color="$textSecondary">
              • {t('inactive')}
            </Text>
          )}
        </>
      )}
      onSelect={({accountId, name}) => onSelect({id: accountId ?? '', name: name ?? ''})}
      style={style}
    />
  );
}

const DEBOUNCE_MS = 500;

function useMemberSearch(clientGroupId: string, keyword: string | undefined) {
  const [searchQuery, setSearchQuery] = useState<string>();
  useEffect(() => {
    // Each keystroke cancels the previous timer. Typing "a", "an" and "ann" 200 ms apart sends one
    // query, for "ann", 500 ms after the last key.
    const timer = setTimeout(setSearchQuery, DEBOUNCE_MS, keyword);
    return () => clearTimeout(timer);
  }, [keyword]);
  // Only undefined skips the request. An empty keyword, right after the "@", is still searched.
  const {data, previousData} = useQuery(
    UseMemberSearch_ClientGroupMembersDocument,
    searchQuery === undefined ? skipToken : {variables: {input: {clientGroupId, searchQuery}}},
  );
  // `keyword` becomes undefined at once but `searchQuery` only after the delay, so checking both
  // hides the list immediately.
  if (keyword === undefined || searchQuery === undefined) return [];
  return (data ?? previousData)?.clientGroupMemberSearch?.clientGroupMembers ?? [];
}
