const {getSentryExpoConfig} = require('@sentry/react-native/metro');

const config = getSentryExpoConfig(__dirname, {includeWebReplay: false, includeWebFeedback: false});
config.resolver.assetExts.push(...['wasm', 'woff2'].filter(ending => !config.resolver.assetExts.includes(ending)));

// The build's settings are written into the code, so code that was prepared under other settings doesn't serve.
const {BRAND = 'vexia', APP_ENV, API_URL, API_URL_EU, API_URL_US, FOOD_FACTS_URL} = process.env;
const settings = [APP_ENV, API_URL, API_URL_EU, API_URL_US, FOOD_FACTS_URL];
config.cacheVersion = JSON.stringify([require(`./brands/${BRAND}.json`), ...settings]);

// The validator brings its messages in fifty languages, and the app writes its own: two thirds of its weight stay out.
const resolve = config.resolver.resolveRequest;
config.resolver.resolveRequest = (context, name, platform) => {
  if (name === '../locales/index.js' && context.originModulePath.includes('/zod/')) return {type: 'empty'};
  return (resolve ?? context.resolveRequest)(context, name, platform);
};

module.exports = config;
