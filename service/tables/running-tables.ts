import type { RoomGame } from '@/contracts/table/games';
import { roomView, type RoomView } from '@/contracts/table/view';
import { isAwaited } from '@/rooms/room-view/is-awaited';
import { fairRandom } from '@/service/fair-random';
import { isFullDisk, logFault } from '@/service/log';
import type { Progression } from '@/service/progression/progression';
import { Refusal } from '@/service/refusal';
import { runLater } from '@/service/timers';

import type { AnyGame, Moment, Outcome } from './game';
import { cancelAllRequests, newlySeated } from './late';
import { graceOf, isEvening } from './lifetime';
import { isInTurn, nextEventAt, resumeGame, runDueEvent, setAbsent, versionOf } from './play';
import {
  absentees,
  hasNoActivePlayer,
  isAbandoned,
  isBreak,
  leaveOutPause,
  nextAbsence,
  type PlaysElsewhere,
  type Presence,
  UNTOUCHED_MS,
  waitsForPlayers,
} from './presence';
import { type Reward, Rewards } from './rewards';
import { closeTable, hasLeft, type Table } from './table';
import { completeTable, type LoadedTable, type TableRepository } from './table-repository';
import { pausedView, viewOf, withServerTime } from './view';
import { Whereabouts } from './whereabouts';

export type Games = Partial<Record<RoomGame, AnyGame>>;

type Listener = (revision: number) => void;

/**
 * How long a game must have stood still for its clocks to begin anew. If a lost request were enough,
 * a bad connection between the services would give a silent player endless time.
 */
const STANDSTILL_MS = 5000;

export type RunningOptions = {
  now: () => number;
  /** Random numbers for dealing cards and the like; `fairRandom` if missing. */
  random?: () => number;
  progression?: Pick<Progression, 'level' | 'creditTableGame'>;
  /**
   * Called when a game has ended at a gathering's table, and for card games once more when players
   * see the result.
   */
  onNightGame?: (table: Table, outcome: Outcome) => void;
};

/** A table as it is sent to another process, with what that process cannot find in the record. */
export type TableTransfer = {
  table: Table;
  /** For older services, which know this field but not `playElsewhere`. */
  hostPlaysElsewhere: PlaysElsewhere;
  playElsewhere?: Record<string, PlaysElsewhere>;
  /** When each player's phone last asked for the table. */
  seen: Record<string, number>;
  /** What each player's view tells of accounts. */
  rewards: Record<string, Reward>;
  /**
   * The table's `asked`, which also comes when the rest of the table has not changed: other tables
   * may have asked more since.
   */
  asked?: readonly number[];
};

/**
 * Keeps all online tables going: their clocks, breaks and absences, what each player sees, and what
 * other processes do that run a table for a while.
 */
export class RunningTables {
  private readonly timers = new Map<string, () => void>();
  private readonly listeners = new Map<string, Set<Listener>>();
  private readonly rewards: Rewards;

  constructor(
    private readonly repository: TableRepository,
    private readonly games: Games,
    private readonly options: RunningOptions,
  ) {
    this.rewards = new Rewards(options.progression);
    for (const code of repository.codes()) this.restore(code);
  }

  add(table: Table, requestId: string): void {
    this.repository.add(table, requestId, this.endOf(table));
  }

  /** Returns the table, unless it does not exist or has expired. */
  tableAt(code: string): Table {
    this.repository.followClock();
    const found = this.repository.find(code);
    if (!found) throw new Refusal('not_found');
    if (this.hasExpired(found.table)) throw new Refusal('expired');
    return found.table;
  }

  rulesOf(game: RoomGame): AnyGame {
    const rules = this.games[game];
    if (!rules) throw new Refusal('invalid');
    return rules;
  }

  /** The present moment or, for an event that is carried out early, the time when it is due. */
  moment(due = 0): Moment {
    return { now: Math.max(due, this.now()), random: this.options.random ?? fairRandom };
  }

