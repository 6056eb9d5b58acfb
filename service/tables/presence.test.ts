/*
 * Checks whom a table still waits for when phones fall silent, lie untouched, leave or come back,
 * and what follows for votes, turns, time limits and the host. The tests move the service's clock
 * by hand and let chosen seats look at the table in between, so minutes of silence cost no real
 * time. Looking is itself an event: it counts as a sign of life and can bring an absent player
 * back. The order of looks before an expectation is therefore part of what is tested. Where a look
 * has a second argument, it is the time in milliseconds for which the phone has lain untouched.
 */
import { TABLE_SPEED_MS } from '@/contracts/table/speeds';
import { startEvening } from '@/service/gatherings/test-evening';

import { play } from './test-player';
import { type Seat, seatAt } from './test-table';

const MINUTE = 60_000;

/** Starts a game among these players. */
async function playing(game: Parameters<Seat['open']>[0], ...names: string[]) {
  const service = await startEvening();
  // The cast spares the tests a check for undefined on the first three seats. The array really
  // holds one seat per name, so with two names there is no third seat, and with four the last one
  // needs a cast or a method to reach.
  const seats = names.map((name) => seatAt(service, name)) as [Seat, Seat, Seat];
  const [host, ...guests] = seats;
  const { code } = await host.open(game);
  // Joining one after another keeps the order of the names, so a seat's index is also the player's
  // index in votes, scores, turns and choices.
  for (const guest of guests) await guest.join(code);
  await host.act(code, 'start');
  /** Lets more than two minutes pass in which only these phones ask for the table. */
  const waitWith = async (...present: Seat[]) => {
    // 13 steps of 10 s are 130 s, just past the 120 s for which a game without clocks waits. The
    // seats passed in look every 10 s, far below the 60 s after which a phone counts as silent.
    // Without any seats, just the time passes.
    for (let step = 0; step < 13; step += 1) {
      service.clock.now += 10_000;
      for (const seat of present) await seat.look(code);
    }
  };
  return { code, seats, waitWith, clock: service.clock };
}

test('a vote does not wait for absent players, and counts them again when they are back', async () => {
  const { code, seats, waitWith } = await playing('who', 'Lina', 'Omar', 'Salma');
  const [lina, omar, salma] = seats;
  await lina.act(code, 'vote', { choice: 1 });
  await omar.act(code, 'vote', { choice: 1 });
  expect(await omar.look(code)).toMatchObject({ phase: 'voting', received: 2, required: 3 });
  // Salma's last request and the last vote are at the same moment. Her minute of silence ends at
  // 60 s, but the patience after the last move ends at 120 s, and the later of the two decides.
  await waitWith(lina, omar);
  expect(await omar.look(code)).toMatchObject({
    phase: 'reveal',
    received: 2,
    required: 2,
    votes: [1, 1, null],
    scores: [0, 2, 0],
  });
  await lina.act(code, 'next');
  // This look by Salma is what brings her back, so the answer to it already requires three votes
  // again.
  expect(await salma.look(code)).toMatchObject({ phase: 'voting', round: 1, required: 3 });
});

test('a player whose phone shows the home page is not waited for, but sees how the game goes on', async () => {
  const { code, seats, waitWith } = await playing('who', 'Lina', 'Omar', 'Salma');
  const [lina, omar, salma] = seats;
  await lina.act(code, 'vote', { choice: 1 });
  await omar.act(code, 'vote', { choice: 1 });
  // The copy of Salma's seat looks by means of glance, so waitWith polls the home page in her
  // name. That does not keep her in the round: two votes are enough for the reveal.
  await waitWith(lina, omar, { ...salma, look: salma.glance });
  expect(await salma.glance(code)).toMatchObject({ phase: 'reveal', required: 2 });
  salma.use('x'.repeat(72));
  expect(await salma.glance(code)).toMatchObject({ status: 403, error: 'unauthorized' });
});

