import { randomUUID } from 'node:crypto';

import { actualStartOf } from '@/contracts/gathering';
import type { Plan } from '@/contracts/plan';
import type { Store } from '@/service/database';
import { wasThere } from '@/service/gatherings/attendance';
import type { EveningPosition } from '@/service/gatherings/evenings';
import type { StoredGuest } from '@/service/gatherings/guests';

import type { AttendedEvening, PlayerStats } from './badges';
import type { MonthOfFriends } from './months';

/** Something that a player earns XP for: a game, or an evening that they were at. */
export type Deed = {
  kind: 'game' | 'evening';
  /** The id of the game, or the code of the gathering. A player is credited only once for each. */
  id: string;
  at: number;
  game?: string;
  won?: boolean;
  partner?: number;
  evening?: AttendedEvening;
};

/** `capped` tells whether the daily limit has reduced the amount. */
export type Award = { amount: number; capped: boolean };

/** What tells whether a guest was at an evening. */
type Attendance = Pick<StoredGuest, 'status' | 'played' | 'seen'> &
  Pick<Plan, 'startsAt' | 'startedAt'> & { code: string };

export type Standing = {
  account: number;
  id: string;
  name: string | null;
  avatarId: number | null;
  totalXp: number;
  weekXp: number;
};

/**
 * Selects the accounts that were at an evening with this player. `CROSS JOIN` makes SQLite start
 * with the player's own evenings; otherwise it would read those of all players.
 */
const FRIENDS = `
  SELECT friend.account FROM deed AS own CROSS JOIN deed AS friend
    ON friend.kind = 'evening' AND friend.id = own.id AND friend.account <> own.account
  WHERE own.account = ?1 AND own.kind = 'evening'`;

/** Stores what players have earned XP and badges for, and whom the weekly board shows. */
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

  evenings(account: number): AttendedEvening[] {
    return this.store
      .all<{ evening: string }>(
        "SELECT evening FROM deed WHERE account = ? AND kind = 'evening'",
        account,
      )
      .map(({ evening }) => JSON.parse(evening) as AttendedEvening);
  }

  /** Returns when the player's evenings began, except the one with this code. */
  eveningStarts(account: number, except: string): number[] {
    const { starts } = this.store.get<{ starts: string }>(
      `SELECT json_group_array(json_extract(evening, '$.began')) AS starts FROM deed
       WHERE account = ? AND kind = 'evening' AND id <> ?`,
      account,
      except,
    )!;
    return JSON.parse(starts) as number[];
  }

  /** Returns the accounts that are credited for an evening or a game. */
  playersAt({ kind, id }: Pick<Deed, 'kind' | 'id'>): Set<number> {
    const players = this.store.all<{ account: number }>(
      'SELECT account FROM deed WHERE kind = ? AND id = ?',
      kind,
      id,
    );
    return new Set(players.map(({ account }) => account));
  }

  /** Returns how many guests were credited for this evening before any other. */
  newcomersAt(evening: string): number {
    const { count } = this.store.get<{ count: number }>(
      `SELECT COUNT(*) AS count FROM deed AS own
       WHERE kind = 'evening' AND id = ? AND NOT json_extract(evening, '$.hosted') AND NOT EXISTS (
         SELECT 1 FROM deed WHERE account = own.account AND kind = 'evening' AND rowid < own.rowid
       )`,
      evening,
    )!;
    return count;
  }

  /**
   * Returns when a host was credited for an evening, and for how many newcomers, or undefined if the
   * host is not credited yet.
   */
  hostCredit(host: number, evening: string): { at: number; newcomers: number } | undefined {
    return this.store.get(
      `SELECT at, json_extract(evening, '$.newcomers') AS newcomers FROM deed
       WHERE account = ? AND kind = 'evening' AND id = ?`,
      host,
      evening,
    );
  }

  /** Credits a host for newcomers who signed up after the host had been credited. */
  addNewcomers(host: number, evening: string, all: number, { amount, capped }: Award): void {
    this.store.run(
      `UPDATE deed SET amount = amount + ?, capped = max(capped, ?),
         evening = json_set(evening, '$.newcomers', ?)
       WHERE account = ? AND kind = 'evening' AND id = ?`,
      amount,
      capped ? 1 : 0,
      all,
      host,
      evening,
    );
  }

  /**
   * Returns the evenings up to this one at which a guest was, but for which they were not credited,
   * usually because they linked their reply to the account only later.
   */
  uncreditedEvenings(account: number, { endsAt, code }: EveningPosition): string[] {
    // Most of those who never came are left out by the query, because reading all plans takes long.
    return this.store
      .all<Attendance>(
        `SELECT code, record ->> '$.status' AS status, played, seen,
           plan ->> '$.startsAt' AS startsAt, plan ->> '$.startedAt' AS startedAt
         FROM guest JOIN gathering ON code = gathering
         WHERE guest.account = ?1 AND NOT host
           AND (record ->> '$.status' = 'coming' OR coalesce(played, seen) IS NOT NULL)
           AND gathering NOT IN (SELECT id FROM deed WHERE account = ?1 AND kind = 'evening')
           AND (json_extract(plan, '$.endsAt'), code) <= (?2, ?3)
         ORDER BY json_extract(plan, '$.endsAt'), code`,
        account,
        endsAt,
        code,
      )
      .filter((guest) => wasThere({ ...guest, isHost: false }, actualStartOf(guest)))
      .map((missed) => missed.code);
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

  /**
   * Returns each month in which a friend of the player was at an evening, with the most
   * evenings that a single friend hosted in that month.
   */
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

  /**
   * Stores a badge that was earned. The player keeps it, even if new friends change the numbers
   * behind it.
   */
  keepBadge(account: number, id: string): void {
    this.store.tryRun('INSERT INTO badge (account, id) VALUES (?, ?)', account, id);
  }

  /**
   * Returns the player and their friends, best of the week first. Players who have hidden
   * themselves are left out.
   */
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

  /** Gives a new player a random id, so that others see no id that says more about the account. */
  addPlayer(account: number): void {
    this.store.run(
      'INSERT INTO player (account, id) VALUES (?, ?) ON CONFLICT DO NOTHING',
      account,
      randomUUID(),
    );
  }
}
