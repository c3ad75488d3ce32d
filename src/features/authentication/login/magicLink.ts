/*
 * Recognises login links and extracts their token and region. `isMagicLink` matches the whole
 * beginning of a URL, while `readMagicLink` looks at the query alone and throws if a value is
 * unusable.
 */
import {type Region, REGION_VALUE_EU, VEXIA_REGIONS} from '@/core/region';

/**
 * The scheme can't contain `/`, `?` or `#`, so a magic link inside another URL's query doesn't
 * match. The end is open, so longer tokens do.
 */
const MAGIC_LINK = /^[^/?#]*:\/\/auth\?region=(EU|US)&access_token=.{36}/;
const MIN_ACCESS_TOKEN_LENGTH = 36;

/** Magic links log in the user who opens them. */
export const isMagicLink = (url: string | null | undefined) => MAGIC_LINK.test(url ?? '');

function readQuery(url: string) {
  const [, query] = url.split('?');
  return query === undefined ? undefined : new URLSearchParams(query);
}

const getAccessToken = (url: string) => readQuery(url)?.get('access_token');
const getRegion = (url: string) => readQuery(url)?.get('region') ?? undefined;

/** Accepts the full link or only its query string. Throws if it's invalid. */
export function readMagicLink(url: string | null | undefined): {accessToken: string; region: Region} {
  if (!url) throw new Error('Login with magic link failed - no URL');
  const regionParam = getRegion(url);
  // A missing or empty region means EU, but an unknown one such as 'moon' finds nothing and is
  // rejected below.
  const region = regionParam ? VEXIA_REGIONS.find(candidate => candidate === regionParam) : REGION_VALUE_EU;
  if (!region) throw new Error('Login with magic link failed - Unknown region');
  const accessToken = getAccessToken(url);
  if (!accessToken || accessToken.length < MIN_ACCESS_TOKEN_LENGTH) {
    throw new Error('Login with magic link failed - No access token found');
  }
  return {accessToken, region};
}
