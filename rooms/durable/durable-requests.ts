import { withDeadline } from '@/account/deadline';
import { failure } from '@/contracts/refusals';
import type { RoomAction } from '@/contracts/table/action';
import { pickOptions } from '@/contracts/table/create';
import type { RoomGame } from '@/contracts/table/games';
import type { RoomView } from '@/contracts/table/view';
import { RoomError } from '@/rooms/requests/room-error';
import { type Call, type ServiceAccess, TableRequests } from '@/rooms/requests/table-requests';
import type { RoomGathering, RoomSession } from '@/rooms/seat/room-session';

import { requestRoomAdmission } from './admission';
import { type DurableRoomConfig, usesDurableRoom } from './config';
import { loadDurableRooms } from './load';

const CONNECT_MS = 15_000;

type SeatConnection = {
  /** The secret of the seat that the connection belongs to. */
  token: string;
  opened: ReturnType<Awaited<ReturnType<typeof loadDurableRooms>>['connectDurableRoom']>;
  end: AbortController;
};

type Table = {
  session: () => RoomSession | null;
  apply: (view: RoomView) => void;
  /** Called when the game stands still until the next view. */
  interrupted: () => void;
  /** Called when the connection has broken. */
  lost: () => void;
};

/**
 * Sends each request to the service that answers it: the web service, or the rooms service over a
 * connection that belongs to one seat.
 */
export class DurableRequests extends TableRequests {
  private seatConnection: SeatConnection | null = null;

  constructor(
    private readonly config: DurableRoomConfig,
    private readonly service: ServiceAccess,
    private readonly table: Table,
  ) {
    super(service);
  }

  override create(body: object, gathering: RoomGathering | undefined, call: Call) {
    const atWebService = () => super.create(body, gathering, call);
    return usesDurableRoom(this.config, 'POST', gathering !== undefined)
      ? this.sitDown(atWebService, undefined, { ...call, method: 'POST' })
      : atWebService();
  }

  override room(code: string, call: Call): Promise<RoomView> {
    const atWebService = () => super.room(code, call);
    if (!usesDurableRoom(this.config, call.method ?? 'GET')) return atWebService();
    return call.method === 'POST'
      ? this.sitDown(atWebService, code, call)
      : this.askRooms(code, call);
  }

  override disconnect(): void {
    const { seatConnection } = this;
    this.seatConnection = null;
    seatConnection?.end.abort();
  }

  /**
   * Takes a seat at the web service first, and then asks the rooms service, which finds the player
   * seated. Only the web service learns which phone it is, and so which questions the player knows.
   * If the first request fails, the rooms service can still seat the player, or says why not.
   */
  private async sitDown(
    atWebService: () => Promise<RoomView>,
    code: string | undefined,
    call: Call,
  ): Promise<RoomView> {
    await atWebService().catch(() => undefined);
    call.guard.check();
    return this.askRooms(code, call);
  }

  private async askRooms(code: string | undefined, call: Call): Promise<RoomView> {
    const session = this.table.session();
    if (!session) throw failure('unavailable');
    // Accounts can hold seats only if the web service admits each seat (`grants`).
    if (session.accountBound && !this.config.grants) throw new RoomError('unauthorized');
    const { seatConnection: before } = this;
    const seatConnection =
      before?.token === session.identity.token ? before : this.open(session, code, call);
    const { connection, firstView } = await seatConnection.opened;
    call.guard.check();
    if (call.method === 'PATCH') return connection.request('PATCH', call.body as RoomAction);
    return seatConnection === before ? connection.request('GET') : firstView;
  }

  private open(session: RoomSession, code: string | undefined, call: Call): SeatConnection {
    this.disconnect();
    const end = new AbortController();
    const stay = call.guard.signal;
    const leave = () => end.abort();
    stay.addEventListener('abort', leave);
    // During an outage, the phone tries again every few seconds, and each try would leave a listener.
    end.signal.addEventListener('abort', () => stay.removeEventListener('abort', leave));
    const isCurrent = () => this.seatConnection === seatConnection;
    const connecting = () => this.connect(session, code, call, { signal: end.signal, isCurrent });
    const opened = withDeadline(CONNECT_MS, connecting, stay);
    const seatConnection: SeatConnection = { token: session.identity.token, opened, end };
    this.seatConnection = seatConnection;
    opened.catch(() => {
      if (isCurrent()) this.disconnect();
    });
    return seatConnection;
  }

  /**
   * Returns the game that is played at a table. With `grants`, the request is sent as the player:
   * if they have lost the seat, the refusal says why. It is a glance, or the web service would play
   * on while the rooms service, where the player sits, is away.
   */
  private async gameFor(token: string, code: string, { guard }: Call): Promise<RoomGame> {
    if (!this.config.grants) return this.gameAt(code, { guard });
    return (await this.glance(code, { guard, token })).game;
  }

  private async connect(
    session: RoomSession,
    code: string | undefined,
    call: Call,
    life: { signal: AbortSignal; isCurrent: () => boolean },
  ) {
    const { config, table } = this;
    const { endpoint, headers, transport } = this.service;
    const { identity, requestId, locale } = session;
    const { token } = identity;
    const isKnown = !code || !endpoint;
    const game = isKnown ? session.game : await this.gameFor(token, code, call);
    const { connectDurableRoom } = await loadDurableRooms();
    return connectDurableRoom({
      config,
      game,
      requestId,
      identity,
      locale,
      code,
      ...pickOptions(session),
      ...life,
      admission: async () => {
        if (!code) throw failure('unavailable');
        return requestRoomAdmission({ endpoint, headers, transport, code, token, ...life });
      },
      applyView: table.apply,
      onOutage: table.interrupted,
      onDisconnected: () => {
        if (!life.isCurrent()) return;
        this.seatConnection = null;
        table.lost();
      },
    });
  }
}
