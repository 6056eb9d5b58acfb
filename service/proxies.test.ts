/*
 * Checks which address counts as the sender of a request, with and without proxies, and how IPv6
 * addresses are shortened.
 */
import { Proxies } from './proxies';

const HERE = '127.0.0.1';
const proxies = new Proxies(['192.0.2.0/24', '2001:db8:ffff::/48']);

test.each([
  ['a phone without a proxy', '198.51.100.7', '203.0.113.9', '198.51.100.7'],
  ['a phone that makes up an address', HERE, '203.0.113.9, 198.51.100.7', '198.51.100.7'],
  ['a phone behind two proxies', HERE, '203.0.113.9, 198.51.100.7, 192.0.2.1', '198.51.100.7'],
  ['two proxies with IPv6 addresses', '::1', '198.51.100.7,2001:db8:ffff::1', '198.51.100.7'],
  ['a request from the proxy itself', HERE, '192.0.2.1', '192.0.2.1'],
  ['a header without an address', HERE, 'unknown', 'unknown'],
  ['a request from this machine', HERE, '', HERE],
  ['an IPv4 address written as IPv6', '::ffff:198.51.100.7', '', '198.51.100.7'],
])('the sender of a request is found: %s', (_, address, forwarded, sender) => {
  expect(proxies.sender(address, forwarded)).toBe(sender);
});

test('all IPv6 addresses of one home count as one address', () => {
  const home = proxies.sender('2001:db8:1:2:3:4:5:6');
  for (const phone of ['2001:db8:1:2::', '2001:db8:1:2:ffff::9']) {
    expect(proxies.sender(phone)).toBe(home);
  }
  // Their first halves are 2001:db8:1:3, 2001:db8:0:1 and 0:0:0:0, so with the home there are
  // four.
  const others = ['2001:db8:1:3::', '2001:db8::1:2:3:4:5', '::1'].map((one) => proxies.sender(one));
  expect(new Set([home, ...others]).size).toBe(4);
});
