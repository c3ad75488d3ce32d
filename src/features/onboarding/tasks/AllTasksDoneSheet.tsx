/*
 * Congratulates the user in a bottom sheet with confetti, the coach's avatar and a text that
 * includes the user's first name.
 */
import {useIsFocused} from '@react-navigation/native';

import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {Confetti} from '@/shared/celebration';
import {Avatar, BottomSheet, Text, YStack} from '@/ui';

interface AllTasksDoneSheetProps {
  /**
   * What the caller asks for. The sheet also needs the screen to be focused, so a request made
   * while another screen is on top takes effect on return.
   */
  open: boolean;
  /**
   * Runs for the button as well as for the sheet's own closing, and has to set `open` to false.
   */
  onClose: () => void;
}

export function AllTasksDoneSheet({open, onClose}: AllTasksDoneSheetProps) {
  const {t} = useMobileTranslation({keyPrefix: 'onboarding_tasks.celebration'});
  const {coachAvatarPath, firstName} = useProfile();
  // Don't open over another screen.
  const isFocused = useIsFocused();
  return (
    <BottomSheet
      open={open && isFocused}
      onClose={onClose}
      showHandle={false}
      accessibilityLabel={t('title')}
      title={<Confetti />}
      button={<BottomSheet.Button colorVariant="positive" text={t('button')} onPress={onClose} />}
    >
      <YStack ai="center" gap="$16">
        <Avatar size="xl" src={coachAvatarPath} />
        <Text variant="title1" ta="center" accessibilityRole="header">
          {t('title')}
        </Text>
        <Text variant="subtitle1" ta="center">
          {t('description', {firstName})}
        </Text>
      </YStack>
    </BottomSheet>
  );
}
