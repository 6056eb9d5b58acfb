import { createHash } from 'node:crypto';

import type { RoomAction } from '@/contracts/table/action';
import type { CreateRoomInput } from '@/contracts/table/create';
import { isCardGame, type RoomGame } from '@/contracts/table/games';
import type { RoomIdentity, RoomPlayer } from '@/contracts/table/identity';
import { roomView, type RoomView } from '@/contracts/table/view';
import type { Records } from '@/service/database';
import { fairRandom } from '@/service/fair-random';
import type { StoredGuest } from '@/service/gatherings/guests';
import type { Hours } from '@/service/gatherings/tables-port';
import { logFault } from '@/service/log';
import type { Progression } from '@/service/progression/progression';
import { Refusal } from '@/service/refusal';
import { tokenHash } from '@/service/secrets';
import { runLater } from '@/service/timers';

import { arrivalOf, type Origin } from './arrivals';
import { AHEAD_MS, renameTwinBots } from './bots';
import type { AnyGame, Moment, Outcome } from './game';
import { answerRequest, newlySeated, requestChair, takeableChairs } from './late';
import { cancelEvening, changeHours, DAY, extendLife, graceOf } from './lifetime';
import {
  applyLobbyAction,
  fillWithBots,
  isStart,
  newTable,
  type Opening,
  withoutGuest,
  withoutHost,
  withPerson,
} from './lobby';
import {
  applyMove,
  bringBack,
  isInTurn,
  nextEventAt,
  resumeGame,
  runDueEvent,
  setAbsent,
  startGame,
  versionOf,
} from './play';
import {
  absentees,
  ignoreBreak,
  isDeserted,
  nextAbsence,
  type PlaysElsewhere,
  type Presence,
} from './presence';
import { Reports } from './reports';
import { type Reward, Rewards } from './rewards';
import { accountSeat, claimSeat, keyFor, noSeatRefusal, recoverSeat, regainSeat } from './seats';
import { hostOf, isPlayedFor, noteWhoPlayed, type Table } from './table';
import { TableRepository } from './table-repository';
import { pausedView, viewOf, withServerTime } from './view';
import { Whereabouts } from './whereabouts';

const KEPT_ANSWERS = 40;

/** Refusals that become "stale_revision" if the phone acted on an old view of the table. */
const MISTIMED: Refusal['code'][] = ['wrong_phase', 'not_your_turn', 'invalid_choice'];

/**
 * Actions that another player or the clock may already have done. A phone that comes second gets
 * the new view, not a refusal.
 */
const HARMLESS_WHEN_LATE = ['tarneeb-next', 'color-next', 'party-claim', 'party-timeout', 'hide'];

export type Games = Partial<Record<RoomGame, AnyGame>>;

type Listener = (revision: number) => void;

type Options = {
  now: () => number;
  /** Random numbers for dealing cards and the like; `fairRandom` if missing. */
  random?: () => number;
  progression?: Pick<Progression, 'level' | 'creditTableGame'>;
  /** Returns the gathering's host, then the guests in the order of their first replies. */
  guests?: (gathering: string) => readonly StoredGuest[];
  /** Called once for each game that ends at a gathering's table. */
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
};

/** What is known of a joining player, besides their name. `seat` is the chair that they ask for. */
type Newcomer = Partial<Origin> & { seat?: number };

/** Runs all online tables: what players do there, and what happens by itself. */
export class Tables {
  private readonly timers = new Map<string, () => void>();
  private readonly listeners = new Map<string, Set<Listener>>();
  private readonly reports: Reports;
  private readonly repository: TableRepository;
  private readonly whereabouts: Whereabouts;
  private readonly rewards: Rewards;

  constructor(
    store: Records,
    private readonly games: Games,
    private readonly options: Options,
  ) {
    this.reports = new Reports(store);
    this.repository = new TableRepository(store, options.now);
    const isRunning = (table: Table) => table.phase === 'playing' && !this.outcomeOf(table);
    this.whereabouts = new Whereabouts(this.repository, options.now, isRunning);
    this.rewards = new Rewards(options.progression);
    for (const code of this.repository.codes()) this.restore(code);
  }

