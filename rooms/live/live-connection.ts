import { z } from 'zod';

import { Timers } from './timers';

const OPEN_MS = 10_000;
const PING_MS = 20_000;
const PONG_MS = 5_000;
/** The connection is given up this long before the service would close it. */
const LEASE_MARGIN_MS = 1_000;
const SHORTEST_LEASE_MS = 100;
const LONGEST_FRAME = 256;

/** The part of a WebSocket that a connection uses. */
export type ConnectionSocket = {
  onopen: (() => void) | null;
  onmessage: ((message: { data?: unknown }) => void) | null;
  onclose: (() => void) | null;
  onerror: (() => void) | null;
  send: (text: string) => void;
  close: () => void;
};

const frame = z.union([
  z.strictObject({ type: z.literal('pong') }),
  z.strictObject({
    type: z.enum(['ready', 'revision']),
    code: z.string(),
    revision: z.int().min(-1),
  }),
]);

function frameOf(data: unknown): z.infer<typeof frame> | null {
  if (typeof data !== 'string' || data.length > LONGEST_FRAME) return null;
  try {
    return frame.safeParse(JSON.parse(data)).data ?? null;
  } catch {
    return null;
  }
}

type Options = {
  /** The code of the table; messages about other tables are ignored. */
  code: string;
  leaseUntil: number;
  now: () => number;
  onOpen: () => void;
  onRevision: (revision: number) => void;
  /** Called once when the connection fails or is given up, and never after `close()`. */
  onDrop: () => void;
};

/** One connection over which the service reports that a table has changed. */
export class LiveConnection {
  private opened = false;
  private readonly timers = new Timers();
  /**
   * Cancels the timer that waits for the connection to open, for the next ping or for its answer.
   */
  private cancelWait: () => void;

  constructor(
    private readonly socket: ConnectionSocket,
    private readonly options: Options,
  ) {
    this.cancelWait = this.timers.after(OPEN_MS, this.drop);
    socket.onopen = () => this.open();
    socket.onmessage = ({ data }) => this.onMessage(data);
    socket.onclose = this.drop;
    socket.onerror = this.drop;
  }

  get isOpen(): boolean {
    return this.opened;
  }

  close(): void {
    const { socket } = this;
    this.opened = false;
    this.timers.clear();
    socket.onmessage = socket.onclose = socket.onerror = null;
    // Android ignores `close` until the connection is open.
    socket.onopen = () => socket.close();
    socket.close();
  }

  private readonly drop = (): void => {
    this.close();
    this.options.onDrop();
  };

  private open(): void {
    const { leaseUntil, now, onOpen } = this.options;
    this.opened = true;
    this.pingLater();
    const lease = leaseUntil - now() - LEASE_MARGIN_MS;
    this.timers.after(Math.max(SHORTEST_LEASE_MS, lease), this.drop);
    onOpen();
  }

  private onMessage(data: unknown): void {
    const heard = frameOf(data);
    if (heard?.type === 'pong') this.pingLater();
    else if (heard?.code === this.options.code) this.options.onRevision(heard.revision);
  }

  private pingLater(): void {
    this.cancelWait();
    this.cancelWait = this.timers.after(PING_MS, () => {
      this.cancelWait = this.timers.after(PONG_MS, this.drop);
      try {
        this.socket.send(JSON.stringify({ type: 'ping' }));
      } catch {
        this.drop();
      }
    });
  }
}
