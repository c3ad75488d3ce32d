import type {StyleProp, ViewStyle} from 'react-native';

import {ClientGroupMemberStatus} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {type Mention, MentionSuggestions} from '@/shared/mentions';
import {Text} from '@/ui';

import {GroupMemberAvatar, GroupMemberName} from '../post-card';
import {useMemberSearch} from './useMemberSearch';

interface GroupPostMentionSuggestionsProps {
  clientGroupId: string;
  /** What is typed after an "@"; undefined while nobody is being mentioned. */
  keyword: string | undefined;
  onSelect: (mention: Mention) => void;
  style?: StyleProp<ViewStyle>;
}

/** The members who may be meant by what is being typed. */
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