  /** Returns what the player sees of the table at this moment. */
  show(table: Table, playerId: string): RoomView {
    const view = withServerTime(this.viewFor(table, playerId), this.now());
    const shown = this.isFullyPaused(table) ? pausedView(view, table) : view;
    return { ...shown, ...this.rewardOf(table, playerId) };
  }

  /**
   * Returns what the player saw when the table last changed. The view is made and checked once for
   * each revision and player, however often it is read.
   */
  viewFor(table: Table, playerId: string): RoomView {
    const { views } = this.repository.get(table.code);
    const known = views.get(playerId);
    if (known) return known;
    const game = this.rulesOf(table.game);
    // Players who have left get the result at once: their phones save it only as long as they show
    // the table.
    const shown = hasLeft(table, playerId) ? this.playLastCards(table) : table;
    const view = roomView.parse(viewOf(shown, game, playerId, this.now()));
    views.set(playerId, view);
    return view;
  }

  /**
   * Stores the changed table as its next revision. A table that was lent is taken back. If this
   * fails, the table stays as it was, and its clocks begin anew once it can be stored again.
   */
  commit(before: Table, after: Table): Table {
    const kept = this.repository.get(before.code);
    const { lentUntil } = kept;
    kept.lentUntil = null;
    try {
      const revision = before.revision + 1;
      return this.publish(before, { ...after, revision, changedAt: this.now() });
    } catch (error) {
      Object.assign(kept, { lentUntil, stoppedBy: 'service' });
      // A phone's next request tries again. The timer would do so at once, and without end, if an
      // event is long due. For a lent table, it waits for the end of the loan.
      if (lentUntil === null) this.stopTimer(before.code);
      throw error;
    }
  }

  /** Calls `listener` with each new revision, until the returned function is called. */
  watch(code: string, listener: Listener): () => void {
    const listeners = this.listeners.get(code) ?? new Set();
    this.listeners.set(code, listeners.add(listener));
    return () => {
      listeners.delete(listener);
      if (listeners.size === 0) this.listeners.delete(code);
    };
  }

  /** Notes that the player's phone shows the table, and for how long it has not been touched. */
  markSeen(table: Table, playerId: string, untouchedMs = 0): void {
    const kept = this.repository.get(table.code);
    const now = this.now();
    const touchedAt = now - untouchedMs;
    if (touchedAt + UNTOUCHED_MS <= now && this.hasLeftPhone(table, playerId)) return;
    const isPaused = this.isPaused(table);
    const isMidTurn = kept.stoppedBy && isInTurn(table, this.rulesOf(table.game), now);
    if (isPaused && !isMidTurn) kept.stoppedBy = 'players';
    // Comes first: players who only look at their phones now and then would seem to have a break.
    if (isPaused && waitsForPlayers(table)) leaveOutPause(table, kept, now);
    if (isBreak(table, kept, touchedAt)) kept.waitingSince = now;
    kept.touchedAt = Math.max(kept.touchedAt, touchedAt);
    kept.seen.set(playerId, now);
  }

  /**
   * Whether a player whose phone lies untouched counts as silent until the next touch, because the
   * game has long stood still for them or already goes on without them. A player whose connection
   * was lost is back with the phone's first request.
   */
  private hasLeftPhone(table: Table, playerId: string): boolean {
    if (!waitsForPlayers(table) || !this.repository.isShownTo(table, playerId)) return false;
    const { waitingSince } = this.repository.get(table.code);
    const isStill = waitingSince + UNTOUCHED_MS <= this.now();
    return table.absent.includes(playerId) || (isStill && isAwaited(this.viewFor(table, playerId)));
  }

  /**
   * Carries out what is due by now, and computer moves that are due within `ahead` milliseconds.
   */
  catchUp(table: Table, ahead: number): Table {
    if (this.isLent(table.code)) return table;
    const awake = this.endBreak(table);
    let current = awake === table ? table : this.commit(table, awake);
    if (!this.isPaused(current)) current = this.noteAbsences(current);
    current = this.endVainRequests(current);
    for (;;) {
      const due = this.dueAt(current);
      // Only the computer may move early: people keep all of their time.
      const early = due === current.botAt?.at ? ahead : 0;
      if (due === null || due > this.now() + early) return current;
      current = this.commit(current, this.runOrClose(current, due));
    }
  }

