import { z } from 'zod';

import {
  fetchJson,
  type JsonRequest,
  type RequestHeaders,
  type Transport,
} from '@/account/request';
import type { Guard } from '@/account/stay';
import { failure } from '@/contracts/refusals';
import { ROOM_GAMES, type RoomGame } from '@/contracts/table/games';
import { roomView, type RoomView } from '@/contracts/table/view';
import type { GatheringTableContext } from '@/gatherings/context';

import { GLANCE_HEADER } from './request-headers';
import { apiError } from './room-error';

export type ServiceAccess = {
  endpoint: string;
  headers: () => Promise<RequestHeaders>;
  deviceId: () => Promise<string>;
  transport?: Transport;
};

export type Call = Pick<JsonRequest, 'method' | 'body'> & {
  guard: Guard;
  /** The secret that opens the seat. */
  token?: string;
  /**
   * Whether the player is elsewhere: in a running game, the service then does not count the request
   * as being at the table. A rooms service does not know the difference.
   */
  isGlance?: boolean;
  /** For how long the phone has not been touched: the player may have gone away from it. */
  untouchedMs?: number;
};

const ROOMS = '/api/play/rooms';
const playedThere = z.object({ game: z.enum(ROOM_GAMES) });

/**
 * Checks a table that the service sent. If this version does not know its game, the app needs an
 * update.
 */
export function parseRoom(body: unknown): RoomView {
  const { data, error } = roomView.safeParse(body);
  if (data) return data;
  const newer = error?.issues.some(({ path }) => path[0] === 'game');
  throw failure(newer ? 'update_required' : 'unavailable');
}

/** Sends requests about online tables to the web service. */
export class TableRequests {
  constructor(private readonly options: ServiceAccess) {}

  async create(
    body: object,
    gathering: Pick<GatheringTableContext, 'nuvraCode' | 'hostToken'> | undefined,
    call: Call,
  ): Promise<RoomView> {
    const who = await this.device();
    if (gathering?.hostToken) who['x-host-token'] = gathering.hostToken;
    const path = gathering ? `/api/nuvra/${encodeURIComponent(gathering.nuvraCode)}/games` : ROOMS;
    return parseRoom(await this.ask(path, { ...call, method: 'POST', body }, who));
  }

  async room(code: string, call: Call): Promise<RoomView> {
    const path = `${ROOMS}/${code}`;
    if (call.method !== 'POST') return parseRoom(await this.ask(path, call));
    return parseRoom(await this.ask(path, call, await this.device()));
  }

  /**
   * Identifies the phone, by which the service recognises a guest of the gathering, and knows which
   * questions the player was asked at earlier tables. Without it, the service may have only the
   * guest's name to go by.
   */
  private async device(): Promise<RequestHeaders> {
    const device = await this.options.deviceId().catch(() => null);
    return device ? { 'x-device-id': device } : {};
  }

  /** Reads a table from the web service for a player who is elsewhere. */
  async glance(code: string, call: Call): Promise<RoomView> {
    return parseRoom(await this.ask(`${ROOMS}/${code}`, { ...call, isGlance: true }));
  }

  /** Returns the game that is played at a table, also for a player who has no seat there yet. */
  async gameAt(code: string, { guard }: Call): Promise<RoomGame> {
    const { data } = playedThere.safeParse(await this.ask(`${ROOMS}/${code}`, { guard }));
    if (!data) throw failure('update_required');
    return data.game;
  }

  /** Returns a ticket for the live connection, over which the phone hears of changes at once. */
  ticket(code: string, call: Call): Promise<unknown> {
    return this.ask(`${ROOMS}/${code}/realtime`, call);
  }

  /** Closes the seat's open connection. Only `DurableRequests` has one. */
  disconnect(): void {}

  private async ask(
    path: string,
    { token, isGlance, untouchedMs, ...call }: Call,
    more?: RequestHeaders,
  ): Promise<unknown> {
    const { endpoint, headers, transport } = this.options;
    if (!endpoint) throw failure('unavailable');
    const answer = await fetchJson(endpoint + path, {
      ...call,
      transport,
      headers: async () => ({
        ...(await headers()),
        ...(token && { 'x-player-token': token }),
        ...(isGlance && GLANCE_HEADER),
        ...(untouchedMs && { 'x-lumora-untouched': String(untouchedMs) }),
        ...more,
      }),
    });
    if (!answer.ok) throw apiError(answer.body);
    return answer.body;
  }
}