test('a vote does not wait for a player who has left the phone behind, unless an older app does not tell so', async () => {
  const { code, seats, clock } = await playing('who', 'Lina', 'Omar', 'Salma');
  const [lina, omar, salma] = seats;
  for (const seat of [lina, omar]) await seat.act(code, 'vote', { choice: 1 });
  /** Lets ten minutes pass in which only Lina touches her phone. */
  const wait = async (tells: boolean) => {
    // The untouched time starts again at 0 in each call, as if Omar and Salma had just put their
    // phones down. It ends at 590 s, well past the 140 s of UNTOUCHED_MS.
    for (let passed = 0; passed < 10 * MINUTE; passed += 10_000) {
      clock.now += 10_000;
      await lina.look(code, 0);
      // With undefined, the phone does not say how long it has been untouched, and asking alone
      // has to count as presence.
      for (const seat of [omar, salma]) await seat.look(code, tells ? passed : undefined);
    }
    return lina.look(code, 0);
  };
  expect(await wait(false)).toMatchObject({ phase: 'voting', required: 3 });
  // Omar has only been watching, so the game does not go on without him.
  expect(await wait(true)).toMatchObject({ phase: 'reveal', required: 2 });
});

describe('while nobody touches the other phones,', () => {
  /** Starts a round in which only the last players have not voted yet. */
  async function voting(missing: number, ...names: string[]) {
    const { code, seats, clock } = await playing('who', ...names);
    // `missing` must be at least 1: slice(0, -0) is empty, so nobody would vote.
    for (const seat of seats.slice(0, -missing)) await seat.act(code, 'vote', { choice: 1 });
    const touchedAt = clock.now;
    /** Returns how many seconds the round goes on for, at most ten minutes. */
    const waitWith = async (...present: Seat[]) => {
      const begin = clock.now;
      while (clock.now < begin + 10 * MINUTE) {
        clock.now += 10_000;
        const views = [];
        // The untouched time is counted from the votes, not from the start of this call. It
        // therefore keeps growing over several calls of waitWith, as it does on phones that nobody
        // picks up.
        for (const seat of present) views.push(await seat.look(code, clock.now - touchedAt));
        if (views.some(({ phase }) => phase !== 'voting')) break;
      }
      // A result of 600 means that the round was still open when the ten minutes ran out. A
      // smaller one is the moment at which a present phone first saw another phase.
      return (clock.now - begin) / 1000;
    };
    return { code, seats, clock, waitWith };
  }

  test.each([1, 2])('the game waits two minutes for players who go home: %d', async (missing) => {
    const { seats, waitWith } = await voting(missing, 'Lina', 'Omar', 'Salma', 'Karim');
    // At 110 s nobody is due yet. At 120 s the patience ends for the missing players at once, so
    // two take no longer than one. The phones that are still there have been untouched for 120 s,
    // which is below the 140 s that would make them silent too.
    expect(await waitWith(...seats.slice(0, -missing))).toBe(120);
  });

  test('the players have a break, and wait two minutes again for whoever does not come back', async () => {
    // Salma and Karim have not voted, so the round cannot end by itself while both are still
    // expected.
    const { code, seats, clock, waitWith } = await voting(2, 'Lina', 'Omar', 'Salma', 'Karim');
    const [lina, , salma, karim] = seats as Seat[];
    // Karim puts his phone away only in the middle of the break.
    expect(await waitWith(...seats)).toBe(600);
    // The break began at 180 s: 120 s of patience and one more minute without a move or a touch.
    // From then on the list of absent players is frozen, so Karim's silence has no effect.
    expect(await waitWith(...seats.slice(0, -1))).toBe(600);
    // An untouched time of 0 is a touch, which ends the break and starts the two minutes anew.
    await lina!.look(code, 0);
    clock.now += 10_000;
    await salma!.act(code, 'vote', { choice: 1 });
    expect(await karim!.look(code, 0)).toMatchObject({ phase: 'voting', received: 3, required: 4 });
    // Salma's vote and Karim's look happen at the same moment, so his 120 s count from there. The
    // twenty minutes before do not shorten them.
    expect(await waitWith(...seats.slice(0, -1))).toBe(120);
  });
});

