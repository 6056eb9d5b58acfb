const { getConfig } = require('expo/config');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// The format of the music, in which it repeats without a gap.
config.resolver.assetExts.push('ogg');

/**
 * Modules that the app does not need, each after a part of the path of the files that import it (''
 * for any file). Empty modules take their place.
 */
const LEFT_OUT = [
  // The app has its own texts for invalid input, so it does not need zod's messages in dozens of
  // languages. Nor does it read JSON schemas.
  ['/node_modules/zod/', /^\.\.\/locales\/index\.js$|^\.\/from-json-schema\.js$/],
  // Animated lists. With them, a browser would load all the code for lists along with the
  // first animation.
  ['/node_modules/react-native-web/', /^\.\/components\/Animated(Flat|Section)List$/],
  // The client of the rooms service uses this package only where `WebSocket` is missing.
  ['', /^ws$/],
  // The pages at "/kit" are built without the app itself.
  ...(process.env.BUILD === 'kit' ? [['/app/index.tsx', /^\.\/App$/]] : []),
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

// The app's configuration and these settings are written into the compiled files, so a build with
// others must not take them from the cache.
const { exp } = getConfig(__dirname, { isPublicConfig: true, skipSDKVersionRequirement: true });
const chosen = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
config.cacheVersion = JSON.stringify([exp, chosen]);

module.exports = config;
