/*
 * Logs in with email and password in two stages: the credentials are tried in both regions to get
 * a token and its region, then that pair goes to the login step shared with the magic link and
 * social logins. A failure in either stage lands in the same catch, which turns it into a message
 * and passes it on with the credentials, so that a second-factor step can send them again.
 */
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

import {loginErrorToast} from '../components/loginErrorToast';
import {type Credentials, loginWithEmailAndPasswordInBothRegions} from './loginInBothRegions';
import {useLoginWithToken} from './useLoginWithToken';

/** Not reported as crashes. */
const EXPECTED_ERRORS = [
  RateLimitError,
  AccessRevokedError,
  NoMembershipsError,
  UnauthorizedError,
  TwoFactorAuthenticationViaEmailError,
  TwoFactorAuthenticationCodeInvalidError,
  TwoFactorAuthenticationCodeMissingError,
];

/**
 * Something thrown that isn't an Error, such as the string 'offline', becomes Error('offline'), so
 * `onError` can rely on its type.
 */
const toError = (failure: unknown) => (failure instanceof Error ? failure : new Error(String(failure)));

interface LoginOptions {
  /** Called on every error, with a message for the user and the credentials. */
  onError?: (error: Error, message: string, credentials: Credentials) => void;
}

/**
 * `loginWithEmailAndPassword` never rejects: success changes the login state, errors go to `onError`. The result is
 * ignored if another login has succeeded in the meantime.
 */
export function useLoginWithEmailAndPassword({onError}: LoginOptions = {}) {
  const {t} = useMobileTranslation();
  const locale = useLocale();
  const {loginWithToken} = useLoginWithToken();

  // An `onError` written inline is a new function on each render, and so makes this callback new
  // as well.
  const loginWithEmailAndPassword = useCallback(
    async (credentials: Credentials) => {
      // Has to be taken before the first await, so that a login finishing during the request is
      // noticed.
      const hasLoginChanged = watchForNewLogin();
      loginErrorToast.hide();
      try {
        const {token, region} = await loginWithEmailAndPasswordInBothRegions(credentials);
        if (!hasLoginChanged()) await loginWithToken(token, region);
      } catch (failure) {
        const error = toError(failure);
        // A late failure is dropped before reporting and before `onError`, so no message appears
        // to a user who is already logged in.
        if (hasLoginChanged()) return;
        if (!EXPECTED_ERRORS.some(Expected => error instanceof Expected)) crashReports.captureException(error);
        onError?.(error, mapAuthenticationErrorToErrorMessage(error, t, locale), credentials);
      }
    },
    [t, locale, loginWithToken, onError],
  );

  return {loginWithEmailAndPassword};
}
