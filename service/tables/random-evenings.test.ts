/*
 * Plays each game to its end with phones that act at random, lose messages and fall silent, while
 * the service is restarted now and then. In each step the clock moves on and every phone may look,
 * tap or repeat an action. Once a phone sees the end, all seats must report the same phase and
 * scores. Problems are collected as text, so an empty list means success, and the seed makes the
 * random choices repeatable.
 */
import { randomUUID } from 'node:crypto';

import type { RoomAction } from '@/contracts/table/action';
import { ROOM_GAMES, type RoomGame, roomPlayerLimits } from '@/contracts/table/games';
import type { RoomView } from '@/contracts/table/view';
import { seededRandom } from '@/random/seeded-random';
import { Store } from '@/service/database';
import { NOW } from '@/service/gatherings/test-evening';
import { startService } from '@/service/test-service';

import { tapOf } from './test-player';
import { type Seat, seatAt } from './test-table';

/** Raise this for a long search for faults. */
const EVENINGS = 1;
/**
 * A step takes 1.5 seconds on average, so this allows about four hours on the evening's clock.
 */
const MOST_STEPS = 10_000;

/** A phone that loses requests and answers, drops out for a while, and sends again what got lost. */
class Phone {
  private awakeAt = 0;
  /**
   * The action whose answer has not arrived, with the request id under which it was first made.
   */
  private kept: (Partial<RoomAction> & Pick<RoomAction, 'type'>) | null = null;
  view: RoomView | null = null;

  constructor(
    private readonly seat: Seat,
    private readonly code: string,
    private readonly random: () => number,
  ) {}

  async use(now: number, problems: string[]): Promise<void> {
    const { random } = this;
    if (now < this.awakeAt) return;
    // One step in fifty starts a pause of up to 15 seconds or, in 30% of these cases, up to five
    // minutes. The present step still goes on.
    if (random() < 0.02) this.awakeAt = now + random() * (random() < 0.3 ? 300_000 : 15_000);
    if (random() < 0.1) return;
    const seen = await this.seat.look(this.code);
    if (seen.status !== 200) problems.push(`a look: ${seen.status} ${seen.error}`);
    // The service has answered, but the phone does not get to know it and keeps its older view.
    if (random() < 0.1) return;
    this.view = seen;
    // An unanswered action goes before any new tap, and unlike a new one it is not put off at
    // random.
    const tap = this.kept ?? tapOf(seen, random);
    if (!tap || (!this.kept && random() < 0.3)) return;
    const { round, revision } = seen;
    // `tap` is spread last, so a repeated action keeps its old request id, round and revision and
    // is the same request to the service.
    this.kept = { requestId: randomUUID(), round: Math.min(round, 4), revision, ...tap };
    if (random() < 0.1) return;
    const answer = await this.seat.act(this.code, tap.type, this.kept);
    // Other refusals are expected, since a phone may act on a view that is out of date.
    if (answer.status >= 500 || answer.status === 400 || answer.error === 'request_conflict') {
      problems.push(`${tap.type}: ${answer.status} ${answer.error}`);
    }
    // In one case of ten the answer gets lost, so an action that was already carried out is sent
    // again.
    if (random() > 0.1) this.kept = null;
  }
}

async function evening(game: RoomGame, seed: number): Promise<string[]> {
  const random = seededRandom(seed);
  const clock = { now: NOW };
  // Each restart gets the same store, clock and random numbers, so only what the service held in
  // memory is gone.
  const options = { store: new Store(':memory:'), now: () => clock.now, random };
  let service = await startService(options);
  // Asks the present service, because the phones go on after a restart.
  const ask: typeof service.ask = (...request) => service.ask(...request);
  const { min, max } = roomPlayerLimits(game);
  const seats = ['Lina', 'Omar', 'Salma', 'Karim']
    .slice(0, Math.min(max, Math.max(min, 4)))
    .map((name) => seatAt({ ask }, name));
  const { code } = await seats[0]!.open(game);
  for (const guest of seats.slice(1)) await guest.join(code);
  await seats[0]!.act(code, 'start');

  const phones = seats.map((seat) => new Phone(seat, code, random));
  const problems: string[] = [];
  for (let step = 0; step < MOST_STEPS; step += 1) {
    clock.now += random() * 3000;
    if (random() < 0.005) service = await startService(options);
    for (const phone of phones) await phone.use(clock.now, problems);
    if (!phones.some(({ view }) => view?.phase === 'finished')) continue;
    // These looks bypass the lossy phones, so each seat's final state is certain to be compared.
    const ends = await Promise.all(seats.map((seat) => seat.look(code)));
    const results = new Set(ends.map(({ phase, scores }) => JSON.stringify([phase, scores])));
    if (results.size > 1) problems.push(`it ended differently: ${[...results].join(' ')}`);
    return problems;
  }
  const { phase, round, hostId, table, board, party, teamGame } = await seats[0]!.look(code);
  return [
    ...problems,
    `it never ended: ${JSON.stringify({ phase, round, hostId, table, board, party, teamGame })}`,
  ];
}

// Timers never run here, or those of the service before a restart would still change the tables.
beforeEach(() => {
  jest.spyOn(global, 'setTimeout').mockReturnValue({ unref: () => {} } as never);
});
afterEach(() => jest.restoreAllMocks());

test.each(ROOM_GAMES)(
  '%s comes to its end, even if phones lose requests and the service restarts',
  async (game) => {
    for (let seed = 1; seed <= EVENINGS; seed += 1) {
      // The seed stands on both sides so that a failure shows which evening to repeat.
      expect([seed, await evening(game, seed)]).toEqual([seed, []]);
    }
  },
);