test('a game goes on without a player who has gone home, also if the others only look at it for a minute now and then', async () => {
  const { code, seats, clock } = await playing('who', 'Lina', 'Omar', 'Salma');
  const [lina, omar] = seats;
  for (const seat of [lina, omar]) await seat.act(code, 'vote', { choice: 1 });
  let { phase } = await lina.look(code, 0);
  const begin = clock.now;
  // The limit of an hour just ends the loop if the round never moves on. The expectation below is
  // much stricter.
  while (phase === 'voting' && clock.now < begin + 60 * MINUTE) {
    clock.now += 3 * MINUTE;
    // Seven looks, 10 s apart, follow three minutes without any. One pass thus takes 250 s.
    for (let untouched = 0; untouched <= MINUTE; untouched += 10_000) {
      clock.now += 10_000;
      ({ phase } = await lina.look(code, untouched));
    }
  }
  // The loop runs in whole passes, so the limit allows three of them (750 s, or 12.5 minutes) but
  // not a fourth (1000 s). The pauses are left out of the waiting time, yet the short visits must
  // add up for Salma to be passed over.
  expect((clock.now - begin) / MINUTE).toBeLessThan(15);
});

test('after a dinner for which everybody put the phone away, who returns last has two minutes for it', async () => {
  const { code, seats, clock } = await playing('who', 'Lina', 'Omar', 'Salma');
  const [lina, omar, salma] = seats;
  for (const seat of [lina, omar]) await seat.act(code, 'vote', { choice: 1 });
  const lookFor = async (seconds: number, ...present: Seat[]) => {
    for (let passed = 0; passed < seconds; passed += 10) {
      clock.now += 10_000;
      for (const seat of present) await seat.look(code, 0);
    }
  };
  // Salma has used up 110 of her 120 s while she was still there. If the time after dinner were
  // added to that, the round would end 10 s after the return.
  await lookFor(110, ...seats);
  clock.now += 30 * MINUTE;
  await lookFor(110, lina, omar);
  // The first look after dinner starts the two minutes anew, because nobody was missing before the
  // pause. The last of the eleven looks comes 100 s later, so her vote is still in time.
  expect(await salma.act(code, 'vote', { choice: 1 })).toMatchObject({ received: 3 });
});

test('a player whose connection was lost is waited for again as soon as it is back, also without a touch', async () => {
  const { code, seats, clock } = await playing('who', 'Lina', 'Omar', 'Salma');
  const [lina, omar, salma] = seats;
  for (const seat of [lina, omar]) await seat.act(code, 'vote', { choice: 1 });
  const wait = async (...present: Seat[]) => {
    for (let passed = 0; passed < 3 * MINUTE; passed += 10_000) {
      clock.now += 10_000;
      for (const seat of present) await seat.look(code, 0);
    }
  };
  await wait(lina, omar);
  expect(await lina.act(code, 'next')).toMatchObject({ round: 1, required: 2 });
  // Three untouched minutes are more than the 140 s after which a phone that shows the table
  // counts as silent. The first request after a lost connection must count all the same.
  await salma.look(code, 3 * MINUTE);
  expect(await lina.look(code, 0)).toMatchObject({ round: 1, required: 3 });
});

test('a player who is away while the others still think has two minutes after their last answer', async () => {
  const { code, seats, clock } = await playing('who', 'Lina', 'Omar', 'Salma');
  const [lina, omar] = seats;
  const phaseAfter = async (seconds: number) => {
    for (let passed = 0; passed < seconds; passed += 10) {
      clock.now += 10_000;
      for (const seat of [lina, omar]) await seat.look(code);
    }
    return (await lina.look(code)).phase;
  };
  for (const seat of [lina, omar]) {
    await seat.act(code, 'vote', { choice: 1 });
    // When Omar votes, Salma has been silent for 110 s already. His vote starts the patience
    // again, so the round is still open at 220 s, although her own minute of silence is long over.
    expect(await phaseAfter(110)).toBe('voting');
  }
  // The patience after Omar's vote ends 120 s after it, and these looks go on until 130 s.
  expect(await phaseAfter(20)).toBe('reveal');
});

test('after a short break, too, everybody has two minutes to come back', async () => {
  const { code, seats, clock } = await playing('who', 'Lina', 'Omar', 'Salma');
  const [lina, omar] = seats;
  for (const seat of [lina, omar]) await seat.act(code, 'vote', { choice: 1 });
  clock.now += 1.5 * MINUTE;
  const back = clock.now;
  // The first look comes at `back` itself, before the clock moves. The 90 s without a look are
  // left out, so the wait is the full 120 s from there and not the remaining 30 s.
  while ((await lina.look(code)).phase === 'voting') clock.now += 10_000;
  expect(clock.now - back).toBe(2 * MINUTE);
});

