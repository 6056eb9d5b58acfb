/*
 * Checks that `problemOf` tells two refusals with status 409 apart by their code, and that
 * `errorText` words each.
 */
import { InvitationError } from '@/account/invitation-error';

import { errorText, problemOf } from './messages';

test.each([
  [409, 'closed', 'RSVPs are closed'],
  [409, 'limit', 'The guest list is full'],
] as const)('a guest who cannot reply is told why: %i %s', (status, code, text) => {
  expect(errorText('en', problemOf(new InvitationError('http', status, code)))).toBe(text);
});
