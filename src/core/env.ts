import {nativeApplicationVersion} from 'expo-application';
import Constants from 'expo-constants';

import {IS_WEB, ORIGIN} from '@/platform/target';

type Environment = 'PREVIEW' | 'DEVELOPMENT' | 'TESTING' | 'RELEASE';

/** What a build is given: see `app.config.ts`. */
export interface BuildFields {
  env?: Environment;
  /** One address for both regions; only builds that are not for release heed it. */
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
  /** The database that knows packaged foods by their barcodes. */
  foodFactsUrl?: string;
  /** The key of the live video service. Without one, a coach on air sees the own camera, and clients only the chat. */
  liveVideoAppId?: string;
  /** The page with the terms for bringing a friend. The backend's own by default. */
  referralTermsUrl?: string;
}

interface Build {
  slug?: string;
  nativeVersion: string | null;
  /** The machine that serves a development build's code, with its port. */
  hostAddress?: string;
  fields: BuildFields;
}

const PUBLIC_FOOD_FACTS_URL = 'https://world.openfoodfacts.org';

const absolute = (url: string) => (url.startsWith('/') ? ORIGIN + url : url);

function overridingBaseUrl({fields, hostAddress}: Build): string | undefined {
  if (fields.env === 'PREVIEW') return fields.baseUrl;
  if (fields.env !== 'DEVELOPMENT' && fields.env !== 'TESTING') return undefined;
  if (fields.baseUrl !== undefined) return fields.baseUrl;
  return hostAddress ? `http://${hostAddress.split(':')[0]}:3030` : fields.endpoints.development;
}

export function createAppEnv(build: Build) {
  const {baseUrl: _baseUrl, env, endpoints, ...fields} = build.fields;
  const override = overridingBaseUrl(build);
  const baseUrlEU = absolute(override || endpoints.EU);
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
    /** The addresses in force: the developer's settings on the login screen may change these two. */
    baseUrlEU,
    baseUrlUS: absolute(override || endpoints.US),
    foodFactsUrl: absolute(fields.foodFactsUrl || PUBLIC_FOOD_FACTS_URL),
    referralTermsUrl: absolute(fields.referralTermsUrl || `${baseUrlEU}/referral-terms`),
  };
}

const config = Constants.expoConfig;

/** What kind of build this is. Set once at start. */
export const AppEnv = createAppEnv({
  slug: config?.slug,
  // A browser has no installed app to ask.
  nativeVersion: nativeApplicationVersion ?? (IS_WEB ? (config?.version ?? null) : null),
  hostAddress: config?.hostUri,
  fields: config?.extra as BuildFields,
});

export const defaultBaseUrlEu = AppEnv.baseUrlEU;
export const defaultBaseUrlUs = AppEnv.baseUrlUS;
