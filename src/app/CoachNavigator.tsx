import {useLogout} from '@/core/login/useLogout';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {StackNavigator} from '@/shared/navigation';
import {StatusBar} from '@/shared/screen';
import {Button, Text, YStack} from '@/ui';

import {useShellScreens} from './shellScreens';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      CoachHomeScreen: undefined;
    }
  }
}

const Stack = StackNavigator();

/** Every screen of a signed-in coach. */
export function CoachNavigator() {
  const shellScreens = useShellScreens({Stack});
  return (
    <Stack.Navigator screenOptions={{headerTitleAlign: 'center'}}>
      <Stack.Screen name="CoachHomeScreen" component={CoachHomeScreen} options={{headerShown: false}} />
      {shellScreens}
    </Stack.Navigator>
  );
}

/** What a coach sees until the coach's own rooms are built. */
function CoachHomeScreen() {
  const {coachName} = useProfile();
  const {logout} = useLogout();
  const {t} = useMobileTranslation();
  return (
    <YStack flex={1} backgroundColor="$surfacePrimary" px="$24" ai="center" jc="center" gap="$24">
      <StatusBar />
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
