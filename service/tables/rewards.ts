import type { RoomView } from '@/contracts/table/view';
import { logFault } from '@/service/log';
import type { Progression } from '@/service/progression/progression';

import type { Outcome } from './game';
import { isPaired, type Key, positionOf, type Table } from './table';

/**
 * What a player's view tells of accounts: the points that the player's own account has earned, and
 * the level of each player whose seat is claimed.
 */
export type Reward = Pick<RoomView, 'xpEarned' | 'playerLevels'>;

/** Credits accounts with what they earn at online tables. */
export class Rewards {
  constructor(private readonly progression?: Pick<Progression, 'level' | 'creditTableGame'>) {}

  /** Credits the accounts at the table for a game that has ended. */
  give(table: Table, outcome: Outcome): void {
    for (const { playerId, account, gone } of table.keys) {
      if (account !== null && !gone) this.credit(table, outcome, playerId, account);
    }
  }

  /**
   * Returns what this player's view tells of accounts. `outcome` is null while the game is not
   * over.
   */
  of(table: Table, outcome: Outcome | null, playerId: string): Reward {
    const own = table.keys.find((key) => key.playerId === playerId && !key.gone);
    const xpEarned = outcome && own?.account ? this.tryCredit(table, outcome, own) : null;
    return { ...(xpEarned && { xpEarned }), playerLevels: this.levelsAt(table) };
  }

  /** Returns null if the points cannot be stored: the player can still see how the game ended. */
  private tryCredit(table: Table, outcome: Outcome, { playerId, account }: Key) {
    try {
      return this.credit(table, outcome, playerId, account!);
    } catch (error) {
      logFault('points', error);
      return null;
    }
  }

  /** Credits a game only once, however often this is called. */
  private credit(table: Table, outcome: Outcome, playerId: string, account: number) {
    const { code, game, keys, players, leftEarly = [] } = table;
    const player = positionOf(table, playerId);
    if (player < 0) return null;
    const opposite = isPaired(table) ? players[(player + 2) % 4]!.id : null;
    const partner =
      keys.find((key) => key.playerId === opposite && !key.gone)?.account ?? undefined;
    const won = outcome.winners.includes(player) && !leftEarly.includes(playerId);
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
