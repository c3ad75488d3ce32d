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
import {watchForNewLogin} from '@/core/login/prepareForLogin';
import {useLocale, useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';

import {loginFailure} from '../components/loginFailure';
import {type Credentials, loginWithEmailAndPasswordInBothRegions} from './loginInBothRegions';
import {useLoginWithToken} from './useLoginWithToken';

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

/**
 * `loginWithEmailAndPassword` never rejects: success shows in the login state, failure goes to `onError`. When somebody has signed
 * in another way meanwhile, nothing comes of it.
 */
export function useLoginWithEmailAndPassword({onError}: LoginOptions = {}) {
  const {t} = useMobileTranslation();
  const locale = useLocale();
  const {loginWithToken} = useLoginWithToken();

  const loginWithEmailAndPassword = useCallback(
    async (credentials: Credentials) => {
      const isTooLate = watchForNewLogin();
      loginFailure.hide();
      try {
        const {token, region} = await loginWithEmailAndPasswordInBothRegions(credentials);
        if (!isTooLate()) await loginWithToken(token, region);
      } catch (failure) {
        const error = toError(failure);
        if (isTooLate()) return;
        if (!EXPECTED_ERRORS.some(Expected => error instanceof Expected)) crashReports.captureException(error);
        onError?.(error, mapAuthenticationErrorToErrorMessage(error, t, locale), credentials);
      }
    },
    [t, locale, loginWithToken, onError],
  );

  return {loginWithEmailAndPassword};
}
