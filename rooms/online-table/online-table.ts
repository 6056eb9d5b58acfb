import { Stay } from '@/account/stay';
import type { RoomActionType } from '@/contracts/table/action';
import { isCardGame } from '@/contracts/table/games';
import type { RoomView } from '@/contracts/table/view';
import { Observable } from '@/platform/observable';
import { DurableRequests } from '@/rooms/durable/durable-requests';
import type { RealtimeStatus } from '@/rooms/live/room-realtime-client';
import { Timers } from '@/rooms/live/timers';
import { wasDeclined } from '@/rooms/lobby/late';
import { departureOf, isFinal } from '@/rooms/requests/room-error';
import { TableRequests } from '@/rooms/requests/table-requests';

import type { CreateOptions } from './parts/new-session';
import { onlySolo, type TableOpening } from './parts/opening';
import type { ActionFields } from './parts/played-table';
import type { OnlineTablePorts } from './parts/ports';
import type { Goal } from './parts/seat-keeper';
import { soloSetupStep } from './parts/solo';
import {
  firstState,
  isNameKnown,
  type OnlineTableState,
  type TableDraft,
  UNREAD,
} from './parts/table-state';
import { likelyTable } from './search/seat-candidates';
import { createTableParts, type TableParts } from './table-parts';

/** How long the notice stays that a link was copied. */
const TOLD_MS = 6000;

/**
 * An online table as its screen uses it: holds the state to show, and carries out the player's
 * actions one at a time.
 */
export class OnlineTable extends Observable<OnlineTableState> {
  private readonly stay = new Stay();
  private readonly requests: TableRequests;
  private readonly parts: TableParts;
  private readonly timers = new Timers();
  /** Whether `leave` is waiting for the service's answer. */
  private leaving = false;
  /** The player's last action; settled once its outcome is in the state. */
  private step: Promise<unknown> = Promise.resolve();

  constructor(
    private opening: TableOpening,
    ports: OnlineTablePorts,
  ) {
    super(firstState(opening, likelyTable(opening, ports.tables()) !== undefined));
    this.requests = ports.rooms
      ? new DurableRequests(ports.rooms, ports, {
          session: () => this.snapshot().session,
          apply: (view) => this.takeIn(view),
          interrupted: () => this.change({ notice: 'offline' }),
          lost: () => this.change({ room: null, notice: 'offline', seatStatus: 'away' }),
        })
      : new TableRequests(ports);

    const state = {
      snapshot: this.snapshot,
      change: (changes: Partial<OnlineTableState>) => this.change(changes),
    };
    const { stay, requests } = this;
    this.parts = createTableParts(state, { ports, stay, requests, opening: () => this.opening });
  }

  get isNameKnown(): boolean {
    return isNameKnown(this.snapshot(), this.opening);
  }

  /** Starts anew for the user who is signed in now: looks for their seat, and reads its table. */
  findSeat(): Promise<void> {
    this.close();
    this.stay.renew();
    this.parts.account.reset();
    const seatStatus = this.parts.finder.statusUntilRead();
    // Only changes a name that the player has not typed: they may just have left the app to look up
    // the table's code.
    this.parts.form.suggestAgain();
    this.change({ ...UNREAD, seatStatus });
    return this.search();
  }

  /**
   * Looks for the seat again after a failure: a phone often wakes up before it has a connection.
   */
  retrySearch(): void {
    const { seatStatus, busy } = this.snapshot();
    const isResting = !busy && !this.parts.finder.pendingSearch && !this.parts.table.isInBackground;
    if (seatStatus !== 'known' && isResting) void this.search();
  }

  private async search(): Promise<void> {
    if ((await this.parts.finder.search()) === 'finished') this.resend();
  }

  /** Ends all work, so that the state no longer changes. The seat stays saved on the device. */
  close(): void {
    this.timers.clear();
    this.requests.disconnect();
    this.stay.end();
    this.parts.account.close();
  }

  setVisible(visible: boolean): void {
    if (visible !== this.parts.table.isInBackground) return;
    this.parts.table.setInBackground(!visible);
    if (visible) return void this.findSeat();
    // The service would count a player with an open connection as present at the table.
    this.requests.disconnect();
    this.change({ room: null, seatStatus: this.parts.finder.statusUntilRead() });
  }

