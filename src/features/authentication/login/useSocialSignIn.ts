import {useNavigation} from '@react-navigation/native';
import Constants from 'expo-constants';
import {useState} from 'react';

import {AppEnv} from '@/core/env';
import {mapAuthenticationErrorToErrorMessage} from '@/core/login/loginErrors';
import {getRegion, REGION_VALUE_EU} from '@/core/region';
import {useLocale, useMobileTranslation} from '@/i18n';
import {signInSession} from '@/platform/signInSession';

import {loginFailure} from '../components/loginFailure';
import {useLoginWithSocialMedia} from './useLoginWithSocialMedia';

export type SocialProvider = 'google' | 'apple' | 'facebook';

const {scheme} = Constants.expoConfig ?? {};
const appScheme = [scheme].flat()[0] ?? AppEnv.slug;

function getSignInPage(provider: SocialProvider) {
  // Facebook knows the app by its European address alone.
  const isInEurope = provider === 'facebook' || getRegion() === REGION_VALUE_EU;
  const baseUrl = isInEurope ? AppEnv.baseUrlEU : AppEnv.baseUrlUS;
  return `${baseUrl}/login/${provider}?app_scheme=${encodeURIComponent(appScheme)}`;
}

/** Lets the user sign in on a provider's page. Leaving it is no failure. */
export function useSocialSignIn() {
  const navigation = useNavigation();
  const {t} = useMobileTranslation();
  const locale = useLocale();
  const {loginWithSocialMedia} = useLoginWithSocialMedia();
  const [provider, setProvider] = useState<SocialProvider | null>(null);

  async function logInThrough(chosen: SocialProvider): Promise<string | undefined> {
    try {
      const link = await signInSession.open(getSignInPage(chosen), appScheme);
      if (!link) return undefined;
      const answer = new URLSearchParams(link.split('?')[1]);
      const jwtToken = answer.get('jwtToken');
      if (answer.get('type') !== 'socialLogin' || !jwtToken) return t('common.no_account_for_social_login');
      await loginWithSocialMedia(jwtToken, answer.get('region'));
      return undefined;
    } catch (error) {
      return error instanceof Error
        ? mapAuthenticationErrorToErrorMessage(error, t, locale)
        : t('common.unknown_error');
    }
  }

  const signInWith = async (chosen: SocialProvider) => {
    loginFailure.hide();
    setProvider(chosen);
    const errorMessage = await logInThrough(chosen);
    setProvider(null);
    if (errorMessage) navigation.navigate('Login', {errorMessage}, {pop: true});
  };

  /** `provider`: whose sign-in is under way. */
  return {signInWith, provider};
}
