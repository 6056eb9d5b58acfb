import { z } from 'zod';

import { withDeadline } from '@/account/deadline';
import { endsTable } from '@/rooms/requests/room-error';

import { type ConnectionSocket, LiveConnection } from './live-connection';
import { Timers } from './timers';

const REQUEST_MS = 15_000;
/** How often the table is read while there is no connection that reports its changes. */
const UNCONNECTED_POLL_MS = 2_000;
const LONGEST_RETRY_MS = 30_000;
const PROTOCOL = 'lumora-room-v1';

/** With "fallback" there is no connection, and the table is only read at intervals. */
export type RealtimeStatus = 'connecting' | 'live' | 'fallback' | 'offline' | 'terminal';

const offer = z.object({
  url: z.url({ protocol: /^wss?$/ }),
  ticket: z.string().min(1),
  leaseUntil: z.number(),
});

type Options = {
  code: string;
  /** Asks the service for a ticket to the connection. The client checks the answer itself. */
  fetchTicket: (signal: AbortSignal) => Promise<unknown>;
  /** Reads the table, shows it, and returns its revision. */
  resync: (signal: AbortSignal) => Promise<number>;
  createSocket: (url: string, protocols: string[]) => ConnectionSocket;
  /** How often the table is read even though the connection is open. */
  fallbackMs?: number;
  onStatus?: (status: RealtimeStatus, error?: unknown) => void;
  retryBaseMs?: number;
  random?: () => number;
  now?: () => number;
};

/**
 * Keeps the view of one table up to date. The service only reports that there is a newer revision;
 * the table itself is always read by a request. Answers to requests from before a pause are
 * ignored.
 */
export class RoomRealtimeClient {
  /** Aborts everything begun since the client last became active; null while it is inactive. */
  private activePeriod: AbortController | null = null;
  private stopped = false;
  private connection: LiveConnection | null = null;
  private readonly timers = new Timers();
  /** How often the client has tried to reconnect since a connection was last open. */
  private attempts = 0;
  private reading = false;
  private readAgain = false;
  private revision = -1;
  /** The newest revision that the service has reported. */
  private wanted = -1;

  constructor(private readonly options: Options) {}

  setActive(active: boolean): void {
    if (this.stopped || active === (this.activePeriod !== null)) return;
    this.rest();
    if (!active) return;
    this.activePeriod = new AbortController();
    const { signal } = this.activePeriod;
    void this.read(signal);
    void this.connect(signal);
    this.poll(signal);
  }

  start(): void {
    this.setActive(true);
  }

  /** Ends the client for good: it cannot be started again. */
  stop(): void {
    this.rest();
    this.stopped = true;
  }

  private rest(): void {
    this.activePeriod?.abort();
    this.activePeriod = null;
    this.timers.clear();
    this.connection?.close();
    this.connection = null;
    this.reading = false;
    this.readAgain = false;
  }

  private get connected(): boolean {
    return this.connection?.isOpen ?? false;
  }

  private async read(activePeriod: AbortSignal): Promise<void> {
    if (activePeriod.aborted) return;
    if (this.reading) {
      this.readAgain = true;
      return;
    }
    this.reading = true;
    this.readAgain = false;
    try {
      const revision = await withDeadline(REQUEST_MS, this.options.resync, activePeriod);
      if (activePeriod.aborted) return;
      if (Number.isSafeInteger(revision)) this.revision = Math.max(this.revision, revision);
      this.report(this.connected ? 'live' : 'fallback');
    } catch (error) {
      this.fail(activePeriod, error);
    }
    if (activePeriod.aborted) return;
    this.reading = false;
    if (this.readAgain && this.wanted > this.revision) void this.read(activePeriod);
  }

  private poll(activePeriod: AbortSignal): void {
    const { fallbackMs = 10_000 } = this.options;
    this.timers.after(
      this.connected ? fallbackMs : Math.min(UNCONNECTED_POLL_MS, fallbackMs),
      () => {
        void this.read(activePeriod);
        this.poll(activePeriod);
      },
    );
  }

  private async connect(activePeriod: AbortSignal): Promise<void> {
    this.report('connecting');
    try {
      const reply = await withDeadline(REQUEST_MS, this.options.fetchTicket, activePeriod);
      if (activePeriod.aborted) return;
      if ((reply as { enabled?: unknown } | undefined)?.enabled === false) this.report('fallback');
      else this.openConnection(activePeriod, reply);
    } catch (error) {
      if (endsTable(error)) return this.fail(activePeriod, error);
      if (activePeriod.aborted) return;
      // Only this tells whether the phone is offline now: the attempt may have begun before the
      // connection came back.
      void this.read(activePeriod);
      this.reconnect(activePeriod);
    }
  }

  private openConnection(activePeriod: AbortSignal, reply: unknown): void {
    const { code, createSocket, now = Date.now } = this.options;
    const { data } = offer.safeParse(reply);
    if (!data || data.leaseUntil <= now()) throw new Error('invalid_ticket');
    const { url, ticket, leaseUntil } = data;

    this.connection = new LiveConnection(createSocket(url, [PROTOCOL, `ticket.${ticket}`]), {
      code,
      leaseUntil,
      now,
      onOpen: () => {
        this.attempts = 0;
        this.report('live');
        void this.read(activePeriod);
      },
      onRevision: (revision) => {
        this.wanted = Math.max(this.wanted, revision);
        if (this.wanted > this.revision) void this.read(activePeriod);
      },
      onDrop: () => {
        this.connection = null;
        this.report('fallback');
        this.reconnect(activePeriod);
      },
    });
  }

  private reconnect(activePeriod: AbortSignal): void {
    const { retryBaseMs = 1_000, random = Math.random } = this.options;
    const wait = Math.min(LONGEST_RETRY_MS, retryBaseMs * 2 ** Math.min(this.attempts, 5));
    this.attempts += 1;
    this.timers.after(wait + wait * 0.2 * random(), () => void this.connect(activePeriod));
  }

  private fail(activePeriod: AbortSignal, error: unknown): void {
    if (activePeriod.aborted) return;
    const terminal = endsTable(error);
    this.report(terminal ? 'terminal' : 'offline', error);
    if (terminal) this.stop();
  }

  private report(status: RealtimeStatus, error?: unknown): void {
    this.options.onStatus?.(status, error);
  }
}