test('a game that has stood still for long does not go on without players whose phones were all silent for a minute', async () => {
  const { code, seats, clock, waitWith } = await playing('who', 'Lina', 'Omar', 'Salma');
  const [lina, omar] = seats;
  for (const seat of [lina, omar]) await seat.act(code, 'vote', { choice: 1 });
  await waitWith(...seats);
  // 65 s are more than the minute after which a phone is silent, and the two minutes since the
  // votes are over as well. By the clock alone, Omar and Salma would both be absent at this look.
  clock.now += 65_000;
  expect(await lina.look(code, 20_000)).toMatchObject({ phase: 'voting', required: 3 });
});

test('two players who go away within a few seconds become absent together, and stay so', async () => {
  const { code, seats, waitWith, clock } = await playing('ludo', 'Lina', 'Omar', 'Salma');
  const [lina, omar, salma] = seats;
  // These 130 s use up the patience that follows the start of the game. After them, the minute of
  // silence alone decides who is absent.
  await waitWith(...seats);
  clock.now += 5000;
  await omar.look(code);
  const seen = new Set<string>();
  // Lina is due 60 s after her last look and Omar 5 s later. absentees looks 10 s ahead once
  // somebody is due, so both enter the list together. Steps of a second would reveal a moment with
  // Lina alone as a third entry in the set.
  for (let second = 0; second < 90; second += 1) {
    clock.now += 1000;
    seen.add(String((await salma.look(code)).away));
  }
  expect([...seen]).toEqual(['undefined', `${lina.playerId},${omar.playerId}`]);
});

test('at a card table, a silent phone is noticed even if nobody touches the others', async () => {
  const { code, seats, clock } = await playing('tarneeb', 'Lina', 'Omar', 'Salma', 'Karim');
  // pop also takes the seat out of `seats`, so the loop below polls just the other three.
  const silent = seats.pop()!;
  const begin = clock.now;
  // A card table has no two minutes of patience and no break, so 60 s of silence are enough. The
  // untouched time of the others ends at 80 s, too short to make them silent.
  while (clock.now < begin + 80_000) {
    clock.now += 10_000;
    for (const seat of seats) await seat.look(code, clock.now - begin);
  }
  expect((await seats[0].look(code, clock.now - begin)).away).toContain(silent.playerId);
});

test('a game does not wait for a player who has left', async () => {
  const { code, seats } = await playing('who', 'Lina', 'Omar', 'Salma');
  const [lina, omar, salma] = seats;
  await lina.act(code, 'vote', { choice: 0 });
  await salma.act(code, 'vote', { choice: 0 });
  // No time passes here: somebody who has left is no longer expected, so the two votes that are in
  // complete the round at once.
  await omar.act(code, 'leave');
  expect(await salma.look(code)).toMatchObject({ phase: 'reveal', required: 2 });
  await lina.act(code, 'next');
  expect(await salma.look(code)).toMatchObject({ phase: 'voting', required: 2 });
  // Any action brings the player back.
  await omar.act(code, 'vote', { choice: 0, round: 1 });
  expect(await salma.look(code)).toMatchObject({ received: 1, required: 3 });

  const chain = await playing('chain', 'Lina', 'Omar', 'Salma');
  // The first player is both the host and the first on turn. Leaving passes on both roles at once,
  // and the referee moves to the player after the new one on turn.
  await chain.seats[0].act(chain.code, 'leave');
  expect(await chain.seats[1].look(chain.code)).toMatchObject({
    hostId: chain.seats[1].playerId,
    party: { turn: 1, referee: 2 },
  });
});

