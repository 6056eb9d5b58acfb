/*
 * Joins a player's seat to its table over a Colyseus room and turns the room's messages into
 * requests with answers. Connecting runs in a fixed order: check the player, get a grant if
 * needed, join, then ask for the first view. Each request carries a command id, and the request
 * kernel matches receipts to it, while views the service sends unasked go to `applyView` through
 * the same kernel. Every ending passes through `break()`, which fails what is waiting and reports
 * the disconnection once.
 */
import { Client, type Room } from '@colyseus/sdk';

import { serviceClock } from '@/account/service-clock';
import { isSafeForTokens } from '@/account/web-origin';
import type { Locale } from '@/contracts/locales';
import { failure } from '@/contracts/refusals';
import type { RoomAction } from '@/contracts/table/action';
import { type NewTableOptions, pickOptions } from '@/contracts/table/create';
import type { RoomGame } from '@/contracts/table/games';
import type { RoomIdentity } from '@/contracts/table/identity';
import type { RoomView } from '@/contracts/table/view';
import { parseRoom } from '@/rooms/requests/table-requests';

import type { RoomAdmission } from './admission';
import type { DurableRoomConfig } from './config';
import { createRequestKernel, type Receipt } from './request-kernel';

/**
 * The time limit given to the kernel for each command: 15 seconds.
 */
const ANSWER_MS = 15_000;

export type DurableOptions = NewTableOptions & {
  config: DurableRoomConfig;
  game: RoomGame;
  requestId: string;
  identity: RoomIdentity;
  locale?: Locale;
  /** Missing for a new table. */
  code?: string;
  signal?: AbortSignal;
  isCurrent?: () => boolean;
  /** Needed if the rooms service asks for grants. */
  admission?: () => Promise<RoomAdmission>;
  applyView: (view: RoomView) => void;
  /**
   * Called when the rooms service cannot reach the web service. The game then stands still until the
   * next view.
   */
  onOutage: () => void;
  /** Called once, however the connection ends. */
  onDisconnected: () => void;
};

/** Connects the player's seat to its table at the rooms service, and reads the table. */
export async function connectDurableRoom(options: DurableOptions) {
  const { config, signal, isCurrent = () => true } = options;
  const current = () => !signal?.aborted && isCurrent();
  const check = () => {
    if (!current()) throw failure('identity_changed');
  };
  check();
  if (!isSafeForTokens(config.httpUrl)) throw failure('unavailable');
  const grant = config.grants ? await getGrant(options, check) : undefined;
  const room = await openRoom(options, grant);
  // The client must not reconnect by itself, because each connection needs a new grant.
  if (config.grants) room.reconnection.enabled = false;
  const connection = new DurableConnection(room, current, options);
  return { firstView: await connection.open(), connection };
}

async function getGrant({ code, admission }: DurableOptions, check: () => void): Promise<string> {
  // With grants the table must already have a code, so a new table can't be started this way.
  if (!code || !admission) throw failure('unauthorized');
  const { grant, expiresAt } = await admission();
  // The player may have changed while the grant was on its way.
  check();
  if (expiresAt <= serviceClock.now()) throw failure('unavailable');
  return grant;
}

function openRoom(options: DurableOptions, grant?: string): Promise<Room> {
  const { config, game, identity, requestId, locale, code } = options;
  const { playerId, token, name, avatarId } = identity;
  // With grants the key is left out, even if the configuration holds one.
  const key = config.grants ? undefined : config.authorization;
  const client = new Client(config.httpUrl, key ? { headers: bearer(key) } : {});
  return client.joinOrCreate(game, {
    playerId,
    token,
    name,
    avatarId,
    requestId,
    ...(locale && { locale }),
    ...(code && { code }),
    ...pickOptions(options),
    ...(grant && { grant }),
  });
}

const bearer = (key: string) => ({ Authorization: `Bearer ${key}` });

class DurableConnection {
  private broken = false;
  /**
   * Whether the connection to the table has already ended, so that there is nothing left to leave.
   */
  private over = false;
  private commands = 0;
  /**
   * The arrow function reads `options` only when a view arrives, since a field's initialiser can
   * run before the constructor has stored its parameters.
   */
  private readonly requests = createRequestKernel((view) => this.options.applyView(view));

  constructor(
    private readonly room: Room,
    private readonly isCurrent: () => boolean,
    private readonly options: DurableOptions,
  ) {
    options.signal?.addEventListener('abort', this.cancel);
    room.onMessage('view', this.onView);
    room.onMessage('receipt', this.onReceipt);
    room.onMessage('outage', () => this.isOpen() && options.onOutage());
    room.onMessage('error', this.cancel);
    room.onError(this.cancel);
    room.onLeave(() => {
      this.over = true;
      this.break();
    });
    // With reconnection switched off, a dropped connection can't come back, so it ends here.
    if (options.config.grants) room.onDrop(this.cancel);
  }

  async open(): Promise<RoomView> {
    try {
      return await this.request('GET');
    } catch (error) {
      // Leaves the room if the first view fails. This also covers an abort during the join, before
      // the listener existed: `ensureOpen()` throws and the room is left.
      this.cancel();
      throw error;
    }
  }

  async request(method: string, action?: RoomAction): Promise<RoomView> {
    this.ensureOpen();
    this.commands += 1;
    const commandId = `request-${this.commands}`;
    // Registered before sending, so that a send that fails at once finds this request waiting and
    // `break()` can fail it.
    const answer = this.requests.request(commandId, ANSWER_MS);
    if (method === 'PATCH') this.send('act', { commandId, action });
    else this.send('view', { commandId });
    const view = await answer;
    // Checked again, because the player or the connection may have changed during the wait.
    this.ensureOpen();
    return view;
  }

  /** Asks for the table again: views sent while the app was in the background may be lost. */
  onForeground(): void {
    // Has no command id, so no request waits for the answer.
    if (this.isOpen()) this.send('view');
  }

  async leave(): Promise<void> {
    // Comes before leaving the room, so the `break()` that `onLeave` triggers later does nothing.
    this.break();
    if (!this.over) await this.room.leave().catch(() => undefined);
  }

  private readonly cancel = (): void => {
    if (!this.broken) void this.leave();
  };

  private break(): void {
    if (this.broken) return;
    // Set before the callbacks run, so a call back into `leave()` can't report the end twice.
    this.broken = true;
    this.options.signal?.removeEventListener('abort', this.cancel);
    this.requests.fail(failure(this.isCurrent() ? 'unavailable' : 'identity_changed'));
    this.options.onDisconnected();
  }

  private send(type: string, payload?: object): void {
    try {
      this.room.send(type, payload);
    } catch {
      this.cancel();
    }
  }

  private readonly onView = (view: unknown): void => {
    if (!this.isOpen()) return;
    try {
      this.requests.push(parseRoom(view));
    } catch {
      // A connection is of no use if its views can't be read.
      this.cancel();
    }
  };

  private readonly onReceipt = ({ view, ...receipt }: Receipt): void => {
    if (!this.isOpen()) return;
    try {
      this.requests.receipt({ ...receipt, ...(view && { view: parseRoom(view) }) });
    } catch (error) {
      // An unreadable view in a receipt is reported for its own command, and the connection stays
      // open, unlike in `onView`.
      this.requests.receipt({ ...receipt, message: (error as Error).message });
    }
  };

  private isOpen(): boolean {
    return !this.broken && this.isCurrent();
  }

  private ensureOpen(): void {
    if (!this.isCurrent()) throw failure('identity_changed');
    if (this.broken) throw failure('unavailable');
  }
}
