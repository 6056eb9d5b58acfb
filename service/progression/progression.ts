import {
  LOCAL_XP_GAME_MIN_SECONDS,
  type ProgressionBoard,
  type ProgressionLocalGame,
  type ProgressionProfile,
  type XP_SOURCES,
} from '@/contracts/progression';
import type { Store } from '@/service/database';
import { type EveningPosition, Evenings, type Evening } from '@/service/gatherings/evenings';
import { EVENING_MS } from '@/service/gatherings/gatherings';
import { Refusal } from '@/service/refusal';

import { badgesOf } from './badges';
import type { CheckIns } from './check-ins';
import { Ledger, type Award, type Deed } from './ledger';
import { levelOf } from './levels';
import { monthsLed } from './months';
import { DAY, nextWeek, streakOf, weekOf } from './weeks';

const XP: Record<(typeof XP_SOURCES)[number], number> = {
  host: 60,
  attend: 40,
  'game-finished': 20,
  win: 10,
  'first-guest-brought': 20,
};

/**
 * The most XP that a player can earn in a day, so that made-up games or evenings are of little use.
 */
const DAILY_LIMIT: Record<Deed['kind'], number> = { game: 300, evening: 200 };

/**
 * How long ago a reported game may have ended: phones keep unsent reports for seven days, and not
 * every phone's clock is right.
 */
const OLDEST_REPORT_MS = 8 * DAY;

const BOARD_SIZE = 100;

/**
 * How many evenings are credited at once. On the morning after a holiday there are many, and other
 * requests would have to wait for all of them.
 */