  /** Takes over a new language or profile. */
  follow(opening: TableOpening): void {
    const before = this.opening;
    this.opening = opening;
    this.parts.form.follow(before);
  }

  editForm(changes: Partial<TableDraft>): void {
    this.parts.form.editForm(changes);
    if (changes.code === undefined) return;
    // Neither the seat nor the chairs that were found for another code belong to this one.
    this.parts.account.offerNothing();
    this.change({ chairs: [] });
  }

  readonly create = (options: CreateOptions = {}) =>
    this.run(async () => {
      const { form, seatStatus } = this.snapshot();
      // While the phone is still looking for the player's seats, they may have a game to go on
      // with.
      if (this.opening.initialCode || seatStatus !== 'known') return;
      if (options.solo && isCardGame(form.game)) this.change({ soloStarted: true });
      await this.parts.chair.openNew(options);
    });

  readonly join = () => this.run(() => this.parts.chair.join());

  readonly sit = () => this.run(() => this.parts.chair.takePrepared());

  readonly askForChair = (seat: number) => this.run(() => this.parts.chair.askForChair(seat));

  /** Takes the player back to their table, or looks for it again if it could not be read before. */
  readonly restore = (): Promise<unknown> => {
    const { seatStatus, wayBack } = this.snapshot();
    if (seatStatus !== 'known') return this.goTo(this.parts.finder.lastGoal);
    if (wayBack) return this.goTo({ code: wayBack });
    return this.run(async () => {
      const { session } = this.snapshot();
      if (session) await this.parts.chair.resume(session);
    });
  };

  /**
   * Searches for a table. Repeated taps share one search: if each started it anew, it would never
   * end on a slow connection.
   */
  private goTo(goal: Goal): Promise<unknown> {
    const { pendingSearch } = this.parts.finder;
    if (pendingSearch && goal.code === this.parts.keeper.goal.code) return pendingSearch;
    this.parts.keeper.setGoal(goal);
    return this.findSeat();
  }

  readonly act = (type: RoomActionType, fields: ActionFields = {}) =>
    this.run(async () => {
      // `start` and `bot-fill` begin the game: both wait while the seat is being bound to the
      // account.
      if (type === 'start' || type === 'bot-fill') await this.parts.account.waitUntilBound();
      await this.parts.table.send(type, fields);
    });

  /** Gives the chair back before the game begins. */
  readonly leave = () =>
    this.run(async () => {
      this.leaving = true;
      try {
        // If an earlier action was still unanswered, `send` has only repeated that.
        if ((await this.parts.table.send('leave')) !== 'leave') return;
      } catch (error) {
        if (!departureOf(error)) throw error;
      } finally {
        this.leaving = false;
      }
      // The player sees at once that they have left, not only when the device has saved it.
      const givenUp = this.parts.ending.giveUp();
      this.change({ room: null, notice: 'left' });
      await givenUp;
    });

  /**
   * Repeats the action that has not been answered. If there is none, or no table is on screen,
   * returns to the table.
   */
  readonly retry = () => {
    const { room, session } = this.snapshot();
    if (!session?.pending || !room) return this.restore();
    const { type } = session.pending;
    // A player who leaves keeps the chair only at a card table whose game has begun.
    const keepsChair = isCardGame(room.game) && room.phase !== 'lobby';
    return type === 'leave' && !keepsChair ? this.leave() : this.act(type);
  };

  /** Gives up the seat on this phone, without telling the service. */
  readonly forget = () =>
    this.run(async () => {
      const { room } = this.snapshot();
      await this.parts.ending.giveUp();
      // The table's link then leads to a new request, not to the one that the host has declined.
      if (room && wasDeclined(room)) await this.parts.keeper.forgetAt(room.code);
      this.change({ room: null });
    });

  /**
   * Gives up the seat at this table. On a screen for solo tables, the next card game then starts at
   * once; otherwise the form appears.
   */
  readonly playAgain = async (): Promise<void> => {
    const solo = onlySolo(this.opening) && isCardGame(this.snapshot().form.game);
    if ((await this.forget()) && solo) await this.create({ solo });
  };

