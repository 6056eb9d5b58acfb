/*
 * Connects the HTTP routes of online tables with `Tables`, which does the actual work. A handler
 * takes the code from the path, the seat's secret and the account from the request, and passes
 * them on; the reply is the view that comes back, or a small object made from it. Creating and
 * joining first check that the app supports the game, while the two account routes insist on a
 * signed-in player.
 */
import { z } from 'zod';

import { botReportInput, botReportResult } from '@/contracts/bot-report';
import { uuid } from '@/contracts/fields';
import { roomAction } from '@/contracts/table/action';
import { createRoomInput, roomSeatRequest } from '@/contracts/table/create';
import type { RoomGame } from '@/contracts/table/games';
import { roomIdentity, roomPlayer, roomToken } from '@/contracts/table/identity';
import type { RoomView } from '@/contracts/table/view';
import { requireAccount } from '@/service/accounts/api';
import { type Api, type Asker, OK } from '@/service/http';
import { PHONES_OF_A_HOME, RateLimit } from '@/service/limits';
import { mustSupport } from '@/service/supported-games';

import type { LiveChannel } from './live';
import type { Tables } from './tables';

const PATH = '/api/play/rooms';
const HOUR = 60 * 60_000;

/**
 * The objects are strict, so a claim that carries a `requestId` is refused; only a recovery has
 * one.
 */
const accountStep = z.discriminatedUnion('action', [
  z.strictObject({ action: z.literal('claim'), token: roomToken }),
  z.strictObject({ action: z.literal('recover'), requestId: uuid, token: roomToken }),
]);

/**
 * Null tells that the account has no seat at this table.
 */
const ownSeat = roomPlayer
  .pick({ name: true, avatarId: true })
  .extend({ playerId: uuid })
  .nullable();

const liveTicket = z.union([
  z.object({
    enabled: z.literal(true),
    url: z.string(),
    ticket: z.string(),
    leaseUntil: z.number(),
  }),
  z.object({ enabled: z.literal(false) }),
]);

/** Reads the table of the player who asks. */
function readOwnTable(tables: Tables, ask: Asker, code: string): RoomView {
  // Glances and reads identify the seat by the same three values; only a read also passes on
  // `untouchedMs`.
  const seat = [code, ask.playerToken, accountOf(ask)] as const;
  return ask.isGlance ? tables.glance(...seat) : tables.read(...seat, ask.untouchedMs);
}

/** Accepts any value, because `RunningTables` has already checked each view when it was made. */
const checkedView = z.custom<RoomView | (typeof OK & { game: RoomGame })>();

const accountOf = ({ account }: Asker): number | null => account?.id ?? null;

/**
 * Answers requests about online tables. Players need no account: a seat's secret is enough, unless
 * an account has claimed the seat.
 */
export function tablesApi(api: Api, tables: Tables, live?: LiveChannel): void {
  const perAddress = new RateLimit(10 * PHONES_OF_A_HOME, HOUR);

  api.on('POST', PATH, {
    body: createRoomInput,
    reply: checkedView,
    handle: (ask) => {
      // This comes before the count, so an app that is refused here uses up no attempt of its
      // address.
      mustSupport(ask.body.game, ask);
      perAddress.countAttempt(ask.address, ask.body.requestId);
      return tables.create(ask.body, { account: accountOf(ask), device: ask.device });
    },
  });
  api.on('POST', `${PATH}/:code`, {
    body: z.union([roomSeatRequest, roomIdentity]),
    reply: checkedView,
    handle: (ask) => {
      const code = ask.param('code');
      // The request to join doesn't name the game, so it is looked up by the table's code.
      mustSupport(tables.gameAt(code), ask);
      // Only one of the two accepted bodies asks for a certain chair. With the other one, `join`
      // gets undefined.
      const seat = 'seat' in ask.body ? ask.body.seat : undefined;
      return tables.join(code, ask.body, { account: accountOf(ask), device: ask.device, seat });
    },
  });
  api.on('GET', `${PATH}/:code`, {
    reply: checkedView,
    handle: (ask) => {
      const code = ask.param('code');
      // Without a seat, a phone learns only which game is played at the table.
      if (!ask.playerToken) return { ...OK, game: tables.gameAt(code) };
      return readOwnTable(tables, ask, code);
    },
  });
  api.on('PATCH', `${PATH}/:code`, {
    body: roomAction,
    reply: checkedView,
    handle: (ask) => tables.act(ask.param('code'), ask.playerToken, ask.body, accountOf(ask)),
  });

  api.on('GET', `${PATH}/:code/account`, {
    reply: z.object({ seat: ownSeat }),
    handle: (ask) => {
      const seat = tables.seatOf(ask.param('code'), requireAccount(ask).id);
      // A null seat is passed on as it is. Otherwise just these three fields are copied, so
      // nothing else about the player gets into the reply.
      return { seat: seat && { playerId: seat.id, name: seat.name, avatarId: seat.avatarId } };
    },
  });
  api.on('POST', `${PATH}/:code/account`, {
    body: accountStep,
    reply: checkedView,
    handle: (ask) => {
      const { id } = requireAccount(ask);
      const code = ask.param('code');
      return ask.body.action === 'claim'
        ? tables.claim(code, ask.body.token, id)
        : tables.recover(code, ask.body.requestId, ask.body.token, id);
    },
  });

  api.on('POST', `${PATH}/:code/bot-report`, {
    body: botReportInput,
    reply: botReportResult,
    handle: (ask) =>
      tables.report(ask.param('code'), ask.playerToken, ask.body.seat, accountOf(ask)),
  });
  api.on('GET', `${PATH}/:code/realtime`, {
    reply: liveTicket,
    handle: (ask) => {
      const code = ask.param('code');
      // The view itself is not used. Reading it first means that a player who is refused the table
      // gets no ticket either.
      readOwnTable(tables, ask, code);
      // Without a live channel, this is still a successful reply, and the app learns that there is
      // none.
      return live ? live.ticket(tables.running, code, ask.origin) : { enabled: false };
    },
  });
}
