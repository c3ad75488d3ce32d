/*
 * Greets a coach by name, explains that the app is for clients, and offers a logout as the only
 * action.
 */
import {useLogout} from '@/core/login/useLogout';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {Button, Text, YStack} from '@/ui';

/** What a coach sees until the list of clients is built. */
function CoachHomeScreen() {
  const {coachName} = useProfile();
  const {logout} = useLogout();
  const {t} = useMobileTranslation();
  return (
    <YStack flex={1} backgroundColor="$surfacePrimary" px="$24" ai="center" jc="center" gap="$24">
      <YStack gap="$8" ai="center">
        <Text variant="title1" ta="center" accessibilityRole="header">
          {t('common.greeting', {name: coachName})}
        </Text>
        <Text color="$textSecondary" ta="center">
          {t('coach_home.clients_only')}
        </Text>
      </YStack>
      <Button colorVariant="secondary" text={t('profile.logout')} onPress={() => void logout()} />
    </YStack>
  );
}

/**
 * Has the shape of a getter for a lazily loaded screen: calling it returns the component, and
 * `preload` resolves at once because the component is already part of this module.
 */
export const getCoachHomeScreen = Object.assign(() => CoachHomeScreen, {preload: async () => undefined});
