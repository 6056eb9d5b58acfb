/*
 * Checks the data that posters are drawn from: first invitations, then finished games. Results are
 * built from short lists of seats, where a player's name is their original position, so that a
 * ranking reads as a string such as "210". The tables of cases then compare that string, the teams
 * and the tie in one go.
 */
import type { GameResult } from './results';
import { invitationShareData, resultShareData, tryResultShareData } from './share-data';

const gathering = {
  name: 'سهرة الخميس',
  template: 'cards',
  startsAt: '2026-05-01T18:00:00.000Z',
  timezone: 'Europe/Amsterdam',
  city: 'Utrecht',
  code: 'AB2CD3EF',
} as const;

describe('an invitation', () => {
  test('contains a link to the service, and of the gathering only what the poster shows', () => {
    // The two extra fields must disappear, as the schema picks only the named ones.
    const whole = { ...gathering, address: 'Oudegracht 1', myGuestId: null };
    // Only the origin of the given address goes into the link, so its path and query are dropped.
    expect(invitationShareData(whole, 'https://lumora.app/ar?from=chat')).toEqual({
      kind: 'invite',
      ...gathering,
      url: 'https://lumora.app/s/AB2CD3EF',
    });
    expect(invitationShareData(gathering, 'http://localhost:8081').url).toBe(
      'http://localhost:8081/s/AB2CD3EF',
    );
  });

  test.each([
    'http://lumora.app',
    'https://salma@lumora.app',
    'https://:secret@lumora.app',
    'lumora://localhost',
  ])('is not made for the origin %s', (origin) => {
    expect(() => invitationShareData(gathering, origin)).toThrow('invalid_origin');
  });

  test('needs a valid origin and a valid code', () => {
    // Without a scheme the URL constructor itself throws, before the check that gives
    // "invalid_origin".
    expect(() => invitationShareData(gathering, 'lumora.app')).toThrow('Invalid URL');
    // One character short, lower case, and a trailing line break, which "$" does not let through
    // without the "m" flag.
    for (const code of ['AB2CD3E', 'ab2CD3EF', 'AB2CD3EF\n']) {
      expect(() => invitationShareData({ ...gathering, code }, 'https://lumora.app')).toThrow();
    }
  });
});

type Seat = { score: number; place?: number; team?: 0 | 1 };

/** Players named after their position: "0", "1" … */
function resultOf(seats: Seat[]): GameResult {
  // The seat is the last digit of the UUID, so this gives valid ids for up to ten seats.
  const id = (seat: number) => `00000000-0000-4000-8000-00000000000${seat}`;
  const players = seats.map((seat, at) => ({ id: id(at), name: `${at}`, avatarId: 1, ...seat }));
  const finishedAt = '2026-05-01T20:15:00.000Z';
  return { id: '0A1B2C3D4E5F', game: 'trix', finishedAt, selfId: id(0), players };
}

const names = (players: { name: string }[]) => players.map(({ name }) => name).join('');

// Places count only if every player has one. In the first case players 1 and 2 share place 1, and
// the score of 5 beats 3, which gives "210"; it is a tie because the places are equal, though the
// scores differ.
test.each<[string, Seat[], string, boolean]>([
  [
    'by place before score',
    [2, 1, 1].map((place, at) => ({ place, score: [9, 3, 5][at] })),
    '210',
    true,
  ],
  [
    'by score, and in their original order if it is equal',
    [{ score: 4 }, { score: 9 }, { score: 9 }],
    '120',
    true,
  ],
  ['by score if a place is missing', [{ score: 1, place: 1 }, { score: 5 }], '10', false],
  [
    'by place if their scores are equal',
    [
      { score: 5, place: 2 },
      { score: 5, place: 1 },
    ],
    '10',
    false,
  ],
  ['without a tie if there is only one', [{ score: 0 }], '0', false],
])('players are ranked %s', (_, seats, order, tied) => {
  const data = resultShareData(resultOf(seats));
  expect([names(data.players), data.tied, data.teams]).toEqual([order, tied, undefined]);
});

// Each expected row holds team id, names, score and place. A team has the score of its best
// member, not a sum: two players with 30 give 30. With a shared first place the score settles the
// order, yet the result stays a tie. An empty team gets 0 and no place.
test.each<[string, Seat[], [number, string, number, number?][], boolean]>([
  [
    'the better score first',
    [10, 30, 10, 30].map((score, at) => ({ score, team: (at % 2) as 0 | 1 })),
    [
      [1, '13', 30],
      [0, '02', 10],
    ],
    false,
  ],
  [
    'the better place first, though the score is lower',
    [
      { score: 50, place: 2, team: 0 },
      { score: 20, place: 1, team: 1 },
    ],
    [
      [1, '1', 20, 1],
      [0, '0', 50, 2],
    ],
    false,
  ],
  [
    'a shared first place',
    [
      { score: 50, place: 1, team: 0 },
      { score: 20, place: 1, team: 1 },
    ],
    [
      [0, '0', 50, 1],
      [1, '1', 20, 1],
    ],
    true,
  ],
  [
    'a team without players',
    [{ score: 8, place: 1, team: 0 }],
    [
      [0, '0', 8, 1],
      [1, '', 0],
    ],
    false,
  ],
])('teams: %s', (_, seats, expected, tied) => {
  const { teams, tied: drawn } = resultShareData(resultOf(seats));
  const shown = teams?.map(({ id, players, score, place }) => [id, names(players), score, place]);
  // Rows without a place are filled up with undefined, because toEqual also compares the lengths
  // of arrays.
  expect(shown).toEqual(expected.map(([id, players, score, place]) => [id, players, score, place]));
  expect(drawn).toBe(tied);
});

test('a result has teams only if every player is in one, and a broken record gives no result', () => {
  // The second player has no team, which is enough to leave out the teams altogether.
  const result = resultOf([{ score: 1, team: 0 }, { score: 2 }]);
  expect(tryResultShareData(result)).toMatchObject({ kind: 'result', teams: undefined });
  // The "try" variant answers an invalid record with null, while the other one throws.
  expect(tryResultShareData({ ...result, game: 'chess' })).toBeNull();
  expect(() => resultShareData({ ...result, players: [] })).toThrow();
});
