import globals from 'globals';

/** Names that the bundler defines in every file of the app. */
const bundler = ['__DEV__', 'process', 'require'];

/** Names that React Native and Expo provide besides those of the language. */
const phone = [
  'AbortController',
  'AbortSignal',
  'alert',
  'atob',
  'Blob',
  'btoa',
  'cancelAnimationFrame',
  'cancelIdleCallback',
  'clearImmediate',
  'clearInterval',
  'clearTimeout',
  'console',
  'DOMException',
  'fetch',
  'File',
  'FileReader',
  'FormData',
  'Headers',
  'navigator',
  'performance',
  'queueMicrotask',
  'ReadableStream',
  'Request',
  'requestAnimationFrame',
  'requestIdleCallback',
  'Response',
  'setImmediate',
  'setInterval',
  'setTimeout',
  'structuredClone',
  'TextDecoder',
  'TextDecoderStream',
  'TextEncoder',
  'TextEncoderStream',
  'URL',
  'URLSearchParams',
  'WebSocket',
  'XMLHttpRequest',
];

const language = Object.keys(globals.builtin);
const browser = Object.keys(globals.browser);
const all = [...browser, ...Object.keys({ ...globals.node, ...globals.jest })];

function refuseAllBut(known, message) {
  const allowed = new Set([...language, ...bundler, ...known]);
  return [...new Set(all)].filter((name) => !allowed.has(name)).map((name) => ({ name, message }));
}

/**
 * For `no-restricted-globals`. TypeScript accepts these names, since the tests, the service or the
 * browser have them.
 */
export const unknownToPhones = refuseAllBut(
  phone,
  'Phones do not have it. If browsers do, use it in a ".web" file.',
);
export const unknownToBrowsers = refuseAllBut(browser, 'Browsers do not have it.');
