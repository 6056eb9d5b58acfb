import type { Hono } from 'hono';
import { z } from 'zod';

import { createRoomInput } from '@/contracts/table/create';
import { roomCode } from '@/contracts/table/identity';
import { type Api, OK, okReply, refuse } from '@/service/http';
import { Refusal } from '@/service/refusal';
import { proofOf, sameSecret } from '@/service/secrets';
import type { RunningTables, TableTransfer } from '@/service/tables/running-tables';
import type { Tables } from '@/service/tables/tables';
import { Tickets } from '@/service/tickets';
import { runLater } from '@/service/timers';

const INNER = '/api/inner';
/**
 * How long a table stays lent without news from the rooms service. After that, the web service runs
 * it again.
 */
const LOAN_MS = 30_000;
const NEWS_MS = 10_000;
/** How long a grant is valid. Phones use it at once. */
const GRANT_MS = 60_000;
/**
 * How long phones are told that a grant is valid. This is longer than `GRANT_MS`, because older
 * apps compare it with the phone's own clock, which may be an hour off.
 */
const STATED_GRANT_MS = 6 * 60 * 60_000;

/**
 * What a grant stands for: the table that a phone may enter at the rooms service, and its account,
 * if it is signed in.
 */
export type TablePass = { code: string; account: number | null };

/**
 * What a rooms service sends about a table. `since` is the table's revision at the web service as
 * of their last exchange, or 0; `table` is missing if the rooms service has not changed it since.
 */
export type TableUpdate = { since: number } & Pick<TableTransfer, 'seen'> &
  Partial<Pick<TableTransfer, 'table'>>;

/**
 * Contains the table only if it has changed at the web service since the rooms service last
 * reported. The changes that the rooms service has made are then dropped.
 */
export type UpdateReply = Omit<TableTransfer, 'table'> & Partial<Pick<TableTransfer, 'table'>>;

const newcomer = createRoomInput.extend({ code: roomCode.optional() });

const offer = z.custom<TableUpdate>((value) => {
  const { since, seen } = (value ?? {}) as Partial<TableUpdate>;
  return typeof since === 'number' && typeof seen === 'object';
});

/** Lends tables to the rooms services that know the secret. */
export function roomsApi(service: Hono, api: Api, tables: Tables, secret = ''): void {
  const { running } = tables;
  const grants = new Tickets<TablePass>(GRANT_MS);
  let explained = false;
  /**
   * Returns the refusal for a missing or wrong secret. Any other refusal could tell phones that a
   * table is gone, although it still exists.
   */
  const unavailable = () => {
    if (!explained) {
      console.error('The rooms service gets no tables: both services need the same ROOMS_SECRET.');
    }
    explained = true;
    return new Refusal('unavailable');
  };

  api.on('GET', '/api/play/rooms/:code/admission', {
    reply: z.object({ grant: z.string(), expiresAt: z.number() }),
    handle: ({ param, playerToken, account }) => {
      if (!secret) throw unavailable();
      const pass = { code: param('code'), account: account?.id ?? null };
      // The player counts as present only once their phone has reached the rooms service.
      tables.glance(pass.code, playerToken, pass.account);
      return { grant: grants.issue(pass), expiresAt: Date.now() + STATED_GRANT_MS };
    },
  });

  service.use(`${INNER}/*`, async (context, next) => {
    const offered = context.req.header('authorization') ?? '';
    if (!secret || !sameSecret(offered, proofOf(secret))) return refuse(context, unavailable());
    await next();
  });
  api.on('GET', INNER, { reply: okReply, handle: () => OK });
  api.on('POST', `${INNER}/admissions`, {
    body: z.object({ grant: z.string() }),
    reply: z.custom<{ pass: TablePass | null }>(),
    handle: ({ body }) => ({ pass: grants.redeem(body.grant) }),
  });
  /**
   * Seats a player whom the rooms service has let in by itself, at a new table or, with `code`, at
   * an existing one.
   */
  api.on('POST', `${INNER}/seats`, {
    body: newcomer,
    reply: z.object({ code: z.string() }),
    handle: ({ body: { code, ...input } }) =>
      code ? tables.join(code, input) : tables.create(input),
  });
  api.on('POST', `${INNER}/tables/:code`, {
    body: offer,
    reply: z.custom<UpdateReply>(),
    handle: ({ body: { since, ...made }, param }) => {
      const code = param('code');
      const agreed = running.tableAt(code).revision === since;
      running.takeOver(code, agreed ? made : { seen: made.seen });
      running.lend(code, LOAN_MS);
      const { table, ...rest } = running.transferOf(code);
      return agreed ? rest : { ...rest, table };
    },
  });
  /**
   * Answers when the table has changed at the web service. If nothing happens, answers after
   * `NEWS_MS`, so that the rooms service reports again and keeps the table.
   */
  api.on('GET', `${INNER}/tables/:code/news`, {
    reply: z.custom<typeof OK>(),
    handle: async ({ param }) => {
      const code = param('code');
      if (running.isLent(code)) await waitForChange(running, code);
      return OK;
    },
  });
}

const waitForChange = (tables: RunningTables, code: string) =>
  new Promise<void>((resolve) => {
    const end = () => {
      stopWatching();
      cancel();
      resolve();
    };
    const stopWatching = tables.watch(code, () => void (tables.isLent(code) || end()));
    const cancel = runLater(end, NEWS_MS);
  });
