/*
 * Checks how computer players take chairs, get names and avatars, and time their moves, as phones
 * would see it. The tests start a service or a whole game night, let seats such as Lina's send
 * actions for a room, and examine the views that come back. Where time matters, a test owns the
 * clock and moves it by hand. The computer makes a due move when somebody asks for the room, so
 * the clock has to advance before the call of `look` that should show the move.
 */
import { COMPUTER_PLAYERS } from '@/contracts/computer-players';
import { PEOPLE_ONLY } from '@/contracts/table/action';
import { ROOM_GAMES, traitsOf } from '@/contracts/table/games';
import { seededRandom } from '@/random/seeded-random';
import { botNudgeDelay } from '@/rooms/room-view/computer-players';
import { NOW, plan, startEvening } from '@/service/gatherings/test-evening';
import { startService } from '@/service/test-service';

import { namesOf, startNight } from './test-night';
import { playOn, tapOf } from './test-player';
import { PLAY, seatAt } from './test-table';

// Omar deliberately asks for an avatar that a computer player already has. The person keeps it, so
// the computer player must switch to a free one, and that one must not clash with Lina or the
// other computer player either.
test('no computer player has the avatar of another player, whichever avatar people choose', async () => {
  const service = await startEvening();
  const twins: string[] = [];
  for (let avatarId = 1; avatarId <= 42; avatarId += 1) {
    const [lina, omar] = [seatAt(service, 'Lina'), seatAt(service, 'Omar')];
    const { code } = await lina.open('tarneeb', { avatarId });
    await lina.act(code, 'bot-add', { seat: 1 });
    const { players } = await lina.act(code, 'bot-add', { seat: 3 });
    // The avatar of a computer player who already sits there.
    const taken = players[1]!.avatarId;
    const body = { playerId: omar.playerId, token: omar.token, name: 'Omar', avatarId: taken };
    const joined = await omar.send('POST', `/api/play/rooms/${code}`, body);
    expect(joined.players.at(-1)).toMatchObject({ name: 'Omar', avatarId: taken });
    const { players: all } = await lina.act(code, 'bot-fill');
    // Four players with different avatars give a set of four, and one shared avatar leaves three.
    // Collecting the codes instead of failing at once lets the loop run through all 42 avatars
    // first.
    if (new Set(all.map((player) => player.avatarId)).size < 4) twins.push(code);
  }
  expect(twins).toEqual([]);
});

test.each(['bot-add', 'bot-fill'] as const)(
  'a newcomer cannot join with the id of a computer player to see its cards: %s',
  async (step) => {
    const service = await startEvening();
    const [lina, eve] = [seatAt(service, 'Lina'), seatAt(service, 'Eve')];
    const { code } = await lina.open('tarneeb');
    const { bots } = await lina.act(code, step);
    // The id of a computer player is visible to the others at the table, so it must not be enough
    // to act as that player. Eve combines it with her own token.
    const body = { playerId: bots![0]!.id, token: eve.token, name: 'Eve', avatarId: 5 };
    // Tries both ways of joining: without a wish for a chair, and with a particular chair.
    for (const more of [{}, { seat: 1 }]) {
      const answer = await eve.send('POST', `${PLAY}/${code}`, { ...body, ...more });
      expect([answer.status, answer.players]).toEqual([403, undefined]);
    }
    expect(await eve.look(code)).toMatchObject({ status: 403 });
  },
);

test('a computer player who replaces the host does not get the host’s name', async () => {
  // With a random value of 0, `newBot` takes the first entry whose name is still free. That makes
  // the name predictable, so a clash would show up on each run.
  const { clock, host, night, lina, guest, open } = await startNight({ random: () => 0 });
  // The name that the first computer player would get.
  const { latin: hostName } = COMPUTER_PLAYERS[0]!.names;
  await host.edit(night, { hostName });
  const [omar, nour] = [await guest('Omar'), await guest('Nour')];
  const [seat, other] = [omar.seat(), nour.seat()];
  clock.now = Date.parse(plan.startsAt);
  // Lina is the host of both tables. She needs the second one to be busy elsewhere while Omar
  // waits at ludo.
  const [{ code }, { code: second }] = [await open('ludo'), await open('xo')];
  await omar.sit(code, seat);
  await nour.sit(second, other);
  await lina.act(second, 'start');
  // Seven steps of ten seconds make 70 seconds in which Lina asks only for the second table, while
  // Omar keeps asking for ludo. After that Omar can start without her, and the computer takes her
  // place.
  for (let step = 0; step < 7; step += 1) {
    clock.now += 10_000;
    await lina.look(second);
    await seat.look(code);
  }
  const game = await seat.act(code, 'start');
  expect(game.bots).toHaveLength(1);
  expect(namesOf(game)).not.toContain(hostName);
});