test('all players except the one who asked guess the number, even if the host has changed', async () => {
  const { code, seats, waitWith } = await playing('number', 'Lina', 'Omar', 'Salma');
  const [lina, omar, salma] = seats;
  const question = { prompt: 'How many stairs?', value: 96 };
  await lina.act(code, 'set-question', question);
  // Lina has asked and now falls silent, so Omar becomes the host while her question is still
  // open.
  await waitWith(omar, salma);
  // Older apps don't let the host guess, so Omar's phone is told that Lina is still the host.
  const asked = { hostId: lina.playerId, required: 2, submitted: false, question: { askedBy: 0 } };
  expect(await omar.look(code)).toMatchObject(asked);
  expect(await omar.act(code, 'guess', { value: 90 })).toMatchObject({
    hostId: omar.playerId,
    phase: 'voting',
  });
  // Omar's 90 is closer to 96 than Salma's 50 and earns the three points. It shows that his guess
  // counts although he is the host by now.
  expect(await salma.act(code, 'guess', { value: 50 })).toMatchObject({ scores: [0, 3, 0] });

  await omar.act(code, 'next');
  await omar.act(code, 'set-question', { ...question, round: 1 });
  await waitWith(salma);
  // Lina's look brings her back. She is told that Omar is the host, because he has asked this
  // question and she must be able to guess.
  expect(await lina.look(code)).toMatchObject({ hostId: omar.playerId, question: { askedBy: 1 } });
  await lina.act(code, 'guess', { value: 96, round: 1 });
  // Omar has not guessed. As the one who asked, he reads `submitted` as true, and the two required
  // guesses are those of Lina and Salma.
  expect(await omar.look(code)).toMatchObject({ phase: 'voting', required: 2, submitted: true });
  expect(await omar.act(code, 'guess', { value: 96, round: 1 })).toMatchObject({
    error: 'host_cannot_guess',
  });
  await salma.act(code, 'guess', { value: 1, round: 1 });
  // Lina guessed 96 exactly and gets three points as well. Once the round is over, the answer
  // names her as the host again.
  expect(await lina.act(code, 'next', { round: 1 })).toMatchObject({
    phase: 'prompt',
    hostId: lina.playerId,
    scores: [3, 3, 0],
  });
});

test('after a break, the game waits a little for the players who are not back yet', async () => {
  const { code, seats, waitWith } = await playing('who', 'Lina', 'Omar', 'Salma');
  const [lina, omar] = seats;
  await omar.act(code, 'vote', { choice: 1 });
  await waitWith();
  // Salma has been silent for 130 s, but no phone showed the game in that time, so it does not
  // count against her.
  expect(await lina.act(code, 'vote', { choice: 1 })).toMatchObject({ phase: 'voting' });
  await waitWith(lina, omar);
  expect(await lina.look(code)).toMatchObject({ phase: 'reveal', votes: [1, 1, null] });

  const ludo = await playing('ludo', 'Lina', 'Omar', 'Salma');
  await ludo.waitWith();
  // Here all three phones were silent. The one that looks first must not find the others listed as
  // absent.
  expect((await ludo.seats[1].look(ludo.code)).away).toBeUndefined();
});

test.each(['xo', 'memory'] as const)(
  'at %s, where nobody plays for an absent player, the other one reads that they are away until they are back',
  async (game) => {
    const { code, seats, waitWith } = await playing(game, 'Lina', 'Omar');
    const [lina, omar] = seats;
    const awayFor = async (seat: Seat) => (await seat.look(code)).away;
    await waitWith(lina, omar);
    expect(await awayFor(lina)).toBeUndefined();
    await waitWith(lina);
    expect(await awayFor(lina)).toEqual([omar.playerId]);
    // The elements are evaluated from left to right: Omar's look brings him back, and Lina's look
    // after it no longer lists him. In the other order, she would still read that he is away.
    expect([await awayFor(omar), await awayFor(lina)]).toEqual([undefined, undefined]);
  },
);

test('while the host is absent, the next player is the host', async () => {
  const { code, seats, waitWith } = await playing('who', 'Lina', 'Omar', 'Salma');
  const [lina, omar, salma] = seats;
  for (const seat of seats) await seat.act(code, 'vote', { choice: 0 });
  expect(await omar.act(code, 'next')).toMatchObject({ error: 'host_only' });
  await waitWith(omar, salma);
  expect((await salma.look(code)).hostId).toBe(omar.playerId);
  expect(await salma.act(code, 'next')).toMatchObject({ error: 'host_only' });
  expect(await omar.act(code, 'next')).toMatchObject({ round: 1 });
  // One look is enough for Lina to be the host again, and Omar loses the right to close the table
  // with it.
  expect((await lina.look(code)).hostId).toBe(lina.playerId);
  expect(await omar.act(code, 'close')).toMatchObject({ error: 'host_only' });
});

