import {crashReports} from '@/platform/crashReports';
import {keyValueStore} from '@/platform/keyValueStore';

import {AppEnv, defaultBaseUrlEu, defaultBaseUrlUs} from './env';
import {REGION_KEY} from './storageKeys';

export const REGION_VALUE_EU = 'EU';
const REGION_VALUE_US = 'US';
/** A login tries the regions in this order. */
export const VEXIA_REGIONS = [REGION_VALUE_EU, REGION_VALUE_US] as const;
export type Region = (typeof VEXIA_REGIONS)[number];

const isRegion = (text: string | null): text is Region => VEXIA_REGIONS.some(region => region === text);

/** The region of the last successful login. */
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

export const getBaseUrlForRegion = (region: Region = getRegion()) =>
  region === REGION_VALUE_US ? AppEnv.baseUrlUS : AppEnv.baseUrlEU;

/** Ignores the developer settings, unlike `getBaseUrlForRegion`. */
export const getDefaultBaseUrl = (region: Region) => (region === REGION_VALUE_US ? defaultBaseUrlUs : defaultBaseUrlEu);

/** For apps with a coach's own brand: the region of that coach's account. */
export const getBuildRegion = (): Region => (AppEnv.region === REGION_VALUE_US ? REGION_VALUE_US : REGION_VALUE_EU);

export const getPrivacyPolicyURL = (coachId: string) =>
  `${getBaseUrlForRegion(getBuildRegion())}/${coachId}/data-policy?locale=da-DK`;

crashReports.setTag('region', getRegion());
