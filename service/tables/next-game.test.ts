import { randomUUID } from 'node:crypto';

import type { Transport } from '@/account/request';
import type { WebAccountClient } from '@/account/web-account/client';
import type { RoomGame } from '@/contracts/table/games';
import { MemoryStore } from '@/platform/memory-store';
import { OnlineTable } from '@/rooms/online-table/online-table';
import type { TableOpening } from '@/rooms/online-table/opening';
import { TableAttendant } from '@/rooms/online-table/table-attendant';
import { canReturn, offersForm } from '@/rooms/online-table/table-state';
import { createTableStore } from '@/rooms/table-store';

import { startService } from '../test-service';
import { seatAt } from './test-table';

type Service = Awaited<ReturnType<typeof startService>>;

const closing: (() => void)[] = [];
afterEach(() => closing.splice(0).forEach((close) => close()));

async function until(isSo: () => unknown): Promise<void> {
  while (!isSo()) await new Promise((resolve) => setTimeout(resolve, 5));
}

/** One phone, on which one game is opened after another. */
function phoneOf(service: Service, account?: WebAccountClient) {
  const storage = new MemoryStore();
  const headers = async () => {
    const token = await account?.accessToken();
    return {
      ...(token && { authorization: `Bearer ${token}` }),
      'x-lumora-games': 'color-cards@1',
    };
  };
  const transport: Transport = (url, request) =>
    service.ask(new URL(url).pathname, request as RequestInit);
  const tables = createTableStore({
    endpoint: service.origin,
    storage: async () => storage,
    sessionHeaders: headers,
    onIdentityChange: () => undefined,
    keepResult: async () => undefined,
    transport,
  });

  let shown: OnlineTable | null = null;
  const isRemembered = () => {
    const code = shown && codeOf(shown);
    return !code || tables.snapshot().tables.some((table) => table.code === code);
  };

  return async (initialGame: RoomGame, changes: Partial<TableOpening> = {}) => {
    await until(isRemembered);
    closing.splice(0).forEach((close) => close());
    const opening: TableOpening = {
      lang: 'en',
      profile: { name: 'Lina', avatar: 0, ring: '#3DE0B0' },
      initialGame,
      solo: false,
      joinNow: false,
      createNow: false,
      sitNow: false,
      onIdentity: () => undefined,
      ...changes,
    };
    const table = new OnlineTable(opening, {
      endpoint: service.origin,
      transport,
      headers,
      deviceId: async () => randomUUID(),
      storage: async () => storage,
      sit: async () => undefined,
      uuid: randomUUID,
      tables: () => tables.snapshot().tables,
      forgetTable: (code) => tables.forgetTable(code),
      keepResult: async () => undefined,
      now: Date.now,
    });
    const createSocket = () => {
      throw new Error('no line');
    };
    const remember = (...seen: Parameters<typeof tables.rememberRoom>) =>
      tables.rememberRoom(...seen);
    const stop = new TableAttendant(table, opening, { createSocket, remember }).attend();
    closing.push(stop, () => table.close());
    shown = table;
    await table.restart();
    if (opening.solo) await until(() => table.snapshot().room?.phase === 'voting');
    return table;
  };
}

const codeOf = (table: OnlineTable) => table.snapshot().room?.code;

const waysOf = (table: OnlineTable) => {
  const state = table.snapshot();
  return { form: offersForm(state), back: !state.room && canReturn(state) };
};

describe.each([
  ['a guest', false],
  ['somebody signed in', true],
])('after a game, %s', (_who, hasAccount) => {
  async function start() {
    const service = await startService();
    const account = hasAccount ? service.phone() : undefined;
    await account?.signUp('lina@example.org', 'tea at seven');
    const open = phoneOf(service, account);
    const friend = (name = 'Salma') => seatAt(service, name);

    /** Lina hosts, and her friends play on when she leaves. */
    const host = async (game: RoomGame, ...names: string[]) => {
      const table = await open(game);
      await table.create();
      for (const name of names) await friend(name).join(codeOf(table)!);
      await table.refresh();
      await table.act('start');
      expect(table.snapshot().room?.phase).not.toBe('lobby');
      return codeOf(table)!;
    };
    /** Lina sits down at a game that somebody else has opened. */
    const visit = async (game: RoomGame) => {
      const salma = friend();
      const { code } = await salma.open(game);
      const table = await open(game, { initialCode: code, joinNow: true });
      await until(() => codeOf(table));
      await salma.act(code, 'start');
      await table.refresh();
      return code;
    };
    return { open, host, visit };
  }

  test('opens a table for another one, and finds the first as it was', async () => {
    const { open, host } = await start();
    const first = await host('xo', 'Omar');
    const next = await open('ludo');
    expect(waysOf(next)).toEqual({ form: true, back: false });
    expect(await next.create()).toBe(true);
    expect(codeOf(await open('xo'))).toBe(first);
    expect(codeOf(await open('ludo'))).toBe(codeOf(next));
  });

  test('opens a table for a game that goes on at a friend’s', async () => {
    const { open, visit } = await start();
    const visited = await visit('xo');
    const own = await open('xo');
    expect(waysOf(own)).toEqual({ form: true, back: true });
    own.fill({ code: 'FFFFFFFFFFFF' });
    await own.join();
    expect(own.snapshot().problem).not.toBeNull();
    expect(waysOf(own)).toEqual({ form: true, back: true });
    expect(await own.create()).toBe(true);
    const code = codeOf(own);
    expect(code).not.toBe(visited);

    expect(codeOf(await open('xo'))).toBe(code);
    await (await open('xo')).act('close');
    const later = await open('xo');
    expect(waysOf(later)).toEqual({ form: true, back: true });
    await later.restore();
    expect(codeOf(later)).toBe(visited);
    // A look at another app leads to no form.
    later.setVisible(false);
    later.setVisible(true);
    await until(() => codeOf(later));
    expect(codeOf(later)).toBe(visited);
  });

  test('plays with friends although a game against the computer is not over', async () => {
    const { open, host } = await start();
    const alone = codeOf(await open('trix', { solo: true }));
    expect(waysOf(await open('trix'))).toEqual({ form: true, back: true });
    const together = await host('trix', 'Omar', 'Salma', 'Karim');
    expect(together).not.toBe(alone);
    await open('trix', { solo: true });
    expect(codeOf(await open('trix'))).toBe(together);
  });

  test('takes up a game against the computer again, whatever was opened meanwhile', async () => {
    const { open, visit } = await start();
    const solo = { solo: true };
    const alone = codeOf(await open('trix', solo));
    await (await open('xo')).create();
    await visit('trix');
    const again = await open('trix', solo);
    expect(codeOf(again)).toBe(alone);
    await again.act('close');
    expect(codeOf(await open('trix', solo))).not.toBe(alone);
  });
});
