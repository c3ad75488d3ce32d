const {getSentryExpoConfig} = require('@sentry/react-native/metro');

const config = getSentryExpoConfig(__dirname, {includeWebReplay: false, includeWebFeedback: false});
config.resolver.assetExts.push(...['wasm', 'woff2'].filter(ending => !config.resolver.assetExts.includes(ending)));

// Phones keep React Native's own `fetch`: Expo's takes an answer that was cut off for a whole one. Every way to build an app
// leads through this file.
process.env.EXPO_PUBLIC_USE_RN_FETCH = '1';

// The build's settings are written into the code, so code that was prepared under other settings doesn't serve.
const {BRAND = 'vexia', APP_ENV, API_URL, API_URL_EU, API_URL_US, FOOD_FACTS_URL} = process.env;
const settings = [APP_ENV, API_URL, API_URL_EU, API_URL_US, FOOD_FACTS_URL, process.env.EXPO_PUBLIC_USE_RN_FETCH];
config.cacheVersion = JSON.stringify([require(`./brands/${BRAND}.json`), ...settings]);

/** What libraries bring and the app never runs, by the name under which their own modules ask for it. */
const LEFT_OUT = [
  // The validator's messages in fifty languages, where the app writes its own; its compiler; and what reads JSON schemas.
  ['/zod/', /^\.\.\/locales\/index\.js$|^\.\/compile\.js$|^\.\/from-json-schema\.js$/],
  // How gestures worked in browsers before.
  ['/react-native-gesture-handler/', /\/web_hammer\//],
];
const resolve = config.resolver.resolveRequest;
config.resolver.resolveRequest = (context, name, platform) => {
  const isLeftOut = ([library, part]) => context.originModulePath.includes(library) && part.test(name);
  if (LEFT_OUT.some(isLeftOut)) return {type: 'empty'};
  // What it publishes for everybody would bring the whole of React Native's browser side with it.
  if (name === '@shopify/flash-list' && platform === 'web') name = '@shopify/flash-list/src/index';
  return (resolve ?? context.resolveRequest)(context, name, platform);
};

module.exports = config;
