/*
 * Checks when a game counts for the evening. Games are played by tapping for every seat in turn,
 * and the results are read from the gathering's board, so the table and the evening are compared
 * at each step. The first test stops just before the tap that would leave the last round; the
 * second has a last turn that nobody played.
 */
import { nightView } from '@/contracts/night';
import type { RoomGame } from '@/contracts/table/games';
import { seededRandom } from '@/random/seeded-random';
import { isScored } from '@/rooms/ending/is-over';

import { startCrowd } from './test-night';
import { tapOf } from './test-player';

const GAMES = [
  'who',
  'two',
  'proverb',
  'speed',
  'number',
  'write',
  'yesno',
  'banned',
  'charades',
] as const;

const NEXT = ['next', 'party-next', 'team-next'];

/** Four guests of an evening play a game until only the host's tap on "Table results" is left. */
async function playLastRound(game: RoomGame) {
  const night = await startCrowd('Omar', 'Salma', 'Karim');
  const { clock, lina, guests, open } = night;
  const { code } = await open(game);
  const seats = [lina, ...guests.map((guest) => guest.seat())] as const;
  // Lina already sits at the table she opened, so only the guests join.
  for (const seat of seats.slice(1)) await seat.join(code);
  await lina.act(code, 'start');
  // A fixed seed repeats the same taps in each run.
  const random = seededRandom(5);
  const results = async () => nightView.parse(await guests[0]!.board()).rows;
  for (;;) {
    clock.now += 1000;
    for (const seat of seats) {
      const view = await seat.look(code);
      // Party and team games count their rounds in their own part of the view, the others in the
      // view itself.
      const { round, rounds } = view.teamGame ?? view.party ?? view;
      const tap = tapOf(view, random);
      if (!tap) continue;
      // Rounds count from 0, so in a game of five the last one is 4, and 4 + 1 equals 5. The tap
      // is returned instead of made, which leaves the last answers on the screen.
      const last = NEXT.includes(tap.type) && round + 1 === rounds;
      if (last) return { ...night, code, seats, results, finish: tap.type, view };
      // Before every earlier tap the board must still be empty, which shows that nothing counts
      // too soon.
      expect([await results(), isScored(view)]).toEqual([[], false]);
      // The spread comes last, so a round that the tap brings along replaces the one from the
      // view.
      await seat.act(code, tap.type, { round: view.round, ...tap });
    }
  }
}

test.each(GAMES)(
  '%s counts as soon as its last round is scored, only once, and “End table” shows the result',
  async (game) => {
    const { lina, guests, seats, code, results, finish, view, open } = await playLastRound(game);
    const counted = [expect.objectContaining({ game, scores: view.scores })];
    expect(await results()).toEqual(counted);
    // Phones then save the result in their own history.
    expect(isScored(view)).toBe(true);
    // The gathering's page offers the game anew, not the way back to this table.
    expect(await guests[0]!.tables()).toMatchObject([{ code, phase: 'finished' }]);
    // The host opens the next game, and some players still read the answers.
    await open('xo');
    expect((await seats[1].look(code)).phase).toBe(view.phase);
    expect(await lina.act(code, 'close')).toMatchObject({
      phase: 'finished',
      scores: view.scores,
    });
    expect(await seats[1].look(code)).toMatchObject({ phase: 'finished', scores: view.scores });
    // The tap that would have ended the game comes too late after closing. It is refused, and the
    // board still has one row.
    expect(await lina.act(code, finish, { round: view.round })).toHaveProperty('error');
    expect(await results()).toEqual(counted);
  },
);

test.each(['party-timeout', 'close', null] as const)(
  'yes or no: a last turn that was passed over does not count yet, as its player may come back and win (%s)',
  async (lastTap) => {
    const { lina, guests, open, pass } = await startCrowd('Omar');
    const { code } = await open('yesno');
    const omar = guests[0]!.seat();
    await omar.join(code);
    await lina.act(code, 'start');
    await lina.act(code, 'party-ready');
    await omar.act(code, 'party-claim');
    await omar.act(code, 'party-confirm');
    // Only Lina's phone looks during these 150 seconds, so Omar's turn runs out without him.
    await pass(150_000, [lina, code]);
    await lina.act(code, 'party-next');
    const winners = async () =>
      nightView
        .parse(await guests[0]!.board())
        .rows.map(({ players, winners }) => winners.map((winner) => players[winner]!.name));
    const passedOver = await lina.look(code);
    expect(passedOver).toMatchObject({ party: { round: 1, phase: 'result' } });
    expect([await winners(), isScored(passedOver)]).toEqual([[], false]);

    if (!lastTap) {
      // All who are there have played, so the host may end the game as it stands.
      expect(await lina.act(code, 'close')).toMatchObject({ phase: 'finished' });
      // Closing makes the game count once, even though a turn was passed over.
      return expect(await winners()).toHaveLength(1);
    }
    // Omar takes up the turn that was passed over, so the round is played after all and either tap
    // can score it.
    await omar.act(code, 'party-ready', { round: 1 });
    await pass(60_000, [lina, code], [omar, code]);
    await lina.act(code, lastTap, { round: 1 });
    expect(await winners()).toEqual([['Omar']]);
  },
);
