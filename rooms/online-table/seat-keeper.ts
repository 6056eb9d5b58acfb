import { failure } from '@/contracts/refusals';
import type { RoomGame } from '@/contracts/table/games';
import { isRoomSession, type RoomSession } from '@/rooms/seat/room-session';
import { RoomSessionStore } from '@/rooms/seat/room-session-store';

import type { TableDeps } from './table-deps';
import type { StateSlice } from './table-state';

type SeatStore = RoomSessionStore<RoomSession>;

/** What the next look is after: a table, the new one that was asked for, or whatever there is. */
export type Goal = { code?: string; isNew?: false } | { code?: undefined; isNew: true };

/** The player's seat: how it is held in memory, kept on the device, and given up. */
export class SeatKeeper {
  private store: Promise<SeatStore> | null = null;
  private currentGoal: Goal;
  /** The secret of a seat that the service no longer knows, or that was given up here. */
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

  /** What is kept on the device may have changed since, or be somebody else's. */
  resetStore(): void {
    this.store = null;
  }

  /** Begins with a seat as it was found, or with none. */
  setSeat(seat: RoomSession | null): void {
    this.state.change({ session: seat });
  }

  async saveSeat(seat: RoomSession): Promise<void> {
    await this.keep(seat);
    // A table that is being opened has no code yet, whatever was played here before.
    if (seat.code || !this.currentGoal.isNew)
      this.currentGoal = { code: seat.code ?? this.firstCode };
  }

  /** Changes the seat as it is held by now, unless it is another one. */
  async updateSeat(seat: RoomSession, changes: Partial<RoomSession>): Promise<void> {
    const { session } = this.state.snapshot();
    if (session?.identity.token !== seat.identity.token) return;
    await this.saveSeat({ ...session, ...changes });
  }

  async giveUp(): Promise<void> {
    const { check } = this.deps.stay.guard();
    const { session } = this.state.snapshot();
    await this.keep(null);
    this.currentGoal = { code: this.firstCode };
    if (session) this.refusedToken = session.identity.token;
    const { code } = session ?? {};
    if (code) this.deps.ports.forgetTable(code);
    const done = session && this.leaveBehind([session]);
    this.store = null;
    this.deps.requests.disconnect();
    await done;
    check();
  }

  /** The service no longer knows the seat that is held. */
  markRefused(): void {
    this.refusedToken = this.state.snapshot().session?.identity.token ?? null;
  }

  isRefused({ identity }: RoomSession): boolean {
    return identity.token === this.refusedToken;
  }

  /** Nothing leads to these seats any more; at worst the player is led there once again. */
  leaveBehind(seats: RoomSession[]): Promise<void> {
    return this.seats()
      .then((store) => store.leaveBehind(seats))
      .catch(() => undefined);
  }

  /** A request for a new table that has no answer yet, or the seat used last. */
  async last(): Promise<RoomSession | null> {
    return (await this.seats()).load();
  }

  /** The tables of a game where this device sat lately. */
  async recent(game: RoomGame) {
    return (await this.seats()).recent(game);
  }

  /** The seat that the device keeps at a table, of an account or of a guest. */
  async savedSeatAt(
    initialCode: string,
    accountScope?: string | null,
  ): Promise<RoomSession | null> {
    const { initialGame: game } = this.deps.opening();
    return (await this.open({ game, initialCode, accountScope })).load();
  }

  /** The last request for a table of that game, if nobody has answered it. */
  async unansweredRequest(game: RoomGame): Promise<RoomSession | null> {
    return (await this.open({ ...this.ownContext(game), createOnly: true })).load();
  }

  private get firstCode(): string | undefined {
    return this.deps.opening().initialCode;
  }

  /**
   * It counts at once, so that steps side by side build on each other's changes; what could not be
   * kept is taken back.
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

  /** One store for all, since it writes in the order in which it is asked to. */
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
