import { createHash } from 'node:crypto';

import type { RoomAction } from '@/contracts/table/action';
import type { CreateRoomInput } from '@/contracts/table/create';
import type { RoomGame } from '@/contracts/table/games';
import type { RoomIdentity, RoomPlayer } from '@/contracts/table/identity';
import type { RoomView } from '@/contracts/table/view';
import type { Records } from '@/service/database';
import type { StoredGuest } from '@/service/gatherings/guests';
import type { Hours } from '@/service/gatherings/tables-port';
import { ignoreFullDisk, logFault } from '@/service/log';
import { Refusal } from '@/service/refusal';
import { tokenHash } from '@/service/secrets';

import { type Arrival, arrivalOf, type Origin } from './arrivals';
import { AHEAD_MS, renameTwinBots } from './bots';
import { answerRequest, requestChair, takeableChairs } from './late';
import { cancelEvening, changeHours, DAY, extendLife } from './lifetime';
import {
  applyLobbyAction,
  fillChairs,
  handOverSeat,
  isStart,
  newTable,
  type Opening,
  releaseChair,
  replaceHostByComputer,
  seatPerson,
} from './lobby';
import { applyMove, bringBack, questionsSoFar, setAbsent, showResult, startGame } from './play';
import { Reports } from './reports';
import { type Games, type RunningOptions, RunningTables } from './running-tables';
import {
  accountSeat,
  claimSeat,
  keyFor,
  noSeatRefusal,
  phoneHash,
  recoverSeat,
  regainSeat,
} from './seats';
import { closeTable, hostOf, isPlayedFor, type Table, wasDeclined } from './table';
import { TableRepository } from './table-repository';
import type { Whereabouts } from './whereabouts';

const KEPT_ANSWERS = 30;

/**
 * Forgets the oldest answer if there are too many, but not the last one to a player: if it was lost,
 * their phone asks for it again, maybe much later.
 */
function keepAnswers(answered: Table['answered']): Table['answered'] {
  if (answered.length <= KEPT_ANSWERS) return answered;
  const oldest = answered.findIndex(({ player }, place) =>
    answered.slice(place + 1).some((later) => later.player === player),
  );
  return answered.toSpliced(Math.max(0, oldest), 1);
}

/**
 * How many tables may wait for players at one evening. A host can open some each day, weeks ahead,
 * and all phones would have to wait for seconds while an evening with thousands of them is moved.
 */
const MOST_WAITING = 400;

/** Refusals that become "stale_revision" if the phone acted on an old view of the table. */
const MISTIMED: Refusal['code'][] = ['wrong_phase', 'not_your_turn', 'invalid_choice'];

/**
 * Actions that another player or the clock may already have done. A phone that comes second gets
 * the new view, not a refusal.
 */
const HARMLESS_WHEN_LATE = [
  'tarneeb-next',
  'color-next',
  'party-claim',
  'party-timeout',
  'team-claim',
  'team-correct',
  'hide',
];

type Options = RunningOptions & {
  /** Returns the gathering's host, then the guests in the order of their first replies. */
  guests?: (gathering: string) => readonly StoredGuest[];
};

/** What is known of a joining player, besides their name. `seat` is the chair that they ask for. */
type Newcomer = Partial<Origin> & { seat?: number };

/** Does what players and gatherings ask for at online tables. */
export class Tables {
  readonly running: RunningTables;
  private readonly reports: Reports;
  private readonly repository: TableRepository;

  constructor(
    store: Records,
    games: Games,
    private readonly options: Options,
  ) {
    this.reports = new Reports(store);
    this.repository = new TableRepository(store, options.now);
    this.running = new RunningTables(this.repository, games, options);
  }

  /** Creates a table. A repeated request gets the table that it created the first time. */
  create(input: CreateRoomInput, opening: Opening = {}): RoomView {
    const made = this.repository.madeBy(input.requestId);
    if (made) return this.read(made, input.token, opening.account ?? null);

    this.running.rulesOf(input.game);
    const others = opening.gathering ? this.repository.ofGathering(opening.gathering) : [];
    const waiting = others.filter((table) => table.phase === 'lobby');
    if (waiting.length >= MOST_WAITING) throw new Refusal('limit');
    const table = newTable(input, opening, this.options.now());
    this.running.add(table, input.requestId);
    this.repository.markShown(table, table.hostId);
    return this.running.show(table, table.hostId);
  }