test('in the lobby, a host can be away for some minutes to send the code', async () => {
  const service = await startEvening();
  const [lina, omar] = [seatAt(service, 'Lina'), seatAt(service, 'Omar')];
  const { code } = await lina.open('xo');
  await omar.join(code);
  service.clock.now += 9 * MINUTE;
  // In the lobby, a glance from the home page counts as a sign of life. Without it, Lina would
  // have been silent for 18 minutes at the next look, more than the ten that a host has.
  expect((await lina.glance(code)).hostId).toBe(lina.playerId);
  service.clock.now += 9 * MINUTE;
  expect((await omar.look(code)).hostId).toBe(lina.playerId);
  service.clock.now += 2 * MINUTE;
  // It is now 11 minutes since Lina's glance.
  expect((await omar.look(code)).hostId).toBe(omar.playerId);
  // As the host, he can close the table, which then accepts no more players.
  const late = seatAt(service, 'Salma');
  expect(await omar.act(code, 'close')).toMatchObject({ phase: 'closed' });
  expect(await late.join(code)).toMatchObject({ error: 'expired' });
});

test('an absent host can be removed, and the next player stays the host', async () => {
  const service = await startEvening();
  const seats = ['Lina', 'Omar', 'Salma', 'Karim', 'Nour'].map((name) => seatAt(service, name));
  const [lina, omar, ...others] = seats as [Seat, Seat, Seat, Seat, Seat];
  const { code } = await lina.open('charades');
  for (const seat of [omar, ...others]) await seat.join(code);
  service.clock.now += 11 * MINUTE;
  expect((await omar.look(code)).hostId).toBe(omar.playerId);
  // The others have been silent for the same 11 minutes, so they have to look once to be present
  // again.
  for (const seat of others) await seat.look(code);
  const remove = (seat: Seat, { playerId }: Seat) => seat.act(code, 'remove', { playerId });
  expect(await remove(omar, omar)).toMatchObject({ error: 'invalid_choice' });
  expect(await remove(omar, lina)).toMatchObject({ status: 200, hostId: omar.playerId });
  expect(await lina.look(code)).toMatchObject({ status: 403, reason: 'removed' });

  // When she joins again, she is not the host.
  const back = seatAt(service, 'Lina');
  // The new seat has the old name but is another player, so it does not inherit the place of the
  // first host.
  expect(await back.join(code)).toMatchObject({ status: 200, hostId: omar.playerId });
  expect(await remove(back, omar)).toMatchObject({ error: 'host_only' });
  await back.act(code, 'leave');
  await omar.act(code, 'team-select', { choice: 0 });
  await others[0].act(code, 'team-select', { choice: 0 });
  for (const seat of others.slice(1)) await seat.act(code, 'team-select', { choice: 1 });
  // The returned player left without choosing a team, which does not keep the two teams of two
  // from starting.
  expect(await omar.act(code, 'start')).toMatchObject({ status: 200 });
});

test('yes or no: an absent player has their turn later, and the last one also if they are back before the game ends', async () => {
  const { code, seats, waitWith } = await playing('yesno', 'Lina', 'Omar', 'Salma');
  const [lina, omar, salma] = seats;
  await lina.act(code, 'party-ready');
  await salma.act(code, 'party-claim');
  await omar.act(code, 'party-confirm');
  await waitWith(lina, salma);
  // Omar is next in order but absent, so the turn passes from player 0 to player 2 and his own is
  // kept for later.
  await lina.act(code, 'party-next');
  expect(await salma.act(code, 'party-ready', { round: 1 })).toMatchObject({
    party: { turn: 2, phase: 'playing' },
  });
  await lina.act(code, 'party-claim', { round: 1 });
  await lina.act(code, 'party-confirm', { round: 1 });
  await lina.act(code, 'party-next', { round: 1 });
  // Only Omar's turn is left. While he is away it shows as a result without points, and his look
  // in the next line turns it into a turn that he can begin.
  expect(await salma.look(code)).toMatchObject({ party: { turn: 1, phase: 'result', award: 0 } });
  expect(await omar.look(code)).toMatchObject({ party: { turn: 1, phase: 'ready' } });
  expect(await omar.act(code, 'party-ready', { round: 2 })).toMatchObject({
    party: { phase: 'playing' },
  });
});