  /**
   * Ends the break if a person is playing again. What was missed while the table stood still does
   * not count.
   */
  endBreak(table: Table): Table {
    const kept = this.repository.get(table.code);
    if (!kept.stoppedBy || this.isPaused(table)) return table;
    const wasAway = kept.stoppedBy === 'players';
    kept.stoppedBy = null;
    if (table.phase === 'playing') {
      // At a card table, the others have time to come back, too.
      if (!waitsForPlayers(table)) kept.waitingSince = this.now();
      const next = resumeGame(table, this.rulesOf(table.game), this.moment(), wasAway);
      if (next !== table) return next;
    }
    this.setTimer(table);
    return table;
  }

  /** Whether a game stands still because no person is playing. */
  isPaused(table: Table): boolean {
    const kept = this.repository.get(table.code);
    return hasNoActivePlayer(table, this.rulesOf(table.game), kept, this.now());
  }

  /** Whether a game could go on, but its players have been gone for too long. */
  isAbandoned(table: Table): boolean {
    const { seen } = this.repository.get(table.code);
    const known = { seen, startedAt: this.repository.startedAt };
    const isMatchOver = this.outcomeOf(table) !== null;
    return !this.isOver(table) && isAbandoned(table, isMatchOver, known, this.now());
  }

  /** Finds out at which tables an evening's guests are at this moment. */
  findGuests(gathering: string | null): Whereabouts {
    return this.findGuestsAt(this.repository.loadedTables(gathering));
  }

  /**
   * Returns for each player whether they have gone to a game at another table. It is empty before
   * the evening, and once the game here has begun.
   */
  whoPlaysElsewhere(table: Table): Presence['playElsewhere'] {
    if (table.phase !== 'lobby' || !isEvening(table, this.now())) return {};
    // Leaves out tables where no game has begun: an evening may have many, and each of them calls
    // this whenever it changes.
    const isGame = (other: LoadedTable) => other.table.phase !== 'lobby';
    const games = this.repository.loadedTables(table.gathering).filter(isGame);
    const whereabouts = this.findGuestsAt(games);
    return Object.fromEntries(
      table.players.map(({ id }) => [id, whereabouts.playsElsewhere(table, id)]),
    );
  }

  isOver(table: Table): boolean {
    // Only at a table of colour cards can a new game begin after the end.
    const ends = table.game !== 'color-cards' && this.outcomeOf(table) !== null;
    return ends || table.phase === 'closed';
  }

  hasExpired(table: Table): boolean {
    return table.expiresAt <= this.now() && this.endOf(table) <= this.now();
  }

  /**
   * Shows the result of a game whose last cards still lie on the table. Returns any other table as
   * it is.
   */
  playLastCards(table: Table): Table {
    const due = this.outcomeOf(table) && nextEventAt(table, this.rulesOf(table.game));
    return due ? this.runOrClose(table, due) : table;
  }

  transferOf(code: string): TableTransfer {
    const table = this.tableAt(code);
    // The game may begin in the other process, which cannot look up what other tables have asked.
    const isWaiting = table.phase === 'lobby';
    const asked = isWaiting ? this.repository.askedBefore(table) : table.asked;
    const seats = table.keys.filter(({ gone }) => !gone).map(({ playerId }) => playerId);
    const playElsewhere = this.whoPlaysElsewhere(table);
    return {
      table: { ...table, asked },
      asked,
      seen: Object.fromEntries(this.repository.get(code).seen),
      hostPlaysElsewhere: playElsewhere[table.hostId] ?? false,
      playElsewhere,
      rewards: Object.fromEntries(seats.map((id) => [id, this.rewardOf(table, id)])),
    };
  }

  /** Lets another process run the table for this long, or until something changes here. */
  lend(code: string, milliseconds: number): void {
    const table = this.tableAt(code);
    this.repository.get(code).lentUntil = this.now() + milliseconds;
    this.setTimer(table);
  }

  isLent(code: string): boolean {
    return typeof this.repository.find(code)?.lentUntil === 'number';
  }

