/*
 * Sends partly senseless requests to every kind of room game, and checks after each that the
 * service has not failed and that the player can still see the table. A fitting action follows
 * where there is one, so the game moves on between the odd requests.
 */
import { type RoomAction, roomAction } from '@/contracts/table/action';
import { ROOM_GAMES, roomPlayerLimits } from '@/contracts/table/games';
import { seededRandom } from '@/random/seeded-random';
import { NOW } from '@/service/gatherings/test-evening';
import { startService } from '@/service/test-service';

import { tapOf } from './test-player';
import { seatAt } from './test-table';

const ROUNDS = 100;
const TYPES = roomAction.shape.type.options.filter((type) => !['close', 'leave'].includes(type));

/** Values that the protocol allows, wherever they may be sent. */
const VALUES: Partial<{ [Field in keyof RoomAction]: RoomAction[Field][] }> = {
  choice: [0, 1, 4, 5, 9, 13, 16, 27],
  cardId: ['tarneeb-s2', 'trix-h13', 'shedding-arc-number-1', 'colors:wild:1', 'colors:red:skip:1'],
  seat: [0, 1, 2, 3],
  end: ['left', 'right'],
  value: [-1_000_000, 0.5, 1e-9],
  text: ['؟', '0', '\u202e', 'a'.repeat(120)],
  declareOne: [true, false],
};

test.each(ROOM_GAMES)('%s: no request of one player breaks the table for all', async (game) => {
  // The service and the requests draw from the same generator, so one more draw anywhere changes
  // everything after it.
  const random = seededRandom(1);
  const one = <Item>(items: readonly Item[]): Item => items[Math.floor(random() * items.length)]!;
  const clock = { now: NOW };
  const service = await startService({ now: () => clock.now, random });
  const seats = ['Lina', 'Omar', 'Salma', 'Yousef']
    .slice(0, roomPlayerLimits(game).max)
    .map((name) => seatAt(service, name));
  const { code } = await seats[0]!.open(game);
  for (const seat of seats.slice(1)) await seat.join(code);
  await seats[0]!.act(code, 'start');

  for (let round = 0; round < ROUNDS; round += 1) {
    clock.now += 1000;
    for (const seat of seats) {
      const fitting = tapOf(await seat.look(code), random);
      // Each of the seven fields is added with a chance of 0.4, so a request has about three on
      // average.
      const odd = Object.entries(VALUES)
        .filter(() => random() < 0.4)
        .map(([field, values]) => [field, one<unknown>(values)]);
      const type = fitting && random() < 0.8 ? fitting.type : one(TYPES);
      // The order matters: odd values replace fitting ones, and `type` comes last. A fitting
      // choice of 1 may so become 27 in an otherwise valid vote.
      const request = { ...fitting, ...Object.fromEntries(odd), type };
      const { status } = await seat.act(code, type, request);
      const view = await seat.look(code);
      // A refusal below 500 is fine. The request stands on both sides so that a failure prints it.
      expect([request, status < 500, view.status]).toEqual([request, true, 200]);
      const next = tapOf(view, random);
      if (next) await seat.act(code, next.type, next);
    }
  }
});
