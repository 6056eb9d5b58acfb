/*
 * Turns the body of a refusal into an error, pairs it with a session, and checks which English
 * words the player gets for the two together.
 */
import { apiError } from '@/rooms/requests/room-error';
import { roomSession } from '@/rooms/seat/test-sessions';

import { problemText } from './problem-text';

const chairs = [{ seat: 1, name: 'Lubna', avatarId: 3 }];

// "constructor" is a name that plain objects inherit, so its row shows that such a code also ends
// in the general words.
test.each<[object, Parameters<typeof roomSession>[0], string]>([
  [{ error: 'stale_revision' }, {}, 'The table moved before you'],
  [{ error: 'stale_revision' }, { game: 'color-cards' }, 'The table moved on'],
  [{ error: 'stale_revision' }, { game: 'who' }, 'The table moved on'],
  [{ error: 'wrong_phase' }, { game: 'who' }, 'Could not complete'],
  [{ error: 'unauthorized', reason: 'removed' }, {}, 'taken off the table'],
  [{ error: 'seat_recovered' }, {}, 'recovered on another device'],
  [{ error: 'team_full' }, { game: 'domino', dominoRules: 'levantine' }, 'game of four'],
  [{ error: 'already_started' }, {}, 'already playing'],
  [{ error: 'already_started', chairs }, {}, ''],
  [{ error: 'identity_changed' }, {}, ''],
  [{ error: 'not_found' }, {}, 'expired or closed'],
  [{ error: 'constructor' }, {}, 'Could not complete'],
  [{}, {}, 'Could not complete'],
])('the refusal %j of a seat with %j is shown as "%s"', (refusal, session, text) => {
  const shown = problemText({ error: apiError(refusal), session: roomSession(session) }, 'en');
  // Every string contains the empty one, so toContain would pass here whatever was shown.
  if (text === '') expect(shown).toBe('');
  else expect(shown).toContain(text);
});
