import type { RoomView } from '@/contracts/table/view';
import type { Progression } from '@/service/progression/progression';

import type { Outcome } from './game';
import { isPaired, positionOf, type Table } from './table';

/** What a seat is told of its account, and of those beside it. */
export type Reward = Pick<RoomView, 'xpEarned' | 'playerLevels'>;

/** What accounts earn at online tables. */
export class Rewards {
  constructor(private readonly progression?: Pick<Progression, 'level' | 'creditTableGame'>) {}

  /** Every account gets its share of a game that has ended. */
  give(table: Table, outcome: Outcome): void {
    for (const { playerId, account, gone } of table.keys) {
      if (account !== null && !gone) this.credit(table, outcome, playerId, account);
    }
  }

  /** `outcome`: of the game, once it has ended. */
  of(table: Table, outcome: Outcome | null, playerId: string): Reward {
    const own = table.keys.find((key) => key.playerId === playerId && !key.gone);
    const xpEarned =
      outcome && own?.account ? this.credit(table, outcome, playerId, own.account) : null;
    return { ...(xpEarned && { xpEarned }), playerLevels: this.levelsAt(table) };
  }

  /** The same answer however often it is asked. */
  private credit(table: Table, outcome: Outcome, playerId: string, account: number) {
    const { code, game, keys, players } = table;
    const player = positionOf(table, playerId);
    if (player < 0) return null;
    const opposite = isPaired(table) ? players[(player + 2) % 4]!.id : null;
    const partner =
      keys.find((key) => key.playerId === opposite && !key.gone)?.account ?? undefined;
    const won = outcome.winners.includes(player);
    const report = { roomCode: code, match: outcome.match, game, won, partner };
    return this.progression?.creditTableGame(account, report) ?? null;
  }

  private levelsAt({ keys }: Table): Reward['playerLevels'] {
    const { progression } = this;
    const known = keys.filter(({ account, gone }) => account !== null && !gone);
    if (!progression || known.length === 0) return undefined;
    return Object.fromEntries(
      known.map(({ playerId, account }) => [playerId, progression.level(account!)]),
    );
  }
}
