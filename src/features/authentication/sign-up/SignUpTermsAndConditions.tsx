/*
 * Shows the terms sentence of the sign-up form as one link that opens the terms page in the web
 * view screen.
 */
import {useNavigation} from '@react-navigation/native';

import {Trans} from '@/i18n';
import {Text} from '@/ui';

import {TERM_AND_CONDITIONS_URL} from '../legalPages';

export function SignUpTermsAndConditions() {
  const navigation = useNavigation();
  // Attached to the outer text, so a press anywhere in the sentence works, not just on the
  // underlined words.
  const open = () => navigation.navigate('WebViewScreen', {uri: TERM_AND_CONDITIONS_URL, uriType: 'webpage'});
  return (
    <Text variant="caption2" color="$textSecondary" accessibilityRole="link" onPress={open}>
      <Trans
        i18nKey="mobile:sign_up.terms"
        components={{Terms: <Text variant="caption2" color="$textSecondary" textDecorationLine="underline" />}}
      />
    </Text>
  );
}
