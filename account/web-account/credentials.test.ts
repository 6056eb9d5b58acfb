/*
 * Tests `validateWebAccountInput` at its limits: 248 + 6 = 254 characters pass once the address is
 * trimmed, 255 do not, and passwords pass from 10 to 200 characters.
 */
import { validateWebAccountInput } from './credentials';

test.each([
  ['rima@x.org', '1234567890', null],
  [` ${'a'.repeat(248)}@X.org `, 'x'.repeat(200), null],
  [`${'a'.repeat(249)}@x.org`, '1234567890', 'invalid'],
  ['rima@xorg', '1234567890', 'invalid'],
  ['ri ma@x.org', '1234567890', 'invalid'],
  ['rima@x.org', '123456789', 'weakPassword'],
  ['rima@x.org', 'x'.repeat(201), 'invalid'],
])('%s with the password "%s" has the fault %s', (email, password, fault) => {
  expect(validateWebAccountInput(email, password)).toBe(fault);
});
