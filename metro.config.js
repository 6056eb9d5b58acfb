const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// The music: the one packed format that loops without a gap.
config.resolver.assetExts.push('ogg');

module.exports = config;
