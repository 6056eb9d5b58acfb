import { createHash } from 'node:crypto';

import type { RoomAction } from '@/contracts/table/action';
import type { CreateRoomInput } from '@/contracts/table/create';
import { isCardGame, type RoomGame } from '@/contracts/table/games';
import type { RoomIdentity, RoomPlayer } from '@/contracts/table/identity';
import { roomView, type RoomView } from '@/contracts/table/view';

import type { Records } from '../database';
import { fairRandom } from '../fair-random';
import type { StoredGuest } from '../gatherings/guests';
import type { Hours } from '../gatherings/tables';
import { later } from '../later';
import { logFault } from '../log';
import type { Progression } from '../progression/progression';
import { Refusal } from '../refusal';
import { tokenHash } from '../secrets';

import { AHEAD_MS, madeWayFor } from './bots';
import type { AnyGame, Moment, Outcome } from './game';
import { arrivalOf, type Origin } from './guests';
import { askedFor, decided, newlySeated, takeableChairs } from './late';
import { calledOff, DAY, graceOf, postponed, visited } from './lifetime';
import {
  begins,
  filled,
  inLobby,
  newTable,
  type Opening,
  withoutGuest,
  withoutHost,
  withPerson,
} from './lobby';
import {
  attended,
  dueAt,
  isInTurn,
  moved,
  resumed,
  returned,
  started,
  versionOf,
  wentOn,
} from './play';
import {
  absentees,
  heldOn,
  nextAbsence,
  type PlaysElsewhere,
  type Presence,
  standsStill,
} from './presence';
import { Reports } from './reports';
import { type Reward, Rewards } from './rewards';
import { accountSeat, claimed, keyFor, noSeat, recovered, regained } from './seats';
import { Shelf } from './shelf';
import { hostOf, isPlayedFor, noteWhoPlayed, type Table } from './table';
import { atRest, atTime, viewOf } from './view';
import { Whereabouts } from './whereabouts';

const KEPT_ANSWERS = 40;

/** What a phone whose picture of the table is old should hear instead: look again. */
const MISTIMED: Refusal['code'][] = ['wrong_phase', 'not_your_turn', 'invalid_choice'];

/** Done by somebody else or by itself meanwhile: whoever comes second has what they wanted. */
const DONE_ANYWAY = ['tarneeb-next', 'color-next', 'party-claim', 'party-timeout', 'hide'];

export type Games = Partial<Record<RoomGame, AnyGame>>;

type Listener = (revision: number) => void;

type Options = {
  now: () => number;
  /** Deals the cards. */
  random?: () => number;
  progression?: Pick<Progression, 'level' | 'creditTableGame'>;
  /** Who has replied to a gathering, in that order. */
  guests?: (gathering: string) => readonly StoredGuest[];
  /** Called once for each game that ends at a gathering's table. */
  onNightGame?: (table: Table, outcome: Outcome) => void;
};

/** A table on its way to another process, with what only lies in this one. */
export type Parcel = {
  table: Table;
  /** Older rooms services only hear of the host, and older web services only tell of the host. */
  hostPlaysElsewhere: PlaysElsewhere;
  playElsewhere?: Record<string, PlaysElsewhere>;
  /** When each player was last heard of. */
  seen: Record<string, number>;
  /** What each seat is told of its account. */
  rewards: Record<string, Reward>;
};

/** Who joins, besides the name: `seat` asks for a chair at a game that has begun. */
type Newcomer = Partial<Origin> & { seat?: number };

/** All online tables, and what may be done at them. */
export class Tables {
  private readonly timers = new Map<string, () => void>();
  private readonly listeners = new Map<string, Set<Listener>>();
  private readonly reports: Reports;
  private readonly shelf: Shelf;
  private readonly whereabouts: Whereabouts;
  private readonly rewards: Rewards;

  constructor(
    store: Records,
    private readonly games: Games,
    private readonly options: Options,
  ) {
    this.reports = new Reports(store);
    this.shelf = new Shelf(store, options.now);
    const isRunning = (table: Table) => table.phase === 'playing' && !this.outcomeOf(table);
    this.whereabouts = new Whereabouts(this.shelf, options.now, isRunning);
    this.rewards = new Rewards(options.progression);
    for (const code of this.shelf.codes()) this.resume(code);
  }

