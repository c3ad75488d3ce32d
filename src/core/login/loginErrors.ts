import {addSeconds} from 'date-fns';

import {formatDistance} from '@/i18n';
import {isNetworkFailure} from '@/platform/networkFailure';

/** Too many tries. `retryAfter` counts seconds and is NaN when the server gave none. */
export class RateLimitError extends Error {
  constructor(
    readonly retryAfter: number,
    message?: string,
  ) {
    super(message);
  }
}

/** The server refused the credentials; another region may still know them. */
export class UnauthorizedError extends Error {}

/** The account has no coach to sign in with. */
export class NoMembershipsError extends Error {}

/** Every coach of the account has ended the membership. */
export class AccessRevokedError extends Error {}

/** A code from the user's authenticator is needed. */
export class TwoFactorAuthenticationCodeMissingError extends Error {}

/** A code is on its way by e-mail. */
export class TwoFactorAuthenticationViaEmailError extends Error {}

export class TwoFactorAuthenticationCodeInvalidError extends Error {}

/** Public Wi-Fi may respond with its own login page instead of JSON. That counts as no network. */
export const isServerUnreachable = (error: unknown): boolean =>
  isNetworkFailure(error) ||
  (error instanceof Error && (error.name === 'SyntaxError' || isServerUnreachable(error.cause)));

/** What to show for a failed login. `t` looks up texts of the `mobile` namespace without a key prefix. */
export function mapAuthenticationErrorToErrorMessage(
  error: Error,
  t: (key: string, values?: Record<string, string>) => string,
  locale: string,
): string {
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
