import {crashReports} from '@/platform/crashReports';
import {keyValueStore} from '@/platform/keyValueStore';

import {AppEnv, defaultBaseUrlEu, defaultBaseUrlUs} from './env';
import {REGION_KEY} from './storageKeys';

export const REGION_VALUE_EU = 'EU';
const REGION_VALUE_US = 'US';
/** The order in which callers try every region. */
export const VEXIA_REGIONS = [REGION_VALUE_EU, REGION_VALUE_US] as const;
export type Region = (typeof VEXIA_REGIONS)[number];

const isRegion = (text: string | null): text is Region => VEXIA_REGIONS.some(region => region === text);

/** The region that accepted the last login. */
export function getRegion(): Region {
  const stored = keyValueStore.get(REGION_KEY);
  return isRegion(stored) ? stored : REGION_VALUE_EU;
}

export function setRegion(region: string) {
  keyValueStore.set(REGION_KEY, region);
  crashReports.setTag('region', region);
}

export const getOtherRegion = (region: string): Region =>
  region === REGION_VALUE_US ? REGION_VALUE_EU : REGION_VALUE_US;

/** The backend's address for a region, the stored one without an argument. */
export const getBaseUrlForRegion = (region: Region = getRegion()) =>
  region === REGION_VALUE_US ? AppEnv.baseUrlUS : AppEnv.baseUrlEU;

/** The address that the build was given, whatever a developer has set since. */
export const getDefaultBaseUrl = (region: Region) => (region === REGION_VALUE_US ? defaultBaseUrlUs : defaultBaseUrlEu);

/** Where the coach lives whose own app this is, whatever region somebody has signed in to. */
export const getBuildRegion = (): Region => (AppEnv.region === REGION_VALUE_US ? REGION_VALUE_US : REGION_VALUE_EU);

/** The page on which a coach says what happens with the clients' data. */
export const getPrivacyPolicyURL = (coachId: string) =>
  `${getBaseUrlForRegion(getBuildRegion())}/${coachId}/data-policy?locale=da-DK`;

crashReports.setTag('region', getRegion());