  readonly claimLegacy = () =>
    this.run(async () => {
      const { legacySeat } = this.snapshot();
      if (!legacySeat) return;
      await this.parts.account.bind(legacySeat).catch((error: unknown) => {
        // Another try would fail as well, so the player gets the form for a new seat.
        if (isFinal(error)) this.declineLegacy();
        throw error;
      });
    });

  readonly recover = () => this.run(() => this.parts.account.takeOver());

  /** Stops offering the seat from before the sign-in: the player says that it is not theirs. */
  declineLegacy(): void {
    this.change({ legacySeat: null });
  }

  /** Stops telling that the seat could not be saved to the account: the player has read it. */
  hideClaimFailure(): void {
    this.change({ autoClaimFailed: false });
  }

  tellCopied(): void {
    this.change({ notice: 'copied' });
    this.timers.clear();
    this.timers.after(TOLD_MS, () => {
      if (this.snapshot().notice === 'copied') this.change({ notice: null });
    });
  }

  tellProblem(error: unknown): void {
    this.change({ problem: { error, session: this.snapshot().session } });
  }

  keepResult(): Promise<void> {
    return this.parts.table.keepResult();
  }

  /** Reads the table, shows it, and returns its revision. */
  async refresh(signal?: AbortSignal): Promise<number> {
    const { busy, session, room: before } = this.snapshot();
    if (busy && session?.pending && !this.leaving) {
      // The service announces an action to all phones, even to the one that sent it, before it
      // answers that phone. The answer shows the same table, or ends the player's stay there, so
      // this waits for it instead of reading the table twice.
      await this.step;
      const { room } = this.snapshot();
      if (room !== before) return (room ?? before)!.revision;
    }
    const room = await this.parts.table.read(signal);
    if (!signal?.aborted) this.takeIn(room);
    return room.revision;
  }

  /** Must be called whenever the player touches the phone or types. */
  readonly noteTouch = (): void => {
    // A player who has come back counts as present again once the table is read.
    if (this.parts.table.noteTouch()) void this.refresh().catch(() => undefined);
  };

  ticket(signal: AbortSignal): Promise<unknown> {
    return this.parts.table.ticket(signal);
  }

  /**
   * Shows that the phone is offline, until a table arrives: an attempt to connect does not mean that
   * it succeeds. "terminal" means that the player's stay at the table has ended.
   */
  readonly onLiveStatus = (status: RealtimeStatus, error?: unknown): void => {
    if (this.leaving) return;
    if (status === 'offline') this.change({ notice: 'offline' });
    if (status !== 'terminal') return;
    this.change({ notice: null });
    void this.parts.ending.showFailure(error);
  };

  /** Binds the seat to the account, if that is due. */
  claimSeat(): void {
    if (!this.snapshot().busy) this.parts.account.bindSoon();
  }

  /** Whether the seat is still to be bound to the account; false after a failed attempt. */
  claimPending(): boolean {
    return this.parts.account.needsBinding;
  }

  /**
   * Shows a table that came without an action of the player. As the service can be reached,
   * requests that waited for a connection are sent as well.
   */
  private takeIn(room: RoomView): void {
    this.parts.table.show(room);
    this.resend();
    this.parts.account.onConnectionBack();
    this.claimSeat();
  }

  /**
   * Repeats an unanswered action once the table can be read: until it is answered, no other action
   * can be sent.
   */
  private resend(): void {
    const { room, session, busy } = this.snapshot();
    if (!room || !session?.pending || busy) return;
    // `SoloSetup` repeats its own actions.
    if (!soloSetupStep(room, session)) void this.retry();
  }

  /** Carries out an action, unless another is still under way. Resolves to whether it succeeded. */
  private run(step: () => Promise<void>): Promise<boolean> {
    if (this.snapshot().busy) return Promise.resolve(false);
    const outcome = this.carryOut(step);
    this.step = outcome;
    return outcome;
  }

  private async carryOut(step: () => Promise<void>): Promise<boolean> {
    const { signal } = this.stay.guard();
    if (signal.aborted) return false;
    this.change({ busy: true, problem: null });
    try {
      await step();
      return !signal.aborted;
    } catch (error) {
      if (!signal.aborted) await this.parts.ending.showFailure(error);
      return false;
    } finally {
      if (!signal.aborted) this.change({ busy: false });
    }
  }
}
