import {addSeconds} from 'date-fns';

import {formatDistance, type Translate} from '@/i18n';
import {isNetworkFailure} from '@/platform/isNetworkFailure';

export class RateLimitError extends Error {
  constructor(
    /** In seconds. NaN if the server didn't say. */
    readonly retryAfter: number,
    message?: string,
  ) {
    super(message);
  }
}

/** Wrong credentials, or the account is in another region. */
export class UnauthorizedError extends Error {}

/** The account has never had a coach. */
export class NoMembershipsError extends Error {}

/** All coaches of the account have revoked its access. */
export class AccessRevokedError extends Error {}

/** The user must enter a code from an authenticator app. */
export class TwoFactorAuthenticationCodeMissingError extends Error {}

/** The user must enter the code that the server has sent by email. */
export class TwoFactorAuthenticationViaEmailError extends Error {}

export class TwoFactorAuthenticationCodeInvalidError extends Error {}

/** Public Wi-Fi may respond with its own login page instead of JSON. Treat that as offline. */
export const isServerUnreachable = (error: unknown): boolean =>
  isNetworkFailure(error) ||
  (error instanceof Error && (error.name === 'SyntaxError' || isServerUnreachable(error.cause)));

/** `t` must be for the `mobile` namespace, without a key prefix. */
export function mapAuthenticationErrorToErrorMessage(error: Error, t: Translate, locale: string): string {
  if (error instanceof RateLimitError) {
    if (Number.isNaN(error.retryAfter)) return t('common.too_many_requests');
    const now = new Date();
    const time = formatDistance(locale, addSeconds(now, error.retryAfter), now);
    return t('common.too_many_requests_try_again_in', {time});
  }
  if (error instanceof NoMembershipsError) return t('common.no_coaches');
  if (error instanceof AccessRevokedError) return t('common.access_revoked');
  if (error instanceof UnauthorizedError) return t('common.login_invalid');
  if (isServerUnreachable(error)) return t('error.submit_no_internet');
  return error.message;
}