test.each(['ludo', 'domino', 'shedding'] as const)(
  'in %s the computer plays for an absent player until they are back',
  async (game) => {
    const { code, seats, waitWith } = await playing(game, 'Lina', 'Omar');
    const [lina, omar] = seats;
    await waitWith(lina);
    const { away, botTurn, revision } = await lina.look(code);
    expect(away).toEqual([omar.playerId]);
    await waitWith(lina);
    const later = await lina.look(code);
    // Either the computer has moved, or it was Lina's turn all the time.
    expect(later.revision > revision || !botTurn).toBe(true);
    const back = await omar.look(code);
    expect([back.away, back.botTurn]).toEqual([undefined, undefined]);
  },
);

test('a player has a time limit only while another person is waiting', async () => {
  // The clock is taken out of the service but remains the same object, so setting `now` on it
  // still moves the service's time.
  const { clock, ...service } = await startEvening();
  const [lina, omar] = [seatAt(service, 'Lina'), seatAt(service, 'Omar')];
  const { code } = await lina.open('tarneeb');
  let view = await lina.act(code, 'bot-fill');
  // Jumping to the moment of each computer move plays the table forward until it is Lina's turn,
  // without waiting in steps.
  while (view.botTurn) {
    clock.now = view.botTurn.at;
    view = await lina.look(code);
  }
  const pass = async (minutes: number, ...awake: Seat[]) => {
    for (const end = clock.now + minutes * MINUTE; clock.now < end; clock.now += 10_000) {
      for (const seat of awake) await seat.look(code);
    }
  };
  const timed = async () => {
    const { turnClock, tarneeb } = await lina.look(code);
    // Without any clock, phones would assume that no player is on turn.
    expect([turnClock !== undefined, tarneeb!.bids]).toEqual([true, view.tarneeb!.bids]);
    // Gives false if the clock is not running for Lina, and otherwise the milliseconds she has
    // left. The bids compared above prove that nobody has bid for her in the meantime.
    return turnClock!.playerId === lina.playerId && turnClock!.deadline - clock.now;
  };
  const { call } = TABLE_SPEED_MS.normal;

  await pass(10, lina);
  expect(await timed()).toBe(false);
  await omar.join(code, 2);
  // Omar has asked for a chair but is not let in yet, so he does not count as somebody who is
  // waiting.
  expect(await timed()).toBe(false);
  await lina.act(code, 'seat-approve', { playerId: omar.playerId });
  // The time begins with the approval: the ten minutes that Lina spent alone do not shorten it.
  expect(await timed()).toBe(call);
});

test('a player who wins a trick has the full time to lead the next one', async () => {
  const { code, seats, clock } = await playing('tarneeb', 'Lina', 'Omar', 'Salma', 'Ziad');
  let leads = 0;
  for (let step = 0; step < 400 && leads < 3; step += 1) {
    for (const seat of seats) {
      const before = (await seat.look(code)).tarneeb!;
      clock.now += 1000;
      const after = await play(seat, code);
      // An empty trick right after a card means that this card completed the previous one.
      const isLead = after?.tarneeb?.phase === 'playing' && after.tarneeb.played.length === 0;
      // Counts just the tricks won by the player of the last card. The turn then stays with the
      // same player, so the limit has to start again although nobody else came on turn. The phase
      // before the move rules out the first lead after the bidding.
      if (before.phase !== 'playing' || !isLead || after.turnClock?.playerId !== seat.playerId)
        continue;
      leads += 1;
      expect(after.turnClock.deadline - clock.now).toBe(TABLE_SPEED_MS.normal.card);
    }
  }
  expect(leads).toBe(3);
});

