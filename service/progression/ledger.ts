import { randomUUID } from 'node:crypto';

import type { Store } from '@/service/database';

import type { Memory, PlayerStats } from './badges';
import type { MonthOfFriends } from './months';

/** What a player did: a game, or an evening that they were at. */
export type Deed = {
  kind: 'game' | 'evening';
  /** The game's own id, or the gathering's code: the same deed counts once. */
  id: string;
  at: number;
  game?: string;
  won?: boolean;
  partner?: number;
  evening?: Memory;
};

/** `capped` tells that the day's limit took some of it. */
export type Award = { amount: number; capped: boolean };

export type Standing = {
  account: number;
  id: string;
  name: string | null;
  avatarId: number | null;
  totalXp: number;
  weekXp: number;
};

/** From the player's own evenings to those who were there: the other way leads past everybody's. */
const FRIENDS = `
  SELECT friend.account FROM deed AS own CROSS JOIN deed AS friend
    ON friend.kind = 'evening' AND friend.id = own.id AND friend.account <> own.account
  WHERE own.account = ?1 AND own.kind = 'evening'`;

/** Everything that earned XP, and who is seen with it. */
export class Ledger {
  constructor(private readonly store: Store) {}

  add(account: number, deed: Deed, { amount, capped }: Award): void {
    this.store.run(
      'INSERT INTO deed (account, kind, id, at, amount, capped, game, won, partner, evening) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?)',
      account,
      deed.kind,
      deed.id,
      deed.at,
      amount,
      capped ? 1 : 0,
      deed.game ?? null,
      deed.won ? 1 : 0,
      deed.partner ?? null,
      deed.evening ? JSON.stringify(deed.evening) : null,
    );
  }

  award(account: number, { kind, id }: Pick<Deed, 'kind' | 'id'>): Award | null {
    const found = this.store.get<{ amount: number; capped: number }>(
      'SELECT amount, capped FROM deed WHERE account = ? AND kind = ? AND id = ?',
      account,
      kind,
      id,
    );
    return found ? { amount: found.amount, capped: found.capped === 1 } : null;
  }

  earned(account: number, kind: Deed['kind'], from: number, before: number): number {
    const { sum } = this.store.get<{ sum: number }>(
      `SELECT COALESCE(SUM(amount), 0) AS sum FROM deed
       WHERE account = ? AND kind = ? AND at >= ? AND at < ?`,
      account,
      kind,
      from,
      before,
    )!;
    return sum;
  }

  total(account: number): number {
    const { sum } = this.store.get<{ sum: number }>(
      'SELECT COALESCE(SUM(amount), 0) AS sum FROM deed WHERE account = ?',
      account,
    )!;
    return sum;
  }

  evenings(account: number): Memory[] {
    return this.store
      .all<{ evening: string }>(
        "SELECT evening FROM deed WHERE account = ? AND kind = 'evening'",
        account,
      )
      .map(({ evening }) => JSON.parse(evening) as Memory);
  }

  games(account: number): PlayerStats['games'] {
    return this.store.all(
      `SELECT game, COUNT(*) AS played, SUM(won) AS won FROM deed
       WHERE account = ? AND kind = 'game' GROUP BY game`,
      account,
    );
  }

  mostWithPartner(account: number): number {
    const most = this.store.get<{ games: number }>(
      `SELECT COUNT(*) AS games FROM deed WHERE account = ? AND partner IS NOT NULL
       GROUP BY partner ORDER BY games DESC LIMIT 1`,
      account,
    );
    return most?.games ?? 0;
  }

  /** For each month in which friends were out, how often the most eager of them hosted. */
  friendsHosted(account: number): MonthOfFriends[] {
    return this.store.all(
      `SELECT month, MAX(times) AS most FROM (
         SELECT strftime('%Y-%m', json_extract(evening, '$.began') / 1000, 'unixepoch') AS month,
           SUM(json_extract(evening, '$.hosted')) AS times
         FROM deed WHERE kind = 'evening' AND account IN (${FRIENDS}) GROUP BY account, month
       ) GROUP BY month`,
      account,
    );
  }

  badges(account: number): Set<string> {
    const kept = this.store.all<{ id: string }>('SELECT id FROM badge WHERE account = ?', account);
    return new Set(kept.map(({ id }) => id));
  }

  /** What was earned once stays, also when the friends change who were behind it. */
  keepBadge(account: number, id: string): void {
    this.store.run('INSERT INTO badge (account, id) VALUES (?, ?)', account, id);
  }

  /** The player and their friends, without those who hide, best of the week first. */
  standings(account: number, week: number): Standing[] {
    return this.store.all(
      `SELECT player.account, player.id, name, avatar AS avatarId,
         COALESCE(SUM(amount), 0) AS totalXp,
         COALESCE(SUM(CASE WHEN at >= ?2 THEN amount END), 0) AS weekXp
       FROM player JOIN account ON account.id = player.account
         LEFT JOIN deed ON deed.account = player.account
       WHERE NOT hidden AND (player.account = ?1 OR player.account IN (${FRIENDS}))
       GROUP BY player.account
       ORDER BY weekXp DESC, totalXp DESC`,
      account,
      week,
    );
  }

  isHidden(account: number): boolean {
    const player = this.store.get<{ hidden: number }>(
      'SELECT hidden FROM player WHERE account = ?',
      account,
    );
    return player?.hidden === 1;
  }

  hide(account: number, hidden: boolean): void {
    this.addPlayer(account);
    this.store.run('UPDATE player SET hidden = ? WHERE account = ?', hidden ? 1 : 0, account);
  }

  /** Others see a player under an id that says nothing else. */
  addPlayer(account: number): void {
    this.store.run(
      'INSERT INTO player (account, id) VALUES (?, ?) ON CONFLICT DO NOTHING',
      account,
      randomUUID(),
    );
  }
}
