/* global jest */
// Tests run on a device that keeps everything in memory, and starts empty for each test file.
const memory = () => new (jest.requireActual('@/platform/memory-store').MemoryStore)();

jest.mock('@/platform/secure-store', () => ({ secureStore: memory() }));
jest.mock('@/platform/text-store', () => ({ textStore: memory() }));
jest.mock('@/platform/clipboard', () => ({ copyText: jest.fn(async () => undefined) }));
jest.mock('@/platform/settings', () => ({
  settings: {
    webOrigin: 'https://lumora.test',
    googleClientId: '',
    storePackage: 'app.lumora',
    accountURL: '',
    linkScheme: 'lumora',
    contactEmail: 'hello@lumora.test',
  },
}));
// The timer of the real `awakeScreen` would keep Jest running for up to ten minutes after the
// tests.
jest.mock('@/platform/keep-awake', () => ({
  awakeScreen: { stayOn: jest.fn(), letGo: jest.fn() },
}));
jest.mock('@/platform/random-uuid', () => ({ randomUuid: () => require('crypto').randomUUID() }));
jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);
jest.mock('@/platform/http', () => ({
  httpFetch: jest.fn(async () => {
    throw new TypeError('This device is offline');
  }),
}));
