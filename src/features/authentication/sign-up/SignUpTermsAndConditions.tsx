import {useNavigation} from '@react-navigation/native';

import {useMobileTranslation} from '@/i18n';
import {Text} from '@/ui';

import {TERM_AND_CONDITIONS_URL} from '../legalPages';

export function SignUpTermsAndConditions() {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const navigation = useNavigation();
  const open = () => navigation.navigate('WebViewScreen', {uri: TERM_AND_CONDITIONS_URL, uriType: 'webpage'});
  return (
    <Text variant="caption2" color="$textSecondary" accessibilityRole="link" onPress={open}>
      {'By clicking “Sign up”, you confirm that: 1) you accept our '}
      <Text variant="caption2" color="$textSecondary" textDecorationLine="underline">
        {t('terms_and_conditions')}
      </Text>
      {'; and 2) you are over 18 years of the age or have parental consent.'}
    </Text>
  );
}
