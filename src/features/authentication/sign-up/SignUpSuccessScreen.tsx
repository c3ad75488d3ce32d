import {useNavigation} from '@react-navigation/native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {useParams} from '@/shared/navigation';
import {EmptyState} from '@/shared/screen';
import {Button, YStack} from '@/ui';

export function SignUpSuccessScreen() {
  const {email} = useParams('SignUpSuccessScreen');
  const navigation = useNavigation();
  const {bottom} = useSafeAreaInsets();
  return (
    <YStack flex={1} px="$16" pb={bottom + 16}>
      <EmptyState
        illustration="PaperPlaneIllustration"
        headline="Success! Open email to setup account"
        subtitle={`Verify the email sent to ${email}. Check spam if not found.`}
      />
      <Button text="Go to Login" onPress={() => navigation.navigate('Login', undefined, {pop: true})} />
    </YStack>
  );
}
