/*
 * Gives a callback that opens the invitation screen for a group, with params from the invitation
 * and the coach's id from the profile.
 */
import {useNavigation} from '@react-navigation/native';

import {useProfile} from '@/core/profile/useProfile';

import type {Invitation} from './useClientGroups';

export function useOpenInvitation() {
  const {coachId} = useProfile();
  const navigation = useNavigation();
  return ({clientGroupId, name, description, coverPhoto, activeMembersCount, invitedUsersCount}: Invitation) => {
    // The screen's param needs an id, so without one the press does nothing.
    if (!clientGroupId) return;
    navigation.navigate('GroupInvitationScreen', {
      groupName: name ?? '',
      clientGroupId,
      groupDescription: description,
      coachId,
      coverPhotoUrl: coverPhoto?.thumbnailPath,
      activeMembersCount,
      invitedUsersCount,
    });
  };
}