  /**
   * Takes over what another process reports: when phones last asked it for the table and, if it has
   * changed, the table itself.
   */
  takeOver(code: string, news: Pick<TableTransfer, 'seen'> & Partial<TableTransfer>): void {
    this.repository.followClock();
    const { seen } = news;
    const table = news.table && completeTable(news.table, this.now());
    const before = this.repository.find(code)?.table ?? table;
    if (before === table && table) this.add(table, code);
    const kept = this.repository.get(code);
    if (news.asked) kept.table = { ...kept.table, asked: news.asked };
    const { playElsewhere = { [kept.table.hostId]: news.hostPlaysElsewhere ?? false } } = news;
    kept.playElsewhere = playElsewhere;
    for (const [playerId, seenAt] of Object.entries(seen)) {
      // The clock of the other process may be ahead. Players who go would seem to stay.
      const at = Math.min(seenAt, this.now());
      if (at <= (kept.seen.get(playerId) ?? 0)) continue;
      kept.seen.set(playerId, at);
      kept.touchedAt = Math.max(kept.touchedAt, at);
      // Phones that ask the rooms service show the table: only the web service answers a `glance`.
      kept.shown.set(playerId, { at, isGame: (table ?? kept.table).phase !== 'lobby' });
    }
    if (table) this.publish(before!, table);
  }

  /**
   * Lets the clocks of a table that has just come from another process begin anew if its game has
   * stood still: since this time, or since an event was due that no process has carried out.
   */
  restartStoppedClocks(code: string, since = Infinity): void {
    const kept = this.repository.get(code);
    const due = nextEventAt(kept.table, this.rulesOf(kept.table.game)) ?? Infinity;
    const begins = Math.min(since, due);
    if (begins + STANDSTILL_MS <= this.now()) kept.stoppedBy = 'service';
  }

  /** Drops a table that another process has lent. */
  forget(code: string): void {
    this.stopTimer(code);
    this.repository.remove(code);
  }

  private now(): number {
    return this.options.now();
  }

  private findGuestsAt(tables: readonly LoadedTable[]): Whereabouts {
    const isRunning = (table: Table) => table.phase === 'playing' && !this.outcomeOf(table);
    return new Whereabouts(this.repository, tables, this.now(), isRunning);
  }

  private rewardOf(table: Table, playerId: string): Reward {
    return this.rewards.of(table, this.outcomeOf(table), playerId);
  }

  private endOf(table: Table): number {
    return table.expiresAt + (this.outcomeOf(table) ? 0 : graceOf(table));
  }

  /** Whether the table is paused and has no result that is still held back. */
  private isFullyPaused(table: Table): boolean {
    return this.isPaused(table) && !this.outcomeOf(table);
  }

  private dueAt(table: Table): number | null {
    return this.isFullyPaused(table) ? null : nextEventAt(table, this.rulesOf(table.game));
  }

  private presenceAt(table: Table): Presence {
    return { ...this.repository.get(table.code), playElsewhere: this.whoPlaysElsewhere(table) };
  }

  private publish(before: Table, after: Table): Table {
    const outcome = this.outcomeOf(after);
    const { leftEarly = after.standIns } = after;
    const table = outcome ? { ...after, leftEarly } : after;
    // `leftEarly` is missing while a game runs, and also if an older service ended it. Such a service
    // may not have stored the result before it was shown, even if a newer rooms service has noted
    // `leftEarly`. To store it twice does no harm.
    const isStored = before.leftEarly && nextEventAt(before, this.rulesOf(before.game)) === null;
    const hasEnded = outcome && !isStored;
    this.repository.save(table, this.endOf(table), () => {
      if (hasEnded) this.storeResult(table, outcome);
    });
    const kept = this.repository.get(table.code);
    for (const [waited, sits] of newlySeated(before, table)) {
      kept.seen.set(sits, kept.seen.get(waited) ?? this.now());
    }
    // Players who are away for a moment while the others play must not miss their own turn.
    const goesOn = waitsForPlayers(table) && before.state !== table.state;
    if (goesOn) kept.waitingSince = this.now();
    this.setTimer(table);
    for (const listener of this.listeners.get(table.code) ?? []) listener(table.revision);
    return table;
  }

