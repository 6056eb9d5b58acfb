/*
 * Checks what phones are told when the service suddenly runs with an empty data file, and that
 * they keep their sessions, gatherings and tables meanwhile. Two services stand for the two files,
 * and a switch decides which of them gets the next request. The tests first fill the right one,
 * then switch to the blank one, whose first new account ends the special treatment.
 */
import { randomUUID } from 'node:crypto';

import { InvitationClient } from '@/account/gatherings/client';
import { isGatheringGone } from '@/account/invitation-error';
import type { RequestHeaders, Transport } from '@/account/request';
import { WebAccountClient } from '@/account/web-account/client';
import { problemOf } from '@/gatherings/hub/messages';
import { MemoryStore } from '@/platform/memory-store';
import { checkTableCode } from '@/rooms/join/table-code';
import { apiError, endsTable, isFinal } from '@/rooms/requests/room-error';

import { plan, reply } from './gatherings/test-evening';
import { PLAY, seatAt } from './tables/test-table';
import { startService } from './test-service';

const PASSWORD = 'a long password';

/** Phones whose service can be started with another data file, in which nothing is kept yet. */
async function startPhones() {
  // Each service has data of its own, but phones know only the origin of the right one, so a
  // switch looks to them like a restart at the same address.
  const [right, blank] = [await startService(), await startService()];
  let service = right;
  const { origin } = right;
  // Looks up the service at each request. Passing on the method of the right one would tie phones
  // made before a switch to it.
  const ask: typeof right.ask = (...request) => service.ask(...request);
  const transport: Transport = (...request) => service.transport(...request);
  // A second phone with the same store acts as the first after a restart: what it kept is there,
  // what it had in memory is not.
  const phone = (kept = new MemoryStore()) => {
    const account = new WebAccountClient({ apiBase: origin, store: new MemoryStore(), transport });
    const gatherings = new InvitationClient(origin, origin, kept, randomUUID, transport);
    gatherings.sessionHeaders = async (): Promise<RequestHeaders> => {
      const token = await account.accessToken();
      return token ? { authorization: `Bearer ${token}` } : {};
    };
    return { account, gatherings };
  };
  return {
    origin,
    ask,
    transport,
    phone,
    startBlank: () => void (service = blank),
    startRight: () => void (service = right),
  };
}

/**
 * Turns a rejection into a value, so that several checks can look at the same error. A request
 * that succeeds gives null.
 */
const failureOf = (asked: Promise<unknown>) =>
  asked.then(
    () => null,
    (error: unknown) => error,
  );

test('phones forget nothing while the service runs with a blank data file', async () => {
  const { ask, phone, startBlank, startRight } = await startPhones();
  const kept = new MemoryStore();
  const [host, guest] = [phone(), phone(kept)];
  await host.account.signUp('lina@example.com', PASSWORD);
  const startsAt = new Date(Date.now() + 3_600_000).toISOString();
  const { code } = await host.gatherings.create({ ...plan, startsAt });
  await guest.gatherings.join(code);
  const seat = seatAt({ ask }, 'Omar');
  const { code: table } = await seat.open('xo');

  startBlank();
  // The unknown session would be a 401, on which a phone forgets its account. The blank file makes
  // it a 503, which counts as a network problem.
  await expect(host.account.currentAccount()).rejects.toMatchObject({ kind: 'network' });
  expect(await host.account.keptAccount()).toMatchObject({ email: 'lina@example.com' });
  await expect(host.gatherings.list()).rejects.toMatchObject({ status: 503 });
  // Otherwise, the host would believe that the guests were told.
  await expect(host.gatherings.cancel(code)).rejects.toMatchObject({ status: 503 });
  const created = host.gatherings.create({ ...plan, startsAt });
  await expect(created).rejects.toMatchObject({ status: 503 });
  // The guest has no account, so here it is the unknown code, not a session, that must not count
  // as gone.
  for (const request of [
    guest.gatherings.get(code),
    guest.gatherings.rsvp(code, reply('Omar')),
    guest.gatherings.room(code, 0, 'UTC'),
  ]) {
    const error = await failureOf(request);
    expect([problemOf(error), isGatheringGone(error)]).toEqual(['network', false]);
  }
  const restarted = phone(kept);
  for (const { gatherings } of [guest, restarted]) {
    expect(await gatherings.list()).toMatchObject([{ code, unanswered: 'network' }]);
  }
  for (const answer of [
    await seat.look(table),
    await seat.act(table, 'start'),
    await seat.join(table),
    await seat.send('GET', `${PLAY}/${table}/realtime`),
  ]) {
    expect(answer).toMatchObject({ status: 503, error: 'unavailable' });
  }

  startRight();
  // The session, the gathering and the table all work again without a new sign-in or join.
  expect(await host.account.currentAccount()).toMatchObject({ email: 'lina@example.com' });
  expect(await host.gatherings.list()).toMatchObject([{ code, isHost: true }]);
  expect(await restarted.gatherings.list()).toMatchObject([{ code, unavailable: false }]);
  expect(await seat.look(table)).toMatchObject({ status: 200, code: table });
});

test('once the data is gone for good, users can sign up again, and guests can open new tables', async () => {
  const { ask, phone, startBlank } = await startPhones();
  const [lina, omar] = [phone().account, phone().account];
  await lina.signUp('lina@example.com', PASSWORD);
  await omar.signUp('omar@example.com', PASSWORD);
  const seat = seatAt({ ask }, 'Salma');
  const { code } = await seat.open('tarneeb');

  startBlank();
  // The phone looks for its earlier tables first. It must neither forget nor wait for this one.
  const glance = await seat.glance(code);
  // A glance is refused as "not_open" with 503. That is final, so the phone stops waiting, but it
  // does not end the table, so the phone keeps its code.
  expect([403, 404, 410]).not.toContain(glance.status);
  expect([isFinal(apiError(glance)), endsTable(apiError(glance))]).toEqual([true, false]);
  expect(await seatAt({ ask }, 'Salma').open('tarneeb')).toMatchObject({ status: 200 });

  await lina.signOut();
  // This first account raises the counter that isBlank reads, so Omar's old session below gets a
  // plain refusal again.
  expect(await lina.signUp('lina@example.com', PASSWORD)).toMatchObject({ name: null });
  // From now on the file is in use, and what it does not know is gone.
  expect(await omar.currentAccount()).toBeNull();
  expect(await seat.look(code)).toMatchObject({ status: 404, error: 'not_found' });
});

test('a new service answers mistyped codes and unknown accounts like any other', async () => {
  const { origin, transport, phone } = await startPhones();
  const { account, gatherings } = phone();
  // The request proves no earlier visit, so the status stays 404 even though the file is blank.
  expect(problemOf(await failureOf(gatherings.join('ABCDEFGH')))).toBe('notFound');
  expect(await checkTableCode(origin, '0123456789AB', transport)).toBe('not_found');
  const login = account.login('lina@example.com', PASSWORD);
  await expect(login).rejects.toMatchObject({ kind: 'wrongCredentials' });
});
