import { Stay } from '@/account/stay';
import type { RoomActionType } from '@/contracts/table/action';
import { isCardGame } from '@/contracts/table/games';
import type { RoomView } from '@/contracts/table/view';
import { Observable } from '@/platform/observable';
import { DurableRequests } from '@/rooms/durable/durable-requests';
import type { RealtimeStatus } from '@/rooms/live/room-realtime-client';
import { Timers } from '@/rooms/live/timers';
import { departureOf } from '@/rooms/requests/room-error';

import type { CreateOptions } from './new-session';
import { onlySolo, type TableOpening } from './opening';
import { likelyTable } from './places';
import type { ActionFields } from './played-table';
import type { OnlineTablePorts } from './ports';
import type { Goal } from './seat-keeper';
import { soloSetupStep } from './solo';
import { type TableParts, tableParts } from './table-parts';
import { TableRequests } from './table-requests';
import { firstState, type OnlineTableState, type TableForm, UNREAD } from './table-state';

/** Long enough to be read. */
const TOLD_MS = 6000;

/** The player at one online table: every step that a screen can take for them, one at a time. */
export class OnlineTable extends Observable<OnlineTableState> {
  private readonly stay = new Stay();
  private readonly requests: TableRequests;
  private readonly parts: TableParts;
  private readonly timers = new Timers();
  /** The player is giving the chair back. */
  private leaving = false;
  /** The last step; over once its outcome shows. */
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
          lost: () => this.change({ room: null, notice: 'offline', seatStatus: 'away' }),
        })
      : new TableRequests(ports);

    const state = {
      snapshot: this.snapshot,
      change: (changes: Partial<OnlineTableState>) => this.change(changes),
    };
    const { stay, requests } = this;
    this.parts = tableParts(state, { ports, stay, requests, opening: () => this.opening });
  }

  /** Begins anew with whoever is signed in now: looks for their seat, and reads its table. */
  restart(): Promise<void> {
    this.close();
    this.stay.renew();
    this.parts.account.reset();
    const seatStatus = this.parts.finder.statusOnLeaving();
    // A name that was typed survives a look at the message with the table's code.
    this.parts.form.suggest();
    this.change({ ...UNREAD, seatStatus });
    return this.look();
  }

  /** Goes on where the line failed: a phone often wakes before its line does. */
  retryLook(): void {
    const { seatStatus, busy } = this.snapshot();
    const isResting = !busy && !this.parts.finder.pendingLook && !this.parts.table.isInBackground;
    if (seatStatus !== 'known' && isResting) void this.look();
  }

  private async look(): Promise<void> {
    if (await this.parts.finder.look()) this.resend();
  }

  /** Nothing changes afterwards; the seat stays kept. */
  close(): void {
    this.timers.clear();
    this.requests.disconnect();
    this.stay.end();
    this.parts.account.close();
  }

  setVisible(visible: boolean): void {
    if (visible !== this.parts.table.isInBackground) return;
    this.parts.table.setInBackground(!visible);
    if (visible) return void this.restart();
    // Whoever keeps a line open counts as being there.
    this.requests.disconnect();
    this.change({ room: null, seatStatus: this.parts.finder.statusOnLeaving() });
  }

  /** The language or the profile has changed. */
  follow(opening: TableOpening): void {
    const before = this.opening;
    this.opening = opening;
    this.parts.form.follow(before);
  }

  editForm(changes: Partial<TableForm>): void {
    this.parts.form.editForm(changes);
    // What was found for another code says nothing about this one.
    if (changes.code !== undefined) this.parts.account.offerNothing();
  }

  readonly create = (options: CreateOptions = {}) =>
    this.run(async () => {
      const { form, seatStatus } = this.snapshot();
      // Before the look at the device and the service is over, a game may be waiting there.
      if (this.opening.initialCode || seatStatus !== 'known') return;
      if (options.solo && isCardGame(form.game)) this.change({ soloStarted: true });
      await this.parts.chair.openNew(options);
    });

  readonly join = () => this.run(() => this.parts.chair.join());

  readonly sit = () => this.run(() => this.parts.chair.takePrepared());

  readonly askForChair = (seat: number) => this.run(() => this.parts.chair.askForChair(seat));

  /** Goes on with the seat that is kept on the device. */
  readonly restore = (): Promise<unknown> => {
    const { seatStatus, wayBack } = this.snapshot();
    if (seatStatus !== 'known') return this.goTo(this.parts.finder.lastGoal);
    if (wayBack) return this.goTo({ code: wayBack });
    return this.run(async () => {
      const { session } = this.snapshot();
      if (session) await this.parts.chair.resume(session);
    });
  };

  /** Whoever taps again and again would otherwise begin the look anew each time. */
  private goTo(goal: Goal): Promise<unknown> {
    const { pendingLook } = this.parts.finder;
    if (pendingLook && goal.code === this.parts.keeper.goal.code) return pendingLook;
    this.parts.keeper.setGoal(goal);
    return this.restart();
  }

  readonly act = (type: RoomActionType, fields: ActionFields = {}) =>
    this.run(async () => {
      // Once the game runs, the seat could no longer be bound to the account.
      if (type === 'start' || type === 'bot-fill') await this.parts.account.waitUntilBound();
      await this.parts.table.send(type, fields);
    });

  /** Gives the chair back before the game begins. */
  readonly leave = () =>
    this.run(async () => {
      this.leaving = true;
      try {
        // An older action may have gone out in its place.
        if ((await this.parts.table.send('leave')) !== 'leave') return;
      } catch (error) {
        if (!departureOf(error)) throw error;
      } finally {
        this.leaving = false;
      }
      await this.parts.departure.giveUp();
      this.change({ room: null, notice: 'left' });
    });

  /** Sends again what has not been answered. */
  readonly retry = () => {
    const { room, session } = this.snapshot();
    if (!session?.pending || !room) return this.restore();
    const { type } = session.pending;
    // Only whoever leaves a running card table keeps the chair.
    const keepsChair = isCardGame(room.game) && room.phase !== 'lobby';
    return type === 'leave' && !keepsChair ? this.leave() : this.act(type);
  };

  /** The player is done with this table. */
  readonly forget = () =>
    this.run(async () => {
      await this.parts.departure.giveUp();
      this.change({ room: null });
    });

  /** Another table: against the computer at once, else as the player then chooses. */
  readonly playAgain = async (): Promise<void> => {
    const solo = onlySolo(this.opening) && isCardGame(this.snapshot().form.game);
    if ((await this.forget()) && solo) await this.create({ solo });
  };

  readonly claimLegacy = () =>
    this.run(async () => {
      const { legacySeat } = this.snapshot();
      if (legacySeat) await this.parts.account.bind(legacySeat);
    });

  readonly recover = () => this.run(() => this.parts.account.takeOver());

  /** The seat from before the sign-in is somebody else's. */
  declineLegacy(): void {
    this.change({ legacySeat: null });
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

  /** Reads the table and shows it. */
  async refresh(signal?: AbortSignal): Promise<number> {
    const { busy, session, room: before } = this.snapshot();
    if (busy && session?.pending && !this.leaving) {
      // All hear of a move before its answer is here, and that shows the same table, or its end.
      await this.step;
      const { room } = this.snapshot();
      if (room !== before) return (room ?? before)!.revision;
    }
    const room = await this.parts.table.read(signal);
    if (!signal?.aborted) this.takeIn(room);
    return room.revision;
  }

  ticket(signal: AbortSignal): Promise<unknown> {
    return this.parts.table.ticket(signal);
  }

  /** What the live channel reports of itself. */
  readonly onLiveStatus = (status: RealtimeStatus, error?: unknown): void => {
    if (this.leaving) return;
    if (status === 'offline') this.change({ notice: 'offline' });
    else if (this.snapshot().notice !== 'copied') this.change({ notice: null });
    if (status === 'terminal') void this.parts.departure.fail(error);
  };

  /** Binds the seat to the account, if that is due. */
  claimSeat(): void {
    if (!this.snapshot().busy) this.parts.account.bindSoon();
  }

  /** Whether the seat is still to be bound to the account. */
  claimPending(): boolean {
    return this.parts.account.needsBinding;
  }

  /** The table has come by itself: what waited for a line goes out as well. */
  private takeIn(room: RoomView): void {
    this.parts.table.show(room);
    this.resend();
    this.parts.account.onConnectionBack();
    this.claimSeat();
  }

  /** A kept move blocks every other one, so it goes out again as soon as the table is in reach. */
  private resend(): void {
    const { room, session, busy } = this.snapshot();
    if (!room || !session?.pending || busy) return;
    // The set-up of a solo table repeats its own steps.
    if (!soloSetupStep(room, session)) void this.retry();
  }

  /** One step of the player's at a time; tells whether it came to its end. */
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
      if (!signal.aborted) await this.parts.departure.fail(error);
      return false;
    } finally {
      if (!signal.aborted) this.change({ busy: false });
    }
  }
}
