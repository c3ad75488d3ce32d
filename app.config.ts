import type {ExpoConfig} from 'expo/config';
import {execFileSync} from 'node:child_process';
import {existsSync, readFileSync} from 'node:fs';

import type {BuildFields} from './src/core/env';

type Plugins = NonNullable<ExpoConfig['plugins']>;

/** What a brand changes: `brands/<slug>.json`. */
interface Brand {
  name: string;
  appId: string;
  scheme: string;
  primaryColor?: string;
  coachId?: string;
  region?: 'EU' | 'US';
  loginSvgXml?: string;
}

const {env} = process;
const slug = env.BRAND ?? 'vexia';
const brand = JSON.parse(readFileSync(`${__dirname}/brands/${slug}.json`, 'utf8')) as Brand;

function lastCommit(format: string) {
  try {
    return execFileSync('git', ['log', '-1', `--format=${format}`], {
      cwd: __dirname,
      encoding: 'utf8',
      stdio: ['ignore', 'pipe', 'ignore'],
    }).trim();
  } catch {
    return undefined; // built from an archive without history
  }
}

const extra: BuildFields = {
  env: (env.APP_ENV as BuildFields['env']) ?? 'DEVELOPMENT',
  ...(env.API_URL === undefined ? {} : {baseUrl: env.API_URL}),
  endpoints: {
    EU: env.API_URL_EU ?? 'https://api.eu.vexia.example',
    US: env.API_URL_US ?? 'https://api.us.vexia.example',
    development: 'http://localhost:3030',
  },
  foodFactsUrl: env.FOOD_FACTS_URL,
  liveVideoAppId: env.APP_ENV === 'RELEASE' ? env.LIVE_VIDEO_APP_ID : env.LIVE_VIDEO_TEST_APP_ID,
  referralTermsUrl: env.REFERRAL_TERMS_URL,
  gitCommitSha: lastCommit('%H'),
  gitCommitDate: lastCommit('%cI'),
  coachId: brand.coachId,
  region: brand.region,
  primaryColor: brand.primaryColor,
  loginSvgXml: brand.loginSvgXml,
  appId: brand.appId,
  buildService: {projectId: env.PUSH_PROJECT_ID, iosSubmit: {ascAppId: env.APP_STORE_ID}},
  supportEmail: env.SUPPORT_EMAIL ?? 'support@vexia.example',
};

const googleServices = env.GOOGLE_SERVICES_JSON ?? './google-services.json';
const hasGoogleServices = existsSync(googleServices);

/** These join only when their keys are there, so that a fresh clone builds with none. */
const servicePlugins: Plugins = [
  ...(hasGoogleServices ? (['@react-native-firebase/app'] as Plugins) : []),
  ...(env.INTERCOM_APP_ID
    ? ([
        [
          '@intercom/intercom-react-native',
          {appId: env.INTERCOM_APP_ID, androidApiKey: env.INTERCOM_ANDROID_KEY, iosApiKey: env.INTERCOM_IOS_KEY},
        ],
      ] as Plugins)
    : []),
  ...(env.SENTRY_ORG
    ? ([['@sentry/react-native/expo', {organization: env.SENTRY_ORG, project: env.SENTRY_PROJECT}]] as Plugins)
    : []),
];

const ROUTE_IN_BACKGROUND = 'Record your route while the phone is locked or you use another app.';

export default (): ExpoConfig => ({
  name: brand.name,
  slug,
  scheme: brand.scheme,
  version: '1.0.0',
  orientation: 'portrait',
  icon: './assets/icon.png',
  userInterfaceStyle: 'light',
  ios: {bundleIdentifier: brand.appId, infoPlist: {ITSAppUsesNonExemptEncryption: false}},
  android: {
    package: brand.appId,
    ...(hasGoogleServices ? {googleServicesFile: googleServices} : {}),
    adaptiveIcon: {backgroundColor: brand.primaryColor ?? '#3b5757', foregroundImage: './assets/adaptive-icon.png'},
    permissions: ['STEPS', 'EXERCISE', 'DISTANCE', 'TOTAL_CALORIES_BURNED'].map(
      kind => `android.permission.health.READ_${kind}`,
    ),
  },
  web: {bundler: 'metro', output: 'single', favicon: './assets/favicon.png'},
  plugins: [
    ['expo-build-properties', {android: {minSdkVersion: 26}}],
    ['expo-splash-screen', {image: './assets/splash-icon.png', imageWidth: 200, backgroundColor: '#ffffff'}],
    [
      'expo-camera',
      {
        cameraPermission: 'Scan barcodes and take photos.',
        microphonePermission: 'Record video.',
        recordAudioAndroid: true,
      },
    ],
    ['expo-audio', {microphonePermission: 'Record voice messages.'}],
    ['expo-video', {supportsBackgroundPlayback: false, supportsPictureInPicture: true}],
    ['expo-image-picker', {photosPermission: 'Choose photos to send.'}],
    [
      'expo-location',
      {
        locationWhenInUsePermission: 'Record your route.',
        locationAlwaysPermission: ROUTE_IN_BACKGROUND,
        locationAlwaysAndWhenInUsePermission: ROUTE_IN_BACKGROUND,
        isIosBackgroundLocationEnabled: true,
        isAndroidBackgroundLocationEnabled: true,
        isAndroidForegroundServiceEnabled: true,
      },
    ],
    'expo-notifications',
    'expo-secure-store',
    'expo-localization',
    'expo-web-browser',
    'expo-screen-orientation',
    'expo-file-system',
    'expo-font',
    'expo-asset',
    'expo-image',
    'expo-sharing',
    'expo-status-bar',
    'expo-system-ui',
    'expo-task-manager',
    '@react-native-community/datetimepicker',
    '@maplibre/maplibre-react-native',
    'react-native-health-connect',
    [
      '@kingstinct/react-native-healthkit',
      {NSHealthShareUsageDescription: 'Show your activity.', NSHealthUpdateUsageDescription: 'Save your workouts.'},
    ],
    ['react-native-google-cast', {}],
    ...servicePlugins,
  ],
  extra,
});
