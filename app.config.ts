import type {ExpoConfig} from 'expo/config';
import {execFileSync} from 'node:child_process';
import {existsSync, readFileSync} from 'node:fs';

import type {BuildFields} from './src/core/env';

type Plugins = NonNullable<ExpoConfig['plugins']>;

/** The contents of `brands/<slug>.json`. */
interface Brand {
  name: string;
  appId: string;
  scheme: string;
  /** The folder that contains the icons. */
  pictures: string;
  primaryColor?: string;
  coachId?: string;
  region?: 'EU' | 'US';
  loginSvgXml?: string;
}

const {env} = process;
const slug = env.BRAND ?? 'vexia';
const brand = JSON.parse(readFileSync(`${__dirname}/brands/${slug}.json`, 'utf8')) as Brand;
const color = brand.primaryColor ?? '#3b5757';
const picture = (name: string) => `${brand.pictures}/${name}.png`;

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

const endpoints = {
  EU: env.API_URL_EU || 'https://api.eu.vexia.example',
  US: env.API_URL_US || 'https://api.us.vexia.example',
  development: 'http://localhost:3030',
};
/**
 * An empty string means that the regions' URLs are used. Without a value, development builds use the backend on the development
 * server's host.
 */
const baseUrl = env.API_URL ?? (env.API_URL_EU || env.API_URL_US ? '' : undefined);

const extra: BuildFields = {
  env: (env.APP_ENV as BuildFields['env']) ?? 'DEVELOPMENT',
  ...(baseUrl === undefined ? {} : {baseUrl}),
  endpoints,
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

/** Only included if their keys are set, so that a fresh clone builds without any. */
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

/** Must be higher for every upload to the store. */
const versionCode = env.APP_VERSION_CODE || '1';

/**
 * Releases download updates in the background and apply them at the next start. Signed-out users, and users who restart the app
 * after a crash, get them immediately. An update only works with the app version that it was built for.
 */
const overTheAir: Partial<ExpoConfig> = env.UPDATES_URL
  ? {
      runtimeVersion: {policy: 'appVersion'},
      updates: {
        url: env.UPDATES_URL,
        checkAutomatically: env.APP_ENV === 'RELEASE' ? 'ON_LOAD' : 'NEVER',
        requestHeaders: {'expo-channel-name': env.UPDATES_CHANNEL || 'production'},
      },
    }
  : {};

const ROUTE_IN_BACKGROUND = 'Record your route while the phone is locked or you use another app.';

export default (): ExpoConfig => ({
  name: brand.name,
  slug,
  scheme: brand.scheme,
  version: env.APP_VERSION || '1.0.0',
  ...overTheAir,
  orientation: 'portrait',
  icon: picture('icon'),
  primaryColor: color,
  userInterfaceStyle: 'light',
  ios: {bundleIdentifier: brand.appId, buildNumber: versionCode, infoPlist: {ITSAppUsesNonExemptEncryption: false}},
  android: {
    package: brand.appId,
    versionCode: Number(versionCode),
    ...(hasGoogleServices ? {googleServicesFile: googleServices} : {}),
    adaptiveIcon: {backgroundColor: color, foregroundImage: picture('adaptive-icon')},
    permissions: ['STEPS', 'EXERCISE', 'DISTANCE', 'TOTAL_CALORIES_BURNED'].map(
      kind => `android.permission.health.READ_${kind}`,
    ),
    blockedPermissions: [
      'android.permission.SYSTEM_ALERT_WINDOW',
      // Added by the live video package for screen sharing. The store asks for a reason, and the app has none.
      'android.permission.FOREGROUND_SERVICE_MEDIA_PROJECTION',
      // Added by the analytics package for advertising. `firebase.json` turns off the rest.
      'com.google.android.gms.permission.AD_ID',
      'android.permission.ACCESS_ADSERVICES_AD_ID',
      'android.permission.ACCESS_ADSERVICES_ATTRIBUTION',
    ],
  },
  web: {bundler: 'metro', output: 'single', favicon: picture('favicon')},
  plugins: [
    ['expo-build-properties', {android: {minSdkVersion: 26}}],
    ['expo-splash-screen', {image: picture('splash-icon'), imageWidth: 200, backgroundColor: '#ffffff'}],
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
    ['expo-notifications', {icon: picture('notification-icon'), color}],
    'expo-secure-store',
    // The app supports no right-to-left languages.
    ['expo-localization', {supportsRTL: false}],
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
    './plugins/withNewestIntent',
    ['./plugins/withHealthPrivacyNotice', {url: `${endpoints.EU}/privacy-notice`}],
    [
      '@kingstinct/react-native-healthkit',
      {NSHealthShareUsageDescription: 'Show your activity.', NSHealthUpdateUsageDescription: 'Save your workouts.'},
    ],
    // `expandedController` adds the activity with the playback controls. Later versions of the framework need a newer Android
    // SDK.
    ['react-native-google-cast', {expandedController: true, androidPlayServicesCastFrameworkVersion: '22.3.1'}],
    ...servicePlugins,
  ],
  extra,
});
