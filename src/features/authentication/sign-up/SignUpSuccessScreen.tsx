/*
 * Confirms a sign-up by showing the email address it was handed as a route parameter, and leads on
 * to the login screen.
 */
import {useNavigation} from '@react-navigation/native';

import {useMobileTranslation} from '@/i18n';
import {useParams} from '@/shared/navigation';
import {EmptyState} from '@/shared/screen';
import {Button, YStack} from '@/ui';
import {useFooterButtonInset} from '@/ui/inputs/useFooterButtonInset';

export function SignUpSuccessScreen() {
  const {email} = useParams('SignUpSuccessScreen');
  const {t} = useMobileTranslation({keyPrefix: 'sign_up'});
  // With `pop`, the button returns to a Login screen that is already in the stack instead of
  // pushing a second one.
  const navigation = useNavigation();
  const bottom = useFooterButtonInset();
  return (
    <YStack flex={1} px="$16" pb={bottom}>
      <EmptyState
        illustration="PaperPlaneIllustration"
        headline={t('success_headline')}
        subtitle={t('success_body', {email})}
      />
      <Button text={t('go_to_login')} onPress={() => navigation.navigate('Login', undefined, {pop: true})} />
    </YStack>
  );
}
