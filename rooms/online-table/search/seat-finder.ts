import { hasNothingLeft } from '@/rooms/ending/is-over';
import { wasDeclined } from '@/rooms/lobby/late';
import { onlySolo } from '@/rooms/online-table/parts/opening';
import type { Goal } from '@/rooms/online-table/parts/seat-keeper';
import type { SeatParts, SeatTaker } from '@/rooms/online-table/parts/seat-taker';
import type { TableDeps } from '@/rooms/online-table/parts/table-deps';
import type { SeatStatus, StateSlice } from '@/rooms/online-table/parts/table-state';
import { endsTable, isFinal, isRefusal, isTableGone } from '@/rooms/requests/room-error';

import { openingSeat, type SeatCandidate } from './opening-seat';
import { findCandidates, likelyTable } from './seat-candidates';

/** A search is interrupted, for example, when the app goes to the background. */
type SearchEnd = 'finished' | 'interrupted';

/**
 * Whether the account can have the seat that was taken here before the sign-in. If the table could
 * not be read, that is still possible.
 */
const canBeLinked = ({ room }: SeatCandidate): boolean =>
  room instanceof Error ? !isFinal(room) : !room || !wasDeclined(room);

/** Finds the seat with which the screen begins, and the way back to another running table. */
export class SeatFinder {
  private searching: Promise<SearchEnd> | null = null;

  constructor(
    private readonly state: StateSlice<'scope' | 'seatStatus' | 'wayBack' | 'problem' | 'notice'>,
    private readonly deps: TableDeps,
    private readonly parts: SeatParts & { chair: SeatTaker },
  ) {}

  get pendingSearch(): Promise<SearchEnd> | null {
    return this.searching;
  }

  /**
   * Returns what an unfinished search was for: the new table that the player asked for, or else the
   * table where they probably have a seat.
   */
  get lastGoal(): Goal {
    const { goal } = this.parts.keeper;
    // A player who has just asked for a new table is not led to an older one.
    if (goal.isNew) return goal;
    const { session } = this.state.snapshot();
    const { opening, ports } = this.deps;
    return { code: goal.code ?? session?.code ?? likelyTable(opening(), ports.tables()) };
  }

  /**
   * Returns the seat status until the table can be read again: "away" if the player has, or may
   * have, a table to return to.
   */
  statusUntilRead(seat?: unknown): SeatStatus {
    const { room, wayBack, seatStatus } = this.state.snapshot();
    const { isNew } = this.parts.keeper.goal;
    return seat || room || wayBack || isNew || seatStatus === 'away' ? 'away' : 'unknown';
  }

  search(): Promise<SearchEnd> {
    this.parts.keeper.resetStore();
    const searching = this.find().finally(() => {
      if (this.searching === searching) this.searching = null;
    });
    this.searching = searching;
    return searching;
  }

  private async find(): Promise<SearchEnd> {
    const { signal } = this.deps.stay.guard();
    let seatStatus: SeatStatus = 'known';
    try {
      await this.begin();
      this.state.change({ problem: null, notice: null });
    } catch (error) {
      if (signal.aborted) return 'interrupted';
      await this.parts.ending.failToFind(error);
      const { scope, session } = this.state.snapshot();
      // Without an answer, or before it is known who is signed in, the player can't take a new seat
      // yet.
      if (!isRefusal(error) || scope === undefined)
        seatStatus = this.statusUntilRead(session?.code);
    }
    // In the background no table is shown, so this search does not count. The app searches again
    // when it returns to the foreground.
    if (signal.aborted || this.parts.table.isInBackground) return 'interrupted';
    this.state.change({ seatStatus });
    return 'finished';
  }

  private async begin(): Promise<void> {
    const { form, keeper, account } = this.parts;
    const { check } = this.deps.stay.guard();
    const scope = await account.currentScope();
    check();
    this.state.change({ scope });
    form.resetFor(scope);

    const candidates = await this.candidates();
    check();
    this.markDone(candidates.filter(({ room }) => hasNothingLeft(room)));
    const { goal } = keeper;
    const { code, isNew: waits = false } = goal;
    const solo = onlySolo(this.deps.opening());
    const { at, wayBack } = openingSeat({ code, solo, waits }, candidates);
    this.state.change({ wayBack });
    await this.beginAt(at ?? { seat: null }, goal);
  }

  private markDone(candidates: SeatCandidate[]): void {
    const { keeper } = this.parts;
    const seats = candidates.flatMap(({ seat }) => seat ?? []);
    if (seats.length > 0) void keeper.markDone(seats);
    for (const { seat, room } of candidates) {
      if (seat?.code && isTableGone(room)) this.deps.ports.forgetTable(seat.code);
    }
  }

  private async candidates(): Promise<SeatCandidate[]> {
    const { keeper, account } = this.parts;
    const { opening, ports, requests, stay } = this.deps;
    const { initialGame: game, gathering } = opening();
    const { scope, form } = this.state.snapshot();
    const { code } = keeper.goal;
    const opened = { code, game, chosen: form.game, gatheringCode: gathering?.nuvraCode };
    return findCandidates(opened, {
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

  /** Begins with this table, and drops all that an earlier search has found. */
  private async beginAt(candidate: SeatCandidate, goal: Goal): Promise<void> {
    const { seat, isGuests, accountSeat = null, room } = candidate;
    const { form, keeper, account, chair } = this.parts;
    const code = seat?.code ?? goal.code;
    account.offerSeats(code, accountSeat, isGuests && canBeLinked(candidate) ? seat : null);
    keeper.setSeat(isGuests ? null : seat);
    if (isGuests) return;
    // A seat that this phone can't open may be another person's.
    if (seat && !endsTable(room)) form.suggest(seat.identity);
    if (room instanceof Error) throw room;
    if (room) {
      if (seat && !seat.code) await chair.takeOpened(seat, room);
      else await this.parts.table.showArrived(room);
      keeper.setGoal({ code });
    } else if (seat && !seat.code && (goal.isNew || seat.solo)) {
      // Repeats the request for a new table only if it was made just now, or is for a solo table:
      // otherwise the player may have changed their mind.
      await chair.open(seat);
    }
  }
}
