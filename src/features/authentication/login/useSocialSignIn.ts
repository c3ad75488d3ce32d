/*
 * Takes the user through a provider's login page in the browser and logs in with the token it
 * returns. The page redirects to the app's own URL scheme, and the query of that link carries the
 * token and the region. logInThrough reduces every outcome to an optional message, and signInWith
 * shows that message on the login screen.
 */
import {useNavigation} from '@react-navigation/native';
import Constants from 'expo-constants';
import {useState} from 'react';

import {AppEnv} from '@/core/env';
import {mapAuthenticationErrorToErrorMessage} from '@/core/login/loginErrors';
import {getRegion, REGION_VALUE_EU} from '@/core/region';
import {useLocale, useMobileTranslation} from '@/i18n';
import {signInSession} from '@/platform/signInSession';

import {loginErrorToast} from '../components/loginErrorToast';
import {useLoginWithSocialMedia} from './useLoginWithSocialMedia';

export type SocialProvider = 'google' | 'apple' | 'facebook';

const {scheme} = Constants.expoConfig ?? {};
/**
 * The scheme may be a string, a list or absent: 'a' gives 'a', ['a', 'b'] gives 'a', and undefined
 * falls back to the slug.
 */
const appScheme = [scheme].flat()[0] ?? AppEnv.slug;

function getSignInPage(provider: SocialProvider) {
  // The app is registered with Facebook only for the European URL.
  const isInEurope = provider === 'facebook' || getRegion() === REGION_VALUE_EU;
  const baseUrl = isInEurope ? AppEnv.baseUrlEU : AppEnv.baseUrlUS;
  return `${baseUrl}/login/${provider}?app_scheme=${encodeURIComponent(appScheme)}`;
}

/** Opens the provider's login page. Closing it isn't an error. */
export function useSocialSignIn() {
  const navigation = useNavigation();
  const {t} = useMobileTranslation();
  const locale = useLocale();
  const {loginWithSocialMedia} = useLoginWithSocialMedia();
  const [provider, setProvider] = useState<SocialProvider | null>(null);

  async function logInThrough(selected: SocialProvider): Promise<string | undefined> {
    try {
      const link = await signInSession.open(getSignInPage(selected), appScheme);
      // No link means that the page was closed, which ends without a message, just like a success.
      if (!link) return undefined;
      // A link without a query gives empty parameters, and so ends in the message below.
      const params = new URLSearchParams(link.split('?')[1]);
      const jwtToken = params.get('jwtToken');
      if (params.get('type') !== 'socialLogin' || !jwtToken) return t('common.no_account_for_social_login');
      // A missing or unknown region is treated as the EU by `loginWithSocialMedia`.
      await loginWithSocialMedia(jwtToken, params.get('region'));
      return undefined;
    } catch (error) {
      return error instanceof Error
        ? mapAuthenticationErrorToErrorMessage(error, t, locale)
        : t('common.unknown_error');
    }
  }

  const signInWith = async (selected: SocialProvider) => {
    loginErrorToast.hide();
    setProvider(selected);
    const errorMessage = await logInThrough(selected);
    // Reached after failures too, because logInThrough catches them.
    setProvider(null);
    // `pop` returns to a login screen that is already open instead of stacking another.
    if (errorMessage) navigation.navigate('Login', {errorMessage}, {pop: true});
  };

  /** `provider` is the one whose login is pending. */
  return {signInWith, provider};
}
