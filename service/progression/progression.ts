import {
  LOCAL_XP_GAME_MIN_SECONDS,
  type ProgressionBoard,
  type ProgressionLocalGame,
  type ProgressionProfile,
} from '@/contracts/progression';
import type { Store } from '@/service/database';
import { ignoreFullDisk } from '@/service/log';
import { Refusal } from '@/service/refusal';

import { credit, knownUntil, XP } from './awards';
import { badgesOf } from './badges';
import type { CheckIns } from './check-ins';
import { EveningCredits } from './evening-credits';
import { type Award, Ledger } from './ledger';
import { levelOf } from './levels';
import { monthsLed } from './months';
import { DAY, nextWeek, streakOf, weekOf } from './weeks';

/**
 * How long ago a reported game may have ended: phones keep unsent reports for seven days, and not
 * every phone's clock is right.
 */
const OLDEST_REPORT_MS = 8 * DAY;

const BOARD_SIZE = 100;

/** A finished game at an online table, as it counts for one of its players. */
export type TableGame = {
  roomCode: string;
  /** The number of this game at its table, counted from 1. */
  match: number;
  game: string;
  won: boolean;
  /** The account of the player's partner, in games that are played in pairs. */
  partner?: number;
};

/** Credits players with XP and badges for their evenings and games. */
export class Progression {
  private readonly ledger: Ledger;
  private readonly evenings: EveningCredits;

  constructor(
    store: Store,
    private readonly checkIns: CheckIns,
    private readonly now: () => number,
  ) {
    this.ledger = new Ledger(store);
    this.evenings = new EveningCredits(store, this.ledger, now);
  }

  async profile(account: number): Promise<ProgressionProfile> {
    await this.evenings.creditFor(account).catch(ignoreFullDisk);
    const evenings = this.ledger.evenings(account);
    const hosted = evenings.filter((evening) => evening.hosted).length;
    // Only hosts are compared with their friends. The evenings of many friends take long to read.
    const friends = hosted > 0 ? this.ledger.friendsHosted(account) : [];
    const games = this.ledger.games(account);
    const began = evenings.map((evening) => evening.began);
    const until = knownUntil(this.now());
    const streak = streakOf(began, until);
    const badges = badgesOf({
      evenings,
      games,
      withPartner: this.ledger.mostWithPartner(account),
      monthsLed: monthsLed(evenings, friends, this.now()),
      longestStreak: streak.longest,
      longestStrictStreak: streakOf(began, until, true).longest,
    });
    const kept = this.ledger.badges(account);
    for (const { id, earned } of badges) {
      if (earned && !kept.has(id)) this.ledger.keepBadge(account, id);
    }
    const totalXp = this.ledger.total(account);
    return {
      totalXp,
      ...levelOf(totalXp),
      streak,
      counts: {
        hosted,
        // Hosts are at their own evenings, too.
        attended: evenings.length,
        games: games.reduce((sum, { played }) => sum + played, 0),
      },
      badges: badges.map((badge) => ({ ...badge, earned: badge.earned || kept.has(badge.id) })),
      weeklyBoardOptOut: this.ledger.isHidden(account),
      calendar: 'UTC-Monday',
    };
  }

  async board(account: number): Promise<ProgressionBoard> {
    await this.evenings
      .creditFor(account)
      .then(() => this.ledger.addPlayer(account))
      .catch(ignoreFullDisk);
    const week = weekOf(this.now());
    const standings = this.ledger.standings(account, week);
    const place = standings.findIndex((standing) => standing.account === account);
    // A player who is not among the best gets the last place on their own board, unless they have
    // hidden themselves.
    const shown =
      place < BOARD_SIZE
        ? standings.slice(0, BOARD_SIZE)
        : [...standings.slice(0, BOARD_SIZE - 1), standings[place]!];
    return {
      weekStartsAt: new Date(week).toISOString(),
      weekEndsAt: new Date(nextWeek(week)).toISOString(),
      optedOut: this.ledger.isHidden(account),
      entries: shown.map(({ id, name, avatarId, weekXp, totalXp, ...standing }) => ({
        id,
        avatarId,
        xp: weekXp,
        name: name ?? '',
        level: levelOf(totalXp).level,
        self: standing.account === account,
      })),
    };
  }

  hide(account: number, hidden: boolean): void {
    this.ledger.hide(account, hidden);
  }

  level(account: number): number {
    return levelOf(this.ledger.total(account)).level;
  }

  /**
   * Credits a game that was played on one phone, as that phone reports it. Only one account earns
   * its XP, although later users of the phone may open the finished game again.
   */
  creditLocalGame(account: number, report: ProgressionLocalGame): Award {
    const { gameId, game } = report;
    const ended = Date.parse(report.occurredAt);
    const seconds = (ended - Date.parse(report.startedAt)) / 1000;
    const tooOld = ended < this.now() - OLDEST_REPORT_MS;
    if (tooOld || seconds < LOCAL_XP_GAME_MIN_SECONDS[game]) throw new Refusal('invalid');
    const at = Math.min(ended, this.now());
    const deed = { kind: 'game', id: gameId, at, game } as const;
    const players = this.ledger.playersAt(deed);
    if (players.size > 0 && !players.has(account)) throw new Refusal('invalid');
    return credit(this.ledger, account, deed, XP['game-finished']);
  }

  /**
   * Credits a game at an online table to one of its players, only once however often it is called.
   * Returns null if the account has not checked in at that table.
   */
  creditTableGame(account: number, { roomCode, match, ...game }: TableGame): Award | null {
    if (!this.checkIns.has(account, roomCode)) return null;
    const amount = XP['game-finished'] + (game.won ? XP.win : 0);
    const id = `${roomCode}:${match}`;
    return credit(this.ledger, account, { kind: 'game', id, at: this.now(), ...game }, amount);
  }

  /** Must be called before gatherings or their guests are deleted. */
  creditBeforeDeletion(codes: string[]): Promise<void> {
    return this.evenings.creditBeforeDeletion(codes);
  }
}