  /**
   * Gives somebody a seat at a table. A repeated request, and a guest who comes back on another phone,
   * get the seat that they already have.
   */
  join(code: string, identity: RoomIdentity, newcomer: Newcomer = {}): RoomView {
    const { account = null, seat, ...origin } = newcomer;
    const found = this.running.tableAt(code);
    const { playerId, token } = identity;
    const hash = tokenHash(token);
    if (found.keys.some((key) => key.hash === hash)) {
      if (seat !== undefined && wasDeclined(found, playerId)) throw new Refusal('seat_declined');
      return this.read(code, token, account);
    }
    // Refuses ids that are in use. Those of computer players have no keys, but all players can see
    // them and could try to join with one.
    const taken = [...found.keys.map((key) => key.playerId), ...found.players.map(({ id }) => id)];
    if (taken.includes(playerId)) throw noSeatRefusal();
    if (found.phase === 'closed') throw new Refusal('expired');

    const { guest } = origin;
    const inUse = (id: string) => this.repository.isShownTo(found, id);
    const same = guest ? regainSeat(found, { ...origin, guest, account }, identity, inUse) : null;
    this.running.markSeen(found, playerId);
    this.repository.markShown(found, playerId);
    const next = same ?? this.welcome(found, identity, newcomer);
    return this.running.show(this.running.commit(found, next), playerId);
  }

  private welcome(
    found: Table,
    identity: RoomIdentity,
    { account = null, seat, ...origin }: Newcomer,
  ): Table {
    const whereabouts = this.running.findGuests(found.gathering);
    const replies = (found.gathering && this.options.guests?.(found.gathering)) || [];
    const arrival = arrivalOf(found, replies, identity, { ...origin, account });
    return arrival.table.phase === 'playing'
      ? this.askForChair(arrival, whereabouts, seat)
      : this.sitDown(arrival, whereabouts, seat);
  }

  /** In a running game, somebody who comes late asks the others for a chair. */
  private askForChair(arrival: Arrival, whereabouts: Whereabouts, seat?: number): Table {
    const { table } = arrival;
    const game = this.running.rulesOf(table.game);
    const noDealFollows = this.running.isOver(table) || game.isLastDeal?.(table.state);
    const isInVain = noDealFollows || this.running.isAbandoned(table);
    const chairs = isInVain ? [] : takeableChairs(table, whereabouts.hostIsElsewhere(table));
    return requestChair(arrival, chairs, seat, this.running.moment());
  }

  private sitDown({ table, player, key }: Arrival, whereabouts: Whereabouts, seat?: number): Table {
    const ownChair = table.reserved.find(({ guestId }) => guestId === key.guest);
    const reserved = table.reserved.filter((chair) => chair !== ownChair);
    const welcoming = whereabouts.freeChair({
      ...renameTwinBots(table, player, this.running.moment()),
      reserved,
    });
    const seated = seatPerson(welcoming, player, ownChair?.seat ?? seat);
    return { ...seated, keys: [...seated.keys, key] };
  }

  /** Also works for people without a seat. Refuses a table that does not exist or has expired. */
  gameAt(code: string): RoomGame {
    return this.running.tableAt(code).game;
  }

  /** Reads the table for a phone that shows it, and has not been touched for so long. */
  read(code: string, token: string | null, account: number | null, untouchedMs = 0): RoomView {
    const { table, playerId } = this.visit(code, token, account, { ahead: AHEAD_MS, untouchedMs });
    this.repository.markShown(table, playerId);
    const next = extendLife(table, this.options.now());
    const shown =
      next === table ? table : this.tryChange(code, () => this.running.commit(table, next));
    return this.running.show(shown, playerId);
  }

