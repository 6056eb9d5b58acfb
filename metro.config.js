const { readFileSync } = require('node:fs');

const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// The music: the one packed format that loops without a gap.
config.resolver.assetExts.push('ogg');

// The app says in its own words what is wrong with an input: zod's, in 63 languages, stay out. So
// does what the rooms service's client asks for where there are no web sockets.
const isLeftOut = (name, origin) =>
  name === 'ws' || (name === '../locales/index.js' && origin.includes('/node_modules/zod/'));
config.resolver.resolveRequest = (context, name, platform) =>
  isLeftOut(name, context.originModulePath)
    ? { type: 'empty' }
    : context.resolveRequest(context, name, platform);

// A module runs when something first uses it, not when the app starts.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: true },
});

// Settings are written into the built files, so those of a build with other settings are of no use.
const chosen = Object.entries(process.env).filter(([name]) => /^(LUMORA|EXPO_PUBLIC)_/.test(name));
config.cacheVersion = JSON.stringify([readFileSync('app.config.ts', 'utf8'), chosen]);

module.exports = config;
