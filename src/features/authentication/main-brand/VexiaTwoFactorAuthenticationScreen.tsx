/*
 * Asks for the second factor of a login that has passed the password step. The shared
 * `SecondFactorForm` does the work; this screen supplies the brand's frame around it, and
 * `BrandTextButton` as the button for sending a code again.
 */
import {useNavigation} from '@react-navigation/native';

import {useMobileTranslation} from '@/i18n';
import {PoweredByVexiaIcon} from '@/ui/illustrations/PoweredByVexiaIcon';

import {SecondFactorForm} from '../components/SecondFactorForm';
import {BrandHeading} from './BrandHeading';
import {BrandScreen} from './BrandScreen';
import {BrandTextButton} from './BrandTextButton';

export function VexiaTwoFactorAuthenticationScreen() {
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  return (
    <BrandScreen
      testID="VexiaTwoFactorAuthenticationScreen"
      onBack={() => navigation.goBack()}
      footer={<PoweredByVexiaIcon />}
    >
      <BrandHeading>{t('welcome')}</BrandHeading>
      <SecondFactorForm ResendButton={BrandTextButton} />
    </BrandScreen>
  );
}
