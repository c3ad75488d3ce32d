/*
 * Shows the support address as selectable text, with a contact button below it and a close button
 * in the corner. It stands in for the messenger in two cases: when the build has no messenger id,
 * and when the web messenger reports that it can't be reached.
 */
import {useNavigation} from '@react-navigation/native';

import {AppEnv} from '@/core/env';
import {useMobileTranslation} from '@/i18n';
import {ContactSupportButton} from '@/shared/errors';
import {IconButton, Illustration, Text, YStack} from '@/ui';

/** Fallback if the support messenger isn't available. */
export function SupportByEmail() {
  const {t} = useMobileTranslation();
  // Closing goes through navigation and not a prop, so both places can render this without passing
  // anything.
  const navigation = useNavigation();
  return (
    <YStack f={1} px="$24">
      <YStack f={1} ai="center" jc="center" gap="$24">
        <Illustration name="PaperPlaneIllustration" />
        <YStack ai="center" gap="$4">
          <Text variant="headline" ta="center" accessibilityRole="header">
            {t('profile.support')}
          </Text>
          <Text color="$textSecondary" ta="center" selectable>
            {AppEnv.supportEmail}
          </Text>
        </YStack>
        <ContactSupportButton />
      </YStack>
      <IconButton
        icon="CloseIcon"
        aria-label={t('common.close')}
        position="absolute"
        top={8}
        right={8}
        onPress={() => navigation.goBack()}
      />
    </YStack>
  );
}
