/*
 * Checks the pause between the last card of a hand and its result, when the cards still lie on the
 * table and nobody can act. Most tests play real games through a service with a clock that moves
 * only by hand, stop at that pause, and then leave, close, restart or wait. The store outlives the
 * service, so a second start on it stands for a restart. The final test hands a running game from
 * one `Tables` to another and back, without the service.
 */
import { randomUUID } from 'node:crypto';

import type { RoomAction, RoomActionType } from '@/contracts/table/action';
import type { CardGame } from '@/contracts/table/games';
import type { RoomView } from '@/contracts/table/view';
import { seededRandom } from '@/random/seeded-random';
import { Store } from '@/service/database';
import { NOW } from '@/service/gatherings/test-evening';
import { startService } from '@/service/test-service';

import { games } from './games';
import type { Games } from './running-tables';
import { Tables } from './tables';
import { playOn, tapOf } from './test-player';
import { seatAt } from './test-table';

/**
 * Each game keeps its settled hands in a log of its own. Before the first one is settled the log
 * may be missing, which counts as 0.
 */
const settledIn = ({ tarneebLog, trixLog, colorCards }: RoomView): number =>
  (tarneebLog ?? trixLog ?? colorCards?.history ?? []).length;

const isPlayed = ({ tarneeb, trix, colorCards }: RoomView): boolean =>
  ['playing', 'ladder'].includes((tarneeb ?? trix ?? colorCards)!.phase);

/**
 * During play either the computer has a turn due or a player's clock runs. If neither is there,
 * only the pause can be under way.
 */
const isResting = (view: RoomView): boolean => isPlayed(view) && !view.botTurn && !view.turnClock;

/** Lina and Omar at a table with the computer. */
async function startTable(game: CardGame) {
  const clock = { now: NOW };
  const store = new Store(':memory:');
  const start = () => startService({ store, now: () => clock.now });
  const service = await start();
  const [lina, omar] = [seatAt(service, 'Lina'), seatAt(service, 'Omar')];
  const { code } = await lina.open(game);
  await omar.join(code);
  let view = await lina.act(code, 'bot-fill');
  // The newest view is kept here and handed out through a function, because a plain value would
  // stay at the first view once a test has unpacked it.
  const next = async () => (view = await playOn(clock, code, lina, omar));
  return { clock, store, start, lina, omar, code, view: () => view, next };
}

test.each(['tarneeb', 'trix', 'color-cards'] as const)(
  '%s: the last cards of each hand stay on the table for two seconds before players see the result',
  async (game) => {
    const { clock, view, next } = await startTable(game);
    // Holds the time of the last change at the table, so the difference to the clock is the length
    // of the pause.
    let since = clock.now;
    while (view().phase !== 'finished') {
      const before = view();
      const after = await next();
      const wasPlayed = isPlayed(before) && settledIn(after) > settledIn(before);
      // A result may only appear out of the pause, and exactly 2000 milliseconds after the last
      // card.
      if (wasPlayed) expect([isResting(before), clock.now - since]).toEqual([true, 2000]);
      // Time has passed without a change, so `since` must stay, or the pause would be measured too
      // short.
      if (after.revision === before.revision) continue;
      since = clock.now;
      if (!isResting(after)) continue;
      const { tarneeb, trix, colorCards } = after;
      const { turn, selfSeat } = (tarneeb ?? trix ?? colorCards?.round)!;
      // Nothing may give the result away or let a player act: it is not the viewer's turn, the
      // scores are the old ones and no card in the hand can be played.
      expect([turn === selfSeat, after.scores]).toEqual([false, before.scores]);
      const hand = tarneeb?.hand ?? trix?.hand ?? colorCards!.round.hand;
      expect(hand.filter(({ legal }) => legal)).toEqual([]);
    }
    // The checks in the loop depend on conditions, so a game without a settled hand would pass
    // unnoticed.
    expect(settledIn(view())).toBeGreaterThan(0);
  },
);

test.each(['tarneeb', 'trix', 'color-cards'] as const)(
  '%s: players see the result even if the host leaves and the service restarts before it is shown',
  async (game) => {
    const { clock, start, lina, omar, code, view, next } = await startTable(game);
    while (!isResting(view())) await next();
    await omar.look(code);
    await lina.act(code, 'leave');
    clock.now += 90_000;
    const later = seatAt(await start(), 'Omar');
    later.use(omar.token);
    // The 90 seconds without a look and the restart do not use up the pause. Omar's first look
    // still shows the cards, and the result follows two seconds later.
    expect(isResting(await later.look(code))).toBe(true);
    clock.now += 2000;
    expect(settledIn(await later.look(code))).toBe(settledIn(view()) + 1);
  },
);

