import { randomUUID } from 'node:crypto';

import type { WebAccountClient } from '@/account/web-account/client';
import type { RoomAction, RoomActionType } from '@/contracts/table/action';
import type { CreateRoomInput } from '@/contracts/table/create';
import type { RoomView } from '@/contracts/table/view';
import type { startService } from '@/service/test-service';

type Service = Awaited<ReturnType<typeof startService>>;

/** The service's answer: the table, or the refusal with its status. */
export type Answer = RoomView & {
  status: number;
  error?: string;
  reason?: string;
  chairs?: object[];
};

export const PLAY = '/api/play/rooms';

/**
 * A player's phone at an online table. Without `device` it acts like an older app, which does not
 * send the phone's id.
 */
export function seatAt(
  { ask }: Pick<Service, 'ask'>,
  name: string,
  account?: WebAccountClient,
  device?: string,
) {
  const identity = {
    playerId: randomUUID(),
    token: randomUUID() + randomUUID(),
    name,
    avatarId: 5,
  };
  const phone = device === undefined ? undefined : { 'x-device-id': device };
  let { token } = identity;
  let seen = 0;
  const send = async (
    method: string,
    path: string,
    body?: object,
    more?: Record<string, string>,
  ): Promise<Answer> => {
    const session = await account?.accessToken();
    const answer = await ask(path, {
      method,
      headers: {
        'x-player-token': token,
        'x-lumora-games': 'color-cards@1',
        ...(session && { authorization: `Bearer ${session}` }),
        ...more,
      },
      body: body && JSON.stringify(body),
    });
    const reply = (await answer.json()) as Answer;
    seen = reply.revision ?? seen;
    return { ...reply, status: answer.status };
  };
  return {
    ...identity,
    send,
    use: (other: string) => void (token = other),
    open: (game: CreateRoomInput['game'], more: Partial<CreateRoomInput> = {}) => {
      const requestId = randomUUID();
      return send('POST', PLAY, { ...identity, requestId, game, locale: 'en', ...more }, phone);
    },
    join: (code: string, seat?: number) =>
      send('POST', `${PLAY}/${code}`, { ...identity, ...(seat !== undefined && { seat }) }, phone),
    /** Without `untouchedMs`, the phone acts like an older app, which does not tell of touches. */
    look: (code: string, untouchedMs?: number) =>
      send('GET', `${PLAY}/${code}`, undefined, {
        ...(untouchedMs !== undefined && { 'x-lumora-untouched': String(untouchedMs) }),
      }),
    /** Asks for the table as the home page does. */
    glance: (code: string) => send('GET', `${PLAY}/${code}`, undefined, { 'x-lumora-glance': '1' }),
    act: (code: string, type: RoomActionType, more: Partial<RoomAction> = {}) =>
      send('PATCH', `${PLAY}/${code}`, {
        requestId: randomUUID(),
        type,
        round: 0,
        revision: seen,
        ...more,
      }),
  };
}

export type Seat = ReturnType<typeof seatAt>;
