import { liveAddress } from './live-address';

const DOMAIN = 'https://lumora.example.com';
const live = 'lumora.example.com/api/play/live';

test.each([
  ['as the service says', `wss://rooms.example.com/live`, DOMAIN, 'wss://rooms.example.com/live'],
  ['encrypted, even if a proxy hides https', `ws://${live}`, DOMAIN, `wss://${live}`],
  [
    'at the domain, even if a proxy hides it',
    'ws://[::1]:8787/api/play/live',
    DOMAIN,
    `wss://${live}`,
  ],
  [
    'without https on this machine',
    'ws://localhost:1/live',
    'http://localhost:1',
    'ws://localhost:1/live',
  ],
])('an app connects %s', (_, ticketed, webOrigin, address) => {
  expect(liveAddress(ticketed, webOrigin)).toBe(address);
});
