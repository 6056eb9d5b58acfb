/*
 * Plays proverb challenges through the real client session against a running service. The tests
 * move the clock by hand and can lose answers on the way back, which shows how expiry and repeated
 * requests behave. The last test sends raw requests instead, to reach refusals with their status
 * and code. Its steps build on each other: who has joined and which round is open decide what the
 * next request gets.
 */
import { randomUUID } from 'node:crypto';

import { ChallengeSession } from '@/contracts/challenge/session';
import { MemoryStore } from '@/platform/memory-store';
import { PROVERBS } from '@/service/proverbs/proverbs';
import { startService } from '@/service/test-service';

const DAY = 24 * 60 * 60 * 1000;
const NOW = Date.parse('2030-05-01T12:00:00Z');

/**
 * The token is two UUIDs of 36 characters, 72 in all. The made-up token in the last test has the
 * same length, so it is refused for being unknown and not for its form.
 */
const person = (name: string) => ({
  playerId: randomUUID(),
  token: randomUUID() + randomUUID(),
  name,
  avatarId: 3,
});

async function start() {
  // The service reads this object at each call, so a test moves time by changing the field.
  const clock = { now: NOW };
  const service = await startService({ now: () => clock.now });
  const { origin, ask } = service;
  // A service without accounts does not say that it has no such challenge.
  await service.phone().signUp('lina@example.com', 'a long password');
  /** A phone. While `loses` is set, its requests reach the service, but the answers are lost. */
  const phone = () => {
    const line = { loses: false };
    const session = new ChallengeSession(
      origin,
      new MemoryStore(),
      randomUUID,
      async (url, request) => {
        // The session asks for whole addresses, while `ask` takes only the path. The loss comes
        // after the service has answered, so the change is already stored.
        const answer = await ask(url.slice(origin.length), request);
        if (line.loses) throw new Error('lost');
        return answer;
      },
    );
    // Shares the object that the transport reads, so a test can switch the loss on and off later.
    return Object.assign(session, { line });
  };
  return { clock, phone, ask };
}

/**
 * Knows only the Dutch proverbs, so challenges played with it must be created in "nl".
 */
const rightOf = (prompt: string) => PROVERBS.nl.find(([known]) => known === prompt)![1];

/** Answers all questions, but only the first `right` of them correctly. */
async function playAll(session: ChallengeSession, right: number) {
  for (let round = 0; round < 5; round += 1) {
    const { prompt, options } = session.view!.question!;
    const correct = options.indexOf(rightOf(prompt));
    // A wrong answer is the option after the right one, and wraps around: if 3 is right, it picks
    // 0.
    await session.answer(round < right ? correct : (correct + 1) % 4);
  }
}

test('two people play the same proverbs, and learn the answers once both are done', async () => {
  const { phone } = await start();
  const [lina, omar] = [phone(), phone()];
  const created = await lina.enter(person('Lina'), 'nl');
  expect(created).toMatchObject({
    phase: 'active',
    locale: 'nl',
    round: 0,
    progress: [0],
    expiresAt: new Date(NOW + DAY).toISOString(),
  });
  const first = created.question;
  await playAll(lina, 4);
  expect(lina.view).toMatchObject({ phase: 'active', round: 5, progress: [5] });

  const joined = await omar.enter(person('Omar'), 'ar', created.code);
  // Omar asks in Arabic but gets Lina's first question, because the language and the questions are
  // fixed when the challenge is created.
  expect(joined).toMatchObject({ question: first, progress: [5, 0], hostId: created.selfId });
  for (const view of [lina.view!, joined]) {
    expect(view).not.toHaveProperty('scores');
    expect(view).not.toHaveProperty('review');
    // Searches the whole text, so that a right answer or a token nested anywhere in the view is
    // found too.
    expect(JSON.stringify(view)).not.toMatch(/correct|token/);
  }

  await playAll(omar, 2);
  // Lina's last view dates from before Omar played, so she must ask again. After that, the two
  // views differ only in whose they are.
  await lina.refresh();
  expect(lina.view).toEqual({ ...omar.view, selfId: created.selfId });
  const { phase, scores, review } = lina.view!;
  expect([phase, scores]).toEqual(['finished', [4, 2]]);
  expect(new Set(review!.map(({ prompt }) => prompt)).size).toBe(5);
  for (const { prompt, options, correct } of review!) {
    expect(options[correct]).toBe(rightOf(prompt));
  }
});

