import {nativeApplicationVersion} from 'expo-application';
import Constants from 'expo-constants';

import {IS_WEB, ORIGIN} from '@/platform/target';

type Environment = 'PREVIEW' | 'DEVELOPMENT' | 'TESTING' | 'RELEASE';

/** Set at build time by `app.config.ts`. */
export interface BuildFields {
  env?: Environment;
  /** Overrides the URL of both regions. Release builds ignore it. */
  baseUrl?: string;
  endpoints: {EU: string; US: string; development: string};
  gitCommitSha?: string;
  gitCommitDate?: string;
  coachId?: string;
  region?: string;
  primaryColor?: string;
  loginSvgXml?: string;
  appId: string;
  buildService: {projectId?: string; iosSubmit?: {ascAppId?: string}};
  supportEmail: string;
  /** The database of packaged foods, for barcode scans. */
  foodFactsUrl?: string;
  /** The key of the live video service. Without it, coaches only see their own camera and clients only the chat. */
  liveVideoAppId?: string;
  /** The terms of the referral programme. The default is a page of the backend. */
  referralTermsUrl?: string;
}

interface Build {
  slug?: string;
  nativeVersion: string | null;
  /** Host and port of the development server. */
  hostAddress?: string;
  fields: BuildFields;
}

const PUBLIC_FOOD_FACTS_URL = 'https://world.openfoodfacts.org';

const toAbsoluteUrl = (url: string) => (url.startsWith('/') ? ORIGIN + url : url);

function getBaseUrlOverride({fields, hostAddress}: Build): string | undefined {
  if (fields.env === 'PREVIEW') return fields.baseUrl;
  if (fields.env !== 'DEVELOPMENT' && fields.env !== 'TESTING') return undefined;
  if (fields.baseUrl !== undefined) return fields.baseUrl;
  return hostAddress ? `http://${hostAddress.split(':')[0]}:3030` : fields.endpoints.development;
}

export function createAppEnv(build: Build) {
  const {baseUrl: _baseUrl, env, endpoints, ...fields} = build.fields;
  const override = getBaseUrlOverride(build);
  const baseUrlEU = toAbsoluteUrl(override || endpoints.EU);
  return {
    ...fields,
    env,
    isPreview: env === 'PREVIEW',
    isDevelopment: env === 'DEVELOPMENT',
    isTesting: env === 'TESTING',
    isRelease: env === 'RELEASE',
    slug: build.slug ?? 'vexia',
    nativeVersion: build.nativeVersion ?? 'NO_VERSION',
    isCoachBrandedApp: build.slug !== undefined && build.slug !== 'vexia' && build.slug !== 'halvik',
    /** Not constant: the developer settings on the login screen can change the URLs of both regions. */
    baseUrlEU,
    baseUrlUS: toAbsoluteUrl(override || endpoints.US),
    foodFactsUrl: toAbsoluteUrl(fields.foodFactsUrl || PUBLIC_FOOD_FACTS_URL),
    referralTermsUrl: toAbsoluteUrl(fields.referralTermsUrl || `${baseUrlEU}/referral-terms`),
  };
}

const config = Constants.expoConfig;

export const AppEnv = createAppEnv({
  slug: config?.slug,
  // In the browser, there is no installed app with a version.
  nativeVersion: nativeApplicationVersion ?? (IS_WEB ? (config?.version ?? null) : null),
  hostAddress: config?.hostUri,
  fields: config?.extra as BuildFields,
});

export const defaultBaseUrlEu = AppEnv.baseUrlEU;
export const defaultBaseUrlUs = AppEnv.baseUrlUS;