test('tarneeb: players see the result even if the host closes the table before it is shown', async () => {
  const { clock, lina, omar, code, view, next } = await startTable('tarneeb');
  const leaveHand = async () => {
    while (!isResting(view())) await next();
    return omar.act(code, 'leave');
  };
  // Leaving finishes the game for Omar only if this was its last hand. Otherwise the pause runs
  // out, and play goes on to the next one.
  while ((await leaveHand()).phase !== 'finished') {
    clock.now += 2000;
    await next();
  }
  expect(isResting(await lina.look(code))).toBe(true);
  // The game was decided before the tap, so closing must show its result to Lina instead of
  // dropping it.
  expect((await lina.act(code, 'close')).phase).toBe('finished');
});

test('colour cards: who leaves before the result is shown sees it at once, and the next match begins without them', async () => {
  const { clock, lina, omar, code, view, next } = await startTable('color-cards');
  while (!isResting(view())) await next();
  expect((await omar.act(code, 'leave')).phase).toBe('finished');
  // Omar's early result is his alone; for Lina the pause goes on.
  expect(isResting(await lina.look(code))).toBe(true);
  clock.now += 2000;
  expect((await lina.look(code)).phase).toBe('finished');
  const { phase, away, colorCards } = await lina.act(code, 'color-next');
  expect([phase, away, colorCards!.matchNumber]).toEqual(['voting', [omar.playerId], 2]);
});

test('a player who left the screen before the result was shown sees it on the home page', async () => {
  const { clock, lina, code, view, next } = await startTable('color-cards');
  while (!isResting(view())) await next();
  expect((await lina.glance(code)).phase).not.toBe('finished');
  clock.now += 90_000;
  // Unlike a look at the table, a glance after 90 seconds already gives the result.
  expect((await lina.glance(code)).phase).toBe('finished');
});

test('players see the result of a game even if all of them ran out of time', async () => {
  const { clock, store, start, lina, omar, code, view, next } = await startTable('color-cards');
  while (!isResting(view())) await next();
  // Both players are marked away in the stored record, and the service started next reads it from
  // there.
  const away = JSON.stringify([lina.playerId, omar.playerId]);
  const sql = "UPDATE online_table SET record = json_set(record, '$.away', json(?)) WHERE code = ?";
  store.run(sql, away, code);
  const later = seatAt(await start(), 'Omar');
  later.use(omar.token);
  expect(await later.look(code)).toMatchObject({ phase: 'voting' });
  clock.now += 2000;
  const end = await later.look(code);
  expect([end.phase, end.waiting, end.away]).toEqual(['finished', undefined, undefined]);
});

/** An older service only knew the result once players saw it. */
const olderGames: Games = {
  'color-cards': {
    ...games['color-cards']!,
    // Clearing the result before asking for the outcome makes this version blind to a game that is
    // decided but not yet shown.
    outcome: (state: object) => games['color-cards']!.outcome!({ ...state, result: null }),
  },
};

test.each([
  ['another process', games],
  ['a newer process', olderGames],
])('a game that ends and is closed in %s counts for the gathering', (_, known) => {
  const clock = { now: NOW };
  const onNightGame = jest.fn();
  const options = { now: () => clock.now, random: seededRandom(1) };
  // Only this instance reports to the gathering, so a game that ends in the other one is counted
  // when the table comes back.
  const here = new Tables(new Store(':memory:'), known, { ...options, onNightGame });
  const there = new Tables(new Store(':memory:'), games, options);
  const identity = { playerId: randomUUID(), token: randomUUID() + randomUUID() };
  const lina = { ...identity, name: 'Lina', avatarId: 7 };
  const request = { ...lina, requestId: randomUUID(), game: 'color-cards', locale: 'en' } as const;
  const { code } = here.create(request, { gathering: 'ABCD2345' });
  const act = (type: RoomActionType, more: Partial<RoomAction> = {}) =>
    there.act(code, lina.token, { requestId: randomUUID(), round: 0, ...more, type }, null);

  there.running.takeOver(code, here.running.transferOf(code));
  let view = act('bot-fill');
  while (view.botTurn || view.turnClock) {
    const tap = tapOf(view, options.random);
    // The clock jumps straight to the computer's turn, and stays put while a player is to move.
    // The loop ends in the pause, before the result is shown.
    clock.now = view.botTurn?.at ?? clock.now;
    view = tap ? act(tap.type, tap) : there.read(code, lina.token, null);
  }
  act('close');
  here.running.takeOver(code, there.running.transferOf(code));
  expect(onNightGame).toHaveBeenCalledTimes(1);
  expect(here.read(code, lina.token, null).phase).toBe('closed');
});