  /**
   * Reads the table for a phone that does not show it. In a running game, this does not make the
   * player count as present.
   */
  glance(code: string, token: string | null, account: number | null): RoomView {
    const found = this.running.tableAt(code);
    if (found.phase === 'lobby') {
      const { table, playerId } = this.visit(code, token, account);
      return this.running.show(table, playerId);
    }
    const isPaused = this.running.isPaused(found);
    const table = isPaused ? this.tryChange(code, () => this.running.catchUp(found, 0)) : found;
    const { playerId } = keyFor(table, token, account, this.running.isOver(table));
    return this.running.show(table, playerId);
  }

  act(code: string, token: string | null, action: RoomAction, account: number | null): RoomView {
    const { table, playerId } = this.visit(code, token, account);
    const digest = createHash('sha256').update(JSON.stringify(action)).digest('base64url');
    const before = table.answered.find(({ id }) => id === action.requestId);
    if (before && before.digest !== digest) throw new Refusal('request_conflict');
    if (before) return this.running.show(table, playerId);

    const next = this.running.endBreak(this.applyAction(table, playerId, action));
    const answered = keepAnswers([
      ...table.answered,
      { id: action.requestId, digest, player: playerId },
    ]);
    return this.running.show(this.running.commit(table, { ...next, answered }), playerId);
  }

  seatOf(code: string, account: number): RoomPlayer | null {
    return accountSeat(this.running.tableAt(code), account);
  }

  claim(code: string, token: string, account: number): RoomView {
    const table = this.running.tableAt(code);
    const { playerId } = keyFor(table, token, account);
    this.running.commit(table, claimSeat(table, playerId, account));
    return this.read(code, token, account);
  }

  recover(code: string, requestId: string, token: string, account: number): RoomView {
    const table = this.running.tableAt(code);
    const next = recoverSeat(table, requestId, tokenHash(token), account);
    if (next !== table) {
      // A player who moves the seat to another phone wants to play there, so the computer no longer
      // plays for them.
      const self = accountSeat(next, account);
      const game = this.running.rulesOf(table.game);
      this.running.commit(
        table,
        self ? bringBack(next, self.id, game, this.running.moment()) : next,
      );
    }
    return this.read(code, token, account);
  }

  report(code: string, token: string | null, seat: number, account: number | null) {
    const table = this.running.tableAt(code);
    keyFor(table, token, account);
    return this.reports.add(table, seat, this.options.now());
  }

  /** The account behind a seat, if it has been claimed. */
  accountAt(code: string, token: string): number | null {
    const { keys } = this.running.tableAt(code);
    const hash = tokenHash(token);
    return keys.find((key) => key.hash === hash && !key.gone)?.account ?? null;
  }

  /** Forgets which questions the phone was asked. */
  forgetPhone(device: string | null): void {
    const phone = phoneHash(device);
    if (phone) this.repository.questions.forget(phone);
  }

  /**
   * Deletes the tables that ended more than a day ago. Until then, phones are told that they have
   * ended.
   */
  deleteExpired(): void {
    this.repository.deleteEnded(this.options.now() - DAY);
  }

  /** Returns the gathering's tables, in the order in which they were opened. */
  forGathering(gathering: string): { table: Table; phase: RoomView['phase'] }[] {
    return this.repository
      .ofGathering(gathering)
      .map((table) => ({ table, phase: this.phaseOf(table) }));
  }

  /** Moves the gathering's tables to its new hours. */
  reschedule(gathering: string, hours: Hours): void {
    this.changeAll(gathering, (table) => changeHours(table, hours, this.options.now()));
  }

  detach(gathering: string): void {
    this.changeAll(gathering, (table) => cancelEvening(table, this.options.now()));
  }

  /**
   * Frees the chairs that are reserved for a guest who may not come. With `getsUp`, the guest also
   * loses the seats that they have taken, except as the host. Games that have begun don't change.
   */
  releaseChairs(gathering: string, guest: string, getsUp: boolean): void {
    this.changeAll(gathering, (table) =>
      table.phase === 'lobby' ? releaseChair(table, guest, getsUp) : table,
    );
  }

  /** Gives the seats and reserved chairs of one guest to another, because both are one person. */
  replaceGuest(gathering: string, guest: string, by: string): void {
    this.changeAll(gathering, (table) => handOverSeat(table, guest, by));
  }

