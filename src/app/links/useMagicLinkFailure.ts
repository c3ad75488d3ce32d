import {
  AccessRevokedError,
  isServerUnreachable,
  mapAuthenticationErrorToErrorMessage,
  NoMembershipsError,
} from '@/core/login/loginErrors';
import {assureNavigationIsReady} from '@/core/navigation';
import {loginFailure} from '@/features/authentication';
import {useLocale, useMobileTranslation} from '@/i18n';

/** Shows why a magic link has not signed in, as soon as there is a screen. */
export function useMagicLinkFailure() {
  const {t} = useMobileTranslation();
  const locale = useLocale();

  const getMessage = (error: unknown) => {
    if (error instanceof NoMembershipsError || error instanceof AccessRevokedError) {
      return mapAuthenticationErrorToErrorMessage(error, t, locale);
    }
    return isServerUnreachable(error) ? t('error.submit_no_internet') : t('magic_link.no_longer_works');
  };

  const showMagicLinkFailure = async (error: unknown) => {
    await assureNavigationIsReady();
    loginFailure.show(getMessage(error));
  };

  return {showMagicLinkFailure};
}