test('a player has no time limit while all others are absent', async () => {
  const { code, seats, clock } = await playing('color-cards', 'Lina', 'Omar');
  const [lina, omar] = seats;
  const onTurn = async () => {
    const { turnClock, players } = await lina.look(code);
    // The clock can carry an id that belongs to no player. Then there is no name, which stands for
    // a turn without a limit.
    return players.find(({ id }) => id === turnClock!.playerId)?.name;
  };
  // Eight steps of 10 s are past the minute after which a silent phone at a card table makes its
  // player absent.
  for (let step = 0; step < 8; step += 1) {
    clock.now += 10_000;
    await play(lina, code);
  }
  for (let view = await lina.look(code); view.botTurn; view = await lina.look(code)) {
    clock.now = view.botTurn.at;
  }
  expect(await onTurn()).toBeUndefined();
  expect((await lina.look(code)).away).toEqual([omar.playerId]);
  // Omar's look gives Lina company again, and with it her limit comes back.
  await omar.look(code);
  expect(await onTurn()).toBe('Lina');
});

test('the last player at a board game can close the table, and a game without players stands still', async () => {
  const { code, seats, waitWith } = await playing('memory', 'Lina', 'Omar');
  const [lina, omar] = seats;
  await waitWith(omar);
  expect(await omar.look(code)).toMatchObject({ hostId: omar.playerId });
  expect(await omar.act(code, 'close')).toMatchObject({ phase: 'closed' });
  expect(await lina.look(code)).toMatchObject({ phase: 'closed' });

  const solo = await playing('ludo', 'Lina', 'Omar');
  const before = await solo.seats[0].look(solo.code);
  // Nobody looks for 130 s, so no person is playing and the computer must not move for either of
  // them.
  await solo.waitWith();
  const after = await solo.seats[0].look(solo.code);
  expect(after.table).toEqual(before.table);
});

test.each(['yesno', 'chain'] as const)(
  '%s: an action that several players tap at once counts once, and none of them is refused',
  async (game) => {
    const { code, seats, waitWith } = await playing(game, 'Lina', 'Omar', 'Salma');
    const [lina, omar, salma] = seats;
    const together = async (type: 'party-claim' | 'party-timeout') => {
      // The state is read once, before both taps. The second one therefore still carries the
      // revision from before the first, as it does when two phones tap at the same time.
      const { round, revision } = await lina.look(code);
      const answers = [];
      for (const seat of [omar, salma])
        answers.push(await seat.act(code, type, { round, revision }));
      expect(answers.map(({ status }) => status)).toEqual([200, 200]);
      return answers[1]!.party;
    };
    await lina.act(code, 'party-ready');
    if (game === 'yesno') {
      expect(await together('party-claim')).toMatchObject({ phase: 'dispute' });
      await omar.act(code, 'party-reject');
    }
    // All three keep looking, so nobody becomes absent while these 130 s use up the time of the
    // turn.
    await waitWith(...seats);
    expect(await together('party-timeout')).toMatchObject(
      game === 'yesno' ? { phase: 'result', award: 60 } : { phase: 'judge', turn: 0 },
    );
  },
);

test('guess the film: the judge who has stood in and the one who has come back may both tap “Correct”', async () => {
  const { code, seats, waitWith } = await playing('charades', 'Lina', 'Omar', 'Salma', 'Karim');
  const judgeOf = async () => {
    const { teamGame, players } = await seats[0].look(code);
    return seats.find(({ playerId }) => playerId === players[teamGame!.referee]!.id)!;
  };
  const proper = await judgeOf();
  await waitWith(...seats.filter((seat) => seat !== proper));
  // The first judge is looked up while the proper one is still silent. The looks below then bring
  // the proper one back, so that both have had the role in this round.
  const judges = [await judgeOf(), proper];
  for (const judge of judges) await judge.look(code);
  await judges[0]!.act(code, 'team-prepare', { text: 'The Long Night' });
  for (const seat of seats) await seat.act(code, 'team-ready');

  // Both judges send this same revision. The score of 1 in both answers shows that the second tap
  // adds no point.
  const { revision } = await seats[0].look(code);
  for (const judge of judges) {
    const answer = await judge.act(code, 'team-correct', { revision });
    expect(answer).toMatchObject({ status: 200, teamGame: { phase: 'result', scores: [1, 0] } });
  }
});
