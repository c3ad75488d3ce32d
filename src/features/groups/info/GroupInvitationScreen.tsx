/*
 * Shows an invitation from the route params alone, without a query, and accepts it through
 * `useMembership`. On success that hook closes the screens of the group, including this one, and
 * then calls back to open the feed. On failure this screen stays open, so the user can press the
 * button again.
 */
import {useNavigation} from '@react-navigation/native';

import {useMobileTranslation} from '@/i18n';
import {useParams} from '@/shared/navigation';
import {StatusBar} from '@/shared/screen';
import {FooterButton, ScrollView, Text, YStack} from '@/ui';

import {GroupCover} from './GroupCover';
import {PrivacyNote} from './PrivacyNote';
import {useMembership} from './useMembership';

/** Space for the footer button. */
const BUTTON_SPACE = 120;

export function GroupInvitationScreen() {
  // Kept as a whole because the feed receives the same params.
  const params = useParams('GroupInvitationScreen');
  const {clientGroupId, groupName, groupDescription, coachId, coverPhotoUrl} = params;
  const {t} = useMobileTranslation({keyPrefix: 'groups'});
  const navigation = useNavigation();
  const {isSaving, accept} = useMembership(clientGroupId, {
    module: 'GroupInvitationScreen',
    // Runs after this screen has closed, so going back from the feed does not return to the
    // invitation.
    openNextScreen: () => navigation.navigate('GroupFeedScreen', params),
  });
  // An empty description adds no text element, as it would still take up a gap in the stack.
  return (
    <YStack f={1} bg="$surfacePrimary">
      <StatusBar style="dark" />
      <ScrollView contentContainerStyle={{pb: BUTTON_SPACE}}>
        <GroupCover uri={coverPhotoUrl} />
        <YStack p="$16" gap="$12">
          <Text variant="title2" accessibilityRole="header">
            {groupName}
          </Text>
          <Text>{t('invitation_text', {groupName})}</Text>
          {Boolean(groupDescription) && <Text>{groupDescription}</Text>}
          <PrivacyNote coachId={coachId} />
        </YStack>
      </ScrollView>
      <FooterButton text={t('accept_invitation')} loading={isSaving} onPress={accept} />
    </YStack>
  );
}
