/*
 * Shows the coach's picture, holds its place while the profile loads, and renders nothing without
 * one.
 */
import {useProfile} from '@/core/profile/useProfile';
import {Avatar, Stack} from '@/ui';

export function CoachAvatar() {
  const {loaded, coachAvatarPath} = useProfile();
  if (loaded && !coachAvatarPath) return null;
  return (
    <Stack ai="center" mt="$8">
      <Avatar size="xl" src={coachAvatarPath} bg="$badgeInactive" />
    </Stack>
  );
}