test.each(['start', 'bot-fill'] as const)(
  'a computer player does not get the name of a guest whose chair the computer takes: %s',
  async (step) => {
    const { clock, lina, guest, open } = await startNight({ random: () => 0 });
    // The names that the first computer players would get.
    const guests = COMPUTER_PLAYERS.slice(0, 3).map(({ names }) => names.latin);
    // These guests are invited but never sit down, so their names reach `newBot` only through the
    // reserved chairs. Without those, a random value of 0 would pick exactly these three names,
    // one after the other.
    for (const name of guests) await guest(name);
    clock.now = Date.parse(plan.startsAt);
    const { code } = await open('tarneeb');
    const game = await lina.act(code, step);
    expect(game.bots).toHaveLength(3);
    expect(namesOf(game).filter((name) => guests.includes(name))).toEqual([]);
  },
);

test.each(ROOM_GAMES.filter((game) => traitsOf(game).computer))(
  'one person can play %s to its end against three computer players',
  async (game) => {
    const clock = { now: NOW };
    // The service and Lina's taps draw from the same seeded source, so a run can be repeated
    // exactly.
    const random = seededRandom(2);
    const lina = seatAt(await startService({ now: () => clock.now, random }), 'Lina');
    const { code } = await lina.open(game);
    let view = await lina.act(code, 'bot-fill');
    expect([view.players.length, view.bots!.length]).toEqual([4, 3]);
    // The limit ends the loop if a game gets stuck. The check of the phase below then fails,
    // instead of the test running forever.
    for (let step = 0; step < 5000 && view.phase !== 'finished'; step += 1) {
      const tap = tapOf(view, random);
      // If Lina has nothing to tap, the clock jumps straight to the computer's move, or by half a
      // second if no such move is planned.
      clock.now = tap ? clock.now + 1000 : (view.botTurn?.at ?? clock.now + 500);
      view = tap ? await lina.act(code, tap.type, tap) : await lina.look(code);
      expect(view.status).toBe(200);
    }
    expect(view.phase).toBe('finished');
  },
);

test('people see a person’s card for a while before the computer plays, even if a phone asks early', async () => {
  const clock = { now: NOW };
  const lina = seatAt(await startService({ now: () => clock.now, random: () => 0 }), 'Lina');
  const { code } = await lina.open('tarneeb');
  let view = await lina.act(code, 'bot-fill');
  // Lina starts with 13 cards, so the loop stops right after she has laid her first one. The
  // computer's answer to that card is still to come.
  while (view.tarneeb!.hand.length === 13) {
    const tap = tapOf(view, () => 0.9);
    clock.now = tap ? clock.now : view.botTurn!.at;
    view = tap ? await lina.act(code, tap.type, tap) : await lina.look(code);
  }
  const wait = botNudgeDelay(view)!;
  clock.now += wait;
  const { played } = (await lina.look(code)).tarneeb!;
  // A person's move is followed by a pause of at least `AFTER_PERSON_MS`, 1600 ms, of which the
  // computer may skip 500, so 1100 remain. One more card on the table proves that a single request
  // after this wait is enough.
  expect([wait >= 1100, played.length]).toEqual([true, view.tarneeb!.played.length + 1]);
});

test('at colour cards, a player who forgets to call the last card has time to do so before the computer catches them', async () => {
  const clock = { now: NOW };
  const lina = seatAt(await startService({ now: () => clock.now }), 'Lina');
  const { code } = await lina.open('color-cards');
  let view = await lina.act(code, 'bot-fill');
  const cards = () => view.colorCards!.round.hand.length;
  // Reads the current `view` through the closure, so it gives a new answer after each assignment
  // in the loop.
  const hasForgotten = () => cards() === 1 && view.colorCards!.round.canDeclare;
  // A round may end before Lina gets down to one card, so the loop goes on to the next round until
  // she does.
  while (!hasForgotten()) {
    const isOver = view.phase === 'finished';
    view = isOver ? await lina.act(code, 'color-next') : await playOn(clock, code, lina);
  }

  const wait = botNudgeDelay(view)!;
  expect(wait).toBeGreaterThan(3000);
  // Phones never wait longer than this before they ask for the computer's move.
  expect(wait).toBeLessThan(5000);
  clock.now += wait;
  view = await lina.look(code);
  // Being caught costs two cards: the one she held and two more make three.
  expect(cards()).toBe(3);
});