test('a request that is repeated because the reply to it was lost counts only once', async () => {
  const { phone } = await start();
  const [lina, omar] = [phone(), phone()];
  // Sends a step whose answer gets lost, then lets the session repeat it over a working line.
  const losing = async (session: typeof lina, step: () => Promise<unknown>) => {
    session.line.loses = true;
    await expect(step()).rejects.toThrow('lost');
    session.line.loses = false;
    return session.retry();
  };
  const { code } = await losing(lina, () => lina.enter(person('Lina'), 'nl'));
  const joined = await losing(omar, () => omar.enter(person('Omar'), 'nl', code));
  // Creating gives revision 1 and joining 2. A repeat that counted again would make it 3.
  expect(joined.revision).toBe(2);
  for (const session of [lina, omar]) {
    for (let round = 1; round <= 5; round += 1) {
      expect((await losing(session, () => session.answer(0))).round).toBe(round);
    }
  }
  // Two for creating and joining, plus five answers from each of two players, makes 12.
  expect(omar.view).toMatchObject({ phase: 'finished', revision: 12 });
});

test('a challenge ends after a day if no second player joins; otherwise it stays open for weeks', async () => {
  const { clock, phone } = await start();
  const [lina, omar, late] = [phone(), phone(), phone()];
  const { code } = await lina.enter(person('Lina'), 'nl');
  await playAll(lina, 4);
  // Omar joins in the last millisecond of the day. From then on each change keeps the challenge
  // open for 30 more days, so 3 days and then 20 are within the limit.
  clock.now += DAY - 1;
  await omar.enter(person('Omar'), 'nl', code);
  clock.now += 3 * DAY;
  await playAll(omar, 2);
  clock.now += 20 * DAY;
  expect(await lina.refresh()).toMatchObject({ phase: 'finished', scores: [4, 2] });

  const alone = await late.enter(person('Late'), 'nl');
  // The end itself is already too late: a challenge is expired once the clock equals its expiry
  // time.
  clock.now += DAY;
  await expect(phone().enter(person('Eve'), 'nl', alone.code)).rejects.toThrow('expired');
});

test('every refusal has its code', async () => {
  const { clock, phone, ask } = await start();
  const [lina, omar] = [phone(), phone()];
  const [host, friend] = [person('Lina'), person('Omar')];
  const { code } = await lina.enter(host, 'nl');
  const send = async (method: string, path: string, body?: object, token = '') => {
    const headers = { 'x-player-token': token };
    const answer = await ask(`/api/challenges${path}`, {
      method,
      headers,
      body: body && JSON.stringify(body),
    });
    return [answer.status, (await answer.json()).error];
  };
  const answer = (round: number, requestId: string = randomUUID()) => ({
    requestId,
    type: 'answer',
    round,
    choice: 0,
  });
  const close = () => ({ requestId: randomUUID(), type: 'close' });

  // Names are compared without regard to case or outer spaces, so this one equals "Lina".
  expect(await send('POST', `/${code}`, person(' lINA '))).toEqual([409, 'name_taken']);
  await omar.enter(friend, 'nl', code);
  expect(await send('POST', `/${code}`, person('Eve'))).toEqual([409, 'room_full']);
  // An id or a token that belongs to the host, paired with a strange other half, is refused as
  // unauthorized even though the room is full.
  for (const stolen of [
    { ...person('Eve'), playerId: host.playerId },
    { ...person('Eve'), token: host.token },
  ]) {
    expect(await send('POST', `/${code}`, stolen)).toEqual([401, 'unauthorized']);
  }
  expect(await send('GET', `/${code}`)).toEqual([401, 'unauthorized']);
  expect(await send('PATCH', `/${code}`, answer(0), 'x'.repeat(72))).toEqual([401, 'unauthorized']);
  expect(await send('GET', '/0123456789AB', undefined, host.token)).toEqual([404, 'not_found']);

  const request = { ...host, requestId: randomUUID(), locale: 'nl' };
  expect(await send('POST', '', request)).toEqual([200, undefined]);
  // The request id is already used by another player's identity, so it must not hand out that
  // challenge.
  expect(await send('POST', '', { ...request, ...friend })).toEqual([409, 'request_conflict']);
  expect(await send('POST', '', { ...request, wins: 5 })).toEqual([400, 'invalid']);

  const first = answer(0);
  expect(await send('PATCH', `/${code}`, answer(1), friend.token)).toEqual([409, 'stale_round']);
  expect(await send('PATCH', `/${code}`, first, friend.token)).toEqual([200, undefined]);
  // The same request id with another choice is no repeat of a lost request, but a conflict.
  expect(await send('PATCH', `/${code}`, { ...first, choice: 1 }, friend.token)).toEqual([
    409,
    'request_conflict',
  ]);
  expect(await send('PATCH', `/${code}`, close(), friend.token)).toEqual([403, 'host_only']);
  expect((await lina.close()).phase).toBe('closed');
  expect(await send('PATCH', `/${code}`, answer(1), friend.token)).toEqual([409, 'wrong_phase']);
  expect(await send('POST', `/${code}`, person('Eve'))).toEqual([410, 'expired']);

  // Closing was the last change and set the expiry to 30 days later, which is exactly now. The
  // record still exists, so the answer is "expired" and not "not_found".
  clock.now += 30 * DAY;
  expect(await send('GET', `/${code}`, undefined, host.token)).toEqual([410, 'expired']);
});
