/*
 * Shows the tappable captions for the terms and the privacy notice. Each caption gets its press
 * handler from `useOpenPage`, which opens the page in the app's own web view screen. The handler
 * sits on the outer text, so the words around the underlined part react as well.
 */
import {useNavigation} from '@react-navigation/native';

import {defaultBaseUrlEu} from '@/core/env';
import {Trans, useMobileTranslation} from '@/i18n';
import {Text} from '@/ui';

// The pages are the same in every region.
export const TERM_AND_CONDITIONS_URL = `${defaultBaseUrlEu}/terms-and-conditions`;
export const PRIVACY_NOTICE_URL = `${defaultBaseUrlEu}/privacy-notice`;

/**
 * A hook, so call it while rendering. The returned function navigates when pressed.
 */
function useOpenPage(uri: string) {
  const navigation = useNavigation();
  return () => navigation.navigate('WebViewScreen', {uri, uriType: 'webpage'});
}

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

/**
 * The translation contains the whole sentence and marks the underlined words with a `Terms` tag.
 * The key in `components` has to match that tag.
 */
export function SignUpTermsAndConditions() {
  const open = useOpenPage(TERM_AND_CONDITIONS_URL);
  return (
    <Text variant="caption2" color="$textSecondary" accessibilityRole="link" onPress={open}>
      <Trans
        i18nKey="mobile:sign_up.terms"
        components={{Terms: <Text variant="caption2" color="$textSecondary" textDecorationLine="underline" />}}
      />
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
