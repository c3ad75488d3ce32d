/**
 * Lets Metro bundle the blank app with the packages in the project root's node_modules, two
 * folders up.
 */
const {getDefaultConfig} = require('expo/metro-config');
const path = require('node:path');

const root = path.join(__dirname, '../..');
const config = getDefaultConfig(__dirname);
// The packages are the project's own.
config.watchFolders = [path.join(root, 'node_modules')];
config.resolver.nodeModulesPaths = [path.join(root, 'node_modules')];
module.exports = config;