const BATCH_SIZE = 5;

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
  private readonly evenings: Evenings;
  /** The last evening that `rememberSome` has handled since the service started, or null. */
  private last: EveningPosition | null = null;

  constructor(
    private readonly store: Store,
    private readonly checkIns: CheckIns,
    private readonly now: () => number,
  ) {
    this.ledger = new Ledger(store);
    this.evenings = new Evenings(store);
  }

  async profile(account: number): Promise<ProgressionProfile> {
    await this.rememberEvenings();
    const evenings = this.ledger.evenings(account);
    const games = this.ledger.games(account);
    const began = evenings.map((evening) => evening.began);
    const until = knownUntil(this.now());
    const streak = streakOf(began, until);
    const badges = badgesOf({
      evenings,
      games,
      withPartner: this.ledger.mostWithPartner(account),
      monthsLed: monthsLed(evenings, this.ledger.friendsHosted(account), this.now()),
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
        hosted: evenings.filter((evening) => evening.hosted).length,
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
    await this.rememberEvenings();
    this.ledger.addPlayer(account);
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

  /** Credits a game that was played on one phone, as that phone reports it. */
  creditLocalGame(account: number, report: ProgressionLocalGame): Award {
    const { gameId, game } = report;
    const ended = Date.parse(report.occurredAt);
    const seconds = (ended - Date.parse(report.startedAt)) / 1000;
    const tooOld = ended < this.now() - OLDEST_REPORT_MS;
    if (tooOld || seconds < LOCAL_XP_GAME_MIN_SECONDS[game]) throw new Refusal('invalid');
    const at = Math.min(ended, this.now());
    return this.credit(account, { kind: 'game', id: gameId, at, game }, XP['game-finished']);
  }

  /**
   * Credits a game at an online table to one of its players, only once however often it is called.
   * Returns null if the account has not checked in at that table.
   */
  creditTableGame(account: number, { roomCode, match, ...game }: TableGame): Award | null {
    if (!this.checkIns.has(account, roomCode)) return null;
    const amount = XP['game-finished'] + (game.won ? XP.win : 0);
    const id = `${roomCode}:${match}`;
    return this.credit(account, { kind: 'game', id, at: this.now(), ...game }, amount);
  }

  /** Credits all evenings that have ended since the last call. */
  async rememberEvenings(): Promise<void> {
    while (this.rememberSome()) await letOthersRun();
  }

  /**
   * Called before gatherings or their guests are deleted, because afterwards it is unknown who was
   * there. Credits all evenings that have ended, and those of these gatherings that count as having
   * taken place.
   */
  async creditBeforeLoss(codes: string[]): Promise<void> {
    await this.rememberEvenings();
    for (const code of codes) {
      // Reads each evening only now: while the previous one was credited, a guest may have been
      // deleted.
      const evening = this.evenings.running(code, this.now());
      if (!evening) continue;
      this.store.transaction(() => this.remember(evening));
      await letOthersRun();
    }
  }

  /** Credits some of the evenings that have ended, and returns whether there may be more. */
  private rememberSome(): boolean {
    const now = this.now();
    const ended = this.evenings.ended(this.lastEntered(), now, BATCH_SIZE);
    const last = ended.at(-1);
    if (!last) return false;
    const isAll = ended.length < BATCH_SIZE;
    this.store.transaction(() => {
      for (const evening of ended) this.remember(evening);
      // After a restart, the service goes on from `until`. Other evenings that ended together with
      // the last one may still be missing, so these are all read again: crediting an evening twice
      // changes nothing.
      const until = isAll ? now : Date.parse(last.endsAt) - 1;
      this.store.run('DELETE FROM remembered');
      this.store.run('INSERT INTO remembered (evenings_until) VALUES (?)', until);
    });
    this.last = last;
    return !isAll;
  }

  private lastEntered(): EveningPosition {
    if (this.last) return this.last;
    const kept = this.store.get<{ until: number }>(
      'SELECT evenings_until AS until FROM remembered',
    );
    return { endsAt: new Date((kept?.until ?? 0) + 1).toISOString(), code: '' };
  }

  private remember({ code, attendees, startsAt, endsAt, ...evening }: Evening): void {
    // An evening without guests does not count as a gathering.
    if (attendees.length < 2) return;
    const began = Date.parse(startsAt);
    const at = Math.min(Date.parse(endsAt), this.now());
    const firstToCome = attendees.find(({ isHost }) => !isHost);
    const newcomers = attendees.filter(
      ({ account, isHost }) =>
        account !== null && !isHost && this.ledger.evenings(account).length === 0,
    ).length;
    for (const guest of attendees) {
      if (guest.account === null) continue;
      const { account, isHost: hosted } = guest;
      const memory = {
        hosted,
        began,
        date: dateIn(evening.timezone, began),
        template: evening.template,
        people: evening.people,
        online: evening.online,
        clocks: evening.clocks,
        reactions: evening.reactions,
        firstToCome: guest === firstToCome,
        newcomers: hosted ? newcomers : 0,
      };
      const deed: Deed = { kind: 'evening', id: code, at, evening: memory };
      const amount = hosted ? XP.host + newcomers * XP['first-guest-brought'] : XP.attend;
      this.credit(account, deed, amount);
    }
  }

  private credit(account: number, deed: Deed, amount: number): Award {
    const known = this.ledger.award(account, deed);
    if (known) return known;
    const began = this.ledger.evenings(account).map((evening) => evening.began);
    const wanted = Math.round(amount * streakOf(began, knownUntil(deed.at)).multiplier);
    const day = Math.floor(deed.at / DAY) * DAY;
    const left = DAILY_LIMIT[deed.kind] - this.ledger.earned(account, deed.kind, day, day + DAY);
    const award = { amount: Math.min(wanted, left), capped: left < wanted };
    this.ledger.addPlayer(account);
    this.ledger.add(account, deed, award);
    return award;
  }
}

const letOthersRun = () => new Promise((resolve) => setImmediate(resolve));

/**
 * Returns the latest start of an evening that has ended by `at`. Later evenings may not be credited
 * yet, so their weeks must not count as missed.
 */
const knownUntil = (at: number) => at - EVENING_MS;

/** Returns the date in a time zone, as 2030-12-31. */
const dateIn = (timeZone: string, at: number) =>
  new Intl.DateTimeFormat('sv', { dateStyle: 'short', timeZone }).format(at);
