import {useNavigation} from '@react-navigation/native';

import {useMobileTranslation} from '@/i18n';
import {Text} from '@/ui';

import {PRIVACY_NOTICE_URL, TERM_AND_CONDITIONS_URL} from '../legalPages';

function useOpenPage(uri: string) {
  const navigation = useNavigation();
  return () => navigation.navigate('WebViewScreen', {uri, uriType: 'webpage'});
}

/** What the user agrees to by logging in. */
export function TermsCaption() {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const open = useOpenPage(TERM_AND_CONDITIONS_URL);
  return (
    <Text variant="caption1" textAlign="center" accessibilityRole="link" onPress={open}>
      {`${t('privacy_login')} `}
      <Text variant="caption1" textDecorationLine="underline">
        {t('terms_and_conditions')}
      </Text>
    </Text>
  );
}

export function PrivacyCaption() {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const open = useOpenPage(PRIVACY_NOTICE_URL);
  return (
    <Text variant="caption1" textDecorationLine="underline" p="$8" accessibilityRole="link" onPress={open}>
      {t('privacy_notice')}
    </Text>
  );
}
