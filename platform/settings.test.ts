// Checks that the web settings empty a configured `googleClientId`; `__DEV__` is read on loading,
// so it is set first.
jest.mock('expo-constants', () => ({ expoConfig: { extra: { googleClientId: 'lumora' } } }));

test('a browser never offers to sign in with Google, whose library only supports phones', () => {
  Object.assign(globalThis, { __DEV__: true });
  expect(require('./settings.web').settings.googleClientId).toBe('');
});
