import { originFor } from '@/account/web-origin';
import { WEB_HOSTS } from '@/contracts/web-hosts';

import { inviteCode } from './invitation-code';

const SITE = 'https://play.lumora.test';
const invalid = 'invitation:invalid:0';

test.each([
  ' abcd2345 ',
  'abcd۲۳٤٥',
  'ABCD 2345',
  `${SITE}/s/ABCD2345`,
  `${SITE}/AR/S/abcd2345/?from=chat#x`,
  `https://${WEB_HOSTS[1]}/nl/s/ABCD2345`,
  `${WEB_HOSTS[0]}/s/ABCD2345`,
  `الدعوة:${WEB_HOSTS[0]}/s/ABCD2345.`,
  `سهرة الخميس\nhttps://maps.test/s/ELSEWHER\nجاوبونا من هون:${SITE}/s/ABCD2345?fbclid=1\n٧:٣٠`,
])('"%s" contains the gathering’s code', (text) => {
  expect(inviteCode(text, SITE)).toBe('ABCD2345');
});

test.each([
  '',
  'ABCD234',
  'ABCD2340',
  'https://elsewhere.test/s/ABCD2345',
  'https://me:you@play.lumora.test/s/ABCD2345',
  `${SITE}/ar/en/s/ABCD2345`,
  `${SITE}/s/ABCD2345/more`,
])('"%s" contains no gathering’s code', (text) => {
  expect(() => inviteCode(text, SITE)).toThrow(invalid);
});

test.each([
  ['https://lumora.test', 'https://lumora.test'],
  ['https://lumora.test:8443/', 'https://lumora.test:8443'],
  ['http://localhost:8787', 'http://localhost:8787'],
  ['http://172.20.0.1/', 'http://172.20.0.1'],
  ['http://172.32.0.1/', null],
  ['http://10.0.0.5.elsewhere.test/', null],
  ['http://lumora.test/', null],
  ['ftp://localhost/', null],
  ['https://lumora.test/app', null],
  ['https://lumora.test/?a', null],
  ['https://lumora.test/#a', null],
  ['https://me@lumora.test/', null],
])('the origin of %s is %s', (base, origin) => {
  if (origin) expect(originFor(base)).toBe(origin);
  else expect(() => originFor(base)).toThrow(invalid);
});
