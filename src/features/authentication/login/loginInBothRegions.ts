import {getDefaultAuthenticationHeaders} from '@/core/graphql/headers';
import {
  RateLimitError,
  TwoFactorAuthenticationCodeInvalidError,
  TwoFactorAuthenticationCodeMissingError,
  TwoFactorAuthenticationViaEmailError,
  UnauthorizedError,
} from '@/core/login/loginErrors';
import {getBaseUrlForRegion, getOtherRegion, getRegion, type Region} from '@/core/region';
import {withTimeLimit} from '@/core/withTimeLimit';

export interface Credentials {
  email: string;
  password: string;
  twoFactorAuthenticationCode?: string;
}

/** Without a limit of its own, a request on bad reception would keep the button busy for ever. */
const TIME_LIMIT_MS = 30_000;

async function refusalOf(response: Response): Promise<Error> {
  const unexpected = () => new Error(`Got a response with status ${response.status}`);
  switch (response.status) {
    case 429:
      return new RateLimitError(parseInt(response.headers.get('retry-after') ?? '', 10));
    case 401:
      return (await response.text()) === '2FA-CODE-INVALID'
        ? new TwoFactorAuthenticationCodeInvalidError('Invalid two factor authentication code')
        : new UnauthorizedError();
    case 400: {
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

/** Asks one region for a login token. */
async function loginAttempt(credentials: Credentials, region: Region, noNetworkText: string): Promise<{token: string}> {
  const headers = {
    ...(await getDefaultAuthenticationHeaders()),
    Accept: 'application/json',
    'Content-Type': 'application/json',
  };
  const request = {method: 'POST', headers, body: JSON.stringify(credentials)};
  const response = await withTimeLimit(TIME_LIMIT_MS, signal =>
    fetch(`${getBaseUrlForRegion(region)}/login/password`, {...request, signal}),
  ).catch(() => {
    throw new Error(noNetworkText);
  });
  if (response.status !== 200) throw await refusalOf(response);
  const {token} = (await response.json()) as {token: string};
  return {token};
}

/** An account lives in one region: gives the one that knows it beside the token. */
export async function loginWithEmailAndPasswordInBothRegions(credentials: Credentials, noNetworkText: string) {
  const attempt = async (region: Region) => ({
    ...(await loginAttempt(credentials, region, noNetworkText)),
    region,
  });
  const region = getRegion();
  try {
    return await attempt(region);
  } catch (error) {
    if (error instanceof UnauthorizedError) return attempt(getOtherRegion(region));
    throw error;
  }
}
