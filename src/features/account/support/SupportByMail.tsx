/*
 * Shows the support address and, below it, one button for contacting support and one for going
 * back, all centred in a single column. The address is selectable, so it can be copied as well.
 */
import {useNavigation} from '@react-navigation/native';

import {AppEnv} from '@/core/env';
import {useMobileTranslation} from '@/i18n';
import {ContactSupportButton} from '@/shared/errors';
import {Button, Illustration, Text, YStack} from '@/ui';

/** Where there is no messenger, support is a mail away. */
export function SupportByMail() {
  const {t} = useMobileTranslation();
  // The component takes no props and leaves through the surrounding navigation, so it has to be
  // rendered inside a navigator.
  const navigation = useNavigation();
  return (
    <YStack f={1} ai="center" jc="center" gap="$24" px="$24">
      <Illustration name="PaperPlaneIllustration" />
      <YStack ai="center" gap="$4">
        <Text variant="headline" ta="center" accessibilityRole="header">
          {t('profile.support')}
        </Text>
        <Text color="$textSecondary" ta="center" selectable>
          {AppEnv.supportEmail}
        </Text>
      </YStack>
      <YStack gap="$8" miw={200}>
        <ContactSupportButton />
        <Button colorVariant="secondary" text={t('common.go_back')} onPress={() => navigation.goBack()} />
      </YStack>
    </YStack>
  );
}
