/*
 * Runs the live channel on a real HTTP server with real WebSocket clients, so the upgrade, the
 * ticket check and the messages are tested together. Seats act through the service, which tells
 * the channel of changes, while phones only listen on their sockets. Each test calls `startLive`
 * once, because the hook after it closes just the server stored last.
 */
import type { Server } from 'node:http';
import type { AddressInfo } from 'node:net';

import { serve } from '@hono/node-server';
import WebSocket from 'ws';

import { HOUR } from '@/service/gatherings/test-evening';
import { startService } from '@/service/test-service';

import { LiveChannel } from './live';
import { PLAY, type Seat, seatAt } from './test-table';

type Ticket = { url: string; ticket: string };

const ticketOf = (seat: Seat, code: string) =>
  seat.send('GET', `${PLAY}/${code}/realtime`) as unknown as Promise<Ticket>;

let server: Server;
afterEach(() => void server.close());

async function startLive(options: Parameters<typeof startService>[0] = {}) {
  const live = new LiveChannel();
  const service = await startService({ live, ...options });
  server = serve({ fetch: () => new Response(), port: 0 }) as Server;
  live.attach(server);
  const { port } = server.address() as AddressInfo;
  const connect = (ticket: string) => {
    // The ticket travels as a second subprotocol, and the server answers with the first alone.
    const protocols = ['lumora-room-v1', `ticket.${ticket}`];
    const socket = new WebSocket(`ws://localhost:${port}/api/play/live`, protocols);
    const heard: string[] = [];
    socket.on('message', (data) => heard.push(String(data)));
    const next = (count: number) =>
      new Promise<string[]>((resolve) => {
        // Resolves with the growing list itself, so a message beyond `count` also shows up in an
        // exact comparison.
        const check = () => heard.length >= count && resolve(heard);
        socket.on('message', check);
        // The messages may have come before `next` was called.
        check();
      });
    return { socket, next };
  };
  return { service, connect };
}

/**
 * Settles only on an error, so a connection that is accepted by mistake makes the test time out.
 */
const refused = ({ socket }: { socket: WebSocket }) =>
  new Promise((resolve) => socket.on('error', resolve));

test('phones hear of every change at their table, and of no other table', async () => {
  const { service, connect } = await startLive();
  const [lina, omar] = [seatAt(service, 'Lina'), seatAt(service, 'Omar')];
  const { code } = await lina.open('who');

  const given = await ticketOf(lina, code);
  expect(given.url).toMatch(/^ws:.*\/api\/play\/live$/);
  const phone = connect(given.ticket);
  const told = (type: string, revision: number) => JSON.stringify({ type, code, revision });
  expect(await phone.next(1)).toEqual([told('ready', 1)]);
  expect(phone.socket.protocol).toBe('lumora-room-v1');
  await omar.join(code);
  await (
    await seatAt(service, 'Salma').open('two')
  ).code;
  // Messages keep their order, so news of Salma's table would stand before the pong.
  phone.socket.send('{"type":"ping"}');
  expect(await phone.next(3)).toEqual([told('ready', 1), told('revision', 2), '{"type":"pong"}']);

  // A ticket opens one connection, and a made-up one none.
  for (const used of [given.ticket, 'x'.repeat(43)]) await refused(connect(used));
  phone.socket.terminate();
});

test('a connection to a table that has just expired does not stop the service', async () => {
  const clock = { now: Date.now() };
  const { service, connect } = await startLive({ now: () => clock.now });
  const lina = seatAt(service, 'Lina');
  const old = await lina.open('who');
  const { ticket } = await ticketOf(lina, old.code);
  // Moves the service's clock but not the channel's, so the ticket still counts and the lookup of
  // the table is what fails.
  clock.now += 25 * HOUR;
  await refused(connect(ticket));

  const { code } = await seatAt(service, 'Omar').open('who');
  expect(code).toBeDefined();
});

test.each([
  ['can connect, the log does not mention it', []],
  ['cannot connect, the log says so once', [[expect.stringContaining('WebSocket')]]],
])('if phones %s', async (_, lines) => {
  const log = jest.spyOn(console, 'error').mockImplementation();
  const { service, connect } = await startLive();
  const lina = seatAt(service, 'Lina');
  const { code } = await lina.open('who');
  const { ticket } = await ticketOf(lina, code);
  // An empty `lines` stands for phones that can connect.
  const phone = lines.length ? null : connect(ticket);
  await phone?.next(1);
  // With the one above, 31 tickets are issued. From the 21st on, each would log if no phone had
  // connected.
  for (let time = 0; time < 30; time += 1) await ticketOf(lina, code);
  expect(log.mock.calls).toEqual(lines);
  phone?.socket.terminate();
});