test('at ludo, computer players who cannot move a pawn soon pass the dice on, and phones show each step', async () => {
  const clock = { now: Date.parse('2030-05-01T12:00:00Z') };
  // Everybody rolls a four.
  const lina = seatAt(await startService({ now: () => clock.now, random: () => 0.5 }), 'Lina');
  const { code } = await lina.open('ludo');
  await lina.act(code, 'bot-fill');
  await lina.act(code, 'roll');
  let view = await lina.act(code, 'table-next');
  const passed = clock.now;
  const steps: string[] = [];
  // Each pass notes the phase that phones show, waits as long as a phone would, and asks again.
  // The loop ends when the turn is back with Lina.
  while (view.botTurn) {
    steps.push((view.table as { game: { phase: string } }).game.phase);
    clock.now += botNudgeDelay(view)!;
    view = await lina.look(code);
  }
  expect(view.table).toMatchObject({ turn: 0, game: { phase: 'roll' } });
  expect(steps).toEqual(['roll', 'no-move', 'roll', 'no-move', 'roll', 'no-move']);
  // Three computer players with two steps each make six waits, so a wait may last less than 917 ms
  // on average.
  expect(clock.now - passed).toBeLessThan(5500);
});

test('at ludo, all phones show whose turn it is before the computer rolls, also slow ones', async () => {
  const clock = { now: Date.parse('2030-05-01T12:00:00Z') };
  // Everybody rolls a four, and nobody can move a pawn.
  const service = await startService({ now: () => clock.now, random: () => 0.5 });
  const [lina, omar] = [seatAt(service, 'Lina'), seatAt(service, 'Omar')];
  const { code } = await lina.open('ludo');
  await omar.join(code);
  await lina.act(code, 'bot-fill');
  for (const seat of [lina, omar]) {
    await seat.act(code, 'roll');
    await seat.act(code, 'table-next');
  }
  // Looking is not a mere read here, as it can trigger the computer's move. The number and order
  // of these calls are therefore part of the test.
  const phaseFor = async (seat: typeof lina) => {
    const { table } = await seat.look(code);
    return (table as { game: { phase: string } }).game.phase;
  };
  clock.now += 300;
  expect(await phaseFor(omar)).toBe('roll');
  clock.now += 100;
  // Lina's phone has not shown yet that Omar's turn is over.
  expect(await phaseFor(lina)).toBe('roll');
  // The clock has not moved since Lina's request. Omar's phone had already shown the new turn at
  // 300 ms, so his request now gets the computer's roll.
  expect(await phaseFor(omar)).toBe('no-move');
});

describe('a host who starts colour cards before all guests have come', () => {
  // Salma has a reserved chair but comes only after the start, so `late` holds the answer to her
  // first attempt to join. `more` adds fields to the start action.
  async function startEarly(more = {}) {
    const { clock, lina, guest, open } = await startNight();
    const [omar, salma] = [await guest('Omar'), await guest('Salma')];
    clock.now = Date.parse(plan.startsAt);
    const { code } = await open('color-cards');
    await omar.sit(code);
    const game = await lina.act(code, 'start', more);
    const seat = salma.seat();
    return { lina, code, game, seat, late: await seat.join(code) };
  }

  test('finds the computer on the chairs that were reserved for them, and on no others', async () => {
    const { lina, code, game, seat, late } = await startEarly();
    expect(game.bots).toHaveLength(1);
    const [computer] = game.players.filter(({ id }) => id === game.bots![0]!.id);
    expect(namesOf(game).sort()).toEqual(['Lina', 'Omar', computer!.name].sort());
    // The guest can still get the chair.
    const place = game.players.indexOf(computer!);
    expect(late).toMatchObject({ chairs: [{ seat: place, name: computer!.name }] });
    await seat.join(code, place);
    expect(await lina.act(code, 'seat-approve', { playerId: seat.playerId })).toMatchObject({
      status: 200,
    });
  });

  test('plays with people only, if they have chosen that', async () => {
    // With this choice nobody takes Salma's chair, so there is none that she could ask for later.
    const { game, late } = await startEarly({ choice: PEOPLE_ONLY });
    expect([namesOf(game), game.bots ?? []]).toEqual([['Lina', 'Omar'], []]);
    expect(late).toMatchObject({ error: 'already_started', chairs: [] });
  });
});
