import { type Client, Room, ServerError } from '@colyseus/core';
import { z } from 'zod';

import { roomAction } from '@/contracts/table/action';
import { roomToken } from '@/contracts/table/identity';
import type { RoomView } from '@/contracts/table/view';

import { logFault } from '../log';
import { Refusal } from '../refusal';
import { BorrowedTable } from './borrowed-table';
import type { WebService } from './web-service';

const MOST_MESSAGES = 20;

const entry = z.object({ code: z.string(), token: roomToken, grant: z.string() });
const commandId = z.string().max(64);
const question = z.object({ commandId }).optional();
const command = z.object({ commandId, action: roomAction });

/** Who sits behind a connection, and what they were shown last. */
type Seat = { token: string; account: number | null; shown?: number };
type Phone = Client<{ userData: Seat }>;

const codeOf = (error: unknown): string => {
  if (error instanceof Refusal) return error.code;
  logFault('a lent table', error);
  return 'unavailable';
};

/** The engine's room around a table: it lets phones in by their grants, and tells them what is new. */
export const tableRoom = (service: WebService) =>
  class TableRoom extends Room<{ client: Phone }> {
    private table!: BorrowedTable;

    static override async onAuth(_: string, options: unknown): Promise<Seat> {
      const { data } = entry.safeParse(options);
      const pass = data && (await service.redeem(data.grant));
      if (!pass || pass.code !== data.code) throw new ServerError(401, 'unauthorized');
      return { token: data.token, account: pass.account };
    }

    override async onCreate({ code }: { code: string }): Promise<void> {
      // Nothing is shared by the engine's own means.
      this.patchRate = null;
      this.maxMessagesPerSecond = MOST_MESSAGES;
      this.table = new BorrowedTable(code, service);
      await this.table.open();
      this.onMessage('view', (phone: Phone, message: unknown) => this.look(phone, message));
      this.onMessage('act', (phone: Phone, message: unknown) => this.act(phone, message));
      void this.table.follow(() => this.refresh()).then(() => this.disconnect());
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
      return this.table.answer(() => tables.read(code, token, account));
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
      const { code, tables } = this.table;
      const acted = this.table.answer(() => tables.act(code, token, data.action, account));
      await this.answer(phone, data.commandId, acted);
    }

    private async answer(phone: Phone, id: string, answer: Promise<RoomView>): Promise<void> {
      const receipt = await answer.then(
        (view) => ({ view }),
        (error: unknown) => ({ message: codeOf(error) }),
      );
      phone.send('receipt', { commandId: id, ...receipt });
    }

    private refresh(): void {
      for (const phone of this.clients) void this.show(phone);
    }

    private async show(phone: Phone): Promise<void> {
      try {
        const view = await this.read(phone);
        if (view.revision === phone.userData!.shown) return;
        phone.userData!.shown = view.revision;
        phone.send('view', view);
      } catch (error) {
        // Whoever has lost the seat learns at the web service why.
        if (error instanceof Refusal) phone.send('error', { message: codeOf(error) });
      }
    }
  };
