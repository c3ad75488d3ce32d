/*
 * Draws the avatar and the name of a group member, each of which can open the chat with that
 * member. Both become pressable only if `useOpenMember` returns a function, the member has a
 * profile ID and the caller has not disabled navigation. Otherwise they carry no role or press
 * handler and stay plain content.
 */
import {StyleSheet, View} from 'react-native';
import {Path, Svg} from 'react-native-svg';

import type {GroupMemberAvatar_ClientGroupMemberFragment} from '@/api/operations/groups/GroupPost.generated';
import {ClientGroupMemberStatus, ClientGroupRole} from '@/api/schemaTypes.generated';
import {Stack, Text, useTheme} from '@/ui';
import type {DrawingProps} from '@/ui/icons/createIcon';
import {Avatar} from '@/ui/messenger';
import type {TextProps} from '@/ui/text/Text';

import {useOpenMember} from './useOpenMember';

interface GroupMemberAvatarProps {
  member: GroupMemberAvatar_ClientGroupMemberFragment;
  size?: number;
  /**
   * For parents that handle the press themselves, such as a whole row.
   */
  disableNavigation?: boolean;
}

/** Admins have a star. For coaches, opens the chat with the member. */
export function GroupMemberAvatar({member, size = 40, disableNavigation = false}: GroupMemberAvatarProps) {
  const {coachPrimary} = useTheme().color;
  const {name, avatar, role, status, profileId} = member;
  const openMember = useOpenMember();
  // If one of these is missing, spreading `canOpen && {...}` below adds no props, so screen
  // readers do not announce a button.
  const canOpen = openMember && profileId && !disableNavigation;
  // The star scales with the avatar: 40 gives 18, and 36 gives 16.2, rounded to 16.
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

const STAR = 'M12 4.6l2.3 4.8 5.2.7-3.8 3.6.9 5.2-4.6-2.5-4.6 2.5.9-5.2-3.8-3.6 5.2-.7z';

/**
 * The white path lies below and has the wider stroke. Half of each stroke falls outside the shape,
 * so 3.25 - 1.25 = 2 units of white remain visible as an outline. At size 18 that is 1.5 points.
 */
const StarIcon = ({size = 16, color, ...surface}: DrawingProps) => (
  <Svg width={size} height={size} viewBox="0 0 24 24" {...surface}>
    <Path d={STAR} stroke="white" strokeWidth={6.5} strokeLinejoin="round" />
    <Path d={STAR} fill={color} stroke={color} strokeWidth={2.5} strokeLinejoin="round" />
  </Svg>
);

/**
 * `children` is left out because the name is the content.
 */
interface GroupMemberNameProps extends Omit<TextProps, 'children'> {
  name: string | null | undefined;
  profileId?: string | null;
  disableNavigation?: boolean;
}

/** For coaches, opens the chat with the member. */
export function GroupMemberName({name, profileId, disableNavigation = false, ...props}: GroupMemberNameProps) {
  const openMember = useOpenMember();
  const canOpen = openMember && profileId && !disableNavigation;
  // The caller's props come last, so they can override the variant, the line limit and even the
  // press handler.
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

/**
 * The negative offsets let the star stick out over the lower right edge of the avatar.
 */
const styles = StyleSheet.create({star: {position: 'absolute', right: -4, bottom: -4}});
