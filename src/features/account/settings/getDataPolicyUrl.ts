import {defaultBaseUrlEu, defaultBaseUrlUs} from '@/core/env';
import {getRegion} from '@/core/region';

/** Where each region's web pages live: beside its backend, unless the build says otherwise. */
const webBaseUrls = {
  EU: process.env.EXPO_PUBLIC_WEB_URL_EU ?? defaultBaseUrlEu,
  US: process.env.EXPO_PUBLIC_WEB_URL_US ?? defaultBaseUrlUs,
};

/** The page on which the coach says what happens with the client's data, in the client's language. */
export const getDataPolicyUrl = (coachId: string, locale = '') =>
  `${webBaseUrls[getRegion()]}/${coachId}/data-policy?locale=${locale}`;
