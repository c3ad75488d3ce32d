import {useNavigation} from '@react-navigation/native';

import {Button} from '@/ui';

import {SecondFactorForm} from '../components/SecondFactorForm';
import {CoachBrandedScreen} from './CoachBrandedScreen';
import {PoweredByRow} from './PoweredByRow';

export function TwoFactorAuthenticationScreen() {
  const navigation = useNavigation();
  return (
    <CoachBrandedScreen testID="TwoFactorAuthenticationScreen" onBack={() => navigation.goBack()} footer={<PoweredByRow />}>
      <SecondFactorForm renderResend={({label, ...button}) => <Button colorVariant="ghost" text={label} {...button} />} />
    </CoachBrandedScreen>
  );
}