  /** A repeated request gives the table that it made the first time. */
  create(input: CreateRoomInput, opening: Opening = {}): RoomView {
    const made = this.shelf.madeBy(input.requestId);
    if (made) return this.read(made, input.token, opening.account ?? null);

    this.rulesOf(input.game);
    const table = newTable(input, opening, this.now());
    this.shelf.add(table, input.requestId, this.endOf(table));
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
    // Everybody at the table sees the players' ids, also those of the computer's, who have no keys.
    const taken = [...found.keys.map((key) => key.playerId), ...found.players.map(({ id }) => id)];
    if (taken.includes(playerId)) throw noSeat();
    if (found.phase === 'closed') throw new Refusal('expired');

    const { guest } = origin;
    const inUse = (id: string) => this.whereabouts.isHere(found, id);
    const same = guest ? regained(found, { ...origin, guest, account }, identity, inUse) : null;
    this.heardOf(found, playerId);
    this.whereabouts.saw(found, playerId);
    if (same) return this.show(this.keep(found, same), playerId);

    const moment = this.moment();
    const replies = (found.gathering && this.options.guests?.(found.gathering)) || [];
    const arrival = arrivalOf(found, replies, identity, { ...origin, account });
    const { table, player, key } = arrival;
    if (table.phase === 'playing') {
      const chairs = this.isOver(table)
        ? []
        : takeableChairs(table, this.whereabouts.hostIsElsewhere(table));
      return this.show(this.keep(found, askedFor(arrival, chairs, seat, moment)), playerId);
    }
    const kept = table.reserved.find(({ guestId }) => guestId === key.guest);
    const reserved = table.reserved.filter((chair) => chair !== kept);
    const welcoming = this.whereabouts.withRoom({ ...madeWayFor(table, player, moment), reserved });
    const seated = withPerson(welcoming, player, kept?.seat ?? seat);
    return this.show(this.keep(found, { ...seated, keys: [...seated.keys, key] }), playerId);
  }

  /** Refuses a table that is gone, also for somebody who has no seat there. */
  gameAt(code: string): RoomGame {
    return this.open(code).game;
  }

  revisionOf(code: string): number {
    return this.open(code).revision;
  }

  read(code: string, token: string | null, account: number | null): RoomView {
    const { table, playerId } = this.visit(code, token, account, AHEAD_MS);
    this.whereabouts.saw(table, playerId);
    const next = visited(table, this.now());
    return this.show(next === table ? table : this.keep(table, next), playerId);
  }

  /** For somebody who is elsewhere: a game neither goes on for them nor waits for them. */
  glance(code: string, token: string, account: number | null): RoomView {
    const found = this.open(code);
    if (found.phase === 'lobby') {
      const { table, playerId } = this.visit(code, token, account);
      return this.show(table, playerId);
    }
    const table = this.stands(found) ? this.caughtUp(found, 0) : found;
    const { playerId } = keyFor(table, token, account, this.isOver(table));
    return this.show(table, playerId);
  }

  act(code: string, token: string | null, action: RoomAction, account: number | null): RoomView {
    const { table, playerId } = this.visit(code, token, account);
    const digest = createHash('sha256').update(JSON.stringify(action)).digest('base64url');
    const before = table.answered.find(({ id }) => id === action.requestId);
    if (before && before.digest !== digest) throw new Refusal('request_conflict');
    if (before) return this.show(table, playerId);

    const next = this.resumed(this.step(table, playerId, action));
    const answered = [...table.answered, { id: action.requestId, digest }].slice(-KEPT_ANSWERS);
    return this.show(this.keep(table, { ...next, answered }), playerId);
  }

  seatOf(code: string, account: number): RoomPlayer | null {
    return accountSeat(this.open(code), account);
  }

  claim(code: string, token: string, account: number): RoomView {
    const table = this.open(code);
    const { playerId } = keyFor(table, token, account);
    this.keep(table, claimed(table, playerId, account));
    return this.read(code, token, account);
  }

