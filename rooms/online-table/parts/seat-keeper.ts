import { failure } from '@/contracts/refusals';
import type { RoomGame } from '@/contracts/table/games';
import { isRoomSession, type RoomSession } from '@/rooms/seat/room-session';
import { RoomSessionStore } from '@/rooms/seat/room-session-store';

import type { TableDeps } from './table-deps';
import type { StateSlice } from './table-state';

type SeatStore = RoomSessionStore<RoomSession>;

/**
 * What the next search for a seat is to find: the table with this `code`, the new table that was
 * just asked for (`isNew`), or any table.
 */
export type Goal = { code?: string; isNew?: false } | { code?: undefined; isNew: true };

/** Holds the player's seat in memory, saves it on the device, and gives it up. */
export class SeatKeeper {
  private store: Promise<SeatStore> | null = null;
  private currentGoal: Goal;
  /** The secret of a seat that the service refuses to this player, or that was given up here. */
  private refusedToken: string | null = null;

  constructor(
    private readonly state: StateSlice<'session'>,
    private readonly deps: TableDeps,
  ) {
    this.currentGoal = { code: deps.opening().initialCode };
  }

  get goal(): Goal {
    return this.currentGoal;
  }

  setGoal(goal: Goal): void {
    this.currentGoal = goal;
  }

  /**
   * Opens the store anew at its next use: other seats may have been saved since, or another user
   * may have signed in.
   */
  resetStore(): void {
    this.store = null;
  }

  /** Holds a seat that was found on the device, or none, without saving it again. */
  setSeat(seat: RoomSession | null): void {
    this.state.change({ session: seat });
  }

  /** Saves a seat before the service is asked for it, or for something there. */
  async saveSeat(seat: RoomSession): Promise<void> {
    await this.keep(seat);
    this.seekTableOf(seat);
  }

  /**
   * Changes the seat that is held as the service has answered, unless the player has taken another
   * one since. The answer can be shown before this is saved: if the app ends too early, or the
   * device refuses, the next start only repeats a request that the service knows.
   */
  updateSeat(seat: RoomSession, changes: Partial<RoomSession>): void {
    const { session } = this.state.snapshot();
    if (session?.identity.token !== seat.identity.token) return;
    const next = { ...session, ...changes };
    this.state.change({ session: next });
    this.seekTableOf(next);
    void this.seats()
      .then((store) => store.save(next))
      .catch(() => undefined);
  }

  private seekTableOf({ code }: RoomSession): void {
    // While a new table is being opened, its seat has no code: the goal remains that new table.
    if (code || !this.currentGoal.isNew) this.currentGoal = { code: code ?? this.firstCode };
  }

  async giveUp(): Promise<void> {
    const { check } = this.deps.stay.guard();
    const { session } = this.state.snapshot();
    // Comes first: the player may be back on the home page before the device has saved the rest.
    if (session?.code) this.deps.ports.forgetTable(session.code);
    await this.keep(null);
    this.currentGoal = { code: this.firstCode };
    if (session) this.refusedToken = session.identity.token;
    const done = session && this.markDone([session]);
    this.store = null;
    this.deps.requests.disconnect();
    await done;
    check();
  }

  /**
   * Notes that the service refuses the seat that is held, for example because it belongs to an
   * account that is not signed in.
   */
  markRefused(): void {
    this.refusedToken = this.state.snapshot().session?.identity.token ?? null;
  }

  isRefused({ identity }: RoomSession): boolean {
    return identity.token === this.refusedToken;
  }

  /**
   * Marks seats that the player is done with, so that the screen no longer leads to them. Errors
   * are ignored: at worst, the player is led there once more.
   */
  markDone(seats: RoomSession[]): Promise<void> {
    return this.seats()
      .then((store) => store.markDone(seats))
      .catch(() => undefined);
  }

  async forgetAt(code: string): Promise<void> {
    await (await this.seats()).forget(code);
  }

  /**
   * Returns the seat used last. If it has no `code`, it is a request for a new table that the
   * service has not answered; for a gathering, only such a request is returned.
   */
  async last(): Promise<RoomSession | null> {
    return (await this.seats()).load();
  }

  /** Returns the tables of a game where this device had a seat lately. */
  async recent(game: RoomGame) {
    return (await this.seats()).recent(game);
  }

  /**
   * Returns the seat that this device keeps at a table for an account, or the one taken without
   * signing in.
   */
  async savedSeatAt(
    initialCode: string,
    accountScope?: string | null,
  ): Promise<RoomSession | null> {
    const { initialGame: game } = this.deps.opening();
    return (await this.open({ game, initialCode, accountScope })).load();
  }

  /** Returns the last request for a new table of this game, if the service has not answered it. */
  async unansweredRequest(game: RoomGame): Promise<RoomSession | null> {
    return (await this.open({ ...this.ownContext(game), createOnly: true })).load();
  }

  private get firstCode(): string | undefined {
    return this.deps.opening().initialCode;
  }

  /**
   * Changes the seat in memory before it is saved, so that actions that run at the same time build
   * on each other's changes. If it can't be saved, the change is undone.
   */
  private async keep(next: RoomSession | null): Promise<void> {
    const { check } = this.deps.stay.guard();
    const { session: before } = this.state.snapshot();
    const seats = this.seats();
    this.state.change({ session: next });
    try {
      await (await seats).save(next);
    } catch {
      check();
      if (this.state.snapshot().session === next) this.state.change({ session: before });
      throw failure('storage');
    }
    check();
  }

  /** Returns the same store until it is reset, because a store carries out its writes in order. */
  private seats(): Promise<SeatStore> {
    if (!this.store) {
      const { signal } = this.deps.stay.guard();
      const context = this.ownContext(this.state.snapshot().form.game);
      const opening = this.open({ ...context, isCurrent: () => !signal.aborted });
      this.store = opening;
      opening.catch(() => {
        if (this.store === opening) this.store = null;
      });
    }
    return this.store;
  }

  private ownContext(game: RoomGame) {
    const { scope: accountScope } = this.state.snapshot();
    const gatheringCode = this.deps.opening().gathering?.nuvraCode;
    return { game, gatheringCode, accountScope };
  }

  private async open(
    context: ConstructorParameters<typeof RoomSessionStore>[1],
  ): Promise<SeatStore> {
    return new RoomSessionStore(await this.deps.ports.storage(), context, isRoomSession);
  }
}
