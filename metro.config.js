const {getSentryExpoConfig} = require('@sentry/react-native/metro');

const config = getSentryExpoConfig(__dirname, {includeWebReplay: false, includeWebFeedback: false});
config.resolver.assetExts.push(...['wasm', 'woff2'].filter(ending => !config.resolver.assetExts.includes(ending)));
module.exports = config;
