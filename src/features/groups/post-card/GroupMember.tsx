import {StyleSheet, View} from 'react-native';

import type {GroupMemberAvatar_ClientGroupMemberFragment} from '@/api/operations/groups/GroupPost.generated';
import {ClientGroupMemberStatus, ClientGroupRole} from '@/api/schemaTypes.generated';
import {Stack, Text, useTheme} from '@/ui';
import {Avatar} from '@/ui/messenger';
import type {TextProps} from '@/ui/text/Text';

import {StarIcon} from './StarIcon';
import {useOpenMember} from './useOpenMember';

interface GroupMemberAvatarProps {
  member: GroupMemberAvatar_ClientGroupMemberFragment;
  size?: number;
  disableNavigation?: boolean;
}

/** A member's picture, with a star for those who run the group. A coach's press opens their conversation. */
export function GroupMemberAvatar({member, size = 40, disableNavigation = false}: GroupMemberAvatarProps) {
  const {coachPrimary} = useTheme().color;
  const {name, avatar, role, status, profileId} = member;
  const openMember = useOpenMember();
  const canOpen = openMember && profileId && !disableNavigation;
  const starSize = Math.round(size * 0.45);
  return (
    <Stack
      {...(canOpen && {accessibilityRole: 'button', 'aria-label': name ?? '', onPress: () => openMember(profileId)})}
    >
      <Avatar
        fullName={name ?? ''}
        avatarUrl={avatar?.thumbnailPath}
        size={size}
        dimmed={status === ClientGroupMemberStatus.Inactive}
        icon={
          role === ClientGroupRole.Admin && (
            <View style={styles.star}>
              <StarIcon size={starSize} color={coachPrimary.val} />
            </View>
          )
        }
      />
    </Stack>
  );
}

interface GroupMemberNameProps extends Omit<TextProps, 'children'> {
  name: string | null | undefined;
  profileId?: string | null;
  disableNavigation?: boolean;
}

/** A member's name on one line. A coach's press opens their conversation. */
export function GroupMemberName({name, profileId, disableNavigation = false, ...props}: GroupMemberNameProps) {
  const openMember = useOpenMember();
  const canOpen = openMember && profileId && !disableNavigation;
  return (
    <Text
      variant="subtitle1Bold"
      numberOfLines={1}
      {...(canOpen && {accessibilityRole: 'link', onPress: () => openMember(profileId)})}
      {...props}
    >
      {name}
    </Text>
  );
}

const styles = StyleSheet.create({star: {position: 'absolute', right: -4, bottom: -4}});