  recover(code: string, requestId: string, token: string, account: number): RoomView {
    const table = this.open(code);
    const next = recovered(table, requestId, tokenHash(token), account);
    if (next !== table) {
      // Whoever takes the seat to another phone wants to play there.
      const self = accountSeat(next, account);
      const game = this.rulesOf(table.game);
      this.keep(table, self ? returned(next, self.id, game, this.moment()) : next);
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

  /** Takes away the tables that ended a day ago: until then, phones hear that they have. */
  tidy(): void {
    this.shelf.tidy(this.now() - DAY);
  }

  /** The tables that were opened for a gathering, in that order. */
  forGathering(gathering: string): { table: Table; phase: RoomView['phase'] }[] {
    return this.shelf
      .ofGathering(gathering)
      .map((table) => ({ table, phase: this.phaseOf(table) }));
  }

  /** The evening has other hours: its tables go along. */
  waitFor(gathering: string, hours: Hours): void {
    this.changeAll(gathering, (table) => postponed(table, hours, this.now()));
  }

  callOff(gathering: string): void {
    this.changeAll(gathering, (table) => calledOff(table, this.now()));
  }

  /**
   * A guest may not come after all: whoever does may have the chair. Only one who surely does not
   * gets up from it, unless a game runs.
   */
  release(gathering: string, guest: string, getsUp: boolean): void {
    this.changeAll(gathering, (table) =>
      table.phase === 'lobby' ? withoutGuest(table, guest, getsUp) : table,
    );
  }

  private changeAll(gathering: string, change: (table: Table) => Table): void {
    for (const table of this.shelf.ofGathering(gathering)) {
      // Nothing brings back a game that has ended.
      const next = table.phase !== 'lobby' && this.hasEnded(table) ? table : change(table);
      if (next !== table) this.keep(table, next);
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

  parcelOf(code: string): Parcel {
    const table = this.open(code);
    // Another process could not look up what the gathering's other tables were asked.
    const asked = table.phase === 'lobby' ? this.askedBefore(table) : table.asked;
    const seats = table.keys.filter(({ gone }) => !gone).map(({ playerId }) => playerId);
    const playsElsewhere = (id: string) => this.whereabouts.playsElsewhere(table, id);
    return {
      table: { ...table, asked },
      seen: Object.fromEntries(this.shelf.find(code)!.seen),
      hostPlaysElsewhere: playsElsewhere(table.hostId),
      playElsewhere: Object.fromEntries(seats.map((id) => [id, playsElsewhere(id)])),
      rewards: Object.fromEntries(seats.map((id) => [id, this.rewardOf(table, id)])),
    };
  }

  /** Leaves the table to another process for so long, or until something is changed here. */
  lend(code: string, milliseconds: number): void {
    const table = this.open(code);
    this.shelf.find(code)!.lentUntil = this.now() + milliseconds;
    this.wake(table);
  }

  isLent(code: string): boolean {
    return typeof this.shelf.find(code)?.lentUntil === 'number';
  }

  /** Goes on with what another process has made of the table. */
  takeOver(code: string, news: Pick<Parcel, 'seen'> & Partial<Parcel>): void {
    const { seen, table } = news;
    const before = this.shelf.find(code)?.table ?? table;
    if (before === table && table) this.shelf.add(table, code, this.endOf(table));
    const kept = this.shelf.find(code)!;
    const { hostPlaysElsewhere = false } = news;
    kept.playElsewhere = news.playElsewhere ?? { [kept.table.hostId]: hostPlaysElsewhere };
    for (const [playerId, at] of Object.entries(seen)) {
      if (at <= (kept.seen.get(playerId) ?? 0)) continue;
      kept.seen.set(playerId, at);
      // Nobody looks in there from home.
      kept.shown.set(playerId, { at, isGame: (table ?? kept.table).phase !== 'lobby' });
    }
    if (table) this.put(before!, table);
  }

  /** Forgets a table that lies with another process. */
  letGo(code: string): void {
    this.timers.get(code)?.();
    this.timers.delete(code);
    this.shelf.remove(code);
  }

  private now(): number {
    return this.options.now();
  }

  /** Now, or later for what is only due then. */
  private moment(due = 0): Moment {
    return { now: Math.max(due, this.now()), random: this.options.random ?? fairRandom };
  }

  private step(table: Table, playerId: string, action: RoomAction): Table {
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
        return { ...closed(this.settled(table)), ended: true };
      case 'table-theme':
        needsHost();
        return { ...table, themeId: action.themeId ?? null };
      case 'seat-approve':
      case 'seat-decline': {
        needsHost();
        const status = action.type === 'seat-approve' ? 'approved' : 'declined';
        const next = decided(table, action.playerId, status);
        // Whoever may sit down is somebody to play for.
        return attended(next, table.absent, game, moment);
      }
    }
    if (table.phase === 'closed') throw new Refusal('game_over');
    if (table.phase === 'playing') return this.move(table, self, action);
    if (begins(action)) {
      needsHost();
      // Nobody plays at two tables.
      const isBusy =
        playerId !== table.hostId &&
        this.whereabouts.playsElsewhere(table, table.hostId) === 'still';
      const full = action.type === 'start' ? table : filled(table, moment);
      const ready = isBusy ? withoutHost(full, moment) : full;
      return started(ready, game, moment, this.askedBefore(table));
    }
    const changed = inLobby(table, self, action, moment);
    if (!changed) throw new Refusal('wrong_phase');
    return changed;
  }

  /** The last cards may still lie there: what came of them is known, and only not told yet. */
  private settled(table: Table): Table {
    const game = this.rulesOf(table.game);
    const due = table.phase === 'playing' && isCardGame(table.game) && game.due?.(table.state);
    if (!due || this.outcomeOf(table)) return table;
    const next = this.wentOn(table, due);
    return this.outcomeOf(next) ? next : table;
  }

  /** A table that nobody can use or be shown any more is over, and the others are not. */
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
    const alike = this.shelf
      .ofGathering(gathering)
      .filter((table) => table.game === game && table.locale === locale);
    return [...new Set([...told, ...alike.flatMap(({ asked }) => asked)])];
  }

  private move(table: Table, self: RoomPlayer, action: RoomAction): Table {
    const game = this.rulesOf(table.game);
    const moment = this.moment();
    try {
      const next = moved(table, game, self, action, moment);
      // Nobody is left who would look at the last cards.
      return action.type === 'leave' && this.stands(next) ? this.settled(next) : next;
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      const isOld = action.revision !== undefined && action.revision < table.revision;
      // Somebody who taps is there again, even if the computer was faster.
      const back = returned(table, self.id, game, moment);
      if (isOld && error.code === 'wrong_phase' && DONE_ANYWAY.includes(action.type)) return back;
      if (isPlayedFor(table, self.id)) this.keep(table, this.resumed(back));
      throw isOld && MISTIMED.includes(error.code) ? new Refusal('stale_revision') : error;
    }
  }

  private rulesOf(game: RoomGame): AnyGame {
    const rules = this.games[game];
    if (!rules) throw new Refusal('invalid');
    return rules;
  }

  private show(table: Table, playerId: string): RoomView {
    const view = atTime(this.viewFor(table, playerId), this.now());
    const shown = this.rests(table) ? atRest(view, table) : view;
    return { ...shown, ...this.rewardOf(table, playerId) };
  }

  private rewardOf(table: Table, playerId: string): Reward {
    return this.rewards.of(table, this.outcomeOf(table), playerId);
  }

  /** Made and checked once for each revision and seat, however often it is read. */
  private viewFor(table: Table, playerId: string): RoomView {
    const { views } = this.shelf.find(table.code)!;
    const known = views.get(playerId);
    if (known) return known;
    const game = this.rulesOf(table.game);
    const view = roomView.parse(viewOf(table, game, playerId, this.now()));
    views.set(playerId, view);
    return view;
  }

  private open(code: string): Table {
    const found = this.shelf.find(code);
    if (!found) throw new Refusal('not_found');
    if (this.hasEnded(found.table)) throw new Refusal('expired');
    return found.table;
  }

  /** The table as it is by now, and who asks for it: a new hand may have given the chair away. */
  private visit(code: string, token: string | null, account: number | null, ahead = 0) {
    const found = this.open(code);
    const asks = keyFor(found, token, account).playerId;
    this.heardOf(found, asks);
    // Whoever is back is back at once, also where the table is played elsewhere.
    const isBack = this.isLent(code) && found.absent.includes(asks);
    const table = this.caughtUp(isBack ? this.keep(found, found) : found, ahead);
    return { table, playerId: keyFor(table, token, account).playerId };
  }

  private heardOf(table: Table, playerId: string): void {
    const kept = this.shelf.find(table.code)!;
    const isMidTurn = kept.stoodStill && isInTurn(table, this.rulesOf(table.game), this.now());
    if (this.stands(table) && !isMidTurn) kept.stoodStill = true;
    kept.seen.set(playerId, this.now());
  }

  private endOf(table: Table): number {
    return table.expiresAt + (this.outcomeOf(table) ? 0 : graceOf(table));
  }

  private hasEnded(table: Table): boolean {
    return table.expiresAt <= this.now() && this.endOf(table) <= this.now();
  }

  /** Whether nobody plays there at the moment: then its clocks stand still. */
  private stands(table: Table): boolean {
    const kept = this.shelf.find(table.code)!;
    return standsStill(table, this.rulesOf(table.game), kept, this.now());
  }

  /** The same, with no result that is still to be told. */
  private rests(table: Table): boolean {
    return this.stands(table) && this.settled(table) === table;
  }

  private dueAt(table: Table): number | null {
    return this.rests(table) ? null : dueAt(table, this.rulesOf(table.game));
  }

  private presenceAt(table: Table): Presence {
    const { seen, since } = this.shelf.find(table.code)!;
    const playsElsewhere = (id: string) => this.whereabouts.playsElsewhere(table, id);
    return { seen, since, playsElsewhere };
  }

  private keep(before: Table, after: Table): Table {
    this.shelf.find(before.code)!.lentUntil = null;
    return this.put(before, { ...after, revision: before.revision + 1 });
  }

  private put(before: Table, table: Table): Table {
    this.shelf.save(table, this.endOf(table));
    const { seen } = this.shelf.find(table.code)!;
    for (const [waited, sits] of newlySeated(before, table)) {
      seen.set(sits, seen.get(waited) ?? this.now());
    }
    this.wake(table);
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
    // Only a colour-card table deals again after the end.
    const ends = table.game !== 'color-cards' && this.outcomeOf(table) !== null;
    return ends || table.phase === 'closed';
  }

  /** Goes on with a table that an earlier service has left. */
  private resume(code: string): void {
    try {
      const { table } = this.shelf.find(code)!;
      if (this.isReadable(table)) {
        // An older service would have taken it away after a day.
        if (table.phase === 'playing' && !table.openedAt) this.shelf.save(table, this.endOf(table));
        this.wake(table);
      } else this.keep(table, closed(table));
    } catch (error) {
      // Not even its players can be told from it.
      logFault('a kept table', error);
      this.shelf.remove(code);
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

  /** Does what has been due until now, and a little beyond. */
  private caughtUp(table: Table, ahead: number): Table {
    if (this.isLent(table.code)) return table;
    const awake = this.resumed(table);
    let current = awake === table ? table : this.keep(table, awake);
    if (!this.stands(current)) current = this.attended(current);
    for (;;) {
      const due = this.dueAt(current);
      // A person keeps the time that is left.
      const early = due === current.botAt?.at ? ahead : 0;
      if (due === null || due > this.now() + early) return current;
      current = this.keep(current, this.wentOn(current, due));
    }
  }

  /** The table once somebody plays there again: nobody has missed anything while it stood still. */
  private resumed(table: Table): Table {
    const kept = this.shelf.find(table.code)!;
    if (!kept.stoodStill || this.stands(table)) return table;
    const wasAway = kept.stoodStill === true;
    kept.stoodStill = false;
    if (table.phase === 'playing') {
      Object.assign(kept, heldOn(table, kept, this.now()));
      const next = resumed(table, this.rulesOf(table.game), this.moment(), wasAway);
      if (next !== table) return next;
    }
    this.wake(table);
    return table;
  }

  /** Notes who has gone, and who is back. */
  private attended(table: Table): Table {
    const absent = absentees(table, this.presenceAt(table), this.now());
    if (String(absent) === String(table.absent)) return table;
    return this.keep(table, attended(table, absent, this.rulesOf(table.game), this.moment()));
  }

  private wentOn(table: Table, due: number): Table {
    try {
      return wentOn(table, this.rulesOf(table.game), this.moment(due));
    } catch (error) {
      // It would fail again for ever, and its players would wait.
      logFault(`table of ${table.game}`, error);
      return closed(table);
    }
  }

  /** Sees to what happens at the table without anybody's doing. */
  private wake(table: Table): void {
    const { code } = table;
    this.timers.get(code)?.();
    this.timers.delete(code);
    const kept = this.shelf.find(code)!;
    if (kept.lentUntil !== null) {
      const takeBack = () => {
        Object.assign(kept, { lentUntil: null, stoodStill: 'for the service' });
        this.resume(code);
      };
      this.timers.set(code, later(takeBack, kept.lentUntil - this.now()));
      return;
    }
    const stands = this.stands(table);
    kept.stoodStill ||= stands;
    const due = [
      this.dueAt(table),
      stands ? null : nextAbsence(table, this.presenceAt(table), this.now()),
    ].filter((time) => time !== null);
    if (due.length === 0) return;
    const run = () => {
      const current = this.shelf.find(code)?.table;
      // The table may have gone meanwhile.
      if (!current || this.hasEnded(current)) return;
      if (this.caughtUp(current, 0) === current) this.wake(current);
    };
    this.timers.set(code, later(run, Math.max(0, Math.min(...due) - this.now())));
  }
}

const closed = (table: Table): Table => ({
  ...noteWhoPlayed(table),
  phase: 'closed',
  botAt: null,
  deadline: null,
});
