const { readFileSync } = require('node:fs');

const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// The music: the one packed format that loops without a gap.
config.resolver.assetExts.push('ogg');

/** What a package would bring along although the app has no use for it, by who asks for it. */
const LEFT_OUT = [
  // The app says in its own words what is wrong with an input, not in zod's 63 languages.
  ['/node_modules/zod/', /^\.\.\/locales\/index\.js$|^\.\/from-json-schema\.js$/],
  // Lists that move: a browser would load the whole machinery of lists with the first animation.
  ['/node_modules/react-native-web/', /^\.\/components\/Animated(Flat|Section)List$/],
  // The rooms service's client asks for it where there are no web sockets.
  ['', /^ws$/],
];
const isLeftOut = (name, origin) =>
  LEFT_OUT.some(([asker, left]) => origin.includes(asker) && left.test(name));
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
