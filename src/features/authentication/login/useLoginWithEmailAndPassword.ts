import {useCallback} from 'react';

import {
  AccessRevokedError,
  mapAuthenticationErrorToErrorMessage,
  NoMembershipsError,
  RateLimitError,
  TwoFactorAuthenticationCodeInvalidError,
  TwoFactorAuthenticationCodeMissingError,
  TwoFactorAuthenticationViaEmailError,
  UnauthorizedError,
} from '@/core/login/loginErrors';
import {setUserFromActiveMembership} from '@/core/login/setUserFromActiveMembership';
import {useLogout} from '@/core/login/useLogout';
import {useSetUser} from '@/core/login/useSetUser';
import {useLocale, useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';

import {type Credentials, loginWithEmailAndPasswordInBothRegions} from './loginInBothRegions';
import {openCoachSelection} from './loginUnderWay';

/** Answers of the server that belong to everyday use. */
const EXPECTED_ERRORS = [
  RateLimitError,
  AccessRevokedError,
  NoMembershipsError,
  UnauthorizedError,
  TwoFactorAuthenticationViaEmailError,
  TwoFactorAuthenticationCodeInvalidError,
  TwoFactorAuthenticationCodeMissingError,
];

const toError = (failure: unknown) => (failure instanceof Error ? failure : new Error(String(failure)));

interface LoginOptions {
  /** Gets every failure, with what to tell the user and what was sent. */
  onError?: (error: Error, message: string, credentials: Credentials) => void;
}

/** `loginWithEmailAndPassword` never rejects: success shows in the login state, failure goes to `onError`. */
export function useLoginWithEmailAndPassword({onError}: LoginOptions = {}) {
  const {t} = useMobileTranslation();
  const locale = useLocale();
  const {setUser} = useSetUser();
  const {logout} = useLogout();

  const loginWithEmailAndPassword = useCallback(
    async (credentials: Credentials) => {
      const noNetworkText = t('error.submit_no_internet');
      try {
        const {token} = await loginWithEmailAndPasswordInBothRegions(credentials, noNetworkText);
        await setUserFromActiveMembership(token, setUser, {
          navigate: (_route, choice) => void openCoachSelection(choice),
        });
      } catch (failure) {
        const error = toError(failure);
        await logout();
        if (!EXPECTED_ERRORS.some(Expected => error instanceof Expected)) crashReports.captureException(error);
        // What a broken connection says of itself is for developers.
        const isNetworkFailure = error instanceof TypeError;
        onError?.(
          error,
          isNetworkFailure ? noNetworkText : mapAuthenticationErrorToErrorMessage(error, t, locale),
          credentials,
        );
      }
    },
    [t, locale, setUser, logout, onError],
  );

  return {loginWithEmailAndPassword};
}