  /** Creates a table. A repeated request gets the table that it created the first time. */
  create(input: CreateRoomInput, opening: Opening = {}): RoomView {
    const made = this.repository.madeBy(input.requestId);
    if (made) return this.read(made, input.token, opening.account ?? null);

    this.rulesOf(input.game);
    const table = newTable(input, opening, this.now());
    this.repository.add(table, input.requestId, this.endOf(table));
    return this.show(table, table.hostId);
  }

  join(
    code: string,
    identity: RoomIdentity,
    { account = null, seat, ...origin }: Newcomer = {},
  ): RoomView {
    const found = this.open(code);
    const { playerId, token } = identity;
    const hash = tokenHash(token);
    if (found.keys.some((key) => key.hash === hash)) {
      const declined = found.late.some(
        (late) => late.player.id === playerId && late.status === 'declined',
      );
      if (declined && seat !== undefined) throw new Refusal('seat_declined');
      return this.read(code, token, account);
    }
    // Refuses ids that are in use. Those of computer players have no keys, but all players can see
    // them and could try to join with one.
    const taken = [...found.keys.map((key) => key.playerId), ...found.players.map(({ id }) => id)];
    if (taken.includes(playerId)) throw noSeatRefusal();
    if (found.phase === 'closed') throw new Refusal('expired');

    const { guest } = origin;
    const inUse = (id: string) => this.whereabouts.isHere(found, id);
    const same = guest ? regainSeat(found, { ...origin, guest, account }, identity, inUse) : null;
    this.markSeen(found, playerId);
    this.whereabouts.markShown(found, playerId);
    if (same) return this.show(this.commit(found, same), playerId);

    const moment = this.moment();
    const replies = (found.gathering && this.options.guests?.(found.gathering)) || [];
    const arrival = arrivalOf(found, replies, identity, { ...origin, account });
    const { table, player, key } = arrival;
    if (table.phase === 'playing') {
      const chairs = this.isOver(table)
        ? []
        : takeableChairs(table, this.whereabouts.hostIsElsewhere(table));
      return this.show(this.commit(found, requestChair(arrival, chairs, seat, moment)), playerId);
    }
    const kept = table.reserved.find(({ guestId }) => guestId === key.guest);
    const reserved = table.reserved.filter((chair) => chair !== kept);
    const welcoming = this.whereabouts.freeChair({
      ...renameTwinBots(table, player, moment),
      reserved,
    });
    const seated = withPerson(welcoming, player, kept?.seat ?? seat);
    return this.show(this.commit(found, { ...seated, keys: [...seated.keys, key] }), playerId);
  }

  /** Also works for people without a seat. Refuses a table that does not exist or has expired. */
  gameAt(code: string): RoomGame {
    return this.open(code).game;
  }

  revisionOf(code: string): number {
    return this.open(code).revision;
  }

  read(code: string, token: string | null, account: number | null): RoomView {
    const { table, playerId } = this.visit(code, token, account, AHEAD_MS);
    this.whereabouts.markShown(table, playerId);
    const next = extendLife(table, this.now());
    return this.show(next === table ? table : this.commit(table, next), playerId);
  }

  /**
   * Reads the table for a phone that shows another page. In a running game, this does not make the
   * player count as present.
   */
  glance(code: string, token: string, account: number | null): RoomView {
    const found = this.open(code);
    if (found.phase === 'lobby') {
      const { table, playerId } = this.visit(code, token, account);
      return this.show(table, playerId);
    }
    const table = this.isPaused(found) ? this.catchUp(found, 0) : found;
    const { playerId } = keyFor(table, token, account, this.isOver(table));
    return this.show(table, playerId);
  }

  act(code: string, token: string | null, action: RoomAction, account: number | null): RoomView {
    const { table, playerId } = this.visit(code, token, account);
    const digest = createHash('sha256').update(JSON.stringify(action)).digest('base64url');
    const before = table.answered.find(({ id }) => id === action.requestId);
    if (before && before.digest !== digest) throw new Refusal('request_conflict');
    if (before) return this.show(table, playerId);

    const next = this.endBreak(this.applyAction(table, playerId, action));
    const answered = [...table.answered, { id: action.requestId, digest }].slice(-KEPT_ANSWERS);
    return this.show(this.commit(table, { ...next, answered }), playerId);
  }