  private changeAll(gathering: string, change: (table: Table) => Table): void {
    for (const table of this.repository.ofGathering(gathering)) {
      // A game that has ended must not come back, even if its evening is moved.
      const next =
        table.phase !== 'lobby' && this.running.hasExpired(table) ? table : change(table);
      if (next !== table) this.running.commit(table, next);
    }
  }

  private applyAction(table: Table, playerId: string, action: RoomAction): Table {
    const self = table.players.find(({ id }) => id === playerId);
    if (!self) throw new Refusal('wrong_phase');
    const host = playerId === hostOf(table);
    const needsHost = () => {
      if (!host) throw new Refusal('host_only');
    };
    const moment = this.running.moment();
    const game = this.running.rulesOf(table.game);

    switch (action.type) {
      case 'close': {
        needsHost();
        const last = this.running.playLastCards(showResult(table, game, moment));
        // If no other game can follow, there is nothing to close, and all players see the result.
        if (this.running.isOver(last)) return last;
        return { ...closeTable(last), asked: questionsSoFar(last, game), ended: true };
      }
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
        this.running.whoPlaysElsewhere(table)[table.hostId] === 'still';
      const full = fillChairs(table, action, moment);
      const ready = isBusy ? replaceHostByComputer(full, moment) : full;
      return startGame(ready, game, moment, this.repository.askedBefore(table));
    }
    const changed = applyLobbyAction(table, self, action, moment);
    if (!changed) throw new Refusal('wrong_phase');
    return changed;
  }

  /**
   * Returns the phase for the gathering's list of tables. A table that can no longer be shown
   * counts as closed, so that it does not keep the others from being listed.
   */
  private phaseOf(table: Table): RoomView['phase'] {
    try {
      if (this.running.hasExpired(table)) return 'closed';
      // The host may never show the result of a game whose last round is scored.
      if (table.phase === 'playing' && this.running.isOver(table)) return 'finished';
      return this.running.viewFor(table, table.hostId).phase;
    } catch (error) {
      logFault(`table of ${table.game}`, error);
      return 'closed';
    }
  }

  private tryMove(table: Table, self: RoomPlayer, action: RoomAction): Table {
    const game = this.running.rulesOf(table.game);
    const moment = this.running.moment();
    try {
      return applyMove(table, game, self, action, moment);
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      const isOld = action.revision !== undefined && action.revision < table.revision;
      const isMistimed = isOld && MISTIMED.includes(error.code);
      // A player who taps is there again, even if the computer was faster with the move.
      const back = bringBack(table, self.id, game, moment);
      if (isMistimed && HARMLESS_WHEN_LATE.includes(action.type)) return back;
      if (isPlayedFor(table, self.id)) this.running.commit(table, this.running.endBreak(back));
      throw isMistimed ? new Refusal('stale_revision') : error;
    }
  }

  /**
   * Brings the table up to date and returns it with the player who asks. Their key is checked again
   * after that, because a new deal may have given their chair to a latecomer.
   */
  private visit(
    code: string,
    token: string | null,
    account: number | null,
    { ahead = 0, untouchedMs = 0 } = {},
  ) {
    const found = this.running.tableAt(code);
    const asks = keyFor(found, token, account).playerId;
    this.running.markSeen(found, asks, untouchedMs);
    // Takes the table back from the rooms service that runs it, or the player who has returned
    // would stay absent for a while.
    const isBack = this.running.isLent(code) && found.absent.includes(asks);
    // A phone that has not seen the latest move yet gets that first, not already the next one.
    const early = this.repository.get(code).views.has(asks) ? ahead : 0;
    const table = this.tryChange(code, () =>
      this.running.catchUp(isBack ? this.running.commit(found, found) : found, early),
    );
    return { table, playerId: keyFor(table, token, account).playerId };
  }

  /**
   * Changes a table that a phone reads. On a full disk, the phone gets the table as it was last
   * stored.
   */
  private tryChange(code: string, change: () => Table): Table {
    try {
      return change();
    } catch (error) {
      ignoreFullDisk(error);
      return this.repository.get(code).table;
    }
  }
}
