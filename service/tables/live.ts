import type { IncomingMessage, Server } from 'node:http';
import type { Duplex } from 'node:stream';

import { type WebSocket, WebSocketServer } from 'ws';

import { logDaily, logFault } from '@/service/log';
import { Refusal } from '@/service/refusal';
import { Tickets } from '@/service/tickets';

import type { RunningTables } from './running-tables';

const PROTOCOL = 'lumora-room-v1';
const PATH = '/api/play/live';
const TICKET_MS = 60_000;
/** How many bytes may wait for a phone. One that never reads them would fill the memory. */
const MOST_UNREAD = 64 * 1024;
/** After how many tickets without any connection it is clear that phones cannot connect. */
const VAIN_TICKETS = 20;
/**
 * How long a connection may last. Phones compare its end with their own clocks, which may be an
 * hour off.
 */
const LEASE_MS = 6 * 60 * 60_000;

type Pass = { tables: RunningTables; code: string };

/** Tells phones that their table has changed. They then ask for the new view themselves. */
export class LiveChannel {
  private readonly sockets = new WebSocketServer({
    noServer: true,
    maxPayload: 256,
    handleProtocols: () => PROTOCOL,
  });
  private readonly tickets = new Tickets<Pass>(TICKET_MS);
  private issued = 0;
  /** Whether any phone has connected since the start. */
  private isReached = false;

  constructor(private readonly now: () => number = Date.now) {}

  ticket(tables: RunningTables, code: string, origin: string) {
    const ticket = this.tickets.issue({ tables, code });
    this.issued += 1;
    if (!this.isReached && this.issued > VAIN_TICKETS) {
      logDaily(
        'No phone can connect by WebSocket, so players see each move up to two seconds late. The proxy has to pass on WebSockets and the header Host: see service/README.md.',
      );
    }
    const url = origin.replace(/^http/, 'ws') + PATH;
    return { enabled: true as const, url, ticket, leaseUntil: this.now() + LEASE_MS };
  }

  attach(server: Server): void {
    server.on('upgrade', (request: IncomingMessage, socket: Duplex, head: Buffer) => {
      // An error of the socket that is not handled would end the whole service.
      socket.on('error', () => socket.destroy());
      try {
        const found = request.url === PATH ? this.redeem(request) : null;
        if (!found) return void socket.destroy();
        const revision = found.tables.tableAt(found.code).revision;
        this.sockets.handleUpgrade(request, socket, head, (phone) =>
          this.serve(phone, found, revision),
        );
      } catch (error) {
        socket.destroy();
        if (!(error instanceof Refusal)) logFault(PATH, error);
      }
    });
  }

  /**
   * Ends all connections when the service stops. Phones connect again by themselves, to the service
   * that replaces it.
   */
  close(): void {
    for (const phone of this.sockets.clients) phone.terminate();
  }

  /** Checks the request's ticket, which opens only one connection. */
  private redeem({ headers }: IncomingMessage): Pass | null {
    const offered = headers['sec-websocket-protocol']?.split(',').map((one) => one.trim()) ?? [];
    const ticket = offered.find((one) => one.startsWith('ticket.'))?.slice('ticket.'.length) ?? '';
    const found = this.tickets.redeem(ticket);
    return offered.includes(PROTOCOL) ? found : null;
  }

  private serve(phone: WebSocket, { tables, code }: Pass, current: number): void {
    this.isReached = true;
    const send = (text: string) =>
      phone.bufferedAmount > MOST_UNREAD ? phone.terminate() : phone.send(text);
    const tell = (type: 'ready' | 'revision', revision: number) =>
      send(JSON.stringify({ type, code, revision }));
    const leave = tables.watch(code, (revision) => tell('revision', revision));
    const lease = setTimeout(() => phone.close(), LEASE_MS);
    phone.on('close', () => {
      clearTimeout(lease);
      leave();
    });
    phone.on('error', () => phone.terminate());
    phone.on('message', (data) => {
      if (String(data) === '{"type":"ping"}') send('{"type":"pong"}');
    });
    tell('ready', current);
  }
}