  /**
   * Stores what the end of a game brings. On a full disk this fails, so that the last move can be
   * made again once there is space. After any other error the game ends without the result, because
   * it would never end otherwise.
   */
  private storeResult(table: Table, outcome: Outcome): void {
    const parts = [
      () => this.rewards.give(table, outcome),
      () => table.gathering && this.options.onNightGame?.(table, outcome),
    ];
    for (const storePart of parts) {
      try {
        storePart();
      } catch (error) {
        if (isFullDisk(error)) throw error;
        logFault(`the result of a game of ${table.game}`, error);
      }
    }
  }

  private outcomeOf({ game, phase, state, ended, version }: Table): Outcome | null {
    const rules = this.rulesOf(game);
    const counts = phase === 'playing' || (ended && state !== null && version === versionOf(rules));
    return counts ? (rules.outcome?.(state) ?? null) : null;
  }

  /**
   * Continues a stored table after a restart, or when the rooms service that ran it has been silent
   * for too long.
   */
  private restore(code: string): void {
    try {
      const { table } = this.repository.get(code);
      if (this.isReadable(table)) {
        // Older services let running games expire earlier.
        if (table.phase === 'playing' && !table.openedAt)
          this.repository.save(table, this.endOf(table));
        this.setTimer(table);
      } else this.commit(table, closeTable(table));
    } catch (error) {
      logFault('a kept table', error);
      // Unless the disk is full, the record is so damaged that the table cannot even be closed.
      if (!isFullDisk(error)) this.repository.remove(code);
    }
  }

  private isReadable(table: Table): boolean {
    try {
      const game = this.rulesOf(table.game);
      if (table.phase !== 'playing') return true;
      if (table.version !== versionOf(game)) throw new Error('Another version of the game');
      this.viewFor(table, table.hostId);
      return true;
    } catch (error) {
      logFault(`a kept table of ${table.game}`, error);
      return false;
    }
  }

  /** Updates who is absent. */
  private noteAbsences(table: Table): Table {
    const absent = absentees(table, this.presenceAt(table), this.now());
    if (String(absent) === String(table.absent)) return table;
    return this.commit(table, setAbsent(table, absent, this.rulesOf(table.game), this.moment()));
  }

  /** Cancels the requests of latecomers if no player is left who could let them in. */
  private endVainRequests(table: Table): Table {
    const next = cancelAllRequests(table);
    return next === table || !this.isAbandoned(table) ? table : this.commit(table, next);
  }

  private runOrClose(table: Table, due: number): Table {
    try {
      return runDueEvent(table, this.rulesOf(table.game), this.moment(due));
    } catch (error) {
      // The event would fail again each time, and the players would wait for ever.
      logFault(`table of ${table.game}`, error);
      return closeTable(table);
    }
  }

  private stopTimer(code: string): void {
    this.timers.get(code)?.();
    this.timers.delete(code);
  }

  /** Sets the timer for what happens next at the table without a player's action. */
  private setTimer(table: Table): void {
    const { code } = table;
    this.stopTimer(code);
    const kept = this.repository.get(code);
    if (kept.lentUntil !== null) {
      const takeBack = () => {
        Object.assign(kept, { lentUntil: null, stoppedBy: 'service' });
        this.restore(code);
      };
      this.timers.set(code, runLater(takeBack, kept.lentUntil - this.now()));
      return;
    }
    const paused = this.isPaused(table);
    if (paused) kept.stoppedBy ??= 'players';
    const due = [
      this.dueAt(table),
      paused ? null : nextAbsence(table, this.presenceAt(table), this.now()),
    ].filter((time) => time !== null);
    if (due.length === 0) return;
    const run = () => {
      this.repository.followClock();
      const current = this.repository.find(code)?.table;
      if (!current || this.hasExpired(current)) return;
      if (this.catchUp(current, 0) === current) this.setTimer(current);
    };
    this.timers.set(code, runLater(run, Math.max(0, Math.min(...due) - this.now())));
  }
}
