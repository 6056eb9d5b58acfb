/*
 * Checks how keys are escaped, and that scopes sharing one store neither mix nor lose their
 * entries.
 */
import { MemoryStore } from './memory-store';
import { privateStore, secureStoreKey } from './private-store';

// The emoji is two UTF-16 units but one code point, so it gives a single `_x1f600_`.
test.each([
  ['locale.v1', 'locale.v1'],
  ['a:b/c d', 'a_x3a_b_x2f_c_x20_d'],
  ['é😀', '_xe9__x1f600_'],
])('the key %s is stored as %s', (key, stored) => {
  expect(secureStoreKey(key)).toBe(stored);
});

test('scopes are kept apart under the digest of their names', async () => {
  const device = new MemoryStore();
  const language = await privateStore('device-language', device);
  const profile = await privateStore('device-profile', device);
  await language.set('value', 'nl');
  await profile.set('value', 'Rima');

  // A newly made store finds the text, since the stored key depends only on family, scope and key.
  expect(await (await privateStore('device-language', device)).get('value')).toBe('nl');
  expect(await profile.get('other')).toBeNull();
  // The start of the SHA-256 of the empty text: what earlier builds stored must be found again.
  await (await privateStore('', device)).set('k', 'v');
  expect(device.entries.get('lumora.e3b0c44298fc1c149afbf4c8996fb924.k')).toBe('v');
});