  seatOf(code: string, account: number): RoomPlayer | null {
    return accountSeat(this.open(code), account);
  }

  claim(code: string, token: string, account: number): RoomView {
    const table = this.open(code);
    const { playerId } = keyFor(table, token, account);
    this.commit(table, claimSeat(table, playerId, account));
    return this.read(code, token, account);
  }

  recover(code: string, requestId: string, token: string, account: number): RoomView {
    const table = this.open(code);
    const next = recoverSeat(table, requestId, tokenHash(token), account);
    if (next !== table) {
      // A player who moves the seat to another phone wants to play there, so the computer no longer
      // plays for them.
      const self = accountSeat(next, account);
      const game = this.rulesOf(table.game);
      this.commit(table, self ? bringBack(next, self.id, game, this.moment()) : next);
    }
    return this.read(code, token, account);
  }

  report(code: string, token: string | null, seat: number, account: number | null) {
    const table = this.open(code);
    keyFor(table, token, account);
    return this.reports.add(table, seat, this.now());
  }

  /** The account behind a seat, if it has been claimed. */
  accountAt(code: string, token: string): number | null {
    const { keys } = this.open(code);
    const hash = tokenHash(token);
    return keys.find((key) => key.hash === hash && !key.gone)?.account ?? null;
  }

  /**
   * Deletes the tables that ended more than a day ago. Until then, phones are told that they have
   * ended.
   */
  tidy(): void {
    this.repository.tidy(this.now() - DAY);
  }

  /** Returns the gathering's tables, in the order in which they were opened. */
  forGathering(gathering: string): { table: Table; phase: RoomView['phase'] }[] {
    return this.repository
      .ofGathering(gathering)
      .map((table) => ({ table, phase: this.phaseOf(table) }));
  }

  /** Moves the gathering's tables to its new hours. */
  reschedule(gathering: string, hours: Hours): void {
    this.changeAll(gathering, (table) => changeHours(table, hours, this.now()));
  }

  detach(gathering: string): void {
    this.changeAll(gathering, (table) => cancelEvening(table, this.now()));
  }

  /**
   * Frees the chairs that are kept for a guest who may not come. With `getsUp`, the guest also
   * loses the seats that they have taken, except as the host. Games that have begun don't change.
   */
  release(gathering: string, guest: string, getsUp: boolean): void {
    this.changeAll(gathering, (table) =>
      table.phase === 'lobby' ? withoutGuest(table, guest, getsUp) : table,
    );
  }

