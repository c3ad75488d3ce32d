import {AccessRevokedError, mapAuthenticationErrorToErrorMessage, NoMembershipsError} from '@/core/login/loginErrors';
import {assureNavigationIsReady} from '@/core/navigation';
import {useLocale, useMobileTranslation} from '@/i18n';
import {isNetworkFailure} from '@/platform/networkFailure';
import {Toast} from '@/ui';

/** Tells the user why a magic link has not signed in, when there is a screen to tell it on. */
export function useMagicLinkFailure() {
  const {t} = useMobileTranslation();
  const locale = useLocale();

  const getMessage = (error: unknown) => {
    if (error instanceof NoMembershipsError || error instanceof AccessRevokedError) {
      return mapAuthenticationErrorToErrorMessage(error, t, locale);
    }
    return isNetworkFailure(error) ? t('error.submit_no_internet') : t('magic_link.no_longer_works');
  };

  const showMagicLinkFailure = async (error: unknown) => {
    await assureNavigationIsReady();
    Toast.show({title: getMessage(error), status: 'error'});
  };

  return {showMagicLinkFailure};
}
