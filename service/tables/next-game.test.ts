import type { RoomGame } from '@/contracts/table/games';

import { startService, until } from '../test-service';
import { codeOf, phoneAt, waysOf } from './test-phone';
import { seatAt } from './test-table';

describe.each([
  ['a guest', false],
  ['somebody signed in', true],
])('after a game, %s', (_who, hasAccount) => {
  async function start() {
    const service = await startService();
    const account = hasAccount ? service.phone() : undefined;
    await account?.signUp('lina@example.org', 'tea at seven');
    const { open } = phoneAt(service, { account });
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
