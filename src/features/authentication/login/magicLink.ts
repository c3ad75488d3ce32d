import {type Region, REGION_VALUE_EU, VEXIA_REGIONS} from '@/core/region';

const MAGIC_LINK = /^[^/?#]*:\/\/auth\?region=(EU|US)&access_token=.{36}/;
const MIN_ACCESS_TOKEN_LENGTH = 36;

/** Whether a link of the app's scheme is one that signs in whoever opens it. */
export const isMagicLink = (url: string | null | undefined) => MAGIC_LINK.test(url ?? '');

function readQuery(url: string) {
  const [, query] = url.split('?');
  return query === undefined ? undefined : new URLSearchParams(query);
}

const getAccessToken = (url: string) => readQuery(url)?.get('access_token');
const getRegion = (url: string) => readQuery(url)?.get('region') ?? undefined;

/** What a magic link, or its query alone, says. Fails when it can't sign anybody in. */
export function readMagicLink(url: string | null | undefined): {accessToken: string; region: Region} {
  if (!url) throw new Error('Login with magic link failed - no URL');
  const named = getRegion(url);
  const region = named ? VEXIA_REGIONS.find(one => one === named) : REGION_VALUE_EU;
  if (!region) throw new Error('Login with magic link failed - Unknown region');
  const accessToken = getAccessToken(url);
  if (!accessToken || accessToken.length < MIN_ACCESS_TOKEN_LENGTH) {
    throw new Error('Login with magic link failed - No access token found');
  }
  return {accessToken, region};
}
