/*
 * Shows one group or invitation as a card. The isMember flag of the item decides the subtitle, the
 * badge and where a tap leads: to the group's feed for members, to the invitation for others.
 * Inactive groups stay visible but can't be opened.
 */
import {useNavigation} from '@react-navigation/native';

import {ClientGroupMemberStatus} from '@/api/schemaTypes.generated';
import {useUser} from '@/core/login/UserContext';
import {useMobileTranslation} from '@/i18n';
import {ChatCard, getInitialsFromName, splitGraphemes} from '@/ui';

import type {GroupListItem} from './useClientGroups';
import {useOpenInvitation} from './useOpenInvitation';

/**
 * Also used by GroupList to decide whether to explain inactive groups. A group without a
 * membership (me is missing) doesn't count as inactive.
 */
export const isInactive = ({group}: GroupListItem) => group.me?.status === ClientGroupMemberStatus.Inactive;

export function ClientGroupItem({item}: {item: GroupListItem}) {
  const {t} = useMobileTranslation();
  const {isClient} = useUser();
  const navigation = useNavigation();
  const openInvitation = useOpenInvitation();
  const {isMember, group} = item;
  const {name, avatarPhoto, coverPhoto, activeMembersCount, lastActivityAt} = group;

  const open = () => {
    if (isMember) navigation.navigate('GroupFeedScreen', {groupName: name ?? '', clientGroupId: group.id});
    else openInvitation(group);
  };
  const membership = isClient ? t('groups.joined') : t('chat_screen.active_members', {activeMembersCount});
  // Only the first grapheme of the name is used for the initials, so that an emoji isn't cut in
  // half. The badge adds both counts: 2 new posts and 1 post with new activities give 3.
  return (
    <ChatCard
      avatarURL={avatarPhoto?.thumbnailPath ?? coverPhoto?.thumbnailPath}
      avatarInitials={getInitialsFromName(splitGraphemes(name ?? '')[0] ?? '')}
      title={name ?? ''}
      subtitle={isMember ? membership : t('chat_screen.pending_invite')}
      isSubtitleHighlighted={!isMember}
      isInactive={isInactive(item)}
      date={lastActivityAt ? new Date(lastActivityAt) : null}
      badgeCount={isMember ? (group.newPostsCount ?? 0) + (group.postsWithNewActivitiesCount ?? 0) : 0}
      onPress={isInactive(item) ? undefined : open}
    />
  );
}
