const {getSentryExpoConfig} = require('@sentry/react-native/metro');

const config = getSentryExpoConfig(__dirname, {includeWebReplay: false, includeWebFeedback: false});
// For the barcode reader in the browser version.
config.resolver.assetExts.push('wasm');

// Use React Native's `fetch`, because Expo's treats an incomplete response as complete. Set here because every build loads this
// file.
process.env.EXPO_PUBLIC_USE_RN_FETCH = '1';

// These settings are compiled into the code, so the cache is only valid for the same settings.
const {BRAND = 'vexia', APP_ENV, API_URL, API_URL_EU, API_URL_US, FOOD_FACTS_URL} = process.env;
const settings = [APP_ENV, API_URL, API_URL_EU, API_URL_US, FOOD_FACTS_URL, process.env.EXPO_PUBLIC_USE_RN_FETCH];
config.cacheVersion = JSON.stringify([require(`./brands/${BRAND}.json`), ...settings]);

const resolve = config.resolver.resolveRequest;
config.resolver.resolveRequest = (context, name, platform) => {
  // Leaves out Zod's error messages in 50 languages. The app doesn't use them.
  if (name === '../locales/index.js' && context.originModulePath.includes('/zod/')) return {type: 'empty'};
  return (resolve ?? context.resolveRequest)(context, name, platform);
};

module.exports = config;
