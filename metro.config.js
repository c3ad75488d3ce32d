const {getSentryExpoConfig} = require('@sentry/react-native/metro');

const config = getSentryExpoConfig(__dirname, {includeWebReplay: false, includeWebFeedback: false});
// The barcode reader of browsers.
config.resolver.assetExts.push('wasm');

// Phones keep React Native's own `fetch`: Expo's takes an answer that was cut off for a whole one. Every way to build an app
// leads through this file.
process.env.EXPO_PUBLIC_USE_RN_FETCH = '1';

// The build's settings are written into the code, so code that was prepared under other settings doesn't serve.
const {BRAND = 'vexia', APP_ENV, API_URL, API_URL_EU, API_URL_US, FOOD_FACTS_URL} = process.env;
const settings = [APP_ENV, API_URL, API_URL_EU, API_URL_US, FOOD_FACTS_URL, process.env.EXPO_PUBLIC_USE_RN_FETCH];
config.cacheVersion = JSON.stringify([require(`./brands/${BRAND}.json`), ...settings]);

const resolve = config.resolver.resolveRequest;
config.resolver.resolveRequest = (context, name, platform) => {
  // The validator's messages in fifty languages: the app writes its own.
  if (name === '../locales/index.js' && context.originModulePath.includes('/zod/')) return {type: 'empty'};
  return (resolve ?? context.resolveRequest)(context, name, platform);
};

module.exports = config;
