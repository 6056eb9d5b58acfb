import { type AuthContext, type Client, Room, ServerError } from '@colyseus/core';
import { z } from 'zod';

import type { RefusalCode } from '@/contracts/refusals';
import { roomAction } from '@/contracts/table/action';
import type { RoomGame } from '@/contracts/table/games';
import { roomToken } from '@/contracts/table/identity';
import type { RoomView } from '@/contracts/table/view';
import { PHONES_OF_A_HOME, RateLimit } from '@/service/limits';
import { logFault } from '@/service/log';
import { Refusal } from '@/service/refusal';
import { sameSecret } from '@/service/secrets';

import { BorrowedTable } from './borrowed-table';
import { NoAnswer, type WebService } from './web-service';

const admitted = z.object({ code: z.string(), token: roomToken, grant: z.string() });
const commandId = z.string().max(64);
const question = z.object({ commandId }).optional();
const command = z.object({ commandId, action: roomAction });

/**
 * The player behind a connection. `shown` is the revision of the table that their phone was last
 * sent.
 */
type Seat = { token: string; account: number | null; shown?: number };
type Options = Record<string, unknown>;
type Phone = Client<{ userData: Seat }>;

const codeOf = (error: unknown): RefusalCode => {
  if (error instanceof Refusal) return error.code;
  if (!(error instanceof NoAnswer)) logFault('a lent table', error);
  return 'unavailable';
};

const toServerError = (error: unknown) => new ServerError(401, codeOf(error));

type Entry = { game: RoomGame; service: WebService; key: string; now: () => number };

/** Allows one address as many new tables as the web service itself does. */
const newTables = new RateLimit(10 * PHONES_OF_A_HOME, 60 * 60_000);

/**
 * Returns the seat of a phone that connects. The phone needs a grant from the web service, or the
 * `key`: with the key, the web service first gives it a seat.
 */
async function admit(
  { game, service, key }: Entry,
  options: Options,
  { token: offered = '', ip = '' }: Pick<AuthContext, 'token' | 'ip'>,
): Promise<Seat> {
  const { data } = admitted.safeParse(options);
  const pass = data && (await service.redeem(data.grant));
  if (pass && pass.code === data.code) return { token: data.token, account: pass.account };

  if (data || !key || !sameSecret(offered, key)) throw new Refusal('unauthorized');
  if (!options.code) newTables.countAttempt(ip, options.requestId);
  // With this code, Colyseus then looks for the right room.
  options.code = await service.sitDown({ ...options, game });
  return { token: roomToken.parse(options.token), account: null };
}

/** Returns the Colyseus room for a table. It lets phones in, and sends them what is new. */
export function tableRoom(entry: Entry) {
  const seats = new WeakMap<Options, Seat>();

  return class TableRoom extends Room<{ client: Phone }> {
    private table!: BorrowedTable;

    static override async onAuth(
      _: unknown,
      options: Options,
      context: AuthContext,
    ): Promise<Seat> {
      // Colyseus asks again if a room that it has found does not answer.
      const known = seats.get(options);
      if (known) return known;
      try {
        const seat = await admit(entry, options, context);
        seats.set(options, seat);
        return seat;
      } catch (error) {
        throw toServerError(error);
      }
    }

    override async onCreate({ code }: { code: string }): Promise<void> {
      // Turns off the shared state of Colyseus, because each phone is sent its own view.
      this.patchRate = null;
      this.table = new BorrowedTable(code, entry.service, entry.now);
      await this.table.open(entry.game).catch((error: unknown) => {
        throw toServerError(error);
      });
      this.onMessage('view', (phone: Phone, message: unknown) => this.look(phone, message));
      this.onMessage('act', (phone: Phone, message: unknown) => this.act(phone, message));
      const following = this.table.follow(
        () => this.refresh(),
        () => this.tellOutage(),
      );
      void following.then(() => this.disconnect());
    }

    override onJoin(phone: Phone, _: unknown, seat: Seat): void {
      phone.userData = seat;
    }

    override onDispose(): void {
      this.table.close();
    }

    private read({ userData }: Phone): Promise<RoomView> {
      const { token, account } = userData!;
      const { code, tables } = this.table;
      return this.table.runSynced(() => tables.read(code, token, account));
    }

    private async look(phone: Phone, message: unknown): Promise<void> {
      const { data, success } = question.safeParse(message);
      if (!success) return phone.leave();
      if (data) return this.answer(phone, data.commandId, this.read(phone));
      phone.userData!.shown = undefined;
      await this.show(phone);
    }

    private async act(phone: Phone, message: unknown): Promise<void> {
      const { data } = command.safeParse(message);
      if (!data) return phone.leave();
      const { token, account } = phone.userData!;
      const acted = this.table.act(token, data.action, account);
      await this.answer(phone, data.commandId, acted);
    }

    private async answer(phone: Phone, id: string, answer: Promise<RoomView>): Promise<void> {
      const receipt: { view?: RoomView; message?: RefusalCode } = await answer.then(
        (view) => ({ view }),
        (error: unknown) => ({ message: codeOf(error) }),
      );
      // Phones repeat what was not answered when they get a view, so this one needs the next view in
      // any case.
      if (receipt.message === 'unavailable') phone.userData!.shown = undefined;
      phone.send('receipt', { commandId: id, ...receipt });
    }

    private refresh(): void {
      for (const phone of this.clients) void this.show(phone);
    }

    /** Lets the players know why nothing happens. The next view tells them that it is over. */
    private tellOutage(): void {
      for (const phone of this.clients) {
        phone.userData!.shown = undefined;
        phone.send('outage');
      }
    }

    private async show(phone: Phone): Promise<void> {
      try {
        const view = await this.read(phone);
        if (view.revision === phone.userData!.shown) return;
        phone.userData!.shown = view.revision;
        phone.send('view', view);
      } catch (error) {
        // A phone that has lost its seat then asks the web service for the reason.
        if (error instanceof Refusal) phone.send('error', { message: codeOf(error) });
      }
    }
  };
}
