const { readFileSync } = require('node:fs');

const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// The music: the one packed format that loops without a gap.
config.resolver.assetExts.push('ogg');

// The app says in its own words what is wrong with an input: zod's, in 63 languages, stay out.
config.resolver.resolveRequest = (context, name, platform) =>
  name === '../locales/index.js' && context.originModulePath.includes('/node_modules/zod/')
    ? { type: 'empty' }
    : context.resolveRequest(context, name, platform);

// A module runs when something first uses it, not when the app starts.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: true },
});

// Settings are written into the built files, so those of a build with other settings are of no use.
const chosen = Object.entries(process.env).filter(([name]) => /^(LUMORA|EXPO_PUBLIC)_/.test(name));
config.cacheVersion = JSON.stringify([readFileSync('app.config.ts', 'utf8'), chosen]);

// The rooms service's client asks for it where there are no web sockets; phones have theirs. A
// resolver of our own makes every build larger, so only this one has it.
if (process.env.EXPO_PUBLIC_ROOMS) {
  config.resolver.resolveRequest = (context, name, platform) =>
    name === 'ws' ? { type: 'empty' } : context.resolveRequest(context, name, platform);
}

module.exports = config;
