/*
 * Turns a failed login by link into a translated toast that names the account, the connection or
 * the link as the cause. The toast waits until navigation is ready.
 */
import {
  AccessRevokedError,
  isServerUnreachable,
  mapAuthenticationErrorToErrorMessage,
  NoMembershipsError,
} from '@/core/login/loginErrors';
import {assureNavigationIsReady} from '@/core/navigation';
import {loginErrorToast} from '@/features/authentication';
import {useLocale, useMobileTranslation} from '@/i18n';

export function useMagicLinkFailure() {
  const {t} = useMobileTranslation();
  const locale = useLocale();

  const getMessage = (error: unknown) => {
    if (error instanceof NoMembershipsError || error instanceof AccessRevokedError) {
      return mapAuthenticationErrorToErrorMessage(error, t, locale);
    }
    // Every error that is neither about the account nor the connection is blamed on the link, even
    // an unexpected one.
    return isServerUnreachable(error) ? t('error.submit_no_internet') : t('magic_link.no_longer_works');
  };

  const showMagicLinkFailure = async (error: unknown) => {
    await assureNavigationIsReady();
    loginErrorToast.show(getMessage(error));
  };

  return {showMagicLinkFailure};
}