  private changeAll(gathering: string, change: (table: Table) => Table): void {
    for (const table of this.repository.ofGathering(gathering)) {
      // A game that has ended must not come back, even if its evening is moved.
      const next = table.phase !== 'lobby' && this.hasEnded(table) ? table : change(table);
      if (next !== table) this.commit(table, next);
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

  transferOf(code: string): TableTransfer {
    const table = this.open(code);
    // The game may begin in the other process, which cannot look up what the gathering's other
    // tables have asked.
    const asked = table.phase === 'lobby' ? this.askedBefore(table) : table.asked;
    const seats = table.keys.filter(({ gone }) => !gone).map(({ playerId }) => playerId);
    const playsElsewhere = (id: string) => this.whereabouts.playsElsewhere(table, id);
    return {
      table: { ...table, asked },
      seen: Object.fromEntries(this.repository.find(code)!.seen),
      hostPlaysElsewhere: playsElsewhere(table.hostId),
      playElsewhere: Object.fromEntries(seats.map((id) => [id, playsElsewhere(id)])),
      rewards: Object.fromEntries(seats.map((id) => [id, this.rewardOf(table, id)])),
    };
  }

  /** Lets another process run the table for this long, or until something changes here. */
  lend(code: string, milliseconds: number): void {
    const table = this.open(code);
    this.repository.find(code)!.lentUntil = this.now() + milliseconds;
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
    const { seen, table } = news;
    const before = this.repository.find(code)?.table ?? table;
    if (before === table && table) this.repository.add(table, code, this.endOf(table));
    const kept = this.repository.find(code)!;
    const { hostPlaysElsewhere = false } = news;
    kept.playElsewhere = news.playElsewhere ?? { [kept.table.hostId]: hostPlaysElsewhere };
    for (const [playerId, at] of Object.entries(seen)) {
      if (at <= (kept.seen.get(playerId) ?? 0)) continue;
      kept.seen.set(playerId, at);
      // Phones that ask the rooms service show the table: only the web service answers a `glance`.
      kept.shown.set(playerId, { at, isGame: (table ?? kept.table).phase !== 'lobby' });
    }
    if (table) this.publish(before!, table);
  }

  /** Drops a table that another process has lent. */
  forget(code: string): void {
    this.timers.get(code)?.();
    this.timers.delete(code);
    this.repository.remove(code);
  }

  private now(): number {
    return this.options.now();
  }

  /** The present moment or, for an event that is carried out early, the time when it is due. */
  private moment(due = 0): Moment {
    return { now: Math.max(due, this.now()), random: this.options.random ?? fairRandom };
  }

  private applyAction(table: Table, playerId: string, action: RoomAction): Table {
    const self = table.players.find(({ id }) => id === playerId);
    if (!self) throw new Refusal('wrong_phase');
    const host = playerId === hostOf(table);
    const needsHost = () => {
      if (!host) throw new Refusal('host_only');
    };
    const moment = this.moment();
    const game = this.rulesOf(table.game);

    switch (action.type) {
      case 'close':
        needsHost();
        return { ...closeTable(this.playLastCards(table)), ended: true };
      case 'table-theme':
        needsHost();
        return { ...table, themeId: action.themeId ?? null };
      case 'seat-approve':
      case 'seat-decline': {
        needsHost();
        const status = action.type === 'seat-approve' ? 'approved' : 'declined';
        const next = answerRequest(table, action.playerId, status);
        // Updates the clocks, because other players must not keep an approved latecomer waiting.
        return setAbsent(next, table.absent, game, moment);
      }
    }
    if (table.phase === 'closed') throw new Refusal('game_over');
    if (table.phase === 'playing') return this.tryMove(table, self, action);
    if (isStart(action)) {
      needsHost();
      // The computer takes the place of a host who is still playing at another table.
      const isBusy =
        playerId !== table.hostId &&
        this.whereabouts.playsElsewhere(table, table.hostId) === 'still';
      const full = action.type === 'start' ? table : fillWithBots(table, moment);
      const ready = isBusy ? withoutHost(full, moment) : full;
      return startGame(ready, game, moment, this.askedBefore(table));
    }
    const changed = applyLobbyAction(table, self, action, moment);
    if (!changed) throw new Refusal('wrong_phase');
    return changed;
  }

  /**
   * Ends a game whose result is held back while its last cards lie on the table. Returns any other
   * table as it is.
   */
  private playLastCards(table: Table): Table {
    const game = this.rulesOf(table.game);
    const due = table.phase === 'playing' && isCardGame(table.game) && game.dueAt?.(table.state);
    if (!due || this.outcomeOf(table)) return table;
    const next = this.runOrClose(table, due);
    return this.outcomeOf(next) ? next : table;
  }

  /**
   * Returns the phase for the gathering's list of tables. A table that can no longer be shown
   * counts as closed, so that it does not keep the others from being listed.
   */
  private phaseOf(table: Table): RoomView['phase'] {
    try {
      if (this.hasEnded(table)) return 'closed';
      return this.show(table, table.hostId).phase;
    } catch (error) {
      logFault(`table of ${table.game}`, error);
      return 'closed';
    }
  }

  private askedBefore({ gathering, game, locale, asked: told }: Table): number[] {
    if (!gathering) return [];
    const alike = this.repository
      .ofGathering(gathering)
      .filter((table) => table.game === game && table.locale === locale);
    return [...new Set([...told, ...alike.flatMap(({ asked }) => asked)])];
  }

  private tryMove(table: Table, self: RoomPlayer, action: RoomAction): Table {
    const game = this.rulesOf(table.game);
    const moment = this.moment();
    try {
      const next = applyMove(table, game, self, action, moment);
      // Without people at the table, the result need not wait until they have seen the last cards.
      return action.type === 'leave' && this.isPaused(next) ? this.playLastCards(next) : next;
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      const isOld = action.revision !== undefined && action.revision < table.revision;
      // A player who taps is there again, even if the computer was faster with the move.
      const back = bringBack(table, self.id, game, moment);
      if (isOld && error.code === 'wrong_phase' && HARMLESS_WHEN_LATE.includes(action.type))
        return back;
      if (isPlayedFor(table, self.id)) this.commit(table, this.endBreak(back));
      throw isOld && MISTIMED.includes(error.code) ? new Refusal('stale_revision') : error;
    }
  }

  private rulesOf(game: RoomGame): AnyGame {
    const rules = this.games[game];
    if (!rules) throw new Refusal('invalid');
    return rules;
  }

  private show(table: Table, playerId: string): RoomView {
    const view = withServerTime(this.viewFor(table, playerId), this.now());
    const shown = this.isFullyPaused(table) ? pausedView(view, table) : view;
    return { ...shown, ...this.rewardOf(table, playerId) };
  }

  private rewardOf(table: Table, playerId: string): Reward {
    return this.rewards.of(table, this.outcomeOf(table), playerId);
  }

  /** Makes and checks the view once for each revision and player, however often it is read. */
  private viewFor(table: Table, playerId: string): RoomView {
    const { views } = this.repository.find(table.code)!;
    const known = views.get(playerId);
    if (known) return known;
    const game = this.rulesOf(table.game);
    const view = roomView.parse(viewOf(table, game, playerId, this.now()));
    views.set(playerId, view);
    return view;
  }

  private open(code: string): Table {
    const found = this.repository.find(code);
    if (!found) throw new Refusal('not_found');
    if (this.hasEnded(found.table)) throw new Refusal('expired');
    return found.table;
  }

  /**
   * Brings the table up to date and returns it with the player who asks. Their key is checked again
   * after that, because a new deal may have given their chair to a latecomer.
   */
  private visit(code: string, token: string | null, account: number | null, ahead = 0) {
    const found = this.open(code);
    const asks = keyFor(found, token, account).playerId;
    this.markSeen(found, asks);
    // Takes the table back from the rooms service that runs it, or the player who has returned
    // would stay absent for a while.
    const isBack = this.isLent(code) && found.absent.includes(asks);
    const table = this.catchUp(isBack ? this.commit(found, found) : found, ahead);
    return { table, playerId: keyFor(table, token, account).playerId };
  }

  private markSeen(table: Table, playerId: string): void {
    const kept = this.repository.find(table.code)!;
    const isMidTurn = kept.wasPaused && isInTurn(table, this.rulesOf(table.game), this.now());
    if (this.isPaused(table) && !isMidTurn) kept.wasPaused = true;
    kept.seen.set(playerId, this.now());
  }

  private endOf(table: Table): number {
    return table.expiresAt + (this.outcomeOf(table) ? 0 : graceOf(table));
  }

  private hasEnded(table: Table): boolean {
    return table.expiresAt <= this.now() && this.endOf(table) <= this.now();
  }

  /** Whether a game stands still because no person is playing. */
  private isPaused(table: Table): boolean {
    const kept = this.repository.find(table.code)!;
    return isDeserted(table, this.rulesOf(table.game), kept, this.now());
  }

  /** Whether the table is paused and has no result that is still held back. */
  private isFullyPaused(table: Table): boolean {
    return this.isPaused(table) && this.playLastCards(table) === table;
  }

  private dueAt(table: Table): number | null {
    return this.isFullyPaused(table) ? null : nextEventAt(table, this.rulesOf(table.game));
  }

  private presenceAt(table: Table): Presence {
    const { seen, since } = this.repository.find(table.code)!;
    const playsElsewhere = (id: string) => this.whereabouts.playsElsewhere(table, id);
    return { seen, since, playsElsewhere };
  }

  private commit(before: Table, after: Table): Table {
    this.repository.find(before.code)!.lentUntil = null;
    return this.publish(before, { ...after, revision: before.revision + 1 });
  }

  private publish(before: Table, table: Table): Table {
    this.repository.save(table, this.endOf(table));
    const { seen } = this.repository.find(table.code)!;
    for (const [waited, sits] of newlySeated(before, table)) {
      seen.set(sits, seen.get(waited) ?? this.now());
    }
    this.setTimer(table);
    const outcome = this.outcomeOf(table);
    if (outcome && outcome.match !== this.outcomeOf(before)?.match) this.finish(table, outcome);
    for (const listener of this.listeners.get(table.code) ?? []) listener(table.revision);
    return table;
  }

  private finish(table: Table, outcome: Outcome): void {
    this.rewards.give(table, outcome);
    if (table.gathering) this.options.onNightGame?.(table, outcome);
  }

  private outcomeOf({ game, phase, state, ended, version }: Table): Outcome | null {
    const rules = this.rulesOf(game);
    const counts = phase === 'playing' || (ended && state !== null && version === versionOf(rules));
    return counts ? (rules.outcome?.(state) ?? null) : null;
  }

  private isOver(table: Table): boolean {
    // Only at a table of colour cards can a new game begin after the end.
    const ends = table.game !== 'color-cards' && this.outcomeOf(table) !== null;
    return ends || table.phase === 'closed';
  }

  /**
   * Continues a stored table after a restart, or when the rooms service that ran it has been silent
   * for too long.
   */
  private restore(code: string): void {
    try {
      const { table } = this.repository.find(code)!;
      if (this.isReadable(table)) {
        // Older services let running games expire earlier.
        if (table.phase === 'playing' && !table.openedAt)
          this.repository.save(table, this.endOf(table));
        this.setTimer(table);
      } else this.commit(table, closeTable(table));
    } catch (error) {
      // The record is so damaged that the table cannot even be closed.
      logFault('a kept table', error);
      this.repository.remove(code);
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

  /**
   * Carries out what is due by now, and computer moves that are due within `ahead` milliseconds.
   */
  private catchUp(table: Table, ahead: number): Table {
    if (this.isLent(table.code)) return table;
    const awake = this.endBreak(table);
    let current = awake === table ? table : this.commit(table, awake);
    if (!this.isPaused(current)) current = this.noteAbsences(current);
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
  private endBreak(table: Table): Table {
    const kept = this.repository.find(table.code)!;
    if (!kept.wasPaused || this.isPaused(table)) return table;
    const wasAway = kept.wasPaused === true;
    kept.wasPaused = false;
    if (table.phase === 'playing') {
      Object.assign(kept, ignoreBreak(table, kept, this.now()));
      const next = resumeGame(table, this.rulesOf(table.game), this.moment(), wasAway);
      if (next !== table) return next;
    }
    this.setTimer(table);
    return table;
  }

  /** Updates who is absent. */
  private noteAbsences(table: Table): Table {
    const absent = absentees(table, this.presenceAt(table), this.now());
    if (String(absent) === String(table.absent)) return table;
    return this.commit(table, setAbsent(table, absent, this.rulesOf(table.game), this.moment()));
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

  /** Sets the timer for what happens next at the table without a player's action. */
  private setTimer(table: Table): void {
    const { code } = table;
    this.timers.get(code)?.();
    this.timers.delete(code);
    const kept = this.repository.find(code)!;
    if (kept.lentUntil !== null) {
      const takeBack = () => {
        Object.assign(kept, { lentUntil: null, wasPaused: 'for the service' });
        this.restore(code);
      };
      this.timers.set(code, runLater(takeBack, kept.lentUntil - this.now()));
      return;
    }
    const paused = this.isPaused(table);
    kept.wasPaused ||= paused;
    const due = [
      this.dueAt(table),
      paused ? null : nextAbsence(table, this.presenceAt(table), this.now()),
    ].filter((time) => time !== null);
    if (due.length === 0) return;
    const run = () => {
      const current = this.repository.find(code)?.table;
      if (!current || this.hasEnded(current)) return;
      if (this.catchUp(current, 0) === current) this.setTimer(current);
    };
    this.timers.set(code, runLater(run, Math.max(0, Math.min(...due) - this.now())));
  }
}

const closeTable = (table: Table): Table => ({
  ...noteWhoPlayed(table),
  phase: 'closed',
  botAt: null,
  deadline: null,
});
