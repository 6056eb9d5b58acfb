import { liveAddress } from './live-address';

const DOMAIN = 'https://example.com';

test.each([
  ['where the service says', 'wss://live.example.com/a', DOMAIN, 'wss://live.example.com/a'],
  ['encrypted, even if a proxy hides https', 'ws://example.com/a', DOMAIN, 'wss://example.com/a'],
  ['to the domain, even if a proxy hides it', 'ws://[::1]:8787/a', DOMAIN, 'wss://example.com/a'],
  ['without https on this machine', 'ws://[::1]:87/a', 'http://[::1]:87', 'ws://[::1]:87/a'],
])('an app connects %s', (_, ticketed, webOrigin, address) => {
  expect(liveAddress(ticketed, webOrigin)).toBe(address);
});
