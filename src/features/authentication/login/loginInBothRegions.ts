/*
 * Logs in with email and password, first in the current region and then, if that one rejects the
 * credentials, in the other. Each attempt posts the credentials and returns the token together
 * with its region. Any status but 200 becomes an error from `toLoginError`, whose class tells
 * callers whether to ask for a second factor, wait or report a failure.
 */
import {getDefaultAuthenticationHeaders} from '@/core/graphql/headers';
import {
  RateLimitError,
  TwoFactorAuthenticationCodeInvalidError,
  TwoFactorAuthenticationCodeMissingError,
  TwoFactorAuthenticationViaEmailError,
  UnauthorizedError,
} from '@/core/login/loginErrors';
import {getBaseUrlForRegion, getOtherRegion, getRegion, type Region} from '@/core/region';
import {withTimeout} from '@/core/withTimeout';

export interface Credentials {
  email: string;
  password: string;
  twoFactorAuthenticationCode?: string;
}

/**
 * Applies to each attempt, so a login that needs both regions can take about twice as long.
 */
const TIMEOUT_MS = 30_000;

async function toLoginError(response: Response): Promise<Error> {
  const unexpected = () => new Error(`Got a response with status ${response.status}`);
  switch (response.status) {
    case 429:
      // `Retry-After: 120` gives 120. A missing header or an HTTP date gives NaN.
      return new RateLimitError(parseInt(response.headers.get('retry-after') ?? '', 10));
    case 401:
      // A wrong code needs its own error class, because `UnauthorizedError` makes the login move
      // on to the other region.
      return (await response.text()) === '2FA-CODE-INVALID'
        ? new TwoFactorAuthenticationCodeInvalidError('Invalid two factor authentication code')
        : new UnauthorizedError();
    case 400: {
      // A response body can be read only once, so keep the text for both comparisons.
      const reason = await response.text();
      if (reason === '2FA-CODE-MISSING') {
        return new TwoFactorAuthenticationCodeMissingError('Two factor authentication code missing');
      }
      if (reason === '2FA-VIA-EMAIL') {
        return new TwoFactorAuthenticationViaEmailError('Two factor authentication sent via Email');
      }
      return unexpected();
    }
    default:
      return unexpected();
  }
}

async function loginAttempt(credentials: Credentials, region: Region) {
  const headers = {
    ...(await getDefaultAuthenticationHeaders()),
    Accept: 'application/json',
    'Content-Type': 'application/json',
  };
  const request = {method: 'POST', headers, body: JSON.stringify(credentials)};
  // The body is read inside the callback too, so that the signal can still abort a slow download.
  return withTimeout(TIMEOUT_MS, async signal => {
    const response = await fetch(`${getBaseUrlForRegion(region)}/login/password`, {...request, signal});
    if (response.status !== 200) throw await toLoginError(response);
    const {token} = JSON.parse(await response.text()) as {token: string};
    return {token, region};
  });
}

/** Each account exists in one region only. Returns that region along with the token. */
export async function loginWithEmailAndPasswordInBothRegions(credentials: Credentials) {
  const region = getRegion();
  try {
    return await loginAttempt(credentials, region);
  } catch (error) {
    // Other errors, such as a rate limit or a missing code, reach the caller without a second
    // request. If the other region fails as well, its error is the one thrown.
    if (error instanceof UnauthorizedError) return loginAttempt(credentials, getOtherRegion(region));
    throw error;
  }
}
