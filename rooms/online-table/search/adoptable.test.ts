/*
 * Checks `adoptable` row by row: a code in what was opened decides alone, and without one both
 * game and gathering must match.
 */
import { roomSession } from '@/rooms/seat/test-sessions';

import { adoptable } from './adoptable';

// The rows lean on the defaults of `roomSession`, a trix seat outside any gathering, so `{}`
// matches trix but not tarneeb.
test.each([
  [{}, { initialGame: 'trix' as const }, true],
  [{}, { initialGame: 'tarneeb' as const }, false],
  [{}, { initialGame: 'trix' as const, gatheringCode: 'ABCDEFGH' }, false],
  [
    { gathering: { nuvraCode: 'ABCDEFGH' } },
    { initialGame: 'trix' as const, gatheringCode: 'ABCDEFGH' },
    true,
  ],
  [{}, { initialGame: 'trix' as const, initialCode: 'FFFFFFFFFFFF' }, false],
  [{ code: 'FFFFFFFFFFFF' }, { initialGame: 'who' as const, initialCode: 'FFFFFFFFFFFF' }, true],
])('whether a seat with %j belongs to a screen opened for %j: %s', (changes, opened, expected) => {
  const session = roomSession(changes as Parameters<typeof roomSession>[0]);
  expect(adoptable(session, opened)).toBe(expected);
});
