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
import { GLANCE_HEADER } from '@/rooms/requests/request-headers';
import { apiError } from '@/rooms/requests/room-error';
import type { RoomGathering } from '@/rooms/seat/room-session';

export type ServiceOptions = {
  endpoint: string;
  headers: () => Promise<RequestHeaders>;
  deviceId: () => Promise<string>;
  transport?: Transport;
};

export type Call = Pick<JsonRequest, 'method' | 'body'> & {
  guard: Guard;
  /** Opens the seat. */
  token?: string;
};

const ROOMS = '/api/play/rooms';
const playedThere = z.object({ game: z.enum(ROOM_GAMES) });

/** Reads a table as it came; one whose game this app does not know needs a newer app. */
export function parseRoom(body: unknown): RoomView {
  const { data, error } = roomView.safeParse(body);
  if (data) return data;
  const newer = error?.issues.some(({ path }) => path[0] === 'game');
  throw failure(newer ? 'update_required' : 'unavailable');
}

/** Speaks with the service about online tables. */
export class TableRequests {
  constructor(private readonly options: ServiceOptions) {}

  async create(body: object, gathering: RoomGathering | undefined, call: Call): Promise<RoomView> {
    if (!gathering) return parseRoom(await this.ask(ROOMS, { ...call, method: 'POST', body }));
    const { nuvraCode, hostToken } = gathering;
    const path = `/api/nuvra/${encodeURIComponent(nuvraCode)}/games`;
    const who = await this.device();
    if (hostToken) who['x-host-token'] = hostToken;
    return parseRoom(await this.ask(path, { ...call, method: 'POST', body }, who));
  }

  async room(code: string, call: Call): Promise<RoomView> {
    const path = `${ROOMS}/${code}`;
    if (call.method !== 'POST') return parseRoom(await this.ask(path, call));
    return parseRoom(await this.ask(path, call, await this.device()));
  }

  /** A guest of the gathering is known by it; whose phone does not give it, by the name alone. */
  private async device(): Promise<RequestHeaders> {
    const device = await this.options.deviceId().catch(() => null);
    return device ? { 'x-device-id': device } : {};
  }

  /** How things stand there, for somebody who may not go to that table. */
  async glance(code: string, call: Call): Promise<RoomView> {
    return parseRoom(await this.ask(`${ROOMS}/${code}`, call, GLANCE_HEADER));
  }

  /** What is played there, also for somebody who has no seat yet. */
  async gameAt(code: string, { guard }: Call): Promise<RoomGame> {
    const { data } = playedThere.safeParse(await this.ask(`${ROOMS}/${code}`, { guard }));
    if (!data) throw failure('update_required');
    return data.game;
  }

  /** What lets the phone hear of changes at once. */
  ticket(code: string, call: Call): Promise<unknown> {
    return this.ask(`${ROOMS}/${code}/realtime`, call);
  }

  /** What is asked for from now on may come another way, as after a change of the seat's owner. */
  disconnect(): void {}

  private async ask(
    path: string,
    { token, ...call }: Call,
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
        ...more,
      }),
    });
    if (!answer.ok) throw apiError(answer.body);
    return answer.body;
  }
}
