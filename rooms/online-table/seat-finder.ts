import { isRefusal, isTableGone } from '@/rooms/requests/room-error';

import { hasNothingLeft } from './endings';
import { firstSeat, type Place } from './first-seat';
import { onlySolo } from './opening';
import { findPlaces, likelyTable } from './places';
import type { Goal } from './seat-keeper';
import type { SeatParts, SittingDown } from './sitting-down';
import type { TableDeps } from './table-deps';
import type { SeatStatus, StateSlice } from './table-state';

/** Finds the seat with which the screen begins, and the way back to one that was left. */
export class SeatFinder {
  private looking: Promise<boolean> | null = null;

  constructor(
    private readonly state: StateSlice<'scope' | 'seatStatus' | 'wayBack' | 'problem' | 'notice'>,
    private readonly deps: TableDeps,
    private readonly parts: SeatParts & { chair: SittingDown },
  ) {}

  /** The look under way. */
  get pendingLook(): Promise<boolean> | null {
    return this.looking;
  }

  /** Where the player was, or will be, as far as anybody knows by now. */
  get lastGoal(): Goal {
    const { goal } = this.parts.keeper;
    // Whoever has just asked for a new table wants that one.
    if (goal.isNew) return goal;
    const { session } = this.state.snapshot();
    const { opening, ports } = this.deps;
    return { code: goal.code ?? session?.code ?? likelyTable(opening(), ports.tables()) };
  }

  /** Where somebody stands who is called away from a table, or from the way back to one. */
  statusOnLeaving(seat?: unknown): SeatStatus {
    const { room, wayBack, seatStatus } = this.state.snapshot();
    const { isNew } = this.parts.keeper.goal;
    return seat || room || wayBack || isNew || seatStatus === 'away' ? 'away' : 'unknown';
  }

  /** Tells whether it came to its end, and nobody has been called away meanwhile. */
  look(): Promise<boolean> {
    this.parts.keeper.resetStore();
    const looking = this.find().finally(() => {
      if (this.looking === looking) this.looking = null;
    });
    this.looking = looking;
    return looking;
  }

  private async find(): Promise<boolean> {
    const { signal } = this.deps.stay.guard();
    let seatStatus: SeatStatus = 'known';
    try {
      await this.begin();
      this.state.change({ problem: null, notice: null });
    } catch (error) {
      if (signal.aborted) return false;
      await this.parts.departure.failToFind(error);
      const { scope, session } = this.state.snapshot();
      // Nobody sits down before it is known whose seat that is.
      if (!isRefusal(error) || scope === undefined)
        seatStatus = this.statusOnLeaving(session?.code);
    }
    // A covered app has taken in no table: it looks anew when it is back.
    if (signal.aborted || this.parts.table.isInBackground) return false;
    this.state.change({ seatStatus });
    return true;
  }

  private async begin(): Promise<void> {
    const { form, keeper, account } = this.parts;
    const { check } = this.deps.stay.guard();
    const scope = await account.currentScope();
    check();
    this.state.change({ scope });
    form.resetFor(scope);

    const places = await this.places();
    check();
    this.leaveBehind(places.filter(({ table }) => hasNothingLeft(table)));
    const { goal } = keeper;
    const { code, isNew: waits = false } = goal;
    const solo = onlySolo(this.deps.opening());
    const { at, wayBack } = firstSeat({ code, solo, waits }, places);
    this.state.change({ wayBack });
    await this.beginAt(at ?? { seat: null }, goal);
  }

  private leaveBehind(places: Place[]): void {
    const { keeper } = this.parts;
    const seats = places.flatMap(({ seat }) => seat ?? []);
    if (seats.length > 0) void keeper.leaveBehind(seats);
    for (const { seat, table } of places) {
      if (seat?.code && isTableGone(table)) this.deps.ports.forgetTable(seat.code);
    }
  }

  private async places(): Promise<Place[]> {
    const { keeper, account } = this.parts;
    const { opening, ports, requests, stay } = this.deps;
    const { initialGame: game, gathering } = opening();
    const { scope, form } = this.state.snapshot();
    const { code } = keeper.goal;
    const opened = { code, game, chosen: form.game, gatheringCode: gathering?.nuvraCode };
    return findPlaces(opened, {
      last: () => keeper.last(),
      recent: () => keeper.recent(game),
      remembered: ports.tables(),
      seatAt: (other) => keeper.savedSeatAt(other, scope),
      guestSeatAt: (other) => keeper.savedSeatAt(other),
      accountSeatAt: (other) => account.seatAt(other),
      glance: ({ identity: { token } }, other) =>
        requests.glance(other, { guard: stay.guard(), token }),
    });
  }

  /** What an earlier look has found counts no longer. */
  private async beginAt(place: Place, goal: Goal): Promise<void> {
    const { seat, isGuests, accountSeat = null, table } = place;
    const { form, keeper, account, chair } = this.parts;
    const code = seat?.code ?? goal.code;
    account.offerSeats(code, accountSeat, isGuests ? seat : null);
    keeper.setSeat(isGuests ? null : seat);
    if (isGuests) return;
    if (seat) form.suggest(seat.identity);
    if (table instanceof Error) throw table;
    if (table) {
      await this.parts.table.showArrived(table);
      keeper.setGoal({ code });
    } else if (seat && !seat.code && (goal.isNew || seat.solo)) {
      // Whoever has just asked for a table waits for it; others may have changed their mind.
      await chair.open(seat);
    }
  }
}
